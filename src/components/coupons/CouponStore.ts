import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { AskedRows } from '~/services/core/async/AskedRows'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import {
  activateCoupon,
  type BookedProduct,
  type CouponKind,
  type CouponRecord,
  isTour,
  orderCoupons,
} from '~/services/coupons/coupons'
import type { CouponActivation } from '~/services/methods/payments'

const codes = {
  cash: { isComplete: (code: string) => code.length === 10, missing: '请输入10位数券码激活' },
  discount: { isComplete: (code: string) => code !== '', missing: '请输入方案号激活' },
}

/** The hints in the field for a coupon code when a tour is booked. How long a code is, the backend judges there. */
export const tourPrompts = { cash: '输入10位数券码激活现金券', discount: '请输入方案号激活优惠券' }

/** The user's coupons that fit an order, and which of them it shall take. The order's own choice stays as it is. */
export class CouponStore {
  readonly coupons = new AskedRows<CouponRecord>()
  code = ''
  /** Numbers of coupons: a list that is read again keeps its ticks. */
  ticked: readonly string[]
  readonly #activation = new Submission()
  #once = new SentOnce()
  readonly #kind
  readonly #product
  readonly #use

  constructor(
    kind: CouponKind,
    product: BookedProduct | undefined,
    chosen: readonly CouponRecord[],
    use = { orderCoupons, activateCoupon, showNotice },
  ) {
    this.#kind = kind
    this.#product = product
    this.ticked = chosen.map(({ CcpCode }) => CcpCode)
    this.#use = use
    makeAutoObservable(this, { coupons: false, ticked: observableRef }, { autoBind: true })
  }

  get chosen(): CouponRecord[] {
    return this.coupons.rows.filter(this.isChosen)
  }

  isChosen({ CcpCode }: CouponRecord): boolean {
    return this.ticked.includes(CcpCode)
  }

  toggle(coupon: CouponRecord): void {
    const others = this.#kind === 'cash' ? this.ticked.filter((code) => code !== coupon.CcpCode) : []
    this.ticked = this.isChosen(coupon) ? others : [...others, coupon.CcpCode]
  }

  setCode(text: string): void {
    this.code = text
    this.#once = new SentOnce()
  }

  load(): Promise<void> {
    return this.coupons.ask(() => this.#use.orderCoupons(this.#kind, this.#product))
  }

  /** Activates the typed code, and tells the user whether that succeeded. */
  async activate(): Promise<void> {
    if (isTour(this.#product)) return this.#activateForTour()
    const { isComplete, missing } = codes[this.#kind]
    if (!isComplete(this.code)) {
      await this.#use.showNotice(missing)
      return
    }
    const done = await this.#activation.run('激活中...', () => this.#send())
    if (!done) return
    if (done.value) await this.#use.showNotice(done.value)
    await this.load()
  }

  /** Activates a code for a tour. The list then begins anew, with its first coupon chosen. */
  async #activateForTour(): Promise<void> {
    const done = await this.#activation.run('激活中...', async () => {
      const code = this.code.trim()
      if (!code) return refused(tourPrompts[this.#kind])
      const reply = await this.#post(code)
      return reply.ok && reply.value.Code !== 0 ? refused(reply.value.Msg || '激活失败，请重试') : reply
    })
    if (!done) return this.#once.isInDoubt ? this.load() : undefined
    showToast({ title: '券已成功激活' })
    await this.load()
    const [first] = this.coupons.rows
    runInAction(() => {
      this.ticked = first ? [first.CcpCode] : []
    })
  }

  #post(code: string): Promise<Reply<CouponActivation>> {
    return this.#use.activateCoupon(this.#kind, code, { Account: sessionState.account ?? '' }, this.#once)
  }

  async #send(): Promise<Reply<string>> {
    const reply = await this.#post(this.code)
    if (reply.ok) return answered(reply.value.Msg)
    if (reply.failure === 'signed-out') return reply
    return answered(reply.failure === 'refused' && reply.message ? '激活失败，请重试' : reply.message)
  }
}
