/*
 * Drives the invoice store as a form would, through its setters, and reads the request that
 * reaches the faked backend. The order of the setters matters, since a change of invoice kind or
 * title kind starts a fresh application.
 */
import { expect, test } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { deliveryMethod, Invoice } from './Invoice'

/**
 * The index serves as OrderID, giving orders 0 and 1, whose amounts add up to 300.5.
 */
const docs = [100.5, 200].map((Amount, OrderID) => ({ OrderID, OrderNr: `P${OrderID}`, Amount, DocAmount: Amount }))
const company = { ID: 7, InvoiceTypeID: 2, Headline: '甲公司', TaxpayerIDNr: '9144', IsDefault: false } as const

test('a paper invoice names its delivery and its whole address, the same at a second try', async () => {
  signedIn()
  const calls = backend(() => ({ body: { Code: 1 } }))
  const store = new Invoice()
  // The kind comes before the title, because changing it afterwards would empty the title again.
  store.setKind(3)
  store.takeTitle(company)
  store.setArea({ ProvinceCode: '', ProvinceName: '广东省', CityName: '东莞市' })
  store.change({ ContactAddress: '鸿福路1号' })
  store.setDelivery(deliveryMethod[1])
  expect(await store.HBInvoiceRegister(docs)).toMatchObject({ message: '发票申请提交失败，请确保网络正常后重试' })
  await store.HBInvoiceRegister(docs)
  // The area is joined to the address in the request alone. Were the joined text kept in the
  // store, the second try would name the province and city twice.
  expect(calls[1]?.param).toEqual(calls[0]?.param)
  expect(calls[1]?.param).toMatchObject({
    ...company,
    UserCode: 'UP1',
    HeadlineTypeID: 2,
    ContactAddress: '广东省东莞市鸿福路1号',
    Remark: '普通快递到付(随机中通等) ￥10元',
    TotalAmount: 300.5,
    DocTotalAmount: 300.5,
    InvoiceDocs: docs,
  })

  // The new kind empties the title but leaves the chosen delivery in the store, so the remark has
  // to be withheld by kind.
  store.setKind(6)
  await store.HBInvoiceRegister(docs)
  expect(calls[2]?.param).toMatchObject({ DocNatureID: 6, HeadlineTypeID: 2, Headline: '', TaxpayerIDNr: '' })
  expect(calls[2]?.param).not.toHaveProperty('Remark')
})

test("a personal title does not inherit a company's tax number, and choosing the same kind again erases nothing", () => {
  signedIn()
  const store = new Invoice(company)
  store.takeTitle({ ID: 8, InvoiceTypeID: 1, Headline: '李雷', IsDefault: false })
  // Both values are already set, so each setter returns early; without that the headline would be
  // lost.
  store.setKind(5)
  store.setTitleKind(1)
  expect(store.invoice).toMatchObject({ HeadlineTypeID: 1, Headline: '李雷', TaxpayerIDNr: '' })
})
