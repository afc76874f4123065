/*
 * Checks which departures are accepted and what the user is told, with the clock fixed at nine in
 * UTC+8. A flight exactly an hour ahead passes silently; one minute less brings the warning.
 */
import { expect, test, vi } from 'vitest'
import { judgeByDepartureDate } from './judgeByDepartureDate'

const showModal = vi.hoisted(() => vi.fn(async (_: { content: string }) => true))
// Notices and questions end in the same mock, which answers yes, so a refusal cannot come from the
// user's answer.
vi.mock('~/platform/dialog', () => ({ showModal, showNotice: (content: string) => showModal({ content }) }))

test.each([
  ['in an hour', '10:00', undefined, true, ''],
  ['in 59 minutes', '09:59', undefined, true, '温馨提示：航班临近起飞时间'],
  ['that has left', '08:00', undefined, true, '温馨提示：航班临近起飞时间'],
  ['after the flight before', '14:00', '13:05', true, ''],
  ['before the flight before has landed', '13:00', '13:05', false, '上一程05月01日 13:05才抵达'],
])('at nine, a flight %s', async (_, leaves, landed, isAccepted, said) => {
  vi.useFakeTimers({ now: new Date('2026-05-01T09:00:00+08:00') })
  showModal.mockClear()
  const before = landed ? { ArrivalDate: `2026-05-01T${landed}:00` } : undefined
  expect(await judgeByDepartureDate({ DepartureDate: `2026-05-01 ${leaves}:00` }, before)).toBe(isAccepted)
  // Compares only the text before the first Chinese comma; no dialog at all counts as empty.
  expect(showModal.mock.calls[0]?.[0].content.split('，')[0] ?? '').toBe(said)
})
