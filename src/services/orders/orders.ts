import { facade } from '~/services/core/backend/facade'
import { withoutResult } from '~/services/core/backend/readReply'
import { type Reply, refused } from '~/services/core/backend/reply'
import { type OperationLogFields, ServingClient } from '~/services/core/backend/ServingClient'
import { Log } from '~/services/core/logs/Log'
import type { SalesOrderAddResult } from '~/services/methods/orders'
import type { SalesOrderAddRequest } from '~/services/methods/salesOrderRequest'
import type { Trade } from '~/services/methods/trade'

/** Orders, read and changed. A new one is made by `salesOrderAddServer`. */
export const OrderInfo = facade({
  getQelSalesOrderByCondition: 'QelApi.Tundral.QelSalesOrderByConditionGet',
  getQelSalesOrderDetail: 'QelApi.Tundral.QelNewSalesOrderDetail',
  getSimTrade: 'QelApi.Tundral.SimTradeGet',
  updateSalesOrder: 'QelApi.Tundral.SalesOrderUpdateByPSOShortNr',
  getCompanyAuthPaymentByCompCode: 'QelApi.CRM.CompanyAuthPaymentByCompCode',
  getSalesOrder: 'QelApi.Tundral.SalesOrderGet',
  getPSODerivativeSeqNrByPSOID: 'QelApi.Tundral.PSODerivativeSeqNrByPSOID',
})

/** The order out of an answer that may have none. */
export function readTrade(reply: Reply<{ Trade?: Trade | null }>): Reply<Trade> {
  if (!reply.ok) return reply
  const { Trade } = reply.value
  return Trade ? { ...reply, value: Trade } : refused('未找到该订单')
}

/** The number that marks the orders of this app. */
export const getSourceTypeID = (): 11 => 11

/** Makes an order. After no answer, and after a success that names no order, nobody knows whether there is one. */
export async function salesOrderAddServer(
  asked: SalesOrderAddRequest & OperationLogFields,
): Promise<Reply<SalesOrderAddResult>> {
  const reply = await ServingClient.execute('QelApi.Tundral.SalesOrderAddAutoFlow', asked)
  Log.writeLog('Info', { param: asked, result: reply }, 'Tundral.Order.SalesOrderAddAutoFlow')
  return reply.ok && !reply.value.SOShortNr ? withoutResult('outcome', reply.message) : reply
}
