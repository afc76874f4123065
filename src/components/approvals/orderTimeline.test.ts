/*
 * Checks two things: how getDateDiff words a span of time, and which state, text and duration
 * stateOf derives from an approver's routing entry. The entries start from shared defaults, so
 * each row of the second table names just the fields that matter to it.
 */
import { expect, test, vi } from 'vitest'
import { getDateDiff } from '~/services/core/values/dates'
import type { CusApproveRouting } from '~/services/methods/orders'
import { stateOf } from './orderTimeline'

test.each([
  ['2024-03-02T01:06:00', '1天1小时5分'],
  ['2024-03-02T00:01:59', '1天'],
  ['2024-03-01T02:01:00', '2小时'],
  ['2024-03-01T01:00:01', '59分'],
  ['2024-03-01T00:01:59', '0'],
])('from a minute past midnight until %s it took %s', (end, text) => {
  // Seconds are cut from both ends before subtracting: 00:01:30 to 01:00:01 is under 59 minutes,
  // yet counts as 00:01 to 01:00 and gives 59分.
  expect(getDateDiff('2024-03-01T00:01:30', end)).toBe(text)
})

test.each<[Partial<CusApproveRouting>, object]>([
  [{ StatusID: 12 }, { state: 'waiting', text: '待审批', time: '', duration: '等待：2小时' }],
  [
    { StatusID: 13, IsPass: true, OperationDate: '2024-03-01T09:30:00' },
    { state: 'passed', text: '审批通过', time: '2024.03.01 09:30', duration: '用时：30分' },
  ],
  [
    { StatusID: 13, OperationDate: '2024-03-01T09:30:00' },
    { state: 'rejected', text: '审批拒绝' },
  ],
  [{ StatusID: 13 }, { state: 'decided', text: '待审批', duration: '' }],
])('%o', (values, expected) => {
  // Just Date is faked, at two hours after PSOCreateDate, which yields 等待：2小时.
  vi.useFakeTimers({ now: new Date('2024-03-01T11:00:00'), toFake: ['Date'] })
  const entry = {
    StatusName: '待审批',
    IsPass: false,
    OperationDate: '',
    PSOCreateDate: '2024-03-01T09:00:00',
    ...values,
  }
  expect(stateOf(entry as CusApproveRouting)).toMatchObject(expected)
})
