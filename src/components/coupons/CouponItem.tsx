import { useState } from 'react'
import { Price } from '~/components/kit/display/Price'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { hasRight } from '~/services/core/session/permissions'
import { type BookedProduct, type CouponKind, type CouponRecord, couponAmount } from '~/services/coupons/coupons'

const CouponList = lazyPopup('优惠券', async () => ({ default: (await import('./CouponList')).CouponList }))

interface CouponItemProps {
  /** The kind of coupons; without it discount coupons. */
  kind?: CouponKind
  /** What is booked: `flightProduct`, `hotelProduct`, a tour. */
  product: BookedProduct
  /** The coupons that the order takes; of discount coupons one at most. */
  value: readonly CouponRecord[]
  /** What the row says while the order takes none. */
  emptyText?: string
  isEditing?: boolean
  onChange: (chosen: CouponRecord[]) => void
}

/** A row of a booking form: what coupons take off the order. A tap chooses among those that fit it. */
export function CouponItem({
  kind = 'discount',
  product,
  value,
  isEditing = true,
  emptyText = isEditing ? '请选择' : '未使用',
  onChange,
}: CouponItemProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <InfoItem
        label={kind === 'cash' ? '现金券' : '优惠券'}
        note={kind === 'cash' ? undefined : '每个订单限使用一张优惠券'}
        text={emptyText}
        isEditing={isEditing}
        onClick={() => setOpen(true)}
      >
        {value.length > 0 ? <Price value={-couponAmount(value)} size="text" /> : undefined}
      </InfoItem>
      {isOpen && (
        <CouponList
          {...{ kind, product, value }}
          onBack={() => setOpen(false)}
          onConfirm={(chosen) => {
            setOpen(false)
            onChange(chosen)
          }}
        />
      )}
    </>
  )
}

/** The same for cash coupons, for those who may use them. */
export const CashCouponItem = (props: Omit<CouponItemProps, 'kind'>) =>
  hasRight('CashCoupon') && <CouponItem {...props} kind="cash" />
