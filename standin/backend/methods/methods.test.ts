/*
 * Checks rules that span several methods: complete coverage of the method table, rights to orders
 * and personal records, day limits in Chinese time, and the registration of a company. Requests go
 * either through `ask`, on behalf of a visitor, or through `call`, where the test passes the world
 * and the caller itself. Refusals are matched by their Chinese text, so rewording one in a handler
 * breaks the test that expects it.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { AddCompanyStore } from '~/services/account/registration/AddCompanyStore'
import { backend } from '~tests/session'
import { rightsOf } from '../rules/people'
import { chinaDay, MINUTE } from '../values/clock'
import { visit } from '../visit'
import type { Person } from '../world/World'
import { call, isWritten } from './answer'

test('every method of the table has an answer, but those that no page calls: their refusal names them', () => {
  const folder = 'src/services/methods'
  // The names are taken from the source text: a key counts only if it is in single quotes,
  // indented by exactly two spaces, followed by a colon, and holds a dot or slash. The folder is
  // relative, so the tests must run from the project's root.
  const names = readdirSync(folder)
    .filter((file) => file !== 'uncalled.ts')
    .flatMap((file) => readFileSync(`${folder}/${file}`, 'utf8').match(/(?<=^ {2}')\w+[./][\w./]+(?=':)/gm) ?? [])
  // Without this check, a pattern that no longer matched would give an empty list, and the next
  // expectation would pass without testing a name.
  expect(names).toContain('QelApi.CRM.CostGetList')
  expect(names.filter((name) => !isWritten(name))).toEqual([])
  expect(() => visit().ask('QelApi.IM.GetContacts', {})).toThrow('接口尚未提供：QelApi.IM.GetContacts')
})

// Department codes arrive as a list that may end in a comma. D1 is the beginning of D12, so a
// comparison by substring would wrongly admit it; codes have to be compared whole.
test.each<[string, string, string | undefined, string, boolean]>([
  ['a manager for the own department', '02', 'C01', 'D7', true],
  ['for one more', '02', 'C01', 'D7,D10,', false],
  ['without naming the company', '02', undefined, 'D10', false],
  ['the travel desk for those that its right names', '03', 'C01', 'D8,D12,', true],
  ['for one whose code is a part of theirs', '03', 'C01', 'D1,', false],
  ['an employee for the own one', '01', 'C01', 'D8', false],
])('the orders of departments: %s', (_, who, BookerCompanyCode, BookerDepartmentCode, isAllowed) => {
  const { ask } = visit(`138000000${who}`)
  // The request is wrapped in a function so that `toThrow` can catch the refusal; called directly,
  // it would end the test.
  const list = () =>
    ask('QelApi.Tundral.QelSalesOrderByConditionGet', {
      BookerCompanyCode,
      BookerDepartmentCode,
      PageSize: 10,
      PageCount: 1,
    })
  if (isAllowed) expect(list().SalesOrders.length).toBeGreaterThan(0)
  else expect(list).toThrow('没有查看该部门订单的权限')
})

test('a record with its token is given only for the own accounts, or for one that a login has just named', () => {
  const { world } = visit()
  // Leaving out `caller` stands for a visitor who is not logged in.
  const record = (uCode: string, Person: string, caller?: string) => () =>
    call(world, 'services/qelpersonget', { uCode, Person }, world.findPerson(caller))
  expect(record('U1001', 'P2001', 'U1001')).not.toThrow()
  expect(record('U1002', 'P1002', 'U1001')).toThrow('无权查看')
  expect(record('U1002', 'P1002')).toThrow('无权查看')
  // This call names the owner of the number, U1002, and opens that record to a visitor without a
  // login. Moving the clock on by eleven minutes shows that the permission lapses.
  call(world, 'services/getMobileByToken', { token: '13800000002' }, undefined)
  expect(record('U1002', 'P1002')).not.toThrow()
  world.clock.offset += 11 * MINUTE
  expect(record('U1002', 'P1002')).toThrow('无权查看')
})

test('an application of this minute is listed for a client whose tomorrow has begun in China', () => {
  const { world, ask } = visit('13800000005')
  // Start and end are the same Chinese day, so the end date has to include the whole day; read as
  // its midnight, it would shut out an application made later that day.
  const { RequestNotes } = ask('QelApi.Qel.Cost.RequestNoteByUserCode', {
    UserCode: 'U1005',
    StartDate: chinaDay(world.now),
    EndDate: chinaDay(world.now),
    IsParticipantVisit: 1,
    DocTypeIDs: [7],
  })
  expect(RequestNotes.map(({ BusinessPurpose }) => BusinessPurpose)).toEqual(['上海产品发布会'])
})

test.each(['onFastRegitCompany', 'onAddCompany'] as const)(
  'a company that registers by %s has all its own, and sees nothing of the others',
  async (register) => {
    const { world } = visit()
    // The store's requests are led into this same world without a caller, because nobody is logged
    // in while registering. The founder can then be looked up in `world`.
    backend(({ method, param }) => ({ body: call(world, method, param, undefined) }))
    const form = { companyName: '汀栎', userName: '夏知远', phone: '19900001234', pwd: 'Berlin2026!', sharaCode: '' }
    expect(await AddCompanyStore[register](form)).toMatchObject({ ok: true, value: 'C101' })

    const founder = world.findPerson(form.phone) as Person
    // Each entry follows a code stored with the founder, so a record that was not created shows up
    // as undefined in the comparison below.
    const own = [
      world.departments.get(founder.department),
      world.costCentres.get(founder.costCentre),
      world.roles.get(founder.role),
      world.approvalRules.get(founder.approvalRule ?? 0),
    ]
    expect(own.map((each) => each?.company)).toEqual(['C101', 'C101', 'C101', 'C101'])
    expect(founder.password).toBe(form.pwd)
    expect(rightsOf(world, founder).map(({ key }) => key)).toContain('BookingPermission_Public')

    const employees = (asked: object) => call(world, 'QelApi.CRM.EmployeeByCondition', asked, founder).RowCount
    expect(employees({})).toBe(1)
    expect(() => employees({ CompanyCode: 'C01' })).toThrow('无权查看该公司')
    expect(() => call(world, 'QelApi.CRM.CostInsert', { CompanyCode: 'C101' }, undefined)).toThrow('请重新登录')
  },
)
