import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { hasRight, type PermissionKey } from '~/services/core/session/permissions'
import { readLedgers } from '~/services/payments/ledgers'
import {
  isSamePayment,
  type PaymentOption,
  type PaymentPair,
  PayWay,
  paymentPair,
} from '~/services/payments/paymentMethods'
import type { ChosenTrain } from '~/services/trains/trainLegs'
import { type TrainUserRecord, userStore } from '~/services/trains/userStore'

export interface TrainPayments {
  options: PaymentOption[]
  /** How the order is paid unless the user chooses otherwise. */
  preset: PaymentPair
}

const payNow: PaymentOption = { name: '现付', ...paymentPair(PayWay.Now) }

async function offered({ isPrivate }: ChosenTrain, user: TrainUserRecord): Promise<Reply<TrainPayments>> {
  if (isPrivate) return answered({ options: [payNow], preset: paymentPair(PayWay.Now) })
  const may = (right: PermissionKey) => user.permission.some(({ SysKey }) => SysKey === right)
  return mapReply(await readLedgers(user.CompanyCode), ({ firstCash, credit = 0 }) => {
    const hasCash = firstCash !== undefined && may('Payment_Balance')
    const hasMonth = may('Payment_Month')
    const left = hasRight('NoQueryBalanceAmount') ? '*****' : credit
    const options = [
      hasCash && { name: '现金账户', text: `(账户余额：￥${firstCash})`, ...paymentPair(PayWay.CashAccount) },
      hasMonth && { name: '月结', text: `(企业额度剩余：￥${left})`, ...paymentPair(PayWay.Month) },
      may('Payment_Now') && payNow,
    ].filter((option) => option !== false)
    return { options, preset: paymentPair(hasMonth ? PayWay.Month : hasCash ? PayWay.CashAccount : PayWay.Now) }
  })
}

/** The ways of paying a train order. A change is paid as its order was. */
export async function trainPayments(booking: ChosenTrain, user: TrainUserRecord): Promise<Reply<TrainPayments>> {
  const reply = await offered(booking, user)
  if (!booking.isChange) return reply
  const { paymentMethodID = 0, settlementTypeID = 0 } = userStore.getChangeOrderData() ?? {}
  const paid = { PaymentMethodID: paymentMethodID, SettlementTypeID: settlementTypeID }
  return mapReply(reply, ({ options, preset }) => ({
    options: options.filter((option) => isSamePayment(option, paid)),
    preset: paymentMethodID && settlementTypeID ? paid : preset,
  }))
}
