import { expect, test } from 'vitest'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { SentOnce } from './SentOnce'

test.each<[string, posts: Reply<string>[], finds: Reply<string | undefined>[], expected: string[], posted: number]>([
  ['an answer', [answered('made')], [], ['made'], 1],
  ['a refusal', [refused('已满'), answered('made')], [], ['已满', 'made'], 2],
  ['a lost answer to what has arrived', [unreachable], [answered('found')], ['found'], 1],
  ['one that nobody finds', [unreachable, answered('made')], Array(2).fill(answered(undefined)), ['网络', 'made'], 2],
  ['one that arrives late', [unreachable], [answered(undefined), answered('found')], ['网络', 'found'], 1],
  ['no network at all', [unreachable], [refused('查询失败'), refused('查询失败')], ['网络', '查询失败'], 1],
])('%s', async (_, posts, finds, expected, posted) => {
  const once = new SentOnce()
  let count = 0
  for (const outcome of expected) {
    const reply = await once.send(
      async () => posts[count++] as Reply<string>,
      async () => finds.shift() as Reply<string | undefined>,
    )
    expect(reply.ok ? reply.value : reply.message).toContain(outcome)
  }
  expect(count).toBe(posted)
})
