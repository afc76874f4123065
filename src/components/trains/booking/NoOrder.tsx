import { Button } from '~/components/kit/buttons/Button'
import { NoData } from '~/components/kit/lists/NoData'
import { pageUrl, reLaunch } from '~/platform/navigation'
import { homePage } from '~/services/core/routes'

export const goHome = (): void => reLaunch({ url: homePage })

/** The way back from a new order. The form below is closed with it: it would only lead to a second order. */
export const openOrders = (): void =>
  reLaunch({ url: pageUrl('/packageAccount/pages/myOrder/myOrder', { orderType: 0, isFirst: true }) })

/** A page about one order was opened without its number. */
export const NoOrder = () => (
  <NoData text="未找到该订单">
    <Button kind="row-second" onClick={goHome}>
      返回首页
    </Button>
  </NoData>
)
