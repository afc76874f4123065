import type { RequestNote } from './applications'
import type { List } from './List'

/** Tokens of the expense system; lifetimes in seconds. */
export interface ExpenseToken {
  accessToken: string
  expiresIn: number
  refreshToken: string
  reExpiresIn: number
}

/** The user of the expense system. No page reads a field: it only counts whether there is one. */
export type ExpenseUser = object

/** A receiving account of the signed-in user. */
export interface ReceivingAccount {
  id: string
  issueType: 'Bank' | 'Alipay' | 'Cash' | 'Other'
  issueTypeName: string
  accountName: string
  accountNr: string
  bankID?: number | null
  bankName?: string | null
  bankBranch?: string | null
  certTypeCode?: string | null
  certNr?: string | null
  openAccountCityCode?: string | null
}

export interface BankAccountOwner {
  bankAccountType: string
  /** Null for a user without a company. */
  businessCompanyCode?: string | null
}

export interface ExpenseDepartment {
  code: string
  name: string
  children?: List<ExpenseDepartment>
}

/** The expense system's methods that pages call. Its answers hold their fields at the top. */
export interface ExpenseMethods {
  'Account/GetToken': { request: { account: string; password: string }; result: ExpenseToken }
  'Account/GetTokenByApiToken': { request: { apiToken: string }; result: ExpenseToken }
  'Account/RefreshToken': { request: { refreshToken: string }; result: ExpenseToken }
  'Account/GetUser': { request: null; result: ExpenseUser }
  'Approval/ApproveNote': {
    request: { docType: 'RequestNote'; docID: number | string; remark: string; result: 'Agree' | 'Reject' }
    result: null
  }
  'BankAccount/GetList': { request: BankAccountOwner; result: { list: List<ReceivingAccount> } }
  'BankAccount/Save': {
    /** Without an id the account is added as a new one. */
    request: Omit<ReceivingAccount, 'id' | 'issueTypeName'> & { id?: string } & BankAccountOwner
    result: null
  }
  'BankAccount/Delete': { request: { id: string }; result: null }
  'Organization/GetDeparmentList': { request: { isForBooking: false }; result: { list: List<ExpenseDepartment> } }
  'RequestNote/Get': { request: { id: number | string }; result: { detail: RequestNote } }
}
