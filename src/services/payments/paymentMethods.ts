import { PaymentMethod, SettlementType } from '~/services/codes/payments'
import { hasRight, type PermissionKey } from '~/services/core/session/permissions'

/** The ways of paying that a user chooses among. */
export const PayWay = { Now: 1, Month: 2, CashAccount: 3, DigitalYuan: 4 } as const
export type PayWay = (typeof PayWay)[keyof typeof PayWay]

/** How the order system is told who pays, and when. */
export interface PaymentPair {
  PaymentMethodID: number
  SettlementTypeID: number
}

/** A way of paying as a product offers it. */
export interface PaymentOption extends PaymentPair {
  name: string
  /** The balance of the account from which this way pays. */
  text?: string
}

interface OfferedWay {
  method: PayWay
  text: string
  right: PermissionKey
}

const ways: readonly OfferedWay[] = [
  { method: PayWay.Now, text: '现付', right: 'Payment_Now' },
  { method: PayWay.Month, text: '月结', right: 'Payment_Month' },
  { method: PayWay.CashAccount, text: '现金账户', right: 'Payment_Balance' },
  { method: PayWay.DigitalYuan, text: '数字人民币', right: 'Payment_NumRenminbi' },
]

const pairs: Record<PayWay, PaymentPair> = {
  [PayWay.Now]: { PaymentMethodID: PaymentMethod.Now, SettlementTypeID: SettlementType.Ordinary },
  [PayWay.Month]: { PaymentMethodID: PaymentMethod.Monthly, SettlementTypeID: SettlementType.Ordinary },
  [PayWay.CashAccount]: { PaymentMethodID: PaymentMethod.Now, SettlementTypeID: SettlementType.CashAccount },
  [PayWay.DigitalYuan]: { PaymentMethodID: PaymentMethod.Now, SettlementTypeID: SettlementType.DigitalYuan },
}

/** What the signed-in user may choose from, in the order of the screen. */
export const offeredPayments = (): OfferedWay[] => ways.filter(({ right }) => hasRight(right))

export const paymentPair = (method: PayWay): PaymentPair => pairs[method]

export const isSamePayment = (one: PaymentPair, other: PaymentPair): boolean =>
  one.PaymentMethodID === other.PaymentMethodID && one.SettlementTypeID === other.SettlementTypeID

/** The way of paying that a payment pair stands for; nothing for an unknown pair. */
export const getPaymentMethodByID = (pair: PaymentPair): PayWay | undefined =>
  ways.find(({ method }) => isSamePayment(pairs[method], pair))?.method

/** A booking begins with the company's monthly account, where the user has the right to it. Private trips are paid now. */
export function defaultPayment(isPrivate: boolean): PaymentPair {
  const offered = offeredPayments().map(({ method }) => method)
  const preferred = [PayWay.Month, PayWay.Now, PayWay.CashAccount, PayWay.DigitalYuan]
  const method = isPrivate ? PayWay.Now : preferred.find((each) => offered.includes(each))
  return method ? pairs[method] : { ...pairs[PayWay.Month], SettlementTypeID: SettlementType.Unchosen }
}
