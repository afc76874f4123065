import { facade } from './facade'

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
