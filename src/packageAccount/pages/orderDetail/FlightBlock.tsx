/*
 * Draws the flights of an order: a summary of the latest change or refund, and a card with the
 * legs. FlightBlock ranks the journeys of store.planeTicket, flattens them into legs and picks the
 * one that stands for all while the card is folded. Head, Flight and Fare draw a leg; Travellers
 * joins them when the card is unfolded and gives each person a Progress link where there is
 * something to follow. Details of a change or refund open through RebookDetail, which is told the
 * kind. Except for the fold, the state lives in the store.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Route } from '~/components/afterSales/AmountRows'
import { RebookDetail } from '~/components/afterSales/changes/RebookDetail'
import { RulePopup } from '~/components/flights/fares/RulePopup'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { JourneyEnds } from '~/components/kit/display/JourneyEnds'
import { Marquee } from '~/components/kit/display/Marquee'
import { Price } from '~/components/kit/display/Price'
import { Stopover } from '~/components/kit/display/Stopover'
import { Tag } from '~/components/kit/display/Tag'
import { Transfer } from '~/components/kit/display/Transfer'
import { Prompt } from '~/components/kit/popups/Prompt'
import { settings } from '~/platform/settings'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import {
  followUpAmount,
  priceOf,
  stillFlies,
  type TicketedFlight,
  type TicketLine,
  ticketLegLabel,
} from '~/services/afterSales/order/flightView'
import { isOneOf, namesOf } from '~/services/afterSales/orderRecord'
import { getCabinClassName } from '~/services/codes/cabins'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { AfterSalesKind, OrderKind } from '~/services/codes/orderKinds'
import { awaitsApproval } from '~/services/codes/orderStates'
import { ProductCategory } from '~/services/codes/productCategory'
import { sessionState } from '~/services/core/session/sessionState'
import { dayOffset, formatTime, timeOfDay } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { toFixed, yuan } from '~/services/core/values/money'
import { weekdayOf } from '~/services/core/values/weekdays'
import { flightNumber } from '~/services/orders/journeys'
import { documentOf, Fold } from './parts'
import styles from './sections.module.css'

interface LegProps {
  store: OrderDetailStore
  leg: TicketedFlight
}

/**
 * Either mark makes a leg a refund, the flag or the order type. All else comes out as a change,
 * even a first order, so Progress names the refund itself in that case.
 */
const kindOf = ({ IsRefund, PSOTypeID }: TicketedFlight) =>
  IsRefund || PSOTypeID === OrderKind.Refund ? AfterSalesKind.Refund : AfterSalesKind.Change

/** The latest change or refund of flights, above all else. */
export const LatestFollowUp = observer(({ store }: { store: OrderDetailStore }) => {
  // Only the first leg is shown, though the amount below is worked out with the whole list at
  // hand.
  const [leg] = store.shownTrip
  if (!leg) return null
  const isChange = leg.PSOTypeID === OrderKind.Change
  // Whole amounts are shown without decimals, others with two: 830 stays 830, and 830.25 goes
  // through toFixed. Zero or a missing amount reaches yuan unchanged.
  const amount = followUpAmount(leg, store.shownTrip)
  return (
    <Card>
      <p className={styles.between}>
        <strong className={styles.warning}>
          {store.isDecided(leg.Passenger) ? '待我审批' : leg.CustomerDocStatusCName}
        </strong>
        <span className={styles.label}>
          {isChange ? '改签费用' : '应退金额'}：
          <strong className={styles.amount}>
            {yuan(amount && !Number.isInteger(amount) ? toFixed(amount, 2) : amount)}
          </strong>
        </span>
      </p>
      <div className={classes(styles.between, styles.followUp)}>
        <div>
          <p>
            <strong>
              <Route from={leg.DepartureCityName} to={leg.ArrivalCityName} />
            </strong>
            &ensp;{namesOf(leg.Passenger, ';')}
          </p>
          <p className={styles.caption}>
            {isChange ? '改签' : '退票'}单号：{leg.Passenger[0]?.PSOShortNr}
          </p>
        </div>
        <RebookDetail store={store} sta={kindOf(leg)} info={leg} className={styles.action} renderContent="详情" />
      </div>
    </Card>
  )
})

