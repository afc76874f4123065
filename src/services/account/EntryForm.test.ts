import { expect, test, vi } from 'vitest'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { backend, person, signedIn } from '../../../tests/session'
import { documents, EntryForm } from './EntryForm'

const Proofs = [
  { Name: 'ID', Value: '' },
  { Name: 'G', Value: 'G123', EndDate: '2030-01-01' },
]

test.each([
  ['an entry keeps what the form does not show', { type: '1', index: '1' }, [Proofs[0], { ...Proofs[1], Value: 'X9' }]],
  ['an entry that is gone is a new one without a kind', { type: '1', index: '5' }, Proofs],
])('%s', async (_, query, expected) => {
  signedIn({ ...person(), Proofs })
  backend(() => ({ body: { Code: 0 } }))
  const form = new EntryForm(documents, query)
  form.setNumber('X9')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await form.save()
  expect(AccountInfo.getUserInfo()?.MyInfo.Result.Proofs).toEqual(expected)
})

test('a first document is added once, however often the button is tapped', async () => {
  signedIn()
  const calls = backend(() => ({ body: { Code: 0 } }))
  const form = new EntryForm(documents, { type: '0' })
  form.change({ Name: 'PP', Value: 'E1' })
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await Promise.all([form.save(), form.save()])
  await form.save()
  expect(calls.map(({ param }) => param)).toMatchObject([
    { ClientMan: { Proofs: [{ Name: 'PP', Value: 'E1', EndDate: '' }] }, operationLogAction: '上传证件' },
  ])
})
