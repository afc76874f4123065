/*
 * Runs the registration store against a fake backend that records each call, and checks both the
 * answers and what was sent. The quick registration gets the most attention: refused data sources,
 * lost answers, second tries and refusals. Several tests go on to completeOwnCompany, which picks
 * up what the store left on the phone, so the order of calls within a test matters. The full
 * set-up and the questionnaire follow at the end.
 */
import { expect, test, vi } from 'vitest'
import { completeOwnCompany } from '~/pages/QELindex/completeOwnCompany'
import { showNotice } from '~/platform/dialog'
import { storage } from '~/platform/storage'
import type { AccountRecord } from '~/services/methods/account'
import { type Answer, type Asked, backend, person, signedIn } from '~tests/session'
import { AddCompanyStore } from './AddCompanyStore'

// Replaces the dialogs with mocks, so that a test can ask whether showNotice was called.
vi.mock('~/platform/dialog')

const form = {
  companyName: 'ACME',
  userName: '夏知远',
  phone: '19900001234',
  pwd: 'Berlin2026!',
  sharaCode: 'A02',
}

/** Everything succeeds with a result that tells which call it came from, except what is refused. */
const answering = (refused: string): Asked[] =>
  backend(({ method }): Answer => {
    // One result serves all methods, and its values differ so that a mixed-up code shows. Only ID
    // depends on the call: 12 for the role, 34 for others such as the approval rule.
    const result = {
      CompanyCode: 'C101',
      AccountCode: 'U-admin',
      DepartmentCode: 'D-new',
      ID: method.endsWith('RoleMTRAdd') ? 12 : 34,
      PolicyID: 56,
      CostID: 78,
      PersonCode: 'P-new',
    }
    // The refusal matches any part of a method's name, so 'no method' refuses nothing.
    return { body: method.includes(refused) ? { Code: 5, Msg: '暂不可用' } : { Code: 0, Result: result } }
  })

/**
 * Counts flight and hotel requests alike, as both names contain this text: a full quick
 * registration gives 7.
 */
const sources = (calls: Asked[]) => calls.filter(({ method }) => method.includes('SaveOffice2DataSource')).length

test('a company that lacks something says so; the phone remembers it for the home page of who registered', async () => {
  signedIn()
  // Only the hotel method contains this longer text. Flights are saved, the six hotel sources are
  // refused, and the message therefore names hotels alone.
  const calls = answering('SaveOffice2DataSourceServing')
  expect(await AddCompanyStore.onFastRegitCompany(form)).toMatchObject({
    ok: true,
    value: 'C101',
    message: '酒店预订尚未全部开通，登录后将自动继续开通。',
  })
  const logged = calls.filter(({ method }) => method.endsWith('WriteLog'))
  // One log entry for each refused hotel source.
  expect(logged).toHaveLength(6)
  expect(JSON.stringify(logged)).not.toContain(form.pwd)
  // A user who is signed in on this phone has nothing to do with the registration.
  expect(calls[0]).toMatchObject({ method: 'QelApi.CRM.FastRegistCompany', token: '' })

  signedIn(person({ code: 'P2' }))
  const later = answering('no method')
  const user = { Tel: form.phone, Phone: '', CorpCode: 'C101', CorpName: form.companyName } as AccountRecord
  // Another phone number, or below another company code, must not set off any call.
  await completeOwnCompany({ ...user, Tel: '13800000001' })
  await completeOwnCompany({ ...user, CorpCode: 'C102' })
  expect(later).toHaveLength(0)
  await completeOwnCompany(user)
  await completeOwnCompany(user)
  // Six and not seven, since flights were saved before. Two calls still give six, because the
  // first one left nothing to complete.
  expect(sources(later)).toBe(6)
})

const unknown = '未收到结果，可能已经成功，请先查看再重试'
/**
 * Names flights and hotels, as it is expected where none of the seven sources has been saved.
 */
const found = '机票、酒店预订尚未全部开通，登录后将自动继续开通。'

