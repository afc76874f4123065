/*
 * Takes the chosen coupons and cash coupons off a sample price and shows what is left in a
 * toolbar. Each editable row owns one list in state, and the total is worked out from both lists
 * during render, so it needs no state of its own. The last row shows the discount list again, read
 * only.
 */
import { useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { CashCouponItem, CouponItem } from '~/components/coupons/CouponItem'
import { Card } from '~/components/kit/display/Card'
import { subtract } from '~/services/core/values/money'
import { type CouponRecord, couponAmount } from '~/services/coupons/coupons'
import { Sample } from './frame/Sample'

/**
 * One object at module level serves all three rows, so its identity stays the same from render to
 * render.
 */
const product = { productcategoryid: 8 }

/** The coupons are those of whoever is signed in; cash coupons show for those who may use them. */
export default function Coupons() {
  const [discount, setDiscount] = useState<CouponRecord[]>([])
  const [cash, setCash] = useState<CouponRecord[]>([])
  // The two lists are joined first, so both kinds count towards one deduction: coupons worth 70 in
  // all would leave 1100 of the 1170.
  const total = subtract([1170, couponAmount([...discount, ...cash])])
  return (
    <>
      <Sample name="CashCouponItem, CouponItem: in a booking, and in one that is only shown" bare>
        <Card rows>
          <CashCouponItem product={product} value={cash} onChange={setCash} />
          <CouponItem product={product} value={discount} onChange={setDiscount} />
        </Card>
        <BookToolbar store={{ getTotalPrice: total, getDetailData: [] }} />
      </Sample>
      <Card rows>
        <CouponItem isEditing={false} product={product} value={discount} onChange={() => {}} />
      </Card>
    </>
  )
}
