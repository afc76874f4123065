/*
 * Checks for whom a user may book, who can be ticked together, and what the picker's search and
 * filter ask. Each test builds a user from access rights and hands it to a store whose fake
 * getEmployees records the requests. It echoes one colleague per requested PersonCode, so a
 * request by department alone yields an empty page.
 */
import { expect, test, vi } from 'vitest'
import { departmentTree } from '~/services/company/departmentTree'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { EmployeeRecord } from '~/services/methods/company'
import type { PolicyDetail } from '~/services/methods/policy'
import type { TravellerSelection } from '~/services/travellers/travellers'
import { Employee } from './Employee'

type Backend = NonNullable<ConstructorParameters<typeof Employee>[3]>

const colleague = (PersonCode: string, PolicyID?: number | string | null) =>
  ({ PersonCode, PersonName: PersonCode, PolicyID }) as EmployeeRecord

/**
 * 'for orders' has another ResourcePropertyID than the rights, and appears in none of the scopes
 * expected below.
 */
const user = (...rights: string[]) =>
  ({
    Account: 'U1',
    EmpCode: 'me',
    CorpCode: 'C1',
    DeptCode: 'own',
    Permission: {
      DataAccessPermissions: rights.map((SysKey) => ({ SysKey, ResourcePropertyID: 1 })),
      AccessOUs: [
        { OUCode: 'granted', ResourcePropertyID: 1 },
        { OUCode: 'for orders', ResourcePropertyID: 2 },
      ],
    },
  }) as AccountRecord

const tree = departmentTree(
  ['granted', 'own'].map((DepartmentCode) => ({ DepartmentCode, ParentDepartmentCode: '', NameCn: DepartmentCode })),
)

function picker(who: AccountRecord, staffData: TravellerSelection = [], other: Partial<Backend> = {}) {
  const getEmployees = vi.fn<Backend['getEmployees']>(async ({ PersonCode }) =>
    answered({ EmployeeInfos: (PersonCode?.split(',') ?? []).map((code) => colleague(code)), RowCount: 0 }),
  )
  const store = new Employee(staffData, who, 0, {
    getEmployees,
    getRecent: async () => answered({ PSOPassengerList: [colleague('stranger')], RowCount: 1 }),
    getPolicies: async () => answered({ PolicyDetails: [{ PolicyID: 12 } as PolicyDetail] }),
    getPolicy: async () => unreachable,
    getDepartments: async () => answered(tree),
    showNotice: async () => true,
    ...other,
  })
  return { store, asked: () => getEmployees.mock.calls.map(([request]) => request) }
}

// Without rights, the scope's PersonCode 'me' replaces 'stranger' in the request for recent
// travellers, because it is spread later. The answer 'me' is not among the recent codes, so that
// list stays empty.
test.each<[string[], object, string[]]>([
  [[], { PersonCode: 'me' }, []],
  [['BookingFor_Organization'], { DepartmentCode: 'own' }, ['stranger']],
  [['BookingFor_Custom', 'BookingFor_Organization'], { DepartmentCode: 'granted,own' }, ['stranger']],
])('with the rights %j the list and the recent travellers are asked within %j', async (rights, scope, recent) => {
  const { store, asked } = picker(user(...rights))
  await store.employeeList.reload()
  store.getFilterData()
  // The requests are the first page, the recent travellers, and the page asked again by the
  // filter. With nothing ticked the filter keeps the user's whole scope, and the recent travellers
  // are not read twice.
  await vi.waitFor(() => expect(asked()).toMatchObject([scope, scope, { ...scope, PageSize: 20, PageCount: 1 }]))
  expect(store.PSOPassengerList?.map(({ PersonCode }) => PersonCode)).toEqual(recent)
})

test.each<[string, (number | null)[], boolean[]]>([
  ['nobody', [], [true, true, true]],
  ['somebody under a policy', [12, 53], [true, false, false]],
  ['somebody without one', [null, 12], [true, true, true]],
])('who can come along when the first ticked is %s', (_, policies, open) => {
  const ticked = policies.map((policy, place) => colleague(`ticked ${place}`, policy))
  const { store } = picker(user('BookingFor_Organization'), ticked)
  // Policies are compared as strings, so '12' may join 12, while 53 and a missing policy may not.
  // The method can be passed bare because the store binds its methods.
  expect([colleague('a', '12'), colleague('b', 53), colleague('c')].map(store.canCheck)).toEqual(open)
  // In the second case the person under 53 passes beside a first one under 12 only because they
  // are already ticked.
  expect(ticked.every(store.canCheck)).toBe(true)
})

test('search and filter keep each other, and only the last word typed is asked', async () => {
  const { store, asked } = picker(user('BookingFor_Custom', 'BookingFor_Organization'), [], {
    getRecent: async () => unreachable,
  })
  // Opening loads the department tree, from which getFilterData takes its codes; without it the
  // tick on 'own' would not count.
  store.open()
  store.onInput('林')
  // Clears the timer of the first word, so one search goes out after a pause of 500 ms.
  store.onInput('林疏')
  await vi.waitFor(() => expect(asked()).toHaveLength(1), 5000)
  store.checkDepartment('own')
  store.checkPolicy(12)
  store.getFilterData()
  store.onSearch('')
  expect(asked()).toMatchObject([
    { Condition: '林疏', DepartmentCode: 'granted,own', PolicyID: null },
    { Condition: '林疏', DepartmentCode: 'own', PolicyID: '12' },
    { Condition: undefined, DepartmentCode: 'own', PolicyID: '12' },
  ])
})

test('the filter asks again for what could not be read, and only for that', async () => {
  const getDepartments = vi.fn<Backend['getDepartments']>(async () => answered(tree)).mockResolvedValueOnce(unreachable)
  const { store } = picker(user(), [], { getDepartments })
  store.open()
  await vi.waitFor(() => expect([store.departments.state, store.policies.state]).toEqual(['failed', 'ready']))
  store.loadFilter()
  // Read before a new answer can arrive: loadFilter asks again only where the state is 'idle' or
  // 'failed'.
  expect(store.policies.state).toBe('ready')
  await vi.waitFor(() => expect(store.departments.rows).toEqual(tree))
})
