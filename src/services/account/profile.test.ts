/*
 * Saves changes to the user's profile and checks both what is written to the backend and what the
 * session holds afterwards. The helper `writing` plays the backend: it serves one record for
 * reading and answers the writes, while `save` lays a few changed fields over the record that
 * uploadPersonInfo hands in. Tests let the stored record and the backend's differ where it matters
 * which of them wins.
 */
import { expect, test } from 'vitest'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import { type Answer, backend, person, signedIn } from '~tests/session'
import { uploadPersonInfo } from './profile'

/**
 * Two entries are phones if letter case is ignored, but the record shows the second one as its
 * Phone, and that is the one a new number replaces. The fax and the entry without a name must come
 * through each save unchanged and in place.
 */
const contacts = [
  { Name: 'phone', Value: '13900000002' },
  { Name: 'PHONE', Value: '13800000001', CountryAreaCode: '86' },
  { Name: 'EMAIL', Value: 'lei@firm.cn' },
  { Name: 'FAX', Value: '020-8000' },
  { Name: null as never, Value: '400' },
]
const known = { ...person(), Annts: contacts }

const UPDATE = 'QelApi.CRM.UpdateClientManInfo'

/** The backend holds `now`, whatever the phone has stored, and answers what is written with `answer`. */
function writing(now: object, answer: () => Answer | undefined = () => ({ body: { Code: 0 } })) {
  // Only the read of the person brings `now`; other questions, such as the one for the picture,
  // get an empty result.
  const calls = backend(({ method }) => {
    if (method === UPDATE) return answer()
    return { body: { Code: 0, Result: method === 'services/uploadqelperson' ? now : {} } }
  })
  // A function is returned because the calls are made later; it picks the written records at the
  // moment it is asked.
  return () => calls.filter(({ method }) => method === UPDATE).map(({ param }) => param.ClientMan)
}

const save = (changes: Partial<AccountRecord>) => uploadPersonInfo((record) => ({ ...record, ...changes }))

// A list holds the contact values expected in the write, in order; a text is the message of a
// refusal, after which nothing may have been written.
test.each<[string, Partial<AccountRecord>, string[] | string]>([
  ['another name', { EmpName: '韩梅梅' }, ['13900000002', '13800000001', 'lei@firm.cn', '020-8000', '400']],
  ['another phone', { Phone: '16600000003' }, ['13900000002', '16600000003', 'lei@firm.cn', '020-8000', '400']],
  ['another address', { Email: 'li@firm.info' }, ['13900000002', '13800000001', 'li@firm.info', '020-8000', '400']],
  ['13 digits', { Phone: '1380000000100' }, '输入手机号不正确'],
  ['half an address', { Email: 'lei@firm' }, '输入邮箱不正确'],
  ['no name', { EmpName: '' }, '姓名不能为空，请查看确认！'],
])('a profile with %s', async (_, changes, expected) => {
  signedIn(known)
  const written = writing(known)
  const reply = await save(changes)
  if (typeof expected === 'string') {
    expect([reply.message, written()]).toEqual([expected, []])
    return
  }
  const [sent] = written() as { Annts: { Value: string }[] }[]
  expect(sent?.Annts.map(({ Value }) => Value)).toEqual(expected)
  const stored = AccountInfo.getUserInfo()
  expect(stored).toMatchObject(changes)
  expect(stored?.MyInfo.Result.Annts).toEqual(sent?.Annts)
})

test('a phone number that was emptied is still known', async () => {
  signedIn(known)
  writing(known)
  // The new sex shows that the save went through, although the empty phone number did not replace
  // the old one.
  await save({ Phone: '', Sex: 'F' })
  expect(AccountInfo.getUserInfo()).toMatchObject({ Phone: '13800000001', Sex: 'F' })
})

test('an address that is kept as "Email" is changed, with none added beside it', async () => {
  // The entry is spelled neither "EMAIL" nor "email", and it keeps its own spelling when its value
  // changes.
  const colleague = { ...known, Annts: [{ Name: 'Email', Value: 'lei@firm.cn' }] }
  signedIn(colleague)
  const written = writing(colleague)
  await save({ Email: 'li@firm.info' })
  expect(written()).toMatchObject([{ Annts: [{ Name: 'Email', Value: 'li@firm.info' }] }])
})

test.each([
  ['F', 'Female'],
  ['M', 'Male'],
  ['', undefined],
  [null, undefined],
])('a record of the sex "%s" is written with %s', async (Sex, expected) => {
  // An empty or null sex is left undefined in the write and not turned into one of the two words.
  const now = { ...known, Information: { ...known.Information, Sex: Sex as 'F' } }
  signedIn(now)
  const written = writing(now)
  await save({ EmpName: '韩梅梅' })
  expect((written()[0] as { Sex?: string }).Sex).toBe(expected)
})

test('what another phone or the company has changed since the sign-in stays', async () => {
  signedIn(known)
  const Proofs = [{ Name: 'PP', Value: 'E1' }]
  // The expected PolicyID 9 and CostCenterID 4 are taken from PolicyDetail and CostDetail of this
  // record, which the sign-in did not bring.
  const written = writing({ ...known, Proofs, PolicyDetail: { PolicyID: 9 }, CostDetail: { CostID: 4, CostName: '' } })
  await save({ EmpName: '韩梅梅' })
  expect(written()).toMatchObject([{ Name: '韩梅梅', Proofs, PolicyID: 9, CostCenterID: 4 }])
  expect(AccountInfo.getUserInfo()).toMatchObject({ EmpName: '韩梅梅', MyInfo: { Result: { Proofs } } })
})

// An undefined answer stands for a lost one. Whether the save then counts as done depends on the
// name that the backend holds.
test.each<[string, Answer | undefined, boolean, string]>([
  ['is refused', { body: { Code: -1, Msg: '无权修改' } }, false, '李雷'],
  ['never arrives', undefined, false, '李雷'],
  ['arrives, though its answer is lost,', undefined, true, '韩梅梅'],
])('a changed name that %s reads as the backend has it', async (_, answer, arrives, name) => {
  signedIn(known)
  // A copy is changed, because `known` is shared by the tests and is also the record signed in
  // here.
  const now = structuredClone(known)
  writing(now, () => {
    // The name changes before the answer is lost, so a later read finds it and the save succeeds.
    if (arrives) now.Information.FullName = '韩梅梅'
    return answer
  })
  expect(await save({ EmpName: '韩梅梅' })).toMatchObject({ ok: arrives })
  expect(AccountInfo.getUserInfo()?.EmpName).toBe(name)
})