function Head({ store, leg }: LegProps) {
  const { SegmentNrDisplayName: name, TakeOffDate } = leg
  // Such a leg goes on after a change of planes. It gets only the line about the stay between the
  // flights, with no route, date or status of its own.
  if (!leg.canShowTrip)
    return (
      <Stopover>
        {leg.TransitAirportName} 中转 停留{leg.TransitTime}
      </Stopover>
    )
  // Where there is no day, the weekday is left out with it.
  const day = formatTime(TakeOffDate, 'MM.DD')
  // Where not all have lost it, a colleague must not read this as their own.
  const lost = leg.Passenger.filter((line) => !stillFlies(line))
  // The count is compared with the travellers of the whole order, not of this leg. If one of three
  // has lost the flight, 1 < 3 puts that name before the status; if all three have, the status
  // stands alone.
  const isOfSome = lost.length < (store.orderInfo?.Passenger.length ?? 0)
  // The link to the details appears for a refund or a change only. isChange needs a loaded order
  // with an empty RefundRise: without an order the comparison is undefined === 0, which is false.
  return (
    <div className={styles.title}>
      <Tag>
        {ticketLegLabel(leg, store.orderTitleInfo?.ProductCategoryID === ProductCategory.DomesticFlight)}
        {name !== '原航班' && name}
      </Tag>
      <h3>
        <Route from={leg.DepartureCityName} to={leg.ArrivalCityName} />
      </h3>
      {leg.isLost && (
        <strong className={styles.warning}>
          {isOfSome && namesOf(lost)}
          {leg.CustomerDocStatusCName}
        </strong>
      )}
      <span className={styles.label}>{day && `${day} ${weekdayOf(TakeOffDate)}`}</span>
      {(leg.IsRefund || leg.PSOTypeID === OrderKind.Change) && (
        <RebookDetail
          {...{ store, sta: kindOf(leg), info: leg }}
          changeState={store.isDecided(leg.Passenger) ? '待我审批' : undefined}
          isChange={store.orderInfo?.RefundRise.length === 0}
          className={classes(styles.link, styles.end)}
        />
      )}
    </div>
  )
}

function Flight({ leg }: { leg: TicketedFlight }) {
  const { TakeOffDate, ArrivalDate, Discount, CarrierAirline } = leg
  // join writes missing parts as nothing. With the class name 经济舱, the code Y and a Discount of
  // 8.5 this reads 经济舱Y 8.5折; without a discount it ends after the Y.
  const cabin = [getCabinClassName(leg.CabinClass), leg.CabinCode, Discount && ` ${Discount}折`].join('')
  // An ElapsedTime of 2小时30分 is shortened to 2h30m. The stop is named here only for a leg with
  // canShowTrip, because for the others Head already shows that airport as the place of transfer.
  return (
    <>
      <JourneyEnds
        className={styles.ends}
        ends={[
          { time: timeOfDay(TakeOffDate), place: [leg.DepartureAirportName, leg.DepartureTerminal].join('') },
          {
            time: timeOfDay(ArrivalDate),
            offset: dayOffset(TakeOffDate ?? '', ArrivalDate ?? ''),
            place: [leg.ArrivalAirportName, leg.ArrivalTerminal].join(''),
          },
        ]}
      >
        <Transfer
          upper={leg.ElapsedTime?.replace('小时', 'h').replace('分', 'm')}
          lower={leg.canShowTrip && leg.TransitAirportName ? `经停 ${leg.TransitAirportName}` : undefined}
        />
      </JourneyEnds>
      <div className={styles.airline}>
        <span
          style={{ backgroundImage: `url("${settings.airlineLogoHost}${encodeURIComponent(CarrierAirline)}.png")` }}
        />
        <Marquee>
          {[[leg.CarrierAirlineName || '--', flightNumber(leg)].join(' '), leg.AirEquipmentType, cabin]
            .filter(Boolean)
            .join(' | ')}
        </Marquee>
      </div>
    </>
  )
}

