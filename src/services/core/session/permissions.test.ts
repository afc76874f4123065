/*
 * Checks how rights are looked up in the stored session, and how they turn into the departments
 * whose orders a user sees. The second part passes its record in directly and needs no session.
 */
import { expect, test } from 'vitest'
import { person, signedIn } from '~tests/session'
import { hasRight, reachedDepartments } from './permissions'

test('a right is held when its own key is there, and by nobody without a session', () => {
  expect(hasRight('Payment_Now')).toBe(false)
  signedIn(person({ rights: ['Payment_Now'] }))
  expect(hasRight('Payment_Now')).toBe(true)
  expect(hasRight('Payment_Month')).toBe(false)
})

/**
 * `ResourcePropertyID` links a custom right to the departments in `AccessOUs` that carry the same
 * number: 7 reaches D12 and D1, while D9 hangs on 8.
 */
const right = (SysKey: string, ResourcePropertyID: number) => ({ SysKey, ResourcePropertyID })
const AccessOUs = [
  { ResourcePropertyID: 7, OUCode: 'D12' },
  { ResourcePropertyID: 7, OUCode: 'D1' },
  { ResourcePropertyID: 8, OUCode: 'D9' },
]

test.each<[string, ReturnType<typeof right>[], string[], string?]>([
  ['neither right', [], []],
  ['the right to the own department, in none,', [right('Order_Organization', 5)], [], ''],
  ['the right to the own department', [right('Order_Organization', 5)], ['D1']],
  ['the right to some departments', [right('Order_Custom', 7)], ['D12', 'D1']],
  // One code is part of the other, and one department is reached by both rights.
  ['both rights', [right('Order_Organization', 5), right('Order_Custom', 7)], ['D12', 'D1']],
  ['rights of another kind', [right('BookingFor_Custom', 8)], []],
])('%s shows the orders of %s', (_, DataAccessPermissions, codes, DeptCode = 'D1') => {
  const Permission = { Role: { ID: 1, RoleName: '员工' }, DataAccessPermissions, AccessOUs }
  // The order counts: departments of the custom right come first, the own one last, and D1 is not
  // repeated.
  expect(reachedDepartments({ DeptCode, Permission }, 'Order')).toEqual(codes)
})
