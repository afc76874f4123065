import { expect, test } from 'vitest'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import { backend, person, signedIn } from '../../../tests/session'
import { uploadPersonInfo } from './profile'

const contacts = [
  { Name: 'phone', Value: '13900000002' },
  { Name: 'PHONE', Value: '13800000001', CountryAreaCode: '86' },
  { Name: 'EMAIL', Value: 'lei@firm.cn' },
  { Name: 'FAX', Value: '020-8000' },
]

test.each<[string, Partial<AccountRecord>, string[] | string]>([
  ['another name', { EmpName: '韩梅梅' }, ['13900000002', '13800000001', 'lei@firm.cn', '020-8000']],
  ['another phone', { Phone: '16600000003' }, ['13900000002', '16600000003', 'lei@firm.cn', '020-8000']],
  ['another address', { Email: 'li.lei@firm.info' }, ['13900000002', '13800000001', 'li.lei@firm.info', '020-8000']],
  ['13 digits', { Phone: '1380000000100' }, '输入手机号不正确'],
  ['half an address', { Email: 'lei@firm' }, '输入邮箱不正确'],
  ['no name', { EmpName: '' }, '姓名不能为空，请查看确认！'],
])('a profile with %s', async (_, changes, expected) => {
  signedIn({ ...person(), Annts: contacts })
  const calls = backend(() => ({ body: { Code: 0 } }))
  const record = AccountInfo.getUserInfo() as AccountRecord
  const reply = await uploadPersonInfo({ ...record, ...changes })
  if (typeof expected === 'string') {
    expect([reply.message, calls]).toEqual([expected, []])
    return
  }
  const sent = calls[0]?.param.ClientMan as { Annts: { Value: string }[] }
  expect(sent.Annts.map(({ Value }) => Value)).toEqual(expected)
  const stored = AccountInfo.getUserInfo()
  expect(stored).toMatchObject(changes)
  expect(stored?.MyInfo.Result.Annts).toEqual(sent.Annts)
})

test('a phone number that was emptied is still known', async () => {
  signedIn({ ...person(), Annts: contacts })
  backend(() => ({ body: { Code: 0 } }))
  await uploadPersonInfo({ ...(AccountInfo.getUserInfo() as AccountRecord), Phone: '', Sex: 'F' })
  expect(AccountInfo.getUserInfo()).toMatchObject({ Phone: '13800000001', Sex: 'F' })
})

test('a profile that the backend refuses stays as it was', async () => {
  signedIn()
  backend(() => ({ body: { Code: -1, Msg: '无权修改' } }))
  const record = AccountInfo.getUserInfo() as AccountRecord
  expect(await uploadPersonInfo({ ...record, EmpName: '韩梅梅' })).toMatchObject({ ok: false, message: '无权修改' })
  expect(AccountInfo.getUserInfo()?.EmpName).toBe('李雷')
})
