import { Button } from '~/components/kit/buttons/Button'
import { NoData } from '~/components/kit/lists/NoData'
import { reLaunch } from '~/platform/navigation'
import { homePage } from '~/services/core/routes'

export const goHome = (): void => reLaunch({ url: homePage })

/** A page about one order was opened without its number. */
export const NoOrder = () => (
  <NoData text="未找到该订单">
    <Button kind="row-second" onClick={goHome}>
      返回首页
    </Button>
  </NoData>
)
