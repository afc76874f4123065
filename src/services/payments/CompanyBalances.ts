/*
 * Loads a company's cash and credit balances into observable fields, if the user's rights allow
 * it. `load` starts one `#read` per account type, and each stores its own result through a
 * callback, so one balance can appear while the other is still on its way or has failed.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { AccountType } from '~/services/codes/payments'
import { hasRight } from '~/services/core/session/permissions'
import { PaymentInfo } from './payments'

/** What the company's cash and credit accounts still hold, for those who may see it. */
export class CompanyBalances {
  /** Both balances are in yuan, and missing until they are known. */
  depositAmount?: number
  creditAmount?: number
  /**
   * Decided once, at construction; a right that changes later needs a new instance.
   */
  readonly isDepositAndCredit: boolean
  readonly #company: string
  readonly #use

  constructor(companyCode: string, use = { getLedgerAccountCash: PaymentInfo.getLedgerAccountCash, showToast }) {
    this.isDepositAndCredit = hasRight('CashAccount_APP_Select')
    this.#company = companyCode
    this.#use = use
    makeAutoObservable(this, { isDepositAndCredit: false }, { autoBind: true })
  }

  async load(): Promise<void> {
    if (!this.isDepositAndCredit) return
    // `NoQueryBalanceAmount` holds back the cash balance alone. The entry is then `false`, which
    // `Promise.all` simply passes through.
    await Promise.all([
      !hasRight('NoQueryBalanceAmount') &&
        this.#read(AccountType.Cash, (balance) => {
          this.depositAmount = balance
        }),
      this.#read(AccountType.Credit, (balance) => {
        this.creditAmount = balance
      }),
    ])
  }

  async #read(AccountTypeID: 1 | 2, keep: (balance?: number) => void): Promise<void> {
    const reply = await this.#use.getLedgerAccountCash({
      OwnerTypeID: 1,
      OwnerCode: this.#company,
      AccountTypeID,
      remark: `获取可用${AccountTypeID === AccountType.Cash ? '预存' : '授信'}金额-src-store-myInfoStore`,
    })
    // After the `await` the change needs an action of its own. A null balance is stored as
    // undefined, so it reads as unknown and not as 0.
    if (reply.ok) runInAction(() => keep(reply.value.AvailableBalance ?? undefined))
    else if (reply.failure !== 'signed-out') this.#use.showToast({ title: reply.message, duration: 3000 })
  }
}
