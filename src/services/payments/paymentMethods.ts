import { PaymentMethod, SettlementType } from '~/services/codes/payments'
import { hasRight, type PermissionKey } from '~/services/core/session/permissions'

/** 1 now, 2 monthly by the company, 3 the company's cash account, 4 digital yuan. */
export type PayWay = 1 | 2 | 3 | 4

/** How the order system is told who pays, and when. */
export interface PaymentPair {
  PaymentMethodID: number
  SettlementTypeID: number
}

interface PaymentWay extends PaymentPair {
  method: PayWay
  text: string
  right: PermissionKey
}

const ways: readonly PaymentWay[] = [
  {
    method: 1,
    text: '现付',
    right: 'Payment_Now',
    PaymentMethodID: PaymentMethod.Now,
    SettlementTypeID: SettlementType.Ordinary,
  },
  {
    method: 2,
    text: '月结',
    right: 'Payment_Month',
    PaymentMethodID: PaymentMethod.Monthly,
    SettlementTypeID: SettlementType.Ordinary,
  },
  {
    method: 3,
    text: '现金账户',
    right: 'Payment_Balance',
    PaymentMethodID: PaymentMethod.Now,
    SettlementTypeID: SettlementType.CashAccount,
  },
  {
    method: 4,
    text: '数字人民币',
    right: 'Payment_NumRenminbi',
    PaymentMethodID: PaymentMethod.Now,
    SettlementTypeID: SettlementType.DigitalYuan,
  },
]

/** What the signed-in user may choose from, in the order of the screen. */
export const offeredPayments = (): PaymentWay[] => ways.filter(({ right }) => hasRight(right))

export function paymentPair(method: PayWay): PaymentPair {
  const { PaymentMethodID, SettlementTypeID } = ways.find((way) => way.method === method) as PaymentWay
  return { PaymentMethodID, SettlementTypeID }
}

/** Nothing for a pair that no method has. */
export const getPaymentMethodByID = (pair: PaymentPair): PayWay | undefined =>
  ways.find(
    ({ PaymentMethodID, SettlementTypeID }) =>
      PaymentMethodID === pair.PaymentMethodID && SettlementTypeID === pair.SettlementTypeID,
  )?.method

/** A booking begins with the company's monthly account, where the user has the right to it. Private trips are paid now. */
export function defaultPayment(isPrivate: boolean): PaymentPair {
  const offered = offeredPayments().map(({ method }) => method)
  const method = isPrivate ? 1 : ([2, 1, 3, 4] as const).find((each) => offered.includes(each))
  return method
    ? paymentPair(method)
    : { PaymentMethodID: PaymentMethod.Monthly, SettlementTypeID: SettlementType.Unchosen }
}
