import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { type BookedProduct, type CouponKind, type CouponRecord, isTour } from '~/services/coupons/coupons'
import { Coupon } from './Coupon'
import styles from './CouponList.module.css'
import { CouponStore, tourPrompts } from './CouponStore'

const texts = {
  cash: { title: '现金券', placeholder: '输入10位数券码激活现金券', action: '激活现金券' },
  discount: { title: '优惠券', placeholder: '输入方案号激活优惠劵', action: '激活优惠劵' },
}

interface CouponListProps {
  kind: CouponKind
  /** What is booked; without it all the user's coupons are offered. */
  product?: BookedProduct
  /** What the order takes so far. */
  value: readonly CouponRecord[]
  onBack: () => void
  onConfirm: (chosen: CouponRecord[]) => void
}

/** Chooses among the user's coupons that fit an order, and activates further ones; drawn while it is open. */
export const CouponList = observer(({ kind, product, value, onBack, onConfirm }: CouponListProps) => {
  const [choice] = useState(() => new CouponStore(kind, product, value))
  useEffect(() => void choice.load(), [choice])
  const { title, placeholder, action } = texts[kind]
  const { coupons, chosen } = choice
  const forTour = isTour(product)
  // Until the list is there no coupon can be ticked or unticked: the order keeps those it has.
  const isKnown = coupons.state === 'ready' || coupons.rows.length > 0
  return (
    <PopupPage
      title={forTour && kind === 'discount' ? '优惠劵' : title}
      // For a tour the ticks count however the list is left.
      onBack={forTour && isKnown ? () => onConfirm(chosen) : onBack}
      head={
        <div className={styles.activation}>
          <SearchItem
            showPrefix={false}
            placeholder={forTour ? tourPrompts[kind] : placeholder}
            buttonTxt={action}
            onInput={choice.setCode}
            onConfirm={() => void choice.activate()}
            onActionClick={() => void choice.activate()}
          />
        </div>
      }
      footer={
        <BottomBar>
          <Button disabled={!isKnown} onClick={() => onConfirm(chosen)}>
            确定
          </Button>
        </BottomBar>
      }
    >
      <h2 className={styles.heading}>可使用</h2>
      <AskedListView
        cards
        list={coupons}
        renderRow={(coupon) => (
          <Coupon
            data={coupon}
            couponType={kind === 'cash' ? 1 : 0}
            checked={choice.isChosen(coupon)}
            onChange={() => choice.toggle(coupon)}
          />
        )}
      />
    </PopupPage>
  )
})