function Fare({ leg }: { leg: TicketedFlight }) {
  // Adults come before children. A type without a price yields an empty list, which flatMap drops,
  // so an order for adults only has a single entry and no empty column of prices.
  const prices = Object.entries({ ADT: '成人', CHD: '小孩' }).flatMap(([type, name]) => {
    const price = priceOf(leg, type)
    return price ? { ...price, name } : []
  })
  // The price per type is visible at once, and the prompt splits the same entries into ticket, tax
  // and service fee. A last leg without showPassengerInfo has its fare drawn too, but no link to
  // the rules.
  return (
    <div className={classes(styles.price, styles.fare)}>
      <span>
        金额：
        {prices.map(({ name, price }) => (
          <Price key={name} size="text" value={price} unit={`/${name}`} className={styles.each} />
        ))}
        <Prompt label="票价明细">
          <table className={styles.table}>
            <thead>
              <tr>
                {['票价', '机建/燃油', '服务费', '人员'].map((column) => (
                  <th key={column}>{column}</th>
                ))}
              </tr>
            </thead>
            <tbody>
              {prices.map(({ name, line }) => (
                <tr key={name}>
                  <td>{yuan(line.TicketPrice)}</td>
                  <td>{yuan(line.Tax)}</td>
                  <td>{yuan(line.OtherFee)}</td>
                  <td>{name}</td>
                </tr>
              ))}
            </tbody>
          </table>
        </Prompt>
      </span>
      {leg.showPassengerInfo && (
        <RulePopup
          showDescribe
          data={[{ selectedCabin: { Rule: leg.EI } }]}
          className={styles.link}
          renderContent="退改签"
        />
      )}
    </div>
  )
}

/** Leads to the progress of a change or refund, from the line of a traveller whom it concerns. */
function Progress({ store, leg, line }: LegProps & { line: TicketLine }) {
  const isFirst = leg.PSOTypeID === OrderKind.First
  // On a first order a line leads to a refund only if the leg has a RefundOtherFee and the line
  // has both showInfo and a number of its own. Only whether the result is truthy matters.
  const refunded = leg.RefundOtherFee && line.showInfo && line.PSOShortNr
  // For a first order the refund is another leg, looked up by the line's PSOID among all journeys.
  // If the line is not refunded, the test inside find fails for every leg and nothing is found. A
  // change or refund is its own source.
  const info = isFirst ? store.planeTicket.flat().find(({ PSOID }) => refunded && sameId(PSOID, line.PSOID)) : leg
  // Covers both a refund that was not found and a leg without a status to show.
  if (!info?.CustomerDocStatusCName) return null
  return (
    <RebookDetail
      store={store}
      sta={isFirst ? AfterSalesKind.Refund : kindOf(leg)}
      info={info}
      className={styles.link}
    />
  )
}

function Travellers({ store, leg }: LegProps) {
  const isFirst = leg.PSOTypeID === OrderKind.First
  // A first order goes by showPassengerInfo, a change or refund by Highlight. A leg that fails its
  // test keeps its route and times but lists nobody.
  if (isFirst ? !leg.showPassengerInfo : !leg.Highlight) return null
  return (
    <ul>
      {leg.Passenger.map((line) => (
        <li key={line.PassengerInfoID} className={styles.traveller}>
          <p className={styles.between}>
            <span>{line.PassengerName}</span>
            <span className={styles.caption}>{documentOf(line, isFirst)}</span>
          </p>
          <div className={styles.between}>
            <span className={styles.caption}>{line.TicketNrDisplay && `票号: ${line.TicketNrDisplay}`}</span>
            <Progress {...{ store, leg, line }} />
          </div>
        </li>
      ))}
    </ul>
  )
}

/**
 * Tells which legs are drawn in full strength and preferred when one is picked. Highlight is
 * enough at any Level; without it the leg must be at Level 1 and be awaiting approval, approved or
 * ticketed. A ticketed leg at Level 2 is therefore not current unless it is highlighted.
 */
