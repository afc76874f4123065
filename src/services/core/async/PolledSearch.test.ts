/*
 * Lets fake time run a search into its limit, since `take` answering undefined means the search
 * goes on.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { PolledSearch } from './PolledSearch'

test('a search that never completes fails in its own words, and a retry asks as often again', async () => {
  vi.useFakeTimers()
  const search = new PolledSearch()
  const take = vi.fn((_: string) => undefined)
  search.ask(async () => answered('some'), take, { limit: 3, limitText: '查询超时' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect([search.state, search.message, take.mock.calls.length]).toEqual(['failed', '查询超时', 3])
  // `retry` calls `ask` with the same options, so the limit of 3 counts from the start and `take`
  // reaches 6.
  search.retry()
  expect(search.state).toBe('loading')
  await vi.advanceTimersByTimeAsync(60_000)
  expect([search.state, take.mock.calls.length]).toEqual(['failed', 6])
})
