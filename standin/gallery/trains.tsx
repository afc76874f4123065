/*
 * Shows train schedules and refund popups, passing station data to one schedule and only codes or
 * station names to the others.
 */
import { TrainRefundPopup } from '~/components/trains/TrainRefundPopup'
import { TrainSchedule } from '~/components/trains/TrainSchedule'
import { Row, Sample } from './frame/Sample'

/**
 * The index builds the times and marks both ends. Place 0 gets 始发站 and leaves at 10:05, place 2
 * stops from 12:02 to 12:05, and place 4 arrives at 14:02 and gets 终点站. `place % 4` is 0 at both
 * ends, which gives them dashes; this holds for five stations only.
 */
const stations = ['上海虹桥', '苏州北', '南京南', '济南西', '北京南'].map((name, place) => ({
  name,
  arrtime: place ? `1${place}:02` : '始发站',
  starttime: place < 4 ? `1${place}:05` : '终点站',
  interval: place % 4 ? '3分钟' : '----',
}))

export default function Trains() {
  return (
    <>
      <Sample name="TrainSchedule: the line, the number, a train that does not exist">
        <div style={{ display: 'flex', alignItems: 'center', gap: '0.5rem' }}>
          <b>11:05</b>
          <TrainSchedule upper="3h2m" lower="G2" stations={stations} from_station="苏州北" arrive_station="济南西" />
          <b>13:02</b>
        </div>
        <Row>
          <TrainSchedule showCode trainCode="G2" from_station="济南西" arrive_station="南京南" />
          <TrainSchedule showCode trainCode="X0" />
        </Row>
      </Sample>
      <Sample name="TrainRefundPopup">
        <Row>
          <TrainRefundPopup />
          <TrainRefundPopup IsExtraFee renderContent="免核验购票的退改签" />
        </Row>
      </Sample>
    </>
  )
}
