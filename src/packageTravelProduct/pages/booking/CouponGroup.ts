import { makeAutoObservable, observableRef } from 'mobx'
import { Asked } from '~/services/core/async/Asked'
import { type BookedProduct, type CouponKind, type CouponRecord, orderCoupons } from '~/services/coupons/coupons'

/** The coupons of one kind that fit a tour. The order takes the first, until the user chooses. */
export class CouponGroup {
  readonly kind
  readonly offered
  picked: CouponRecord[] | undefined = undefined

  constructor(kind: CouponKind, product: BookedProduct) {
    this.kind = kind
    this.offered = new Asked(() => orderCoupons(kind, product))
    makeAutoObservable(this, { kind: false, offered: false, picked: observableRef }, { autoBind: true })
  }

  get chosen(): CouponRecord[] {
    return this.picked ?? this.offered.value?.slice(0, 1) ?? []
  }

  /** The text of the coupon row while none is chosen. */
  get emptyText(): string {
    const { value, state } = this.offered
    if (value) return value.length > 0 ? '-¥0' : '无可选'
    return state === 'failed' ? '加载失败' : '加载中…'
  }

  choose(coupons: CouponRecord[]): void {
    this.picked = coupons
    // Asks again when no coupons are known: the list that the user has just left may have found some.
    if (!this.offered.value?.length) void this.offered.load()
  }
}
