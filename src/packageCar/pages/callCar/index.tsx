import { useEffect } from 'react'
import { RideQuestion } from '~/components/cars/ride/RideQuestion'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { carHomePage } from '~/services/cars/ride/rides'
import { QlpTrack } from '~/services/core/logs/QlpTrack'

const goHome = () => QlpCarApi.navigateTo(carHomePage)

/** Says that the ride is cancelled, and whether to call another: both buttons lead to the car home page. */
export default function CallCar() {
  useEffect(() => QlpTrack('重新叫车'), [])
  return (
    <RideQuestion
      question="订单已取消 "
      note="重新叫车 "
      folder={QlpCarApi.globalData.carHey}
      onConfirm={goHome}
      onClose={goHome}
    />
  )
}
