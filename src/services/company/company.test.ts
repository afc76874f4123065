/*
 * Sends an employee update through a faked backend and reads back the log entry that follows it.
 */
import { expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { EmployeeInfo } from './company'

test('the log of a corrected employee names role and policy, and no personal data', async () => {
  signedIn()
  const calls = backend(() => ({ body: { Code: 0 } }))
  await EmployeeInfo.updateClientManInfo({
    Person: 'P9',
    RoleID: [3],
    ClientMan: {
      OperateID: 'UP1',
      CompanyCode: 'C1',
      DepartmentCode: 'D1',
      Name: '高晓宁',
      PolicyID: 12,
      Annts: [{ Name: 'PHONE', Value: '91234567' }],
      Proofs: [{ Name: 'PP', Value: 'E12345678' }],
    },
  })
  // The update does not wait for its log entry, so the second call may come after it has returned.
  await vi.waitFor(() => expect(calls).toHaveLength(2))
  const { Content } = (calls[1]?.param.Details ?? {}) as { Content: string }
  // Equality is exact, so a logged name or phone number would fail here.
  expect(JSON.parse(Content).param).toEqual({ Person: 'P9', RoleID: [3], PolicyID: 12, OperateID: 'UP1' })
})
