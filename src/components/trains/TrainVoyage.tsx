/*
 * Draws a train ride as two ends with something between them. `TrainVoyage` picks times and
 * stations out of a ticket record and hands them to `VoyageEnds`, which knows nothing of trains
 * and does the layout alone. The middle part holds the train's number and the running time. With
 * `showSchedule` the number becomes a link that gets the same two stations as are drawn here.
 */
import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Transfer } from '~/components/kit/display/Transfer'
import type { TrainLeftTicket } from '~/services/methods/trains'
import { daysOnTrain, runningTime } from '~/services/trains/trainTimes'
import { TrainSchedule } from './TrainSchedule'
import styles from './TrainVoyage.module.css'

type Ride = Pick<
  TrainLeftTicket,
  'train_code' | 'from_station' | 'arrive_station' | 'from_time' | 'arrive_time' | 'cost_time'
> &
  Partial<Pick<TrainLeftTicket, 'start_station' | 'start_time' | 'end_station' | 'end_time'>>

interface VoyageEndsProps {
  from: [time: string, station: string]
  to: [time: string, station: string]
  /** The arrival is so many days later. */
  days: number
  className?: string
  /** Drawn between the two ends. */
  children: ReactNode
}

/**
 * The small mark beside the arrival appears only above zero: `days` 1 gives "+1", while 0 leaves
 * the time bare.
 */
export const VoyageEnds = ({ from, to, days, className, children }: VoyageEndsProps) => (
  <div className={classes(styles.voyage, className)}>
    <div className={styles.end}>
      <b>{from[0]}</b>
      <span>{from[1]}</span>
    </div>
    {children}
    <div className={styles.end}>
      <b>
        {to[0]}
        {days > 0 && <small>+{days}</small>}
      </b>
      <span>{to[1]}</span>
    </div>
  </div>
)

interface TrainVoyageProps {
  rowData: Ride
  /** The train's number leads to its timetable. */
  showSchedule?: boolean
  className?: string
}

/** One train in a row: its times and stations, between them its number and how long it takes. */
export function TrainVoyage({ rowData: train, showSchedule, className }: TrainVoyageProps) {
  const { train_code, from_time, cost_time } = train
  // The optional `start_` and `end_` fields win over the required ones. `||` also passes over an
  // empty string, which `??` would keep and draw as a blank station.
  const [from, to] = [train.start_station || train.from_station, train.end_station || train.arrive_station]
  const code = showSchedule ? (
    <TrainSchedule showCode trainCode={train_code} from_station={from} arrive_station={to} />
  ) : (
    train_code
  )
  return (
    <VoyageEnds
      className={className}
      from={[train.start_time || from_time, from]}
      to={[train.end_time || train.arrive_time, to]}
      days={daysOnTrain(from_time, cost_time)}
    >
      <Transfer className={styles.line} upper={<b>{code}</b>} lower={runningTime(cost_time)} />
    </VoyageEnds>
  )
}
