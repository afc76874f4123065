/*
 * Lays out the stops of one train as a table inside a popup. `TrainSchedule` mounts it while its
 * timetable is open and hands in the stops. `markRide` turns these and the two station names into
 * rows with flags, and the flags alone decide which row, mark and dot styles apply. Rows are keyed
 * by station name, so a name must not occur twice among the stops.
 */
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { StationStop } from '~/services/methods/trains'
import { markRide } from './Timetable'
import styles from './TrainTimes.module.css'

interface TrainTimesProps {
  trainCode?: string
  /**
   * Without stops the popup still opens, with its column heads above an empty list.
   */
  stations?: readonly StationStop[]
  from_station?: string
  arrive_station?: string
  onClose: () => void
}

/** Where a train stops and when; the traveller's part of the way stands out. */
export const TrainTimes = ({
  trainCode = '',
  stations = [],
  from_station,
  arrive_station,
  onClose,
}: TrainTimesProps) => (
  <FloatLayout
    defaultPopup
    title={`${trainCode}时刻表`}
    headfix={
      <div className={classes(styles.row, styles.head)}>
        <span />
        {['站点', '到达', '出发', '停留'].map((column) => (
          <span key={column}>{column}</span>
        ))}
      </div>
    }
    onClose={onClose}
  >
    <ol>
      {markRide(stations, from_station, arrive_station).map((stop) => (
        <li key={stop.name} className={classes(styles.row, stop.isOnRide && styles.ride)}>
          <span
            className={classes(styles.mark, stop.isReached && styles.reached, stop.isLeft && styles.left)}
            aria-hidden="true"
          >
            {stop.isEnd ? <Iconfont icon="station-marker" size={16} /> : <span className={styles.dot} />}
          </span>
          <span>{stop.name}</span>
          <span>{stop.arrtime}</span>
          <span>{stop.starttime}</span>
          <span>{stop.interval}</span>
        </li>
      ))}
    </ol>
  </FloatLayout>
)
