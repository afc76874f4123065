/*
 * Connects the two coupon pickers to a booking's entries. The store is the single source: values
 * are read from it, and a choice goes back through change with just the key concerned. The
 * discount picker works with lists, so the one coupon is wrapped on the way in and the first item
 * is taken on the way out; an empty list becomes null.
 */
import { observer } from 'mobx-react-lite'
import { CashCouponItem, CouponItem } from '~/components/coupons/CouponItem'
import { Card } from '~/components/kit/display/Card'
import type { BookingEntries } from '~/services/booking/bookingEntries'
import type { BookedProduct } from '~/services/coupons/coupons'

type Coupons = Pick<BookingEntries, 'couponInfo' | 'cashCouponInfoes'>

interface CouponCardProps {
  store: { readonly entries: Coupons; change(values: Partial<Coupons>): void }
  product: BookedProduct
  isEditing?: boolean
}

/** The cash coupons of an order, and its one discount coupon. */
export const CouponCard = observer(({ store, product, isEditing }: CouponCardProps) => (
  <Card rows>
    <CashCouponItem
      {...{ product, isEditing }}
      value={store.entries.cashCouponInfoes}
      onChange={(cashCouponInfoes) => store.change({ cashCouponInfoes })}
    />
    <CouponItem
      {...{ product, isEditing }}
      value={store.entries.couponInfo ? [store.entries.couponInfo] : []}
      onChange={([couponInfo = null]) => store.change({ couponInfo })}
    />
  </Card>
))
