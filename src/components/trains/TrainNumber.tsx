/*
 * Draws the head of a train ride: departure on the left, arrival on the right, and between them
 * the running time and train code inside the TrainSchedule link. Both ends use the same End
 * component. The ride data has no arrival date, so it is worked out from the departure day and the
 * time spent on the train.
 */
import { classes } from '~/components/kit/classes'
import { addDays, type Day, monthAndDay, toDay } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import type { TrainData } from '~/services/methods/trains'
import { daysOnTrain, runningTime } from '~/services/trains/trainTimes'
import styles from './TrainNumber.module.css'
import { TrainSchedule } from './TrainSchedule'

interface TrainNumberProps {
  trainDate: Day
  billing: {
    train_data: Pick<
      TrainData,
      'train_code' | 'from_station' | 'arrive_station' | 'from_time' | 'arrive_time' | 'cost_time'
    >
  }
  /** False: a navy card of its own. */
  isDefault?: boolean
  /** The running time in other words than "5h10m". */
  duration?: string
  /**
   * Affects the departure alone; the arrival end is not given it, and so can still be marked 今天.
   */
  showWeekday?: boolean
}

interface EndProps {
  day: Day
  time: string
  station: string
  showWeekday?: boolean
}

/**
 * The weekday takes the place of the 今天 mark, so the two never appear together. Without
 * showWeekday, a day other than today shows the bare date.
 */
const End = ({ day, time, station, showWeekday }: EndProps) => (
  <div className={styles.end}>
    <span className={styles.day}>
      {monthAndDay(day)}
      {showWeekday ? ` ${weekdayOf(day)}` : day === toDay() && ' 今天'}
    </span>
    <b>{time}</b>
    {station}
  </div>
)

/** The head of a ride: when and where it begins and ends, with the way to the timetable. */
export function TrainNumber({
  trainDate,
  billing: { train_data: train },
  isDefault = true,
  duration,
  showWeekday,
}: TrainNumberProps) {
  const { train_code, from_station, arrive_station, from_time, arrive_time, cost_time } = train
  // The arrival day is trainDate moved on by daysOnTrain: if that gives 1, a train leaving on the
  // 3rd is shown arriving on the 4th.
  return (
    <div className={classes(styles.head, !isDefault && styles.navy)}>
      <End day={trainDate} time={from_time} station={from_station} showWeekday={showWeekday} />
      <TrainSchedule
        className={styles.line}
        trainCode={train_code}
        from_station={from_station}
        arrive_station={arrive_station}
        upper={duration ?? runningTime(cost_time)}
        lower={train_code}
      />
      <End day={addDays(trainDate, daysOnTrain(from_time, cost_time))} time={arrive_time} station={arrive_station} />
    </div>
  )
}
