/*
 * Tests lifetimes on a faked clock, which `pass` moves forward without waiting.
 */
import { expect, test, vi } from 'vitest'
import { ExpiredStorage } from './ExpiredStorage'
import { storage } from './storage'

const kept = new ExpiredStorage()
const pass = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)

test('a value lives until the second in which it expires', () => {
  vi.useFakeTimers()
  kept.setItem('a', { n: 1 }, 60)
  storage.set('b', 'for good')
  pass(59)
  expect(kept.getItem('a')).toEqual({ n: 1 })
  pass(1)
  expect(kept.peek('a')).toEqual({ value: { n: 1 }, timeLeft: 0, isExpired: true })
  // `peek` has removed nothing: the expired key is only hidden, and `keys(true)` still lists it.
  expect([kept.keys(), kept.keys(true)]).toEqual([['b'], ['a', 'b']])
  expect(kept.getItem('a')).toBeUndefined()
  expect(storage.keys()).toEqual(['b'])
})

test('a sweep removes what has expired and nothing else', () => {
  vi.useFakeTimers()
  kept.setItem('short', 1, 10)
  kept.setItem('long', 2, 20)
  // A lifetime of 0 writes no expiry, so the sweep does not find this key.
  kept.setItem('endless', 3, 0)
  pass(10)
  expect(kept.clearExpired()).toEqual(['short'])
  expect(kept.keys(true).sort()).toEqual(['endless', 'long'])
})
