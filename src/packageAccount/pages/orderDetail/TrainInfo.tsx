/*
 * Draws the train card of an order, either as a list of trips with their tickets or, while tickets
 * are still being grabbed, as a short table of what is being tried. TrainInfo picks the form and
 * puts the trips to be decided on first; each Trip lays out its times, stops and buttons and
 * passes its tickets on to Ticket. The trips share one `choice`, which turns the tickets of the
 * chosen trip into check boxes. Unfolding and the price popup are local state of a trip and of a
 * ticket.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { AmountRows, Route } from '~/components/afterSales/AmountRows'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { JourneyEnds } from '~/components/kit/display/JourneyEnds'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { Opener } from '~/components/kit/popups/Opener'
import { TrainRefundPopup } from '~/components/trains/TrainRefundPopup'
import { TrainSchedule } from '~/components/trains/TrainSchedule'
import type { TrainTicketChoice } from '~/services/afterSales/changes/TrainTicketChoice'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { isGrabbing, type TicketedTrain, type TrainTicket, ticketKind } from '~/services/afterSales/order/trainView'
import { namesOf } from '~/services/afterSales/orderRecord'
import { dayOffset, getDateDiff, getDiffDays, monthAndDay, timeOfDay } from '~/services/core/values/dates'
import { ticketRows } from './amountBlocks'
import { documentOf, Fold } from './parts'
import styles from './sections.module.css'

interface TrainInfoProps {
  store: OrderDetailStore
  /**
   * The selection belongs to the page and is shared by all trips. A trip's 改签 or 退票 button begins
   * it with that trip, and `isChosen` and `toggle` then serve the ticket boxes.
   */
  choice: TrainTicketChoice
  /** The viewer may change tickets and give them back. */
  canRebook: boolean
}

/**
 * Drops empty values and repeats, keeps the order of first appearance and joins with a comma, the
 * default of `join`: ['G1', '', 'G2', 'G1'] becomes "G1,G2".
 */
const eachOnce = (values: string[]) => [...new Set(values.filter(Boolean))].join()

/**
 * One traveller's ticket, with a popup for its price rows. `isDecided` is worked out by Trip from
 * the store and replaces the status name with 待我审批. The price falls back from the ticket to the
 * trip and then to '----', so a price of 0 counts as none. The insurance line depends on
 * `insUPrice` being defined, so a premium of 0 is still shown.
 */
function Ticket({ trip, ticket, isDecided }: { trip: TicketedTrain; ticket: TrainTicket; isDecided: boolean }) {
  const [priceVisible, setPriceVisible] = useState(false)
  // The display number wins over the PNR. If both are empty, the 票号 label is left out as well.
  const number = ticket.TicketNrDisplay || ticket.PNR
  return (
    <div className={classes(styles.ticket, !ticket.IsActive && styles.muted)}>
      <p className={styles.between}>
        <strong>{ticket.PassengerName}</strong>
        <strong>{ticket.seatInfo}</strong>
      </p>
      <div className={styles.between}>
        <span className={styles.caption}>
          {ticket.CertNr && <Iconfont icon={ticket.CertTypeCode === 'PP' ? 'visa' : 'person'} />} {documentOf(ticket)}
        </span>
        <span className={styles.caption}>
          {trip.CabinClass}{' '}
          <Price size="text" value={ticket.TicketPrice || trip.TicketPrice || '----'} className={styles.each} />
          <Opener label="费用金额明细" className={styles.link} onOpen={() => setPriceVisible(true)} />
        </span>
      </div>
      <p className={styles.between}>
        <span className={styles.caption}>{number && `票号: ${number}`}</span>
        <span className={styles.state}>{isDecided ? '待我审批' : ticket.CustomerDocStatusName}</span>
      </p>
      {ticket.insUPrice !== undefined && (
        <p className={classes(styles.between, styles.caption)}>
          <span>保单状态：{ticket.insCusCName}</span>
          <span className={styles.amount}>¥ {ticket.insUPrice} 元</span>
        </p>
      )}
      {priceVisible && (
        <FloatLayout defaultPopup title="费用金额明细 " onClose={() => setPriceVisible(false)}>
          <AmountRows
            title={
              <>
                <Route from={trip.DepartureTrainStationName} to={trip.ArrivalTrainStationName} /> {trip.TrainNr}(
                {ticketKind(trip)})
              </>
            }
            rows={ticketRows(trip, ticket)}
          />
        </FloatLayout>
      )}
    </div>
  )
}

/**
 * One train with its ends, stops and tickets. A ticket gets a check box only while this trip is
 * being chosen from and the ticket itself is active; inactive ones stay visible but cannot be
 * ticked.
 */
