import { facade } from '~/services/core/backend/facade'

export const InvoiceInfo = facade({
  getDocMgtReportByCondition: 'QelApi.Tundral.GetDocMgtReportByCondition',
  HBInvoiceRegister: 'QelApi.Tundral.HBInvoiceRegister',
  InvoiceHeadGet: 'QelApi.CRM.InvoiceHeadGet',
  InvoiceHeadAdd: 'QelApi.CRM.InvoiceHeadAdd',
  InvoiceHeadDelete: 'QelApi.CRM.InvoiceHeadDelete',
})
