import { observer } from 'mobx-react-lite'
import { CashCouponItem, CouponItem } from '~/components/coupons/CouponItem'
import { Card } from '~/components/kit/display/Card'
import type { BookedProduct, CouponRecord } from '~/services/coupons/coupons'

interface Coupons {
  couponInfo: CouponRecord | null
  cashCouponInfoes: readonly CouponRecord[]
}

interface CouponCardProps {
  store: Coupons & { change(values: Partial<Coupons>): void }
  product: BookedProduct
  isEditing?: boolean
}

/** The cash coupons of an order, and its one discount coupon. */
export const CouponCard = observer(({ store, product, isEditing }: CouponCardProps) => (
  <Card rows>
    <CashCouponItem
      {...{ product, isEditing }}
      value={store.cashCouponInfoes}
      onChange={(cashCouponInfoes) => store.change({ cashCouponInfoes })}
    />
    <CouponItem
      {...{ product, isEditing }}
      value={store.couponInfo ? [store.couponInfo] : []}
      onChange={([couponInfo = null]) => store.change({ couponInfo })}
    />
  </Card>
))
