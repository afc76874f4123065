import { sessionState } from '~/services/core/session/sessionState'
import { lastMonths, type OrderQuery, salesOrderList } from '~/services/orders/salesOrders'

const atAnyTime: OrderQuery = { StartDate: undefined, EndDate: undefined, PaymentMethodID: undefined }

/**
 * The orders that the signed-in user made under a business-trip application; without its number those of the last two
 * months. An order is found by its own number however old it is.
 */
export const tripOrders = (RecordID?: string, condition: OrderQuery = {}) =>
  salesOrderList({
    BookerID: sessionState.account,
    IsBookableRequestNote: RecordID !== undefined,
    ...(RecordID === undefined ? lastMonths() : { RecordID }),
    ...condition,
    ...(condition.SOShortNr?.trim() && atAnyTime),
  })
