/*
 * Checks the countdown against a faked clock: `show` renders it into a detached element, and
 * `pass` moves time on inside `act`, so effects and redraws are done before each expectation.
 */
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { expect, test, vi } from 'vitest'
import { CountDown } from './CountDown'

const now = (step: () => void) => void act(step)

function show(seconds: number) {
  vi.useFakeTimers()
  const place = document.createElement('div')
  const timeOut = vi.fn()
  const end = Date.now() + seconds * 1000
  now(() => render(<CountDown end={end} timeOut={timeOut} timeoutText="已结束" />, place))
  const pass = (time: number) => now(() => void vi.advanceTimersByTime(time * 1000))
  return { place, timeOut, pass }
}

test('the time left follows the clock, also when the phone has slept, and ends once', () => {
  const { place, timeOut, pass } = show(100_000)
  // The component drops one second: 99,999 s are 27 h, 46 min, 39 s.
  expect(place.textContent).toBe('27:46:39')
  // Moves the clock without firing timers, as in sleep; after one more second 99,999 - 99,991 = 8
  // remain.
  vi.setSystemTime(Date.now() + 99_990_000)
  pass(1)
  expect(place.textContent).toBe('0:00:08')
  expect(timeOut).not.toHaveBeenCalled()
  pass(30)
  expect(place.textContent).toBe('已结束')
  expect(timeOut).toHaveBeenCalledOnce()
})

test('a time that is over already ends at once, one that is taken away never', () => {
  const over = show(-5)
  expect(over.timeOut).toHaveBeenCalledOnce()
  const gone = show(10)
  now(() => render(null, gone.place))
  gone.pass(30)
  expect(gone.timeOut).not.toHaveBeenCalled()
})
