/*
 * Drives `PagedList` through scripted backends and compares its rows, state and the pages it asked
 * for. Most tests shift prepared replies from an array, and `unreachable` stands in once the array
 * is empty, so a surplus question shows up as a failure. The last group reads from a changing
 * `stored` array instead, because there the page borders move when rows are taken away.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { type Reply, unreachable } from '~/services/core/backend/reply'
import { PagedList } from './PagedList'

const page = (...rows: number[]): Reply<number[]> => ({ ok: true, value: rows, rowCount: 5, message: '' })

test('a failed page is asked for again, a row that moved stands once, and the total ends the list', async () => {
  // The first page sets the page size to 2 and the failure leaves the position at 2, so page 2 is
  // asked for twice. Row 2 is already known and dropped; after page 3 the position is 6, past the
  // total of 5.
  const answers = [page(1, 2), unreachable, page(2, 3), page(4, 5)]
  const asked: number[] = []
  const list = new PagedList<number>({
    read: async (number) => {
      asked.push(number)
      return answers.shift() ?? unreachable
    },
    keyOf: (row) => row,
  })
  await list.reload()
  await list.loadMore()
  expect(list.state).toBe('failed')
  expect(list.isEmpty).toBe(false)
  await list.loadMore()
  await list.loadMore()
  expect(list.rows).toEqual([1, 2, 3, 4, 5])
  expect(list.state).toBe('finished')
  expect(asked).toEqual([1, 2, 2, 3])
})

test('where nothing counts the rows, a page that brings no new ones ends the list', async () => {
  // The second page still brings 3, so the list stays `ready`. The third holds only known rows and
  // ends it, which leaves `page(4)` unread.
  const answers = [page(1, 2), page(3, 2), page(3, 2), page(4)]
  const list = new PagedList<number>({
    read: async () => ({ ...(answers.shift() ?? unreachable), rowCount: 0 }),
    keyOf: (row) => row,
  })
  await list.reload()
  await list.loadMore()
  expect(list.state).toBe('ready')
  await list.loadMore()
  expect([list.state, list.rows]).toEqual(['finished', [1, 2, 3]])
})

test.each([
  [4, [4], 'ready', 2],
  [5, [5], 'finished', 3],
  [6, [], 'finished', 3],
])('where rows below %i are left out, pages without others are passed over', async (first, rows, state, asked) => {
  // With 4 as the bound, page 1 shows nothing and page 2 is fetched within the same `reload`. With
  // 6 nothing is ever shown, and the total of 5 stops the search after page 3.
  const answers = [page(1, 2), page(3, 4), page(5)]
  const list = new PagedList<number>({
    read: async () => answers.shift() ?? unreachable,
    keyOf: (row) => row,
    isShown: (row) => row >= first,
  })
  await list.reload()
  expect([list.rows, list.state, 3 - answers.length]).toEqual([rows, state, asked])
})

test('an answer to the question before does not count', async () => {
  const held: ((reply: Reply<number[]>) => void)[] = []
  const list = new PagedList<number>({ read: () => new Promise((resolve) => held.push(resolve)), keyOf: (row) => row })
  const first = list.reload()
  const second = list.reload()
  // The newer question is answered first; the late answer to the older one is no longer current
  // and must not replace 9.
  held[1]?.(page(9))
  held[0]?.(page(1))
  await Promise.all([first, second])
  expect(list.rows).toEqual([9])
})

test('a failure keeps the rows of the same question, not those of another', async () => {
  const answers = [page(1, 2)]
  const list = new PagedList<number>({ read: async () => answers.shift() ?? unreachable, keyOf: (row) => row })
  await list.reload()
  await list.reload()
  expect([list.state, list.rows]).toEqual(['failed', [1, 2]])
  // `reload` leaves the old rows standing after a failure, while `restart` empties them because
  // they answer another question.
  await list.restart()
  expect([list.state, list.rows]).toEqual(['failed', []])
})

describe('after the user has taken rows away', () => {
  let stored: number[]
  let held: Promise<unknown> | undefined
  const listOfTwos = () =>
    new PagedList<number>({
      read: async (number) => {
        // The page is cut before the wait, so a held reply shows the rows as they were when it was
        // asked for.
        const reply = { ...page(...stored.slice(number * 2 - 2, number * 2)), rowCount: stored.length }
        await held
        return reply
      },
      keyOf: (row) => row,
    })
  const without = (...gone: number[]) => {
    stored = stored.filter((row) => !gone.includes(row))
    return (rows: readonly number[]) => rows.filter((row) => !gone.includes(row))
  }

  beforeEach(() => {
    stored = [1, 2, 3, 4, 5]
    held = undefined
  })

  test.each<[string, number[], number[], number[], string]>([
    ['no row is passed over', [2, 3], [], [1, 4, 5], 'finished'],
    ['those that are left keep their places below a new one', [1, 2, 3], [0], [4, 0], 'ready'],
    ['the list goes on where a new row fills the page', [1], [0], [2, 3, 4, 5], 'finished'],
    ['it begins at the first page when none is left', [1, 2, 3, 4], [], [5], 'finished'],
  ])('%s', async (_, gone, come, rows, state) => {
    const list = listOfTwos()
    await list.reload()
    await list.loadMore()
    // Four rows have been read by now. Taking away 2 and 3 moves the position from 4 to 2, so page
    // 2 of [1, 4, 5] brings 5. Taking away only 1 gives 3: page 2 is read again, and since it
    // brings nothing new, page 3 follows at once.
    list.revise(without(...gone))
    stored.unshift(...come)
    await list.loadMore()
    expect([list.rows, list.state]).toEqual([rows, state])
  })

  test('a page that was under way is asked for anew', async () => {
    const list = listOfTwos()
    await list.reload()
    let letGo = () => {}
    held = new Promise<void>((resolve) => {
      letGo = resolve
    })
    const more = list.loadMore()
    // The rows shrink from two to one during the wait, so the held reply is dropped and page 1
    // read instead: it adds 3, and the next page brings 4 and 5.
    list.revise(without(1))
    letGo()
    await more
    await list.loadMore()
    expect([list.rows, list.state]).toEqual([[2, 3, 4, 5], 'finished'])
  })
})
