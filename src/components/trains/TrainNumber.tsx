import { classes } from '~/components/kit/classes'
import { addDays, type Day, formatTime, toDay } from '~/services/core/values/dates'
import type { TrainDetail } from '~/services/methods/trains'
import { daysOnTrain, runningTime } from '~/services/trains/trainTimes'
import styles from './TrainNumber.module.css'
import { TrainSchedule } from './TrainSchedule'

interface TrainNumberProps {
  trainDate: Day
  billing: {
    train_data: Pick<
      TrainDetail,
      'train_code' | 'from_station' | 'arrive_station' | 'from_time' | 'arrive_time' | 'cost_time'
    >
  }
  /** False: a navy card of its own. */
  isDefault?: boolean
}

const End = ({ day, time, station }: { day: Day; time: string; station: string }) => (
  <div className={styles.end}>
    <span className={styles.day}>
      {formatTime(day, 'MM月DD日')}
      {day === toDay() && ' 今天'}
    </span>
    <b>{time}</b>
    {station}
  </div>
)

/** The head of a ride: when and where it begins and ends, with the way to the timetable. */
export function TrainNumber({ trainDate, billing: { train_data: train }, isDefault = true }: TrainNumberProps) {
  const { train_code, from_station, arrive_station, from_time, arrive_time, cost_time } = train
  return (
    <div className={classes(styles.head, !isDefault && styles.navy)}>
      <End day={trainDate} time={from_time} station={from_station} />
      <TrainSchedule
        className={styles.line}
        trainCode={train_code}
        from_station={from_station}
        arrive_station={arrive_station}
        upper={runningTime(cost_time)}
        lower={train_code}
      />
      <End day={addDays(trainDate, daysOnTrain(from_time, cost_time))} time={arrive_time} station={arrive_station} />
    </div>
  )
}
