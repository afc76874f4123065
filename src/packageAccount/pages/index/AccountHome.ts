import { makeAutoObservable, runInAction } from 'mobx'
import type { CouponKind } from '~/services/coupons/coupons'
import { countUnusedCoupons } from '~/services/coupons/ownCoupons'
import type { AccountRecord } from '~/services/methods/account'
import { CompanyBalances } from '~/services/payments/CompanyBalances'
import { MonthlySettlement } from '~/services/payments/MonthlySettlement'

/** The figures on the user's own page, and the company's request to pay by the month. */
export class AccountHome {
  /** The number of unused coupons of each kind; missing until they are counted. */
  coupons: Record<CouponKind, number | undefined> = { cash: undefined, discount: undefined }
  showAtModal = false
  readonly balances
  readonly settlement
  readonly #user

  constructor(user: AccountRecord) {
    this.#user = user
    this.balances = new CompanyBalances(user.CorpCode)
    this.settlement = new MonthlySettlement(user.CorpCode)
    makeAutoObservable(this, { balances: false, settlement: false }, { autoBind: true })
  }

  async load(): Promise<void> {
    await Promise.all([this.balances.load(), this.#count('cash'), this.#count('discount')])
  }

  setShowAtModal(isOpen: boolean): void {
    this.showAtModal = isOpen
  }

  async applyForSettlement(): Promise<void> {
    if (await this.settlement.toApplyMonthlyInvoices()) this.setShowAtModal(false)
  }

  async #count(kind: CouponKind): Promise<void> {
    const reply = await countUnusedCoupons(kind, this.#user)
    if (!reply.ok) return
    runInAction(() => {
      this.coupons[kind] = reply.value
    })
  }
}
