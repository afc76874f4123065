/*
 * Checks how `lookFor` treats the loading mask while it looks, and that its waiting ends although
 * the system clock changes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { loadingTitle, showLoading, showToast } from '~/platform/overlay'
import { answered, refused } from '~/services/core/backend/reply'
import { lookFor, unknownOutcome } from './lookFor'

vi.unmock('./lookFor')

beforeEach(() => {
  vi.useFakeTimers()
})

test.each([
  ['the mask that stood comes back', () => {}, '提交中...'],
  ['a message that has taken its place stays', () => showToast({ title: '请重新登录' }), undefined],
])('%s', async (_, say, mask) => {
  showLoading({ title: '提交中...' })
  const look = async () => {
    // The title is checked inside the look, as the confirming mask stands only until `lookFor`
    // ends.
    expect(loadingTitle()).toBe('正在确认结果...')
    say()
    return refused('')
  }
  expect(await lookFor(look, Date.now())).toBe(unknownOutcome)
  expect(loadingTitle()).toBe(mask)
})

test('a clock that is put back does not prolong the look', async () => {
  const looked = vi.fn(async () => answered(undefined))
  const looking = lookFor(looked, Date.now())
  // An end reckoned from `Date.now()` alone would now lie an hour further off, and `looking` would
  // still be pending after the 30 seconds.
  vi.setSystemTime(Date.now() - 3_600_000)
  await vi.advanceTimersByTimeAsync(30_000)
  expect(looked.mock.calls.length).toBeLessThan(3)
  expect(await looking).toBe(unknownOutcome)
})
