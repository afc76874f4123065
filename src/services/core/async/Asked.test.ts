/*
 * Checks how the helpers that load data treat late answers, failures and exceptions. `odd` stands
 * in for a callback that meets unexpected data, and each loader must turn its throw into the same
 * message and one report.
 */
import { expect, test, vi } from 'vitest'
import { onProblem } from '~/platform/problems'
import { answered, mapReply, type Reply, readRows, unreachable } from '~/services/core/backend/reply'
import { Asked } from './Asked'
import { PagedList } from './PagedList'
import { PolledSearch } from './PolledSearch'
import { poll } from './poll'

test('the newest question counts, and a failed one can be asked again', async () => {
  const answers: ((reply: Reply<string>) => void)[] = []
  const question = () => new Promise<Reply<string>>((resolve) => answers.push(resolve))
  const asked = new Asked(question)
  const [first, second] = [asked.load(), asked.load()]
  // The newer question fails first, then the older one succeeds. The late "old" must neither
  // become the value nor clear the failed state.
  answers[1]?.(unreachable)
  answers[0]?.(answered('old'))
  expect([await first, await second, asked.value, asked.state]).toEqual([undefined, undefined, undefined, 'failed'])

  const again = asked.load()
  answers[2]?.(answered('new'))
  expect([await again, asked.value, asked.state]).toEqual(['new', 'new', 'ready'])
})

/**
 * Returning `never` lets it fit wherever a reader or mapper is expected.
 */
const odd = (): never => {
  throw new TypeError('a field is null')
}

// Each case returns something with a `message`, so one assertion serves replies, loaders and the
// failure `poll` hands over.
test.each<[string, () => Promise<{ message: string }>]>([
  ['mapReply', async () => mapReply(answered(1), odd)],
  [
    'Asked',
    async () => {
      const asked = new Asked(odd)
      await asked.load()
      return asked
    },
  ],
  [
    'PagedList',
    async () => {
      const list = new PagedList({ read: odd, keyOf: String })
      await list.reload()
      return list
    },
  ],
  [
    'PolledSearch',
    async () => {
      const search = new PolledSearch()
      search.ask(async () => answered(1), odd)
      // `ask` is not awaited here, so the state is watched until the failure shows.
      await vi.waitFor(() => expect(search.state).toBe('failed'))
      return search
    },
  ],
  ['poll', () => new Promise((onFailure) => poll(odd, { every: 1000, onFailure }))],
])('a throw while %s takes an answer in is a failure, and is reported', async (_, run) => {
  const report = vi.fn()
  onProblem(report)
  expect((await run()).message).toBe('数据异常，请稍后重试')
  expect(report).toHaveBeenCalledOnce()
})

// Here a throw costs only its own row: 2 is dropped, 1 and 3 stay in order.
test('a row that cannot be read is left out', () => {
  expect(readRows([1, 2, 3], (row) => (row === 2 ? odd() : row))).toEqual([1, 3])
})
