/*
 * Steers `poll` with fake timers and promises that the test resolves by hand, so that a question
 * stays open exactly as long as a step needs.
 */
import { expect, test, vi } from 'vitest'
import { poll } from './poll'

test('asks one question at a time, rests while the page is hidden and stops when told', async () => {
  vi.useFakeTimers()
  const answers: ((isDone: boolean) => void)[] = []
  const ask = vi.fn(() => new Promise<boolean>((resolve) => answers.push(resolve)))
  const state = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible')
  const stop = poll(ask, { every: 1000 })
  await vi.advanceTimersByTimeAsync(5000)
  expect(ask).toHaveBeenCalledTimes(1)

  state.mockReturnValue('hidden')
  answers[0]?.(false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(ask).toHaveBeenCalledTimes(1)

  state.mockReturnValue('visible')
  document.dispatchEvent(new Event('visibilitychange'))
  // The first event drops the listener before it asks; were it still registered, this one would
  // make a third call.
  document.dispatchEvent(new Event('visibilitychange'))
  expect(ask).toHaveBeenCalledTimes(2)

  stop()
  answers[1]?.(false)
  await vi.advanceTimersByTimeAsync(5000)
  expect(ask).toHaveBeenCalledTimes(2)
})
