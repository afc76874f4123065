/*
 * Runs the unread badge through a whole life of the bar on fake timers: a first count, a failed
 * question, a zero and the removal of the bar.
 */
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { TabBar } from './TabBar'

test('the badge is renewed every half minute, stops at 99, outlives a failure and ends with its bar', async () => {
  vi.useFakeTimers()
  signedIn()
  // One entry for each question; undefined makes the question fail.
  const counts = [150, undefined, 0]
  const asked = backend(() => {
    const UnreadCount = counts.shift()
    return UnreadCount === undefined ? undefined : { body: { Code: 0, Result: { Items: [], Total: 0, UnreadCount } } }
  })
  const place = document.createElement('div')
  const after = async (seconds: number) => {
    await act(async () => {
      // The timers start the work, the dynamic imports it waits for settle next, and the last step
      // runs what they have scheduled.
      await vi.advanceTimersByTimeAsync(seconds * 1000)
      await vi.dynamicImportSettled()
      await vi.advanceTimersByTimeAsync(0)
    })
    return place.querySelectorAll('button')[2]?.textContent?.match(/\d+/)?.[0]
  }
  await act(() => render(<TabBar />, place))
  // 150 is shown as 99, the failure keeps that number, and 0 removes the badge.
  expect([await after(1), await after(30), await after(30)]).toEqual(['99', '99', undefined])
  await act(() => render(null, place))
  await after(60)
  expect(asked.filter(({ method }) => method.endsWith('InboxMessageByUserCode'))).toHaveLength(3)
})
