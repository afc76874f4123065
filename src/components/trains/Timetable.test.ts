/*
 * Checks how a ride is marked among a train's stops, and when Timetable asks for stops or reuses
 * them. The second test is one long sequence on a single Timetable: each step counts on the
 * answers remembered and the calls made before it, so its steps can't be reordered.
 */
import { expect, test, vi } from 'vitest'
import { answered, refused } from '~/services/core/backend/reply'
import { markRide, Timetable } from './Timetable'

const stops = [...'甲乙丙丁戊'].map((name) => ({ name, arrtime: '08:00', starttime: '08:02', interval: '2分钟' }))
const ride = { train_code: 'G1', fromStation: '乙', toStation: '丁' }

// 外 is not among the stops, so its index is -1. As the start it lies before every stop, and
// marking runs from the first; as the end no stop is low enough, and nothing is marked.
test.each([
  ['乙', '丁', ['甲 ', '乙 *↓', '丙 ↑*↓', '丁 ↑*', '戊 ']],
  ['甲', '戊', ['甲 *↓', '乙 ↑*↓', '丙 ↑*↓', '丁 ↑*↓', '戊 ↑*']],
  ['外', '丁', ['甲 ↑*↓', '乙 ↑*↓', '丙 ↑*↓', '丁 ↑*', '戊 ']],
  ['乙', '外', ['甲 ', '乙 ', '丙 ', '丁 ', '戊 ']],
])('the ride from %s to %s is marked', (from, to, marks) => {
  const shown = markRide(stops, from, to).map(
    ({ name, isReached, isOnRide, isLeft }) =>
      `${name} ${isReached ? '↑' : ''}${isOnRide ? '*' : ''}${isLeft ? '↓' : ''}`,
  )
  expect(shown).toEqual(marks)
})

test('stops are asked once for each train, and again after a refusal', async () => {
  const use = {
    ask: vi.fn(async () => answered({ return_code: '000', train_stationinfo: stops })),
    showToast: vi.fn(),
  }
  const timetable = new Timetable(use)
  // Just the first call is refused; later ones fall back to the answer given above.
  use.ask.mockResolvedValueOnce(refused('没有这趟车') as never)
  await timetable.open(ride)
  expect([timetable.isOpen, use.showToast.mock.calls]).toEqual([false, [[{ title: '没有这趟车', duration: 3000 }]]])

  await timetable.open(ride)
  timetable.close()
  await timetable.open(ride)
  // Two calls: the refused one and its repeat. Opening after close() used the remembered stops.
  expect([timetable.isOpen, timetable.stops, use.ask.mock.calls.length]).toEqual([true, stops, 2])

  await timetable.open({ ...ride, train_code: 'G3' })
  expect(use.ask).toHaveBeenCalledTimes(3)
  await timetable.open({ ...ride, train_code: 'G5' }, stops.slice(1))
  // Stops handed in by the caller are shown without a call, so the count stays at 3.
  expect([timetable.stops.length, use.ask.mock.calls.length]).toEqual([4, 3])
  await timetable.open({ ...ride, train_code: 'G3' })
  expect([timetable.stops, use.ask.mock.calls.length]).toEqual([stops, 3])
})