// Each row holds the title, the answer to the login that looks for the company, the expected reply
// and, in the last row only, an answer to the registration. Undefined stands for an answer that
// never arrives.
test.each<[string, Answer | undefined, { value?: string; message: string }, Answer?]>([
  [
    'is there',
    { body: { Code: 0, Result: { ULoginInfo: { AccountNo: 'U1', Sign: 's' } } } },
    { value: 'C7', message: found },
  ],
  [
    'is there, as the login itself tells,',
    { body: { Code: 0, Result: { ...person(), Company: { CompanyCode: 'C7', CompanyName: form.companyName } } } },
    { value: 'C7', message: found },
  ],
  ['is not there', { body: { Code: 5, Msg: '账号或密码错误' } }, { message: unknown }],
  ['may be there', undefined, { message: unknown }],
  [
    'may be there, as an answer without its code tells,',
    undefined,
    { message: unknown },
    { body: { Code: 0, Msg: '注册成功', Result: null, UserCode: 'U1' } },
  ],
])('a company whose answer is lost %s', async (_, login, reply, registration = undefined) => {
  // With a second employee the company may have long existed, so finding it is not enough to save
  // its sources.
  const EmployeeInfos = [{ PersonCode: 'P1' }, { PersonCode: 'P2' }]
  const calls = backend(({ method }) => {
    if (method.endsWith('FastRegistCompany')) return registration
    if (method === 'services/login') return login
    const List = [{ CompanyCode: 'C7', CompanyCName: form.companyName, PersonCode: 'P1' }]
    return { body: { Code: 0, Result: { List, EmployeeInfos } } }
  })
  expect(await AddCompanyStore.onFastRegitCompany(form)).toMatchObject(reply)
  // A second try, also after the page was closed, first looks for the company, and sends nothing without a yes. A sign-in
  // instead saves what it lacks.
  await AddCompanyStore.onFastRegitCompany(form)
  // One login for each of the two tries: each looks for the company once.
  expect(calls.map(({ method }) => method).filter((method) => method === 'services/login')).toHaveLength(2)
  const user = { Tel: form.phone, EmpCode: 'P1', CorpCode: 'C7', CorpName: form.companyName } as AccountRecord
  await completeOwnCompany(user)
  expect(sources(calls)).toBe(0)
  // Nobody else works there: it is new.
  EmployeeInfos.pop()
  // The backend reads the same array, so it now lists P1 alone, and all seven sources are saved.
  await completeOwnCompany(user)
  expect(sources(calls)).toBe(7)
})

test.each<[string, Answer | undefined, string, number]>([
  ['nobody else works there', { body: { Code: 0, Result: { EmployeeInfos: [{ PersonCode: 'P1' }] } } }, '', 7],
  ['nobody can tell who works there', undefined, found, 0],
])(
  'a company that is found after a lost answer is completed at once where %s',
  async (_, employees, message, saved) => {
    const calls = backend(({ method, token }) => {
      if (method.endsWith('FastRegistCompany')) return undefined
      // Nobody is signed in, so the question must carry the Sign from the login answer, 's'; with
      // any other token it is refused.
      if (method.endsWith('EmployeeByCondition')) return token === 's' ? employees : { body: { Code: -2 } }
      const List = [{ CompanyCode: 'C7', CompanyCName: form.companyName, PersonCode: 'P1' }]
      return { body: { Code: 0, Result: { List, ULoginInfo: { AccountNo: 'U1', Sign: 's' } } } }
    })
    expect(await AddCompanyStore.onFastRegitCompany(form)).toMatchObject({ value: 'C7', message })
    expect(sources(calls)).toBe(saved)
  },
)

