/*
 * Draws the fees of a finished ride from constants: the route on a map, the total with its fee
 * lines, and a button without a handler. It keeps no state, so the folding is left to RideFare.
 */
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import { lineBetween, sampleEnd, sampleStart } from '~/components/cars/older/samples'
import { RideActions, RideFare, RideHead, SafetyTip } from '~/components/cars/ride/rideParts'
import { Button } from '~/components/kit/buttons/Button'

const markers = [sampleEnd, sampleStart]
const route = lineBetween(sampleStart, sampleEnd)
/**
 * The fees add up to the total that is written separately below: 10.5 + 12 + 4 + 2 = 28.5. Change
 * one and the other has to follow.
 */
const fees = [
  { FeeName: '里程碑', Fee: 10.5 },
  { FeeName: '起步价', Fee: 12 },
  { FeeName: '夜间费', Fee: 4 },
  { FeeName: '长途费', Fee: 2 },
]

/** A layout with sample content: only the fees fold and unfold. */
export default function SpendDetail() {
  return (
    <MapScreen title="费用明细" map={<MapH5 markers={markers} polyline={route} />}>
      <MapPanel>
        <SafetyTip isInCar />
        <RideHead title="示例出行 经济型 已完成">
          <p>示例出行 全程 6.5 公里 耗时 18 分钟</p>
        </RideHead>
        <RideFare total="28.5元" fees={fees} foldText="收起明细" />
        <RideActions>
          <Button>马上支付</Button>
        </RideActions>
      </MapPanel>
    </MapScreen>
  )
}
