import { OrderKind } from '~/services/codes/orderKinds'
import { awaitsPayment, isUnpaid } from '~/services/codes/orderStates'
import { momentOf } from '~/services/core/values/dates'

interface ProductOrder {
  PSOTypeID: number
  CustomerDocStatusID: number
  CreateDate: string
  TotalAmount?: number
}

/**
 * The changes of an order that have to be paid, each alone: the oldest first, as its time runs out first, but one whose
 * payment has failed only after those that are due. What costs nothing is never paid.
 */
export function changesToPay<T extends ProductOrder>(orders: readonly T[], isDue = isUnpaid): T[] {
  const rank = ({ CustomerDocStatusID }: T) => Number(!awaitsPayment(CustomerDocStatusID))
  return orders
    .filter(
      ({ PSOTypeID, TotalAmount, CustomerDocStatusID }) =>
        // Older records may write it as a text.
        Number(PSOTypeID) === OrderKind.Change && TotalAmount !== 0 && isDue(CustomerDocStatusID),
    )
    .sort((one, other) => rank(one) - rank(other) || momentOf(one.CreateDate) - momentOf(other.CreateDate))
}
