import { facade } from './facade'
import { Log } from './Log'
import type { SalesOrderAddResult } from './methods/orders'
import type { SalesOrderAddRequest } from './methods/salesOrderRequest'
import { type Reply, refused } from './reply'
import { type OperationLogFields, ServingClient } from './ServingClient'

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

/** Marks the orders of this app. */
export const getSourceTypeID = (): 11 => 11

/** Makes an order. Whatever holds none is a failure; after no answer at all nobody knows whether there is one. */
export async function salesOrderAddServer(
  asked: SalesOrderAddRequest & OperationLogFields,
): Promise<Reply<SalesOrderAddResult>> {
  const reply = await ServingClient.execute('QelApi.Tundral.SalesOrderAddAutoFlow', asked)
  Log.writeLog('Info', { param: asked, result: reply }, 'Tundral.Order.SalesOrderAddAutoFlow')
  return reply.ok && !reply.value.SOShortNr ? refused(reply.message || '下单失败，请稍后重试') : reply
}
