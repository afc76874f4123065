/*
 * Binds short method names to the full names that the service answers to, invoice work in one
 * group and service-desk requests in another.
 */
import { facade } from './facade'

/**
 * Reports and registration go to Tundral, the three invoice-head calls to CRM.
 */
export const InvoiceInfo = facade({
  getDocMgtReportByCondition: 'QelApi.Tundral.GetDocMgtReportByCondition',
  HBInvoiceRegister: 'QelApi.Tundral.HBInvoiceRegister',
  InvoiceHeadGet: 'QelApi.CRM.InvoiceHeadGet',
  InvoiceHeadAdd: 'QelApi.CRM.InvoiceHeadAdd',
  InvoiceHeadDelete: 'QelApi.CRM.InvoiceHeadDelete',
})

/** Requests to the service desk. */
export const TelTraffic = facade({
  addTelephoneTrafficOrder: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd',
  getTelephoneTrafficOrderByID: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByID',
  getTelephoneTrafficOrderByConditionV2: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByConditionV2',
})
