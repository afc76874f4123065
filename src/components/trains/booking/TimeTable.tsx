/*
 * Decides how the chosen journey is shown and builds its cards. A choice without `datas` goes to
 * `TransferTable` as a whole. Otherwise `Journey` draws the chosen train, and for a change
 * `OldJourney` brings the earlier ticket into the same shape, so that both cards share one layout.
 */
import type { ComponentProps } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { TrainNumber } from '~/components/trains/TrainNumber'
import { TrainRefundPopup } from '~/components/trains/TrainRefundPopup'
import { timeOfDay, toDay } from '~/services/core/values/dates'
import type { TradeTrain } from '~/services/methods/trade'
import { type ChosenTrain, oldTicketOf } from '~/services/trains/booking/trainLegs'
import styles from './journey.module.css'
import { TransferTable } from './TransferTable'

/**
 * `trainDate` and `billing` are not read here: `Journey` collects them as the rest of its props
 * and passes them to `TrainNumber`.
 */
interface JourneyProps extends Pick<ComponentProps<typeof TrainNumber>, 'trainDate' | 'billing'> {
  isChange?: boolean
  /** False: the journey that a change gives up. */
  isDefault?: boolean
  CabinLevel?: string
  totalAmount: number
}

/**
 * The label needs `isChange`, and `isDefault` then picks its words and colour. The faded style of
 * the card depends on `isDefault` alone.
 */
const Journey = ({ isChange, isDefault = true, CabinLevel, totalAmount, ...train }: JourneyProps) => (
  <Card className={isDefault ? undefined : styles.old}>
    {isChange && (
      <Tag tone={isDefault ? 'blue' : 'grey'} className={styles.age}>
        {isDefault ? '新改行程' : '旧的行程'}
      </Tag>
    )}
    <TrainNumber {...train} />
    <div className={styles.foot}>
      {CabinLevel}
      <TrainRefundPopup
        className={styles.rules}
        renderContent={
          <>
            退改签
            <Iconfont icon="more-right" />
          </>
        }
      />
      <Price className={styles.end} size="medium" value={totalAmount} />
    </div>
  </Card>
)

/**
 * Rebuilds the nested `billing` that `TrainNumber` expects from the flat fields of a ticket.
 * `DepartureTime` is used twice, once for the day and once for the time of day. The stations may
 * be missing on a ticket, hence the optional access.
 */
const OldJourney = ({ ticket }: { ticket: TradeTrain }) => (
  <Journey
    isChange
    isDefault={false}
    CabinLevel={ticket.CabinLevel}
    totalAmount={ticket.TicketPrice}
    trainDate={toDay(ticket.DepartureTime)}
    billing={{
      train_data: {
        train_code: ticket.TrainNumber,
        from_station: ticket.DepartureStation?.StationName,
        arrive_station: ticket.ArrivalStation?.StationName,
        from_time: timeOfDay(ticket.DepartureTime),
        arrive_time: timeOfDay(ticket.ArrivalTime),
        cost_time: ticket.ElapsedTime,
      },
    }}
  />
)

/** What is booked: one train, two with a transfer between them, or a new one above the one that is given up. */
export function TimeTable({ filter }: { filter: ChosenTrain }) {
  const { datas, items, isChange, travel_time } = filter
  // This must come before the cards below, which need `datas` for their `billing`.
  if (!datas) return <TransferTable filter={filter} />
  const old = oldTicketOf(filter)
  return (
    <>
      <Journey
        isChange={isChange}
        CabinLevel={items.type}
        totalAmount={items.price}
        trainDate={travel_time}
        billing={datas}
      />
      {old && <OldJourney ticket={old} />}
    </>
  )
}
