/*
 * Drives the store of the new-colleague form against a faked backend and checks which requests
 * leave it. By default lookups find nobody, a creation answers 'P9' and dialogs are accepted. A
 * test fills the form, saves, and reads the recorded calls, so what is changed before or after a
 * save decides whether it inserts, corrects or sends nothing.
 */
import { expect, test, vi } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import { ClientManInfo } from './ClientManInfo'

type Backend = NonNullable<ConstructorParameters<typeof ClientManInfo>[0]>

const identityCard = { TypeCode: 'ID', Name: '身份证' }
const passport = { TypeCode: 'PP', Name: '护照' }

function wizard() {
  const use = {
    findEmployee: vi.fn<Backend['findEmployee']>(async () => answered(undefined)),
    findAccount: vi.fn<Backend['findAccount']>(async () => answered(undefined)),
    insertClientManInfo: vi.fn<Backend['insertClientManInfo']>(async () => answered({ PersonCode: 'P9' })),
    updateClientManInfo: vi.fn<Backend['updateClientManInfo']>(async () => answered(null)),
    establishAccount: vi.fn<Backend['establishAccount']>(async () => answered({ Account: 'U9' })),
    getUserInfo: () => undefined,
    showModal: vi.fn(async () => true),
    showNotice: vi.fn(async () => true),
  }
  return { store: new ClientManInfo(use), use }
}

test('a colleague is created once: confirming again goes on, or corrects the record', async () => {
  const { store, use } = wizard()
  store.change({ Name: '高晓宁', LastNameEn: '高', FirstNameEn: 'XIAONING', role: { ID: 3, RoleName: '员工' } })
  // The second save builds the same JSON text as the first, so it returns true before any request.
  expect([await store.save(), await store.save()]).toEqual([true, true])
  expect(use.updateClientManInfo).not.toHaveBeenCalled()
  store.change({ Name: '高小宁' })
  await store.save()
  // '高' is not an English name and goes out as null, as do the empty ThirdPartyID and the policy
  // that was not chosen.
  expect(use.insertClientManInfo.mock.calls).toMatchObject([
    [{ RoleID: [3], ClientMan: { LastNameEn: null, FirstNameEn: 'XIAONING', ThirdPartyID: null, PolicyID: null } }],
  ])
  expect(use.updateClientManInfo.mock.calls).toMatchObject([
    [{ Person: 'P9', RoleID: [3], ClientMan: { Name: '高小宁' } }],
  ])

  await store.establishAccount({ Phone: '13911112222', Email: '', PassWord: 'Abcd1234!', RePassWord: 'Abcd1234!' })
  expect(use.establishAccount.mock.calls).toMatchObject([[{ PersonCode: 'P9', Phone: '13911112222', Email: null }]])
  expect(JSON.stringify(store)).not.toContain('Abcd1234!')
})

// An answered creation sets personCode; an unreachable one leaves it empty and the creation in
// doubt. Either makes leave ask first.
test.each([
  ['is there', answered({ PersonCode: 'P9' })],
  ['may be there', unreachable],
])('whoever is entered after leaving does not overwrite a colleague who %s', async (_, reply) => {
  const { store, use } = wizard()
  use.insertClientManInfo.mockResolvedValueOnce(reply)
  store.change({ Name: '高晓宁' })
  const saving = store.save()
  // The save is not awaited yet, so leave refuses because the submission is running; showModal
  // would have agreed.
  expect(await store.leave()).toBe(false)
  await saving
  // From here a lookup would find P9. The second save inserts all the same, because leaving
  // replaced the SentOnce that was in doubt.
  use.findEmployee.mockResolvedValue(answered('P9'))
  expect([await store.leave(), store.info.Name]).toEqual([true, ''])
  store.change({ Name: '沈知行' })
  await store.save()
  expect(use.insertClientManInfo).toHaveBeenCalledTimes(2)
  expect(use.updateClientManInfo).not.toHaveBeenCalled()
})

test('each type of document once; an identity card tells birthday and sex and has no end', async () => {
  const { store, use } = wizard()
  store.addProof()
  const [first, second] = store.info.proofs
  if (!first || !second) throw new Error('Two documents are expected')
  store.chooseProofType(first, passport)
  store.chooseProofType(second, passport)
  expect(second.type).toBeUndefined()
  expect(use.showNotice).toHaveBeenCalledWith('不能添加重复的证件')

  store.setEndDate(first, '2031-05-01')
  store.setEndDate(second, '2030-01-01')
  store.setProofNumber(second, '110105199003100028')
  // The number came before the type, so choosing the type reads it again: digits 7 to 14,
  // 19900310, give the birthday, and the even 17th digit, 2, gives Female over the default Male.
  // The end date set above is not sent for an identity card.
  store.chooseProofType(second, identityCard)
  await store.save()
  expect(use.insertClientManInfo.mock.calls[0]?.[0].ClientMan).toMatchObject({
    Birthday: '1990-03-10',
    Sex: 'Female',
    Proofs: [
      { Name: 'PP', EndDate: '2031-05-01' },
      { Name: 'ID', EndDate: null },
    ],
  })
})

test('a colleague and an account whose answers are lost are found, and corrected where more was typed since', async () => {
  const { store, use } = wizard()
  use.insertClientManInfo.mockResolvedValue(unreachable)
  store.change({ Name: '高晓宁' })
  expect(await store.save()).toBe(false)
  use.findEmployee.mockResolvedValue(answered('P9'))
  // The first save sent no ThirdPartyID. The retry finds P9 without inserting, compares the form
  // with the text sent then, and follows with an update that carries '17'.
  store.change({ ThirdPartyID: '17' })
  expect(await store.save()).toBe(true)
  expect(use.insertClientManInfo).toHaveBeenCalledTimes(1)
  expect(use.updateClientManInfo.mock.calls).toMatchObject([[{ Person: 'P9', ClientMan: { ThirdPartyID: '17' } }]])

  use.establishAccount.mockResolvedValue(unreachable)
  use.findAccount.mockResolvedValue(answered('U9'))
  const account = { Phone: '13911112222', Email: '', PassWord: 'Abcd1234!', RePassWord: 'Abcd1234!' }
  expect(await store.establishAccount(account)).toBe(true)
})
