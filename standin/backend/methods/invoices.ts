/*
 * Keeps the caller's invoice titles and invoices, and answers for their files. Titles are added,
 * changed and deleted in world.invoiceTitles. HBInvoiceRegister checks order lines and has
 * addInvoice record the invoice, which toRecord later shows as in progress or issued, depending on
 * its age. packFiles relies on the same record, so files can be packed only once the invoice shows
 * them. Amounts are held in fen and turned into yuan for the client.
 */
import type { InvoiceRecord } from '~/services/methods/afterSales'
import { INVOICE_ISSUED, InvoiceKind } from '../../../src/services/codes/invoices'
import { ownOrder } from '../rules/access'
import { addInvoice } from '../rules/invoices'
import { chinaTime, DAY, MINUTE, readTime } from '../values/clock'
import { fen, yuan } from '../values/money'
import { canInvoice } from '../views/salesOrder'
import type { Invoice, InvoiceTitle, World } from '../world/World'
import { answer } from './answer'

/**
 * The titles are the stored objects, not copies; InvoiceHeadAdd relies on this to clear their
 * default mark.
 */
const ownTitles = (world: World, owner: string) =>
  [...world.invoiceTitles.values()].filter((title) => title.owner === owner)

answer('QelApi.CRM.InvoiceHeadGet', (_, { world, caller, ok }) =>
  ok({
    Detail: ownTitles(world, caller.userCode).map((title) => ({
      ID: title.id,
      InvoiceTypeID: title.kind,
      Headline: title.title,
      TaxpayerIDNr: title.taxNumber,
      RegistAddress: title.address,
      RegistTel: title.phone,
      IssueBankName: title.bank,
      InvoiceAccountNr: title.bankAccount,
      IsDefault: title.isDefault,
    })),
  }),
)

answer('QelApi.CRM.InvoiceHeadAdd', (asked, { world, caller, ok, refuse }) => {
  // With an ID this changes a title, without one it adds a new one. An unknown ID and someone
  // else's title get the same refusal.
  if (asked.ID && world.invoiceTitles.get(asked.ID)?.owner !== caller.userCode) return refuse('发票抬头不存在')
  if (!asked.HeadLine.trim()) return refuse('发票抬头不能为空')
  // A change replaces the whole title: optional fields left out of the request become empty and do
  // not keep their old value.
  const title: InvoiceTitle = {
    id: asked.ID || world.next('invoice title', 801),
    owner: caller.userCode,
    kind: asked.InvoiceTypeID,
    title: asked.HeadLine,
    taxNumber: asked.TaxpayerIDNr ?? '',
    address: asked.RegistAddress ?? '',
    phone: asked.RegistTel ?? '',
    bank: asked.IssueBankName ?? '',
    bankAccount: asked.InvoiceAccountNr ?? '',
    isDefault: asked.IsDefault,
  }
  // The mark is cleared on all the caller's titles before the new one is stored, so a new default
  // is the only one.
  if (title.isDefault) for (const other of ownTitles(world, caller.userCode)) other.isDefault = false
  world.invoiceTitles.set(title.id, title)
  return ok({ ID: title.id })
})

answer('QelApi.CRM.InvoiceHeadDelete', ({ ID }, { world, caller, ok, refuse }) => {
  if (world.invoiceTitles.get(ID)?.owner !== caller.userCode) return refuse('发票抬头不存在')
  world.invoiceTitles.delete(ID)
  return ok(null)
})

const natures: Record<number, string> = {
  [InvoiceKind.Paper]: '增值税普通发票',
  [InvoiceKind.Electronic]: '增值税电子普通发票',
  [InvoiceKind.Special]: '增值税电子专用发票',
}

/** Files are there two minutes after an invoice was asked for. */
function toRecord(world: World, invoice: Invoice): InvoiceRecord {
  // An invoice without files stays in progress however old it is.
  const isIssued = world.now >= invoice.made + 2 * MINUTE && invoice.files > 0
  const paths = Array.from({ length: invoice.files }, (_, index) => `/${invoice.number}-${index + 1}.png`)
  return {
    DNr: invoice.number,
    Headline: invoice.title,
    CreateDate: chinaTime(invoice.made),
    DocStatusID: isIssued ? INVOICE_ISSUED : 44,
    DocStatusCName: isIssued ? '已开票' : '开票中',
    DocTotalAmount: yuan(invoice.amount),
    TotalAmount: yuan(invoice.amount),
    DocNatureName: natures[invoice.nature] ?? '',
    OrderNr: invoice.lines.join(','),
    IMGPath: isIssued ? paths.join('&') : undefined,
    ImagePathSuffix: isIssued ? 'pic' : undefined,
  }
}

answer('QelApi.Tundral.GetDocMgtReportByCondition', ({ StartDate, EndDate, DNr }, { world, caller, ok }) => {
  // A number finds its invoice whatever the dates. Otherwise the day after EndDate is added, so
  // invoices made during the last day are included. The negated comparisons leave a side open if
  // its bound is NaN.
  const found = [...world.invoices.values()].filter(
    ({ owner, number, made }) =>
      owner === caller.userCode &&
      (DNr ? number === DNr : !(made < readTime(StartDate)) && !(made > readTime(EndDate) + DAY)),
  )
  return ok({ Data: found.toSorted((one, other) => other.made - one.made).map((invoice) => toRecord(world, invoice)) })
})

answer('invoice/packFiles', ({ urls, DNr }, { world, caller, ok, refuse }) => {
  const invoice = world.invoices.get(DNr)
  if (invoice?.owner !== caller.userCode) return refuse('发票不存在')
  const paths = toRecord(world, invoice).IMGPath?.split('&') ?? []
  // Clients send full addresses, so only their ends are compared. The leading slash of each path
  // matters: /12-1.png is not the end of /112-1.png. A single foreign file refuses the whole
  // archive.
  if (urls.length === 0 || !urls.every((url) => paths.some((path) => url.endsWith(path))))
    return refuse('发票文件不存在', urls.join())
  const FileName = `${DNr}-${world.next('invoice archive', 1)}.zip`
  world.invoiceArchives.set(FileName, [...urls])
  return ok({ FileName }, { isAlsoBeside: true })
})

answer('QelApi.Tundral.HBInvoiceRegister', (asked, { world, caller, ok, refuse }) => {
  const lines = asked.InvoiceDocs.map(({ OrderID, OrderNr }) => {
    const found = world.findLine(OrderNr) ?? world.findLine(OrderID)
    // The result is not used, so ownOrder can stop the request only by throwing.
    ownOrder(found?.order, caller)
    return found?.line
  }).flatMap((line) => line ?? [])
  // Order lines that were not found have been dropped by now. The check on length is needed
  // because every is true for an empty list.
  if (lines.length === 0 || !lines.every(canInvoice))
    return refuse('所选订单不能开票', 'not issued, or invoiced already')
  // Compared in fen, the unit of the lines. Lines of 30000 and 20000 fen allow any amount above 0
  // and up to 500 yuan.
  const amount = fen(asked.TotalAmount)
  if (amount <= 0 || amount > lines.reduce((sum, line) => sum + line.amount, 0))
    return refuse('开票金额与订单不符', `${asked.TotalAmount} yuan for these lines`)
  addInvoice(world, caller.userCode, lines, { title: asked.Headline, nature: asked.DocNatureID, amount })
  return ok(null)
})
