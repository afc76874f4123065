/*
 * Holds the entries of a receiving account, names the first one missing and sends the account to
 * the backend. The entries live in one object that is replaced on every change, and the missing
 * entry is computed from it. Saving goes through the same check, so an incomplete account never
 * reaches the request.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { banks } from '~/parked/expense/tables/banks'
import { showToast } from '~/platform/overlay'
import { Submission } from '~/services/core/async/Submission'
import { expenseApi } from '~/services/expense/expense'
import type { ReceivingAccount } from '~/services/methods/expense'

/** "ReceivingPublic" for the account of a counterpart company, "ReceivingPrivate" for a person's own. */
export type BankAccountType = 'ReceivingPublic' | 'ReceivingPrivate'

/** Whom the account belongs to, when it is no person. */
export interface BusinessCompany {
  companyCode: string
  companyName: string
}

export interface AccountOwner {
  bankAccountType: BankAccountType
  businessCompany?: BusinessCompany
}

type Bank = (typeof banks)[number]
type Fields = Pick<
  ReceivingAccount,
  'issueType' | 'accountName' | 'accountNr' | 'bankBranch' | 'certTypeCode' | 'certNr' | 'openAccountCityCode'
> & { bank?: Bank }

/** An account that money is sent to, while it is entered. */
export class AccountForm {
  fields: Fields
  readonly owner: AccountOwner
  /**
   * Undefined for a new account; save passes it on as it is.
   */
  readonly id: string | undefined
  readonly #submission = new Submission()

  constructor(owner: AccountOwner, account?: ReceivingAccount) {
    this.owner = owner
    this.id = account?.id
    // The spread also brings along properties that Fields doesn't declare, such as bankID; save
    // picks its fields by name and so doesn't send them. The bank is looked up by number: a bankID
    // of null becomes 0, and if the table has no such id the bank counts as not chosen.
    this.fields = account
      ? { ...account, bank: banks.find(({ id }) => id === Number(account.bankID)) }
      : { issueType: 'Bank', accountName: owner.businessCompany?.companyName ?? '', accountNr: '' }
    // MobX watches the reference of fields, not its contents, so a change must assign a new
    // object, as set and setType do. Bound methods can be handed over as event handlers.
    makeAutoObservable(this, { fields: observableRef, owner: false, id: false }, { autoBind: true })
  }

  set(fields: Partial<Fields>): void {
    this.fields = { ...this.fields, ...fields }
  }

  /** Another kind of account has other numbers. */
  setType(issueType: ReceivingAccount['issueType']): void {
    // A company's account goes back to the company's name, whatever was typed; without a company
    // the typed holder stays.
    const accountName = this.owner.businessCompany?.companyName ?? this.fields.accountName
    // Built without the old fields, so bank, openAccountCityCode and certTypeCode are dropped as
    // well.
    this.fields = { issueType, accountName, accountNr: '', bankBranch: '', certNr: '' }
  }

  /** What is missing, in the order of the form. */
  get fault(): string {
    const { issueType, accountName, accountNr, bank, openAccountCityCode, bankBranch } = this.fields
    const isPublic = this.owner.bankAccountType === 'ReceivingPublic'
    const checks: Record<ReceivingAccount['issueType'], [value: unknown, fault: string][]> = {
      Bank: [
        [accountName, '请输入户名'],
        [accountNr, '请输入银行卡号'],
        [bank, '请选择开户银行'],
        [!isPublic || openAccountCityCode, '请选择开户省市'],
        [!isPublic || bankBranch, '请输入分支行'],
      ],
      Alipay: [
        [accountName, '请输入支付宝账号名称'],
        [accountNr, '请输入支付宝账号'],
      ],
      Cash: [[accountName, '请输入现金名称']],
      Other: [
        [accountName, '请输入户名'],
        [accountNr, '请输入账号'],
      ],
    }
    // The first pair with a falsy value wins. A private bank account with a holder but neither
    // number nor bank gives '请输入银行卡号'. For a private account `!isPublic` is true, which lets the
    // city and branch checks pass.
    return checks[issueType].find(([value]) => !value)?.[1] ?? ''
  }

  async save(): Promise<boolean> {
    const { fault, owner, id } = this
    if (fault) {
      showToast({ title: fault })
      return false
    }
    // The chosen bank is an object from the table; the request takes its id and name instead, and
    // just for the kind 'Bank'.
    const { bank, ...fields } = this.fields
    const reply = await this.#submission.run('保存中...', () =>
      expenseApi.bankAccount.save({
        id,
        issueType: fields.issueType,
        accountName: fields.accountName,
        accountNr: fields.accountNr,
        bankBranch: fields.bankBranch,
        certTypeCode: fields.certTypeCode,
        certNr: fields.certNr,
        openAccountCityCode: fields.openAccountCityCode,
        bankAccountType: owner.bankAccountType,
        ...(owner.businessCompany && { businessCompanyCode: owner.businessCompany.companyCode }),
        ...(fields.issueType === 'Bank' && { bankID: bank?.id, bankName: bank?.name }),
      }),
    )
    if (reply) showToast({ title: '保存成功！' })
    return reply !== undefined
  }
}