test('a company that was there after all keeps its name, whatever was typed since', async () => {
  // While this is true both the registration and the search for the company go unanswered, which
  // leaves the phone with a name but no code.
  let isLost = true
  const calls = backend(({ method }) => {
    if (isLost) return undefined
    const Company = { CompanyCode: 'C8', CompanyName: form.companyName }
    const EmployeeInfos = [{ PersonCode: 'P1' }]
    return { body: { Code: 0, Result: method === 'services/login' ? { ...person(), Company } : { EmployeeInfos } } }
  })
  await AddCompanyStore.onFastRegitCompany(form)
  isLost = false
  // The second try looks for ACME, the name kept on the phone, and not for the ACNE typed now.
  expect(await AddCompanyStore.onFastRegitCompany({ ...form, companyName: 'ACNE' })).toMatchObject({ value: 'C8' })
  expect(showNotice).toHaveBeenCalledWith('上一次提交已经成功，之后的修改没有提交。')
  const user = { Tel: form.phone, EmpCode: 'P1', CorpCode: 'C8', CorpName: form.companyName } as AccountRecord
  await completeOwnCompany(user)
  // Only hotel requests have an Office with a name; the empty list drops all other calls.
  const offices = calls.flatMap(({ param }) => (param.Office2DataSource as { Office?: { Name: string } })?.Office ?? [])
  expect(new Set(offices.map(({ Name }) => Name))).toEqual(new Set([form.companyName]))
})

test('a refusal keeps the reason and leaves nothing behind', async () => {
  const calls = answering('FastRegistCompany')
  const message = '注册公司失败！失败原因：暂不可用'
  expect(await AddCompanyStore.onFastRegitCompany(form)).toMatchObject({ ok: false, message })
  // A refusal is a definite answer, so no login follows to look for the company, and the entry
  // kept before sending is removed again.
  expect(calls).toHaveLength(1)
  expect(storage.keys()).toEqual([])
})

test('the full set-up hands on what each step has made', async () => {
  const calls = answering('no method')
  expect(await AddCompanyStore.onAddCompany(form)).toMatchObject({ ok: true, value: 'C101' })
  const sent = (method: string) => calls.find((call) => call.method.endsWith(method))?.param
  expect(sent('QelCompAdminUserCodeUpdate')).toMatchObject({ AccountName: 'admin_19900001234', CompanyCode: 'C101' })
  expect(sent('CostInsert')).toMatchObject({ CostName: '{ACME}成本中心', CreateUser: 'U-admin' })
  expect(sent('InsertClientManInfo')).toMatchObject({
    ClientMan: { CostCenterID: 78, OperateID: 'U-admin', PolicyID: 56, DepartmentCode: 'D-new' },
    ApproveID: 34,
    RoleID: [12],
  })
  expect(sent('ClientManNoInsert')).toMatchObject({ PersonCode: 'P-new', LoginName: '19900001234' })
  // Eleven calls from the company to the service company, then twelve data sources.
  expect(calls).toHaveLength(23)
})

test('the full set-up ends at the first refused step', async () => {
  const calls = answering('BatchAccessPermissionByRoleID')
  expect(await AddCompanyStore.onAddCompany(form)).toMatchObject({ ok: false, message: '新建权限失败！' })
  // Company, administrator, department and role come first; the permissions are the fifth call and
  // the last.
  expect(calls).toHaveLength(5)
})

test('a questionnaire without a service number has not been saved', async () => {
  const record = {
    TripFeeType: 1,
    TravelDestination: ['BJS', 'SHA'],
    Airline: ['CA'],
    SpeciallyService: false,
    CompanyName: 'ACME',
    UserName: '夏知远',
    Phone: '19900001234',
    SharaCode: '',
    Salesperson: '',
    SalesUserCode: '',
    ServerCode: '',
  } as const
  // The code reports success, but without a result there is no service number, so the store
  // refuses and hands on the message.
  const calls = backend(() => ({ body: { Code: 0, Msg: '问卷已关闭', Result: null } }))
  // The record's lists are readonly because of "as const"; the copies are ordinary arrays.
  const asked = { ...record, TravelDestination: [...record.TravelDestination], Airline: [...record.Airline] }
  expect(await AddCompanyStore.onSaveQuestionnaire(asked)).toMatchObject({ ok: false, message: '问卷已关闭' })
  expect(calls[0]?.param.TravelDestination).toBe('BJS,SHA')
})
