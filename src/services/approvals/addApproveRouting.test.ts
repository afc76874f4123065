/*
 * Runs `addApproveRouting` against a backend with prepared answers and compares the levels it
 * writes with those expected. Persons whom the company names come before any roles, and a role
 * without people of its own is looked up by its holders. Where a level stays open nothing may be
 * written, and a write that fails may not be repeated.
 */
import { expect, test } from 'vitest'
import type { ApproveRole, CompanyApproveContent } from '~/services/methods/policy'
import { type Asked, backend, signedIn } from '../../../tests/session'
import { addApproveRouting } from './addApproveRouting'

const HOLDERS = 'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID'
const WRITE = 'QelApi.Tundral.PSOCustomerApproveRoutingAdd'

const named: CompanyApproveContent = {
  ApplyProducts: [8],
  ApprovalUsers: [],
  ApprovalPersons: [
    { SeqNr: 1, ApprovalUsers: [{ UserCode: 'U1' }, { UserCode: 'U2' }] },
    { SeqNr: 2, ApprovalUsers: [{ UserCode: 'U3' }] },
  ],
}
const manager: ApproveRole = { ID: 4, Name: '部门经理', SeqNr: 1, ApproveUsers: [{ UserCode: 'U5', Name: '林' }] }
const finance: ApproveRole = { ID: 6, Name: '财务', SeqNr: 2 }

/** Answers these methods in turn, an empty text being none; without more to say the last one again. */
function answering(answers: Record<string, (object | '')[]>) {
  const calls = backend(({ method }: Asked) => {
    // A method without prepared answers succeeds with a bare code, so a test lists only what
    // matters to it.
    const left = answers[method] ?? [{ Code: 0 }]
    // The last answer stays in the list: `['', holders('U7', 'U8')]` loses the first request and
    // answers each later one with both holders.
    const body = left.length > 1 ? left.shift() : left[0]
    return body ? { body } : undefined
  })
  return (method: string) => calls.filter((call) => call.method === method).map(({ param }) => param)
}
const holders = (...codes: string[]) => ({
  Code: 0,
  Result: { UserRoles: codes.map((UserCode) => ({ UserCode, UserName: '某人' })) },
})

// An expected level is the role's ID, its name, its place and its users, with 'U1,U2' split into
// two entries again below.
test.each<[string, CompanyApproveContent[], ApproveRole[], [number, string, number, string][]]>([
  [
    'those whom the company names, whatever its roles',
    [named],
    [finance],
    [
      [0, '审批名单', 1, 'U1,U2'],
      [0, '审批名单', 2, 'U3'],
    ],
  ],
  [
    'those who hold the roles',
    [],
    [manager, finance],
    [
      [4, '部门经理', 1, 'U5'],
      [6, '财务', 2, 'U7,U8'],
    ],
  ],
])('an order is approved by %s', async (_, approves, roles, levels) => {
  signedIn()
  const asked = answering({ [HOLDERS]: ['', holders('U7', 'U8')] })
  expect(await addApproveRouting(approves, roles, 70)).toMatchObject({ ok: true })
  // Only finance, ID 6, is looked up, because the manager's role brings U5 along. It is asked for
  // twice since the first answer is lost.
  expect(asked(HOLDERS)).toEqual(
    approves.length > 0 ? [] : Array(2).fill({ ResourceID: 10, RoleIDs: '6', DepartmentCode: 'D1' }),
  )
  expect(asked(WRITE)).toEqual([
    {
      CusApproveRoutingPlans: levels.map(([RoleID, RoleName, SeqNr, users]) => ({
        SOID: 70,
        RoleID,
        RoleName,
        SeqNr,
        CusApproveRoleUsers: users.split(',').map((UserCode) => ({ UserCode })),
      })),
    },
  ])
})

// The number at the end counts the writes: 0 where the levels already fail, 1 where the write
// itself does.
test.each<[string, ApproveRole[], Record<string, (object | '')[]>, number]>([
  ['nobody to approve', [], {}, 0],
  ['a second level that nobody holds', [manager, finance], { [HOLDERS]: [holders()] }, 0],
  ['a level that cannot be read', [manager, finance], { [HOLDERS]: [''] }, 0],
  // Once only: the first one may have arrived.
  ['a lost answer', [manager], { [WRITE]: [''] }, 1],
  ['a refusal', [manager], { [WRITE]: [{ Code: 3, Msg: 'plan' }] }, 1],
])('%s is no success', async (_, roles, answers, written) => {
  signedIn()
  const asked = answering(answers)
  expect(await addApproveRouting([], roles, 70)).toMatchObject({
    ok: false,
    message: '客公司的审批人获取失败，请检查网络后重试',
  })
  expect(asked(WRITE)).toHaveLength(written)
  expect(document.querySelector('[role=status]')).toBeNull()
})
