import { OrderStatus } from '~/services/codes/OrderStatus'
import { facade } from '~/services/core/backend/facade'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { HandOff } from '~/services/core/navigation/HandOff'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { InvoiceDoc, InvoiceRecord } from '~/services/methods/afterSales'
import { OrderInfo } from '~/services/orders/orders'
import { type ListedOrder, lastMonths } from '~/services/orders/salesOrders'

export const InvoiceInfo = facade({
  getDocMgtReportByCondition: 'QelApi.Tundral.GetDocMgtReportByCondition',
  HBInvoiceRegister: 'QelApi.Tundral.HBInvoiceRegister',
  InvoiceHeadGet: 'QelApi.CRM.InvoiceHeadGet',
  InvoiceHeadAdd: 'QelApi.CRM.InvoiceHeadAdd',
  InvoiceHeadDelete: 'QelApi.CRM.InvoiceHeadDelete',
  getZipFile: 'invoice/packFiles',
})

/** What the user has ticked, on its way to the form. It is dropped once the invoice is applied for. */
export const invoiceHandOff = new HandOff<{ InvoiceDocs: InvoiceDoc[] }>('InvoiceList')

/**
 * The user's orders of the last year, or one of them, each with only those product orders that can be invoiced: there may
 * be none.
 */
export async function getQelSalesOrderByCondition(SOShortNr?: string, page = 1): Promise<Reply<ListedOrder[]>> {
  const reply = await OrderInfo.getQelSalesOrderByCondition({
    BookerID: AccountInfo.getUserInfo()?.Account ?? '',
    ...lastMonths(12),
    CustomerDocStatusID: OrderStatus.Ticketed,
    PageSize: 30,
    PageCount: page,
    SOShortNr: SOShortNr || undefined,
    IsAbleInvoice: true,
  })
  return mapReply(reply, ({ SalesOrders }) =>
    readRows(SalesOrders, (order) => ({
      ...order,
      ProductSalesOrders: (order.CompletedProductSalesOrders ?? []).filter(({ TotalAmount }) =>
        Number.isFinite(TotalAmount),
      ),
    })),
  )
}

/** The invoices that the user has applied for in the last year, or one of them. */
export async function getDocMgtReportByCondition(DNr?: string): Promise<Reply<InvoiceRecord[]>> {
  const { CorpCode: CompanyCode = '', Account: UserCode = '' } = AccountInfo.getUserInfo() ?? {}
  const asked = { DocTypeID: 1, ...lastMonths(12), CompanyCode, UserCode, DNr } as const
  return mapReply(await InvoiceInfo.getDocMgtReportByCondition(asked), ({ Data }) => Data ?? [])
}

export const orderNumbersOf = ({ OrderNr }: InvoiceRecord): string[] => (OrderNr ?? '').split(',').filter(Boolean)
