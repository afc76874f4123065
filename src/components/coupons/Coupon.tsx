/*
 * Draws one coupon with its amount, expiry and state, and unfolds its rules and code on a tap.
 * Whether it is ticked belongs to the owner, who gets `onChange` and answers with a new `checked`;
 * only the unfolding is kept here.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { classes } from '~/components/kit/classes'
import { Tag } from '~/components/kit/display/Tag'
import { Tick } from '~/components/kit/forms/Tick'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { RichText } from '~/components/kit/text/RichText'
import { CouponStatus } from '~/services/codes/coupons'
import { chinaNow } from '~/services/core/values/dates'
import type { CouponRecord } from '~/services/coupons/coupons'
import styles from './Coupon.module.css'

interface CouponProps {
  data: CouponRecord
  /** 1 is a cash coupon. */
  couponType?: number
  checked?: boolean
  /**
   * Blocks the checkbox and changes the look; the button that unfolds the rules is not disabled by
   * it.
   */
  disabled?: boolean
  /** Called by a tap: the owner ticks or unticks the coupon. Without it the coupon is only shown. */
  onChange?: () => void
}

function expiryOf({ ExpirationDate, expiryLabel }: CouponRecord): string | undefined {
  if (!ExpirationDate) return expiryLabel
  const day = dayjs(ExpirationDate)
  // Whole days are compared, whatever the hour. If `chinaNow` gives the 30th, a coupon ending on
  // the 31st reads 明日到期, while one ending on the 30th shows its date.
  return day.isSame(chinaNow().add(1, 'day'), 'day') ? '明日到期' : `${day.format('YYYY-MM-DD')}到期`
}

/**
 * An unused coupon has no word here, so one lookup decides the faded style, the grey tag and the
 * label.
 */
const gone = { [CouponStatus.Unused]: undefined, [CouponStatus.Used]: '已使用', [CouponStatus.Expired]: '已过期' }

export function Coupon({ data, couponType, checked = false, disabled, onChange }: CouponProps) {
  const [isOpen, setOpen] = useState(false)
  // The defaults stand in for undefined fields only: no quantity counts as one, and the number is
  // drawn only above one, so 3 gives ×3张.
  const { PlanName, CcpAmounts, CcpCode, CouponQty = 1, PlanDescription, UseStatus = CouponStatus.Unused } = data
  return (
    <article className={classes(styles.coupon, gone[UseStatus] && styles.gone, disabled && styles.disabled)}>
      <div className={styles.head}>
        {onChange && (
          <input
            type="checkbox"
            className={styles.control}
            checked={checked}
            disabled={disabled}
            aria-label={`${PlanName} ${CcpAmounts}元`}
            onChange={({ currentTarget }) => {
              // The browser has already flipped the box. Putting it back keeps it in step with
              // `checked`: an unticked coupon stays unticked until the owner passes true, which it
              // may decline to do.
              currentTarget.checked = checked
              onChange()
            }}
          />
        )}
        <div className={styles.main}>
          <Tag tone={gone[UseStatus] ? 'grey' : 'red'}>{couponType === 1 ? '现金券' : '优惠劵'}</Tag>{' '}
          {CouponQty > 1 && `×${CouponQty}张`}
          <p className={styles.name}>{PlanName}</p>
          <button type="button" className={styles.more} aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
            {expiryOf(data)}
            <Iconfont icon={isOpen ? 'fold-up' : 'fold-down'} />
          </button>
        </div>
        {gone[UseStatus] && <Tag>{gone[UseStatus]}</Tag>}
        <span className={styles.amount}>
          {CcpAmounts}
          <small>元</small>
        </span>
        {onChange && <Tick checked={checked} disabled={disabled} />}
      </div>
      {isOpen && (
        <div className={styles.rules}>
          <RichText content={PlanDescription || '暂无规则说明'} />
          <p className={styles.code}>券号：{CcpCode}</p>
        </div>
      )}
    </article>
  )
}
