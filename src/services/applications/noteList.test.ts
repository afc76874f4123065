/*
 * Runs `noteList` against a stubbed backend and checks the rows, their order, the request and the
 * final state. The cases that depend on dates fix the clock before they reload, since the read
 * takes "today" from it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { noteList } from './noteList'

// Keeps the `TZ` of one case out of the next.
afterEach(() => void vi.unstubAllEnvs())

const note = (ID: number, EndDate: string, CreateDate = '2024-02-01T09:00:00') => ({ ID, EndDate, CreateDate })

// On 29 February note 1 is over and note 2 has its last day. Note 3 was created later, so it
// leads; 1 and 2 tie and keep the backend's order.
test.each<[string, number[] | undefined, object, number[]]>([
  ['approved ones until their last day', [9], { StatusIDs: [9] }, [3, 2]],
  ['all, also those that are over', undefined, { IsIncludedExpireRN: 1 }, [3, 1, 2]],
])('lists %s, newest first', async (_, statuses, asked, listed) => {
  vi.useFakeTimers({ now: new Date('2024-02-29T22:00:00'), toFake: ['Date'] })
  signedIn()
  const calls = backend(() => ({
    body: {
      Code: 0,
      Result: {
        RequestNotes: [
          note(1, '2024-02-28T23:59:59'),
          note(2, '2024-02-29T00:00:00'),
          note(3, '2024-03-05T23:59:59', '2024-02-20T09:00:00'),
        ],
      },
    },
  }))
  const list = noteList(statuses)
  await list.reload()
  expect(list.rows.map(({ ID }) => ID)).toEqual(listed)
  expect(list.state).toBe('finished')
  // A year before 29 February 2024 is clamped to 28 February 2023.
  expect(calls[0]?.param).toEqual({
    StartDate: '2023-02-28',
    EndDate: '2024-03-01',
    UserCode: 'UP1',
    IsParticipantVisit: 1,
    DocTypeIDs: [7],
    ...asked,
  })
})

// At 01:00 on 1 March in China it is still 09:00 on 29 February in Los Angeles, so only there the
// note stays.
test.each([
  ['Asia/Shanghai', []],
  ['Asia/Tokyo', []],
  ['America/Los_Angeles', [2]],
])('on a phone in %s the last day counts until it ends in both places', async (zone, listed) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: new Date('2024-03-01T01:00:00+08:00'), toFake: ['Date'] })
  signedIn()
  backend(() => ({ body: { Code: 0, Result: { RequestNotes: [note(2, '2024-02-29T23:59:59')] } } }))
  const list = noteList([9])
  await list.reload()
  expect(list.rows.map(({ ID }) => ID)).toEqual(listed)
})

test.each([
  [undefined, 'failed', false],
  [{ body: { Code: 0 } }, 'finished', true],
])('a list that did not come is not an empty one: %o', async (answer, ...expected) => {
  signedIn()
  backend(() => answer)
  const list = noteList([9])
  await list.reload()
  expect([list.state, list.isEmpty]).toEqual(expected)
})
