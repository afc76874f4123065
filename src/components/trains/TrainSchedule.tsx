import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { JourneyTransfer } from '~/components/kit/display/JourneyTransfer'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Opener } from '~/components/kit/popups/Opener'
import type { StationStop } from '~/services/methods/trains'
import { Timetable } from './Timetable'
import { TrainTimes } from './TrainTimes'

interface TrainScheduleProps {
  trainCode?: string
  /** Where the traveller gets on and off. */
  from_station?: string
  arrive_station?: string
  /** The link is the train's number; else the line between two stations. */
  showCode?: boolean
  /** The text on the line. */
  text?: string
  /**
   * The texts above and below the line. Without a `trainCode` the upper one is the train whose stops are asked for, and
   * the lower one names it above them.
   */
  upper?: string
  lower?: string
  /** The stops, where the caller has them already. */
  stations?: readonly StationStop[]
  className?: string
}

/** A link to the timetable of a train. */
export const TrainSchedule = observer(
  ({
    trainCode,
    from_station = '',
    arrive_station = '',
    showCode,
    text = '时刻表',
    upper,
    lower,
    stations,
    className,
  }: TrainScheduleProps) => {
    const [timetable] = useState(() => new Timetable())
    const open = () =>
      void timetable.open(
        { train_code: trainCode ?? upper ?? '', fromStation: from_station, toStation: arrive_station },
        stations,
      )
    return (
      <>
        {showCode ? (
          <Opener className={className} onOpen={open}>
            {trainCode} <Iconfont icon="more-right" />
          </Opener>
        ) : (
          <JourneyTransfer type="Train" {...{ upper, lower, text, className }} onClick={open} />
        )}
        {timetable.isOpen && (
          <TrainTimes
            trainCode={trainCode ?? lower}
            stations={timetable.stops}
            from_station={from_station}
            arrive_station={arrive_station}
            onClose={timetable.close}
          />
        )}
      </>
    )
  },
)
