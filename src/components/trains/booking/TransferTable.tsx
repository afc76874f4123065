/*
 * Shows a journey of several trains as short lines that unfold into full detail. `legsOf` supplies
 * the trains in order for both views, and `LegLine` heads each of them with a text that its caller
 * composes. `TransferTable` owns the open state and mounts `TransferDetail` only while it is set.
 * The detail can close itself through `onClose`, just as the toggle in the summary can.
 */
import { Fragment, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Stopover } from '~/components/kit/display/Stopover'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Opener } from '~/components/kit/popups/Opener'
import { TrainRefundPopup } from '~/components/trains/TrainRefundPopup'
import { TrainVoyage } from '~/components/trains/TrainVoyage'
import { formatTime, monthAndDay } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import { type ChosenTrain, legsOf, type TrainLeg } from '~/services/trains/booking/trainLegs'
import { getDuration } from '~/services/trains/trainTimes'
import styles from './journey.module.css'

/**
 * `place` counts from zero, so place 0 is labelled "1程". A seat price of 0 is left out instead of
 * being shown as free.
 */
const LegLine = ({ leg: { seat }, place, text }: { leg: TrainLeg; place: number; text: string }) => (
  <div className={styles.leg}>
    <Tag>{place + 1}程</Tag>
    <span className={styles.route}>{text}</span>
    <span className={styles.seat}>
      {seat.type}
      {seat.price > 0 && ` ￥${seat.price}`}
    </span>
  </div>
)

/**
 * The amount is the price of the whole choice in `filter.items`, not a sum of the seat prices in
 * the lines above it.
 */
const Total = ({ filter }: { filter: ChosenTrain }) => (
  <span className={styles.end}>
    总票价 <Price size="medium" value={filter.items.price} />
  </span>
)

/** Both trains in full, with the transfer between them. */
function TransferDetail({ filter, onClose }: { filter: ChosenTrain; onClose: () => void }) {
  // Without `mid` both values are undefined. A `change_time` that is missing or 0 hides the note
  // on the transfer, while the line on the total time stays. The note compares the second train's
  // departure station with the first train's arrival station: equal names give "同站", different
  // ones "同城".
  const { cost_time, change_time } = filter.transferDatas?.mid ?? {}
  return (
    <>
      <div className={styles.whole}>
        <b>
          {filter.from_station}-{filter.arrive_station}
        </b>
        全程耗时{getDuration(cost_time, ['时', '分'])}
      </div>
      {legsOf(filter).map((leg, place, [first]) => (
        <Fragment key={place}>
          {place > 0 && Boolean(change_time) && (
            <Stopover>
              {leg.from_station === first?.arrive_station ? '同站' : '同城'}换乘·换乘时长{change_time}分
            </Stopover>
          )}
          <LegLine {...{ leg, place }} text={`${monthAndDay(leg.day)} ${weekdayOf(leg.day)}出发`} />
          <TrainVoyage showSchedule rowData={leg} className={styles.voyage} />
        </Fragment>
      ))}
      <div className={styles.foot}>
        <Opener isOpen onOpen={onClose}>
          收起
          <Iconfont icon="fold-up" />
        </Opener>
        <Total filter={filter} />
      </div>
    </>
  )
}

/** A journey with a transfer: a line for each train, which unfolds. */
export function TransferTable({ filter }: { filter: ChosenTrain }) {
  // The detail is added below the summary and does not replace it, so the short lines and their
  // total remain visible when it is open.
  const [isOpen, setOpen] = useState(false)
  return (
    <Card>
      {legsOf(filter).map((leg, place) => (
        <LegLine
          key={place}
          {...{ leg, place }}
          text={`${formatTime(leg.day, 'MM-DD')} ${leg.from_station}-${leg.arrive_station}`}
        />
      ))}
      <div className={styles.foot}>
        <Opener isOpen={isOpen} onOpen={() => setOpen(!isOpen)}>
          详情
          <Iconfont icon={isOpen ? 'fold-up' : 'fold-down'} />
        </Opener>
        <TrainRefundPopup
          className={styles.rules}
          renderContent={
            <>
              退改说明 <Iconfont icon="info" />
            </>
          }
        />
        <Total filter={filter} />
      </div>
      {isOpen && <TransferDetail filter={filter} onClose={() => setOpen(false)} />}
    </Card>
  )
}
