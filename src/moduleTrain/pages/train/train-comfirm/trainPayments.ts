import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { hasPermission, hasRight, type PermissionKey } from '~/services/core/session/permissions'
import { type Ledgers, readLedgers } from '~/services/payments/ledgers'
import {
  isSamePayment,
  type PaymentOption,
  type PaymentPair,
  PayWay,
  paymentPair,
} from '~/services/payments/paymentMethods'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import type { TrainUserRecord } from '~/services/trains/userStore'

export interface TrainPayments {
  options: PaymentOption[]
  /** How the order is paid unless the user chooses otherwise. */
  preset: PaymentPair
}

const payNow: PaymentOption = { name: '现付', ...paymentPair(PayWay.Now) }

const may = (user: TrainUserRecord, right: PermissionKey) => hasPermission(user.permission, right) !== undefined

function paymentOfChangedOrder({ changeOrder }: ChosenTrain): PaymentPair {
  const { paymentMethodID = 0, settlementTypeID = 0 } = changeOrder ?? {}
  return { PaymentMethodID: paymentMethodID, SettlementTypeID: settlementTypeID }
}

/**
 * How the order is paid unless the user chooses otherwise. Until the company's accounts are read, one for cash is
 * assumed.
 */
export function presetPayment(booking: ChosenTrain, user: TrainUserRecord, hasCashAccount = true): PaymentPair {
  const paid = paymentOfChangedOrder(booking)
  if (booking.isChange && paid.PaymentMethodID && paid.SettlementTypeID) return paid
  if (booking.isPrivate) return paymentPair(PayWay.Now)
  if (may(user, 'Payment_Month')) return paymentPair(PayWay.Month)
  return paymentPair(hasCashAccount && may(user, 'Payment_Balance') ? PayWay.CashAccount : PayWay.Now)
}

function businessOptions(user: TrainUserRecord, { firstCash, credit = 0 }: Ledgers): PaymentOption[] {
  const left = hasRight('NoQueryBalanceAmount') ? '*****' : credit
  const cash: PaymentOption = {
    name: '现金账户',
    text: `(账户余额：￥${firstCash})`,
    ...paymentPair(PayWay.CashAccount),
  }
  const month: PaymentOption = {
    name: '月结',
    text: `(企业额度剩余：￥${left})`,
    ...paymentPair(PayWay.Month),
  }
  return [
    firstCash !== undefined && may(user, 'Payment_Balance') && cash,
    may(user, 'Payment_Month') && month,
    may(user, 'Payment_Now') && payNow,
  ].filter((option) => option !== false)
}

function optionsOf(booking: ChosenTrain, user: TrainUserRecord, ledgers: Ledgers): PaymentOption[] {
  const options = booking.isPrivate ? [payNow] : businessOptions(user, ledgers)
  return options.filter((option) => !booking.isChange || isSamePayment(option, paymentOfChangedOrder(booking)))
}

/** How many ways of paying there can be: the accounts only tell whether there is one for cash. */
export const mostOptions = (booking: ChosenTrain, user: TrainUserRecord): number =>
  optionsOf(booking, user, { firstCash: 0 }).length

/** The ways of paying a train order. A change is paid as its order was. */
export async function get_LedgerAccountCashGet(
  booking: ChosenTrain,
  user: TrainUserRecord,
): Promise<Reply<TrainPayments>> {
  const { isPrivate } = booking
  return mapReply(isPrivate ? answered<Ledgers>({}) : await readLedgers(user.CompanyCode), (ledgers) => ({
    options: optionsOf(booking, user, ledgers),
    preset: presetPayment(booking, user, ledgers.firstCash !== undefined),
  }))
}
