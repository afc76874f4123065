import { expect, test } from 'vitest'
import { type Answer, type Asked, backend, signedIn } from '../../../../tests/session'
import { AddCompanyStore } from './AddCompanyStore'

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
    const result = {
      CompanyCode: 'C101',
      AccountCode: 'U-admin',
      DepartmentCode: 'D-new',
      ID: method.endsWith('RoleMTRAdd') ? 12 : 34,
      PolicyID: 56,
      CostID: 78,
      PersonCode: 'P-new',
    }
    return { body: method.includes(refused) ? { Code: 5, Msg: '暂不可用' } : { Code: 0, Result: result } }
  })

test('a company without its data sources is registered all the same; what is missing goes to the log', async () => {
  signedIn()
  const calls = answering('SaveOffice2DataSource')
  expect(await AddCompanyStore.onFastRegitCompany(form)).toMatchObject({ ok: true, value: 'C101' })
  const logged = calls.filter(({ method }) => method.endsWith('WriteLog'))
  expect(logged).toHaveLength(7)
  expect(JSON.stringify(logged)).not.toContain(form.pwd)
  // Whoever is signed in on this phone has nothing to do with it.
  expect(calls[0]).toMatchObject({ method: 'QelApi.CRM.FastRegistCompany', token: '' })
})

test('a refusal keeps the reason and adds no data sources', async () => {
  const calls = answering('FastRegistCompany')
  const message = '注册公司失败！失败原因：暂不可用'
  expect(await AddCompanyStore.onFastRegitCompany(form)).toMatchObject({ ok: false, message })
  expect(calls).toHaveLength(1)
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
  expect(calls).toHaveLength(23)
})

test('the full set-up ends at the first refused step', async () => {
  const calls = answering('BatchAccessPermissionByRoleID')
  expect(await AddCompanyStore.onAddCompany(form)).toMatchObject({ ok: false, message: '新建权限失败！' })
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
  const calls = backend(() => ({ body: { Code: 0, Msg: '问卷已关闭', Result: null } }))
  const asked = { ...record, TravelDestination: [...record.TravelDestination], Airline: [...record.Airline] }
  expect(await AddCompanyStore.onSaveQuestionnaire(asked)).toMatchObject({ ok: false, message: '问卷已关闭' })
  expect(calls[0]?.param.TravelDestination).toBe('BJS,SHA')
})
