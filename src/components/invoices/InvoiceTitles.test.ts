/*
 * Checks what the store of invoice titles sends and what it makes of a lost answer. The store runs
 * against a fake backend that replies by method name and records its calls, which the tests then
 * filter by the end of that name.
 */
import { expect, test } from 'vitest'
import { InvoiceInfo } from '~/services/invoices/invoices'
import type { InvoiceHead } from '~/services/methods/afterSales'
import { backend, signedIn } from '~tests/session'
import { InvoiceTitles } from './InvoiceTitles'

const showModal = async () => true
const kept: InvoiceHead = {
  ID: 7,
  InvoiceTypeID: 2,
  Headline: '甲公司',
  TaxpayerIDNr: '9144',
  IssueBankName: '招商银行',
  IsDefault: true,
}

test('a changed title keeps its bank, a new one gets its id, and the list is read again', async () => {
  signedIn()
  const calls = backend(({ method }) => ({
    body: { Code: 0, Result: method.endsWith('Get') ? { Detail: [kept] } : { ID: 8 } },
  }))
  const store = new InvoiceTitles()
  // The draft has id 7, so the 8 in the answer is not taken over; the draft without an id below
  // gets it.
  expect(await store.save({ ...kept, Headline: '乙公司' })).toEqual({ ...kept, Headline: '乙公司' })
  const { ID: _, ...draft } = kept
  expect(await store.save(draft)).toEqual({ ...kept, ID: 8 })
  const sent = calls.filter(({ method }) => method.endsWith('Add')).map(({ param }) => param)
  expect(sent).toMatchObject([
    { ID: 7, UserCode: 'UP1', HeadLine: '乙公司', IssueBankName: '招商银行' },
    { UserCode: 'UP1', HeadLine: '甲公司' },
  ])
  expect(sent[1]).not.toHaveProperty('ID')
  expect(store.titles.rows).toEqual([kept])
})

test('a title that was added, changed or deleted without an answer is neither added twice nor missed', async () => {
  signedIn()
  let Detail = [kept]
  const { ID: _, ...draft } = { ...kept, Headline: '乙公司' }
  const calls = backend(({ method, param }) => {
    if (method.endsWith('Get')) return { body: { Code: 0, Result: { Detail } } }
    Detail = method.endsWith('Add') ? [kept, { ...draft, Headline: String(param.HeadLine), ID: 8 }] : [kept]
    // The list has changed but no answer comes, so the store must read the titles again to learn
    // whether its request arrived.
    return undefined
  })
  const store = new InvoiceTitles({ ...InvoiceInfo, showToast: () => {}, showModal, showNotice: showModal })
  await store.load()
  expect(await store.save(draft)).toEqual({ ...draft, ID: 8 })
  expect(await store.save({ ...draft, ID: 8, Headline: '丙公司' })).toMatchObject({ ID: 8, Headline: '丙公司' })
  expect(await store.deleteInvoiceHeadD(8)).toBe(true)
  // One request each to add, change and delete: none was repeated after its answer was lost.
  expect(calls.filter(({ method }) => !method.endsWith('Get'))).toHaveLength(3)
})
