import { PagedList } from '~/services/core/async/PagedList'
import { mapReply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { chinaNow } from '~/services/core/values/dates'
import type { SalesOrder, SalesOrderCondition } from '~/services/methods/orders'
import { OrderInfo } from '~/services/orders/orders'

/**
 * The orders that the signed-in user made under a business-trip application; without its number those of the last two
 * months.
 */
export const tripOrders = (RecordID?: string, condition: Partial<SalesOrderCondition> = {}) =>
  new PagedList<SalesOrder>({
    read: async (page) => {
      const recent = {
        StartDate: chinaNow().subtract(2, 'month').format('YYYY-MM-DDT00:00:00'),
        EndDate: chinaNow().format('YYYY-MM-DDT23:59:59'),
      }
      const reply = await OrderInfo.getQelSalesOrderByCondition({
        BookerID: sessionState.account,
        IsBookableRequestNote: RecordID !== undefined,
        PageSize: 10,
        PageCount: page,
        ...(RecordID === undefined ? recent : { RecordID }),
        ...condition,
      })
      return mapReply(reply, ({ SalesOrders }) => SalesOrders ?? [])
    },
    keyOf: ({ SOShortNr }) => SOShortNr,
  })
