/*
 * Runs RowSearch through both ways of searching: filtering its own rows with `matches`, and asking
 * a `search` function that stands in for the backend. Each test types, toggles and then reads
 * `rows`, `chosen` or `source`. Fake timers make the 300 ms typing pause pass at once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import { RowSearch } from './RowSearch'

interface Person {
  id: number
  name: string
}
const people: Person[] = [
  { id: 1, name: '陈思远' },
  { id: 2, name: 'Lin Ruoxi' },
  { id: 3, name: '方亦然' },
]
const names = (rows: readonly Person[]) => rows.map(({ name }) => name).join()
const options = {
  keyOf: ({ id }: Person) => id,
  matches: ({ name }: Person, text: string) => name.toUpperCase().includes(text.toUpperCase()),
}

beforeEach(() => {
  vi.useFakeTimers()
})

test('ticks outlive every search, also of rows that come anew', () => {
  const search = new RowSearch<Person>({ ...options, chosen: [{ id: 9, name: '周启明' }] })
  search.all.set(people)
  search.type('lin')
  expect(names(search.rows)).toBe('Lin Ruoxi')
  // A new object with a known id: ticks are compared by `keyOf`, not by identity.
  search.toggle({ id: 2, name: 'Lin Ruoxi' })
  search.type('陈')
  search.toggle({ id: 1, name: '陈思远' })
  // Trimmed to an empty word, so the whole list is shown again.
  search.type(' ')
  expect(names(search.rows)).toBe('陈思远,Lin Ruoxi,方亦然')
  expect(search.rows.map(search.isChosen)).toEqual([true, true, false])
  search.toggle({ id: 9, name: '周启明' })
  expect(names(search.chosen)).toBe('Lin Ruoxi,陈思远')
})

test('the backend is asked once for a typed word, and a late answer to an older one is dropped', async () => {
  // Keeps every question with its resolver, so the test decides when, and in which order, the
  // answers come.
  const questions: { text: string; answer: (reply: Reply<Person[]>) => void }[] = []
  const search = new RowSearch<Person>({
    ...options,
    search: (text) => new Promise((answer) => questions.push({ text, answer })),
  })
  search.all.set(people)
  search.type('b')
  search.type('bj')
  // Only "bj" is asked, as typing it cancelled the timer of "b".
  await vi.advanceTimersByTimeAsync(300)
  search.type('bjs')
  await vi.advanceTimersByTimeAsync(300)
  expect(questions.map(({ text }) => text)).toEqual(['bj', 'bjs'])

  questions[1]?.answer(unreachable)
  // Advancing by 0 ms lets the promise callbacks run without ending a typing pause.
  await vi.advanceTimersByTimeAsync(0)
  questions[0]?.answer(answered([{ id: 4, name: '旧答案' }]))
  await vi.advanceTimersByTimeAsync(0)
  expect([search.source.state, search.source.message, names(search.rows)]).toEqual(['failed', unreachable.message, ''])

  search.source.retry()
  questions[2]?.answer(answered([{ id: 5, name: '北京' }]))
  await vi.advanceTimersByTimeAsync(0)
  expect([questions[2]?.text, names(search.rows)]).toEqual(['bjs', '北京'])
  search.type('s')
  await vi.advanceTimersByTimeAsync(300)
  // "s" has been asked, "sh" still waits for its pause. The answer to "s" is dropped, and the rows
  // of "bjs" stay while loading.
  search.type('sh')
  questions[3]?.answer(answered([{ id: 6, name: '深圳' }]))
  await vi.advanceTimersByTimeAsync(0)
  expect([search.source.state, names(search.rows)]).toEqual(['loading', '北京'])
  search.type('')
  expect([search.source.state, names(search.rows)]).toEqual(['ready', names(people)])
})
