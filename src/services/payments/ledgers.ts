import { AccountType } from '~/services/codes/payments'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sum } from '~/services/core/values/money'
import type { LedgerAccountCash } from '~/services/methods/payments'
import { PaymentInfo } from './payments'

export const HIDDEN_BALANCE = '****'

/** A balance in yuan, or the mark for one that the backend does not tell. */
export type Balance = number | typeof HIDDEN_BALANCE

/** What the company's accounts hold. A kind of account that it does not have is missing. */
export interface Ledgers {
  /** All cash accounts together, and the first of them alone. */
  cash?: Balance
  firstCash?: Balance
  /** All credit lines together. */
  credit?: Balance
}

function balanceOf(accounts: readonly LedgerAccountCash[]): Balance | undefined {
  if (accounts.length === 0) return undefined
  const amounts = accounts.map(({ AvailableBalance }) => Number.parseFloat(String(AvailableBalance)))
  return amounts.every(Number.isFinite) ? sum(amounts) : HIDDEN_BALANCE
}

export async function readLedgers(OwnerCode: string): Promise<Reply<Ledgers>> {
  return mapReply(await PaymentInfo.getLedgerAccountCash({ OwnerTypeID: 1, OwnerCode }), ({ LedgerAccountCashs }) => {
    const ofType = (type: number) => (LedgerAccountCashs ?? []).filter(({ AccountTypeID }) => AccountTypeID === type)
    const cash = ofType(AccountType.Cash)
    return {
      cash: balanceOf(cash),
      firstCash: balanceOf(cash.slice(0, 1)),
      credit: balanceOf(ofType(AccountType.Credit)),
    }
  })
}
