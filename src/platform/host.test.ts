/*
 * Runs the bridge to the native host against a stubbed `prompt` that collects each command and its
 * argument in `sent`. Fake timers place the taps and release the delayed questions. The tests then
 * answer through `callbackMethods`, as the host would.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { callbackMethods, clickDebounce, host, installHostNavigation } from './host'
import { navigateBack, navigateTo, reLaunch } from './navigation'

const sent: string[] = []

beforeEach(() => {
  vi.useFakeTimers({ now: 10_000 })
  vi.stubGlobal('prompt', (command: string, text: string) => sent.push(`${command} ${text}`))
  // The debounce outlives a test while the clock starts at 10 000 again, so an older press could
  // swallow the first tap.
  clickDebounce.lastPressTime = 1
  installHostNavigation()
})
afterEach(() => {
  sent.length = 0
})

test('a second tap within half a second opens nothing, whatever else the page sends', () => {
  const opened = vi.fn()
  host.registerPush({ personCode: 'P1' })
  navigateTo({ url: '/pages/login/xieyi?b=c', success: opened })
  // At exactly 500 ms both openings are still dropped, and at 501 the next passes. Going back is
  // not debounced.
  vi.advanceTimersByTime(500)
  navigateTo({ url: '/pages/login/index', success: opened })
  reLaunch({ url: '/pages/login/index' })
  navigateBack()
  vi.advanceTimersByTime(1)
  reLaunch({ url: '/pages/login/index' })
  host.unRegisterPush()
  expect(opened).toHaveBeenCalledTimes(1)
  expect(sent).toEqual([
    'registerPush {"personCode":"P1"}',
    'navigateTo {"url":"/pages/login/xieyi?b=c"}',
    'navigateBack ',
    'reLaunch {"url":"/pages/login/index"}',
    'unRegisterPush ',
  ])
})

test('the host answers each question under its own number', () => {
  const heard: unknown[] = []
  const ask = (name: string) => ({
    success: (answer: unknown) => heard.push([name, answer]),
    fail: () => heard.push([name, 'failed']),
  })
  window.__GLOBAL_FUNC_INDEX__ = 0
  host.getLocation({ type: 'gcj02', ...ask('position') })
  host.oneKeyLogin(ask('login'))
  host.getLocation(ask('nonsense'))
  // The numbers 0, 1 and 2 are given only now, as the timers fire in order of asking.
  vi.advanceTimersByTime(500)
  expect(sent[0]).toBe('getLocation {"type":"gcj02","__GLOBAL_FUNC_INDEX__":0}')
  callbackMethods[2]?.('<html>')
  callbackMethods[1]?.('')
  callbackMethods[0]?.('{}')
  expect(heard).toEqual([
    ['nonsense', 'failed'],
    ['login', 'failed'],
    ['position', {}],
  ])
})