const Trip = observer(({ store, choice, canRebook, trip }: TrainInfoProps & { trip: TicketedTrain }) => {
  const [isUnfolded, setUnfolded] = useState(false)
  const { DepartureDate: off, ArrivalDate: on, Passenger: tickets } = trip
  // Trips are compared by JournalID and not as objects, so the match does not depend on `choice`
  // holding the very same object as the list.
  const isChoosing = choice.trip?.JournalID === trip.JournalID
  // One active ticket keeps the whole trip in normal colours. With one active and one inactive
  // ticket, just the inactive one is muted, by Ticket itself.
  const isActive = tickets.some(({ IsActive }) => IsActive)
  // The gate of the first ticket stands for the whole trip. Up to 6 characters it fits into a tag
  // beside the title; from 7 on it gets a line of its own below. Without a ticket it is '' and
  // neither is drawn.
  const gate = tickets[0]?.Wicket ?? ''
  // Of several changes that wait, an approver has to see the one that the buttons decide on.
  const isDecided = (ticket: TrainTicket) => store.isDecided([ticket])
  // Folded, a trip shows a single ticket. Putting the decided tickets in front makes that one the
  // ticket to decide on: for A and B with B decided the list is [B, A, B], cut to [B]. The repeats
  // never reach the screen, because the cut leaves one entry. Choosing forces the full list, since
  // every ticket must be within reach, and hides the fold line.
  const shown = isUnfolded || isChoosing ? tickets : [...tickets.filter(isDecided), ...tickets].slice(0, 1)
  return (
    <article className={classes(styles.leg, !isActive && styles.muted)}>
      <div className={styles.title}>
        {trip.SegmentQty > 1 && <h3>第{trip.SegmentNr}程</h3>}
        <Tag tone={isActive ? 'blue' : 'grey'}>{ticketKind(trip)}</Tag>
        {gate && gate.length < 7 && <Tag>{gate}</Tag>}
        <span className={classes(styles.end, styles.buttons)}>
          {canRebook && trip.IsChangeAble && (
            <Button kind="row-second" onClick={() => choice.begin('change', trip)}>
              改签
            </Button>
          )}
          {canRebook && trip.IsRefundAble && (
            <Button kind="row-second" onClick={() => choice.begin('refund', trip)}>
              退票
            </Button>
          )}
        </span>
      </div>
      {gate.length >= 7 && <p className={styles.caption}>{gate}</p>}
      <JourneyEnds
        className={styles.ends}
        ends={[
          {
            day: `${monthAndDay(off)} ${getDiffDays(off)}`,
            time: timeOfDay(off),
            place: trip.DepartureTrainStationName,
          },
          {
            day: `${monthAndDay(on)} ${getDiffDays(on)}`,
            time: timeOfDay(on),
            offset: dayOffset(off ?? '', on ?? ''),
            place: trip.ArrivalTrainStationName,
          },
        ]}
      >
        <TrainSchedule
          trainCode={trip.TrainNr}
          upper={getDateDiff(off, on)}
          lower={trip.TrainNr}
          stations={store.stopsOf(trip)}
          from_station={trip.DepartureTrainStationName}
          arrive_station={trip.ArrivalTrainStationName}
        />
      </JourneyEnds>
      <ul>
        {shown.map((ticket) => (
          <li key={ticket.PSOShortNr + ticket.ID} className={styles.traveller}>
            {isChoosing && ticket.IsActive ? (
              <CheckItem
                transparent
                className={styles.choice}
                checked={choice.isChosen(ticket)}
                onChange={() => choice.toggle(ticket)}
              >
                <Ticket trip={trip} ticket={ticket} isDecided={isDecided(ticket)} />
              </CheckItem>
            ) : (
              <Ticket trip={trip} ticket={ticket} isDecided={isDecided(ticket)} />
            )}
          </li>
        ))}
      </ul>
      {tickets.length > 1 && !isChoosing && <Fold isOpen={isUnfolded} onChange={setUnfolded} />}
    </article>
  )
})

/** The trains of the order with their tickets; while the system is still trying to get them, what it tries for. */
export const TrainInfo = observer((props: TrainInfoProps) => {
  const { trainInfo, orderInfo, grabbingInfo } = props.store
  const [first] = trainInfo
  // An order without trains ends here, which lets the page place this card without asking which
  // products the order holds.
  if (!first || !orderInfo) return null
  const isTask = isGrabbing(orderInfo)
  const isDecided = ({ Passenger }: TicketedTrain) => props.store.isDecided(Passenger)
  // Trips with a ticket to decide on move to the front. `Number(true) - Number(false)` is 1 when
  // only the other one is decided, which puts the other first; equal trips give 0 and keep their
  // order. The copy matters because `sort` works in place and would otherwise reorder the store's
  // own list.
  const trips = [...trainInfo].sort((one, other) => Number(isDecided(other)) - Number(isDecided(one)))
  // The first train is given the shape of the further attempts, with its departure date as
  // OriginDate, so that one pass over `tried` collects numbers, dates and seats. `eachOnce` then
  // removes what the attempts have in common. Route and passengers are taken from the first train
  // and the order alone.
  const tried = [{ ...first, OriginDate: first.DepartureDate }, ...grabbingInfo]
  return (
    <Card
      title={isTask ? '抢票任务' : '火车票信息'}
      rightContent={<TrainRefundPopup className={styles.link} renderContent="退改说明" />}
    >
      {isTask ? (
        <Facts
          facts={[
            ['行程', [first.DepartureTrainStationName, first.ArrivalTrainStationName].join('-')],
            ['乘客', namesOf(orderInfo.Passenger, ',')],
            ['车次', eachOnce(tried.map(({ TrainNr }) => TrainNr))],
            ['日期', eachOnce(tried.map(({ OriginDate }) => monthAndDay(OriginDate)))],
            ['座席', eachOnce(tried.map(({ CabinClass }) => CabinClass))],
          ]}
        />
      ) : (
        trips.map((trip) => <Trip key={trip.JournalID} {...props} trip={trip} />)
      )}
    </Card>
  )
})
