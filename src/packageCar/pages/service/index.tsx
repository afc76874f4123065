/*
 * Draws a ride under way from sample places and a fixed driver. Its one piece of state is whether
 * the question is open: the driver card's onCancel opens it and the question's onClose shuts it.
 * Times, distance and fare are literals that do not follow the map.
 */
import { useState } from 'react'
import { MapH5 } from '~/components/cars/map/MapH5'
import { MapPanel, MapScreen } from '~/components/cars/map/MapScreen'
import { ArrivalBanner, OlderDriver } from '~/components/cars/older/olderParts'
import { lineBetween, sampleCar, sampleDestination, sampleStart } from '~/components/cars/older/samples'
import { RideQuestion } from '~/components/cars/ride/RideQuestion'
import { RideHead, SafetyTip } from '~/components/cars/ride/rideParts'

/**
 * The spread makes a new marker for the callout, so the shared sampleStart stays without one for
 * the other pages that draw it.
 */
const markers = [sampleCar, { ...sampleStart, callout: { content: '临时出发时间可看见司机位置' } }]
/**
 * Built once for the module: opening or closing the question hands the map the same markers and
 * route again.
 */
const route = lineBetween(sampleCar, sampleStart)
const driver = {
  vehicleNo: '粤A12345',
  vehicleColor: '白色',
  vehicleModel: '轿车',
  driverName: '王师傅',
  driverScore: '4.9',
  driverPhone: '',
}

/** A layout with sample content: its question can only be closed. */
export default function Service() {
  // The question is mounted only while this is true, so closing it discards its state and the next
  // opening starts afresh.
  const [isAsking, setAsking] = useState(false)
  return (
    <MapScreen
      title="车辆行驶中"
      map={<MapH5 markers={markers} polyline={route} />}
      banner={
        <ArrivalBanner time="14:48" title={`正前往${sampleDestination}`}>
          全程6.5公里,预计行驶18分钟
        </ArrivalBanner>
      }
    >
      <MapPanel>
        <SafetyTip isInCar />
        <RideHead title="示例出行-车辆行驶中">
          <p>乘车人: 张三 车辆正前往{sampleDestination}</p>
          <p>全程6.5公里，预计到达时间14:48</p>
          <p>
            费用：<b>￥28.5</b>
          </p>
        </RideHead>
        <OlderDriver driver={driver} onCancel={() => setAsking(true)} />
      </MapPanel>
      {isAsking && <RideQuestion onClose={() => setAsking(false)} />}
    </MapScreen>
  )
}
