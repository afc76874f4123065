/*
 * Holds the state behind a user's coupon list of one kind: the coupons read, the open tab and the
 * code being typed. The tabs are derived from the coupons last read, so a reading is enough to
 * update titles and lists. An activation checks the code, sends it, and on success clears the
 * input and reads again. If its outcome is unclear, a larger count of coupons is taken as proof
 * that it worked.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { CASH_COUPON, CouponStatus } from '~/services/codes/coupons'
import { Asked } from '~/services/core/async/Asked'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { mapReply, NO_REASON, type Reply, readRows, refused } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import { PaymentInfo } from '~/services/payments/payments'
import { type CouponKind, type CouponRecord, toCouponRecord } from './coupons'

/**
 * What differs between the kinds; reading and activation look their entry up here by kind.
 */
const kinds = {
  cash: {
    types: [CASH_COUPON],
    // Only the length counts, so letters pass as well as digits.
    isComplete: (code: string) => code.length === 10,
    missing: '请输入并确认10位数券码无误再点击激活！',
    activating: '激活现金券中...',
    activated: '现金券激活成功',
  },
  discount: {
    types: [1, 2, 3],
    isComplete: (code: string) => code !== '',
    missing: '请输入方案号再点击激活！',
    activating: '激活优惠券中...',
    activated: '优惠券激活成功',
  },
}

async function read(
  kind: CouponKind,
  { Account, CorpCode }: AccountRecord,
  remark?: string,
): Promise<Reply<CouponRecord[]>> {
  // Asks for everything as a single page of up to 9999 rows, since the tabs and counts are worked
  // out here.
  const reply = await PaymentInfo.receivesCashCouponByUserCode({
    UserCode: Account,
    CompanyCode: CorpCode,
    PageSize: 9999,
    PageCount: 1,
    CashCouponTypeIDs: kinds[kind].types,
    remark,
  })
  return mapReply(reply, ({ CashCoupons }) => readRows(CashCoupons, toCouponRecord))
}

/**
 * Gives one kind of reply for two backend calls: a result whose own code is not 0 becomes a
 * refusal with its message, so callers need to look at `ok` only.
 */
async function activate(kind: CouponKind, { Account, Phone }: AccountRecord, code: string): Promise<Reply<unknown>> {
  const reply = await (kind === 'cash'
    ? PaymentInfo.rechargeCashCoupon({
        CashCouponNr: code,
        OUSubTypeCode: 'US0',
        OwnerCode: Account,
        remark: '激活现金券-src-store-myInfoStore',
      })
    : PaymentInfo.crecievecashCoupon({
        coupon: [{ fnr: code, usercode: Account, ousubtypecode: 'US0', Phone, OUSubTypeCode: 'US0' }],
      }))
  // A refusal may stand inside a good reply.
  return reply.ok && reply.value.Code !== 0 ? refused(reply.value.Msg || NO_REASON) : reply
}

/** An entry may stand for several coupons. */
const count = (coupons: CouponRecord[]) => coupons.reduce((total, { CouponQty = 1 }) => total + CouponQty, 0)

/** How many coupons of a kind the user has left. */
export const countUnusedCoupons = async (kind: CouponKind, record: AccountRecord): Promise<Reply<number>> =>
  mapReply(await read(kind, record, '获取现金券列表-src-store-myInfoStore'), (coupons) =>
    count(coupons.filter(({ UseStatus }) => UseStatus === CouponStatus.Unused)),
  )

/** The user's coupons of one kind by what became of them, and the activation of new ones. */
export class Coupons {
  /**
   * An index into `tabs`; 0 is the unused coupons.
   */
  tabNum = 0
  couponCode = ''
  readonly coupons = new Asked(() => this.#use.read(this.#kind, this.#record))
  readonly activation = new Submission()
  #once = new SentOnce()
  readonly #kind
  readonly #record
  readonly #use

  /**
   * `use` holds the calls to the outside, so that others can be put in their place. With
   * `autoBind` the methods keep their `this` when handed over as callbacks.
   */
  constructor(kind: CouponKind, record: AccountRecord, use = { read, activate, showToast }) {
    this.#kind = kind
    this.#record = record
    this.#use = use
    makeAutoObservable(this, { coupons: false, activation: false }, { autoBind: true })
  }

  /** Unused, used and expired, each with its coupons. */
  get tabs(): { title: string; coupons: CouponRecord[] }[] {
    // The order of the names is tied to the status numbers: index 0 takes status 1, index 2 status
    // 3, and a coupon with another status appears nowhere. Until the coupons are read, the titles
    // have no count.
    return ['未使用', '已使用', '已过期'].map((name, index) => {
      const coupons = this.coupons.value?.filter(({ UseStatus }) => UseStatus === index + 1) ?? []
      return { title: this.coupons.value ? `${name}(${count(coupons)}张)` : name, coupons }
    })
  }

  get couponInfos(): CouponRecord[] {
    return this.tabs[this.tabNum]?.coupons ?? []
  }

  selectTab(tab: number): void {
    this.tabNum = tab
  }

  /**
   * A sending belongs to one code, so each change of the text starts a new one; otherwise a new
   * code would share the sending of the code before it.
   */
  setCouponCode(text: string): void {
    this.couponCode = text.trim()
    this.#once = new SentOnce()
  }

  async load(): Promise<void> {
    await this.coupons.load()
  }

  async activate(): Promise<void> {
    const { isComplete, missing, activating, activated } = kinds[this.#kind]
    if (!isComplete(this.couponCode)) return this.#use.showToast({ title: missing, duration: 3000 })
    // Both are taken before the request: typing meanwhile must not change the code that is sent,
    // and the count must be the one from before. If nothing was loaded, `known` is undefined and
    // the check below confirms nothing.
    const { couponCode } = this
    const known = this.coupons.value
    const done = await this.activation.run(activating, () =>
      this.#once.send(
        undefined,
        () => this.#use.activate(this.#kind, this.#record, couponCode),
        async () =>
          // A discount coupon is claimed by the number of its plan and has another one: only their count tells of it.
          mapReply(await this.#use.read(this.#kind, this.#record), (now) =>
            known && count(now) > count(known) ? now : undefined,
          ),
      ),
    )
    // When it stays unclear whether the activation went through, the list is read again, so that a
    // coupon gained after all can show up; any other failure leaves the list alone.
    if (!done) return this.#once.isInDoubt ? this.load() : undefined
    // After an `await` the code is outside the MobX action, so these changes need one of their
    // own. The first tab is opened because a new coupon is unused.
    runInAction(() => {
      this.tabNum = 0
      this.couponCode = ''
    })
    this.#use.showToast({ title: activated, duration: 3000 })
    await this.load()
  }
}
