import { hasRight } from '~/services/core/session/permissions'
import { paymentPair } from '~/services/payments/paymentMethods'

export interface CarPayWay {
  name: string
  /** `PaymentMethodID` and `SettlementTypeID` of the order. */
  pay: number
  setTypeId: number
  travelNatureCode: 'Public' | 'Private'
}

function way(
  name: string,
  method: Parameters<typeof paymentPair>[0],
  travelNatureCode: CarPayWay['travelNatureCode'],
): CarPayWay {
  const { PaymentMethodID: pay, SettlementTypeID: setTypeId } = paymentPair(method)
  return { name, pay, setTypeId, travelNatureCode }
}

export const payNow = way('现付', 1, 'Private')
export const monthly = way('月结', 2, 'Public')
export const prepaid = way('预充值', 3, 'Public')

/** The ways of paying for a ride that the user's rights offer. The first one is chosen until the user picks another. */
export function setCarPermission(): CarPayWay[] {
  return [
    ...(hasRight('Payment_Month') ? [monthly] : []),
    ...(hasRight('Payment_Now') && !hasRight('RentNoPayment') ? [payNow] : []),
    ...(hasRight('Payment_Balance') ? [prepaid] : []),
  ]
}

/**
 * The ways of paying for a ride under an application: everybody may pay themselves, unless the company rules that out
 * and offers another way.
 */
export function setRequestNotePermission(): CarPayWay[] {
  const offered = setCarPermission()
  if (!hasRight('RentApplyNoPayment')) return offered.includes(payNow) ? offered : [...offered, payNow]
  const others = offered.filter((each) => each !== payNow)
  return others.length > 0 ? others : offered
}
