import { expect, test, vi } from 'vitest'
import { backend, person, signedIn } from '~tests/session'
import { documents, EntryForm } from './EntryForm'

const card = { Name: 'ID', Value: '' }
const book = { Name: 'G', Value: 'G123', EndDate: '2030-01-01' }
const passport = { Name: 'PP', Value: 'E1', EndDate: '' }

function writing(Proofs: object[]) {
  const calls = backend(({ method }) => ({
    body: { Code: 0, Result: method === 'services/uploadqelperson' ? { ...person(), Proofs } : {} },
  }))
  return () =>
    calls
      .filter(({ method }) => method === 'QelApi.CRM.UpdateClientManInfo')
      .map(({ param }) => (param.ClientMan as { Proofs: object[] }).Proofs)
}

test.each<[string, Record<string, string>, object[], object[][]]>([
  ['keeps what the form does not show', { type: '1', index: '1' }, [card, book], [[card, { ...book, Value: 'X9' }]]],
  ['is found where it stands now', { type: '1', index: '1' }, [book, passport], [[{ ...book, Value: 'X9' }, passport]]],
  ['with another number by now', { type: '1', index: '1' }, [{ ...book, Value: 'G7' }], [[{ ...book, Value: 'X9' }]]],
  ['that is gone when the form opens is a new one without a kind', { type: '1', index: '5' }, [card, book], []],
])('a document that is changed %s', async (_, query, now, expected) => {
  signedIn({ ...person(), Proofs: [card, book] })
  const written = writing(now)
  const form = new EntryForm(documents, query)
  form.setNumber('X9')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await form.save()
  expect(written()).toEqual(expected)
})

test.each<[string, object[], object[]]>([
  ['beside those of other phones', [card], [card, passport]],
  ['once, also where a try before had arrived', [passport, card], [passport, card]],
])('a new document is added %s, however often the button is tapped', async (_, now, expected) => {
  signedIn()
  const written = writing(now)
  const form = new EntryForm(documents, { type: '0' })
  form.change({ Name: 'PP', Value: 'E1' })
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await Promise.all([form.save(), form.save()])
  await form.save()
  expect(written()).toEqual([expected])
})