const isCurrent = (leg: TicketedFlight) =>
  leg.Highlight ||
  (leg.Level === 1 &&
    (awaitsApproval(leg.CustomerDocStatusID) ||
      isOneOf(leg.CustomerDocStatusID, OrderStatus.Ticketed, OrderStatus.Approved)))

/** Whether no seat was found. A flight that was given up or kept for later is lost as well, but surprises nobody. */
const isFailed = ({ isLost, CustomerDocStatusID }: TicketedFlight) =>
  isLost && CustomerDocStatusID === OrderStatus.SeatFailed

/**
 * All flights of the order: first what the viewer decides on, then what got no seat. Of several only one stands there until
 * the user asks for more: the one to decide on, else the viewer's own, else the first current one. Where one was lost, all
 * are there from the start.
 */
export const FlightBlock = observer(({ store }: { store: OrderDetailStore }) => {
  // Undefined until the user touches the fold, which leaves the choice to the rule for lost
  // flights below.
  const [isUnfolded, setUnfolded] = useState<boolean>()
  // Ranks a journey 2 if the viewer has to decide on it, 1 if it got no seat, else 0. One leg is
  // enough to lift the whole journey. isDecided is true while the decision is still open to the
  // viewer, as the words 待我审批 beside it show.
  const rankOf = (journey: TicketedFlight[]) =>
    journey.some((leg) => store.isDecided(leg.Passenger)) ? 2 : Number(journey.some(isFailed))
  // Sorts a copy, because sort works in place and the list belongs to the store. Ranks 0, 2, 1
  // become 2, 1, 0, and journeys of equal rank keep their order.
  const journeys = [...store.planeTicket].sort((one, other) => rankOf(other) - rankOf(one))
  // Flattening loses where a journey ends, so each leg carries that along. A journey of two legs
  // and one of a single leg give isLast false, true, true and isAlone false, false, true. isLast
  // places the fare; isAlone keeps a single leg from looking like a stack.
  const legs = journeys.flatMap((journey) =>
    journey.map((leg) => ({ leg, isLast: leg === journey.at(-1), isAlone: journey.length === 1 })),
  )
  const current = legs.filter(({ leg }) => isCurrent(leg))
  const isOwn = ({ PassengerCode }: TicketLine) => sameId(PassengerCode, sessionState.person)
  // The order of these lines is the order of preference. The viewer's own leg is sought among the
  // current ones first and then among all, so even one that is no longer current wins over a
  // colleague's current leg.
  const first =
    legs.find(({ leg }) => store.isDecided(leg.Passenger)) ??
    [...current, ...legs].find(({ leg }) => leg.Passenger.some(isOwn)) ??
    current[0] ??
    legs[0]
  if (!first) return null
  // The user's choice wins over the rule for lost flights. It takes ?? for that: with || a list
  // with a lost flight could not be folded, since false would fall through to the rule. A single
  // leg is shown in full whatever the state, and gets no fold.
  const showMore = (isUnfolded ?? legs.some(({ leg }) => leg.isLost)) || legs.length === 1
  // A leg the viewer has to decide on is not muted, even where it is not current.
  return (
    <Card title="机票信息">
      {(showMore ? legs : [first]).map(({ leg, isLast, isAlone }, place) => (
        <article
          key={place}
          className={classes(
            styles.leg,
            !leg.canShowTrip && styles.onward,
            !isCurrent(leg) && !store.isDecided(leg.Passenger) && styles.muted,
            !showMore && !isAlone && styles.stacked,
          )}
        >
          <Head store={store} leg={leg} />
          <Flight leg={leg} />
          {(leg.showPassengerInfo || isLast) && <Fare leg={leg} />}
          {showMore && <Travellers store={store} leg={leg} />}
        </article>
      ))}
      {legs.length > 1 && <Fold what="全部" isOpen={showMore} onChange={setUnfolded} />}
    </Card>
  )
})
