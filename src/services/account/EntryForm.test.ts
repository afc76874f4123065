/*
 * Checks which document lists `EntryForm` sends to the backend when the list there differs from
 * the one the form was opened with. `signedIn` supplies the record the form reads in its
 * constructor, and `writing` sets up a backend with the list as it is at the time of saving. Each
 * test then fills in the form, saves, and compares every list that was written, so a missing or
 * doubled write fails as well.
 */
import { expect, test, vi } from 'vitest'
import type { EmployeeProof } from '~/services/methods/account'
import { backend, person, signedIn } from '~tests/session'
import { documents, EntryForm } from './EntryForm'

const card = { Name: 'ID', Value: '' }
const filled = { Name: 'ID', Value: '110105199003100028' }
const book = { Name: 'G', Value: 'G123', Issuer: 'CN', EndDate: '2030-01-01' }
/**
 * The last day is empty because a changed number drops the old one when no new day is entered.
 */
const renewed = { ...book, Value: 'X9', EndDate: '' }
const passport = { Name: 'PP', Value: 'E1', EndDate: '2031-05-01' }
const older = { ...passport, Value: 'E0', Issuer: 'CN', EndDate: '2026-02-01' }
const other = { Name: 'NI', Value: 'N1', EndDate: '' }

function writing(Proofs: object[]) {
  const calls = backend(({ method }) => ({
    body: { Code: 0, Result: method === 'services/uploadqelperson' ? { ...person(), Proofs } : {} },
  }))
  // Returns a function, not a list: the calls are filtered when it is run, after the save.
  return () =>
    calls
      .filter(({ method }) => method === 'QelApi.CRM.UpdateClientManInfo')
      .map(({ param }) => (param.ClientMan as { Proofs: object[] }).Proofs)
}

// In the third case neither G123 nor X9 is in the list, so the entry is found by its type G. In
// the last one index 5 finds nothing, the type stays empty and the form refuses to save.
test.each<[string, Record<string, string>, object[], object[][]]>([
  ['keeps what the form does not show', { type: '1', index: '1' }, [card, book], [[card, renewed]]],
  ['is found where it stands now', { type: '1', index: '1' }, [book, passport], [[renewed, passport]]],
  ['with another number by now', { type: '1', index: '1' }, [{ ...book, Value: 'G7' }], [[renewed]]],
  ['that is gone when the form opens is a new one without a kind', { type: '1', index: '5' }, [card, book], []],
])('a document that is changed %s', async (_, query, now, expected) => {
  signedIn({ ...person(), Proofs: [card, book] })
  const written = writing(now)
  const form = new EntryForm(documents, query)
  form.setNumber('X9')
  // A successful save plans `navigateBack` for a second later; with a faked `setTimeout` it does
  // not run.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await form.save()
  expect(written()).toEqual(expected)
})

test.each<[string, object[], object[]]>([
  ['beside those of other phones', [card], [card, passport]],
  ['once, also where a try before had arrived', [passport, card], [passport, card]],
  ['in the place of the one that it renews', [older, card], [passport, card]],
])('a new document is added %s, however often the button is tapped', async (_, now, expected) => {
  signedIn()
  const written = writing(now)
  const form = new EntryForm(documents, { type: '0' })
  form.change(passport)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Two taps before the first answer, then one after the success: together they may write only
  // once.
  await Promise.all([form.save(), form.save()])
  await form.save()
  expect(written()).toEqual([expected])
})

// Index 2 in the fourth case opens the passport E1 while E0 stands at 0. A type that may occur
// once takes its first place, so E1 moves to 0 and its old place 2 is dropped, which leaves the
// passport and the card.
test.each<[string, object[], number, Partial<EmployeeProof>, object[] | string]>([
  ['an old last day', [older], 0, { Value: 'E1' }, '有效期为必填项'],
  ['an old last day, also a permit', [{ ...older, Name: '13' }], 0, { Value: 'E1' }, '有效期为必填项'],
  ['a last day that was entered first', [older], 0, passport, [{ ...older, ...passport }]],
  ['the old one still before it', [older, card, passport], 2, {}, [passport, card]],
  ['the type of another', [older, { ...passport, Name: '11' }], 1, { Name: 'PP' }, [passport]],
  ['17 characters', [card], 0, { Value: '11010519900310002' }, '身份证号码位数要求在18位'],
  ['the last day of another type', [card], 0, { ...filled, EndDate: '2031-05-01' }, [{ ...filled, EndDate: '' }]],
  ['others of no type', [other, { ...other, Value: 'N2' }], 1, { Value: 'N3' }, [other, { ...other, Value: 'N3' }]],
])('a document with %s', async (_, Proofs, index, changes, expected) => {
  signedIn({ ...person(), Proofs: Proofs as EmployeeProof[] })
  const written = writing(Proofs)
  const form = new EntryForm(documents, { type: '1', index: String(index) })
  form.change(changes)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await form.save()
  const isRefused = typeof expected === 'string'
  // A refused entry must both name its fault and write nothing.
  expect([documents.faultOf(form.entry), written()]).toEqual(isRefused ? [expected, []] : ['', [expected]])
})

test('a document whose answer is lost is found, though its empty last day comes back as null', async () => {
  signedIn()
  let Proofs: EmployeeProof[] = []
  backend(({ param, method }) => {
    if (method !== 'QelApi.CRM.UpdateClientManInfo') return { body: { Code: 0, Result: { ...person(), Proofs } } }
    // The list is kept before the answer is lost, so a later read finds the document, matched by
    // type and number and not by its last day.
    Proofs = (param.ClientMan as { Proofs: EmployeeProof[] }).Proofs.map((proof) => ({ ...proof, EndDate: null }))
    return undefined
  })
  const form = new EntryForm(documents, { type: '0' })
  form.change(filled)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await form.save()
  expect(document.body.textContent).toContain('个人数据修改成功！')
})
