import { makeAutoObservable, observableRef } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { AskedRows } from '~/services/core/async/AskedRows'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import {
  activateCoupon,
  type BookedProduct,
  type CouponKind,
  type CouponRecord,
  orderCoupons,
} from '~/services/coupons/coupons'

const codes = {
  cash: { isComplete: (code: string) => code.length === 10, missing: '请输入10位数券码激活' },
  discount: { isComplete: (code: string) => code !== '', missing: '请输入方案号激活' },
}

/** The user's coupons that fit an order, and which of them it shall take. The order's own choice stays as it is. */
export class CouponStore {
  readonly coupons = new AskedRows<CouponRecord>()
  code = ''
  /** Numbers of coupons: a list that is read again keeps its ticks. */
  ticked: readonly string[]
  readonly #activation = new Submission()
  readonly #kind
  readonly #product
  readonly #use

  constructor(
    kind: CouponKind,
    product: BookedProduct,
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
  }

  load(): Promise<void> {
    return this.coupons.ask(() => this.#use.orderCoupons(this.#kind, this.#product))
  }

  /** Says what became of it, success and refusal alike. */
  async activate(): Promise<void> {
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

  async #send(): Promise<Reply<string>> {
    const reply = await this.#use.activateCoupon(this.#kind, this.code, {
      Account: AccountInfo.getUserInfo()?.Account ?? '',
    })
    if (reply.ok) return answered(reply.value.Msg)
    return reply.failure === 'signed-out' ? reply : answered('激活失败，请重试')
  }
}
