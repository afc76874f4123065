/*
 * Runs the inbox store against a faked backend whose messages and answers change between calls. It
 * covers paging while the list shifts, the cap on the unread count, and deletion that is refused
 * and then done.
 */
import { expect, test } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { InboxStore } from './InboxStore'

test('a message that arrives between two pages repeats none; only what the inbox has done changes the rows', async () => {
  signedIn()
  let inbox = [...'abcdefghijkl']
  // This is the code inside the result, which isDone reads; the outer one stays 0 even for a
  // refusal.
  let Code = 1
  backend(({ method, param }) => {
    if (!method.endsWith('ByUserCode')) return { body: { Code: 0, Result: { Code } } }
    const { PageIndex } = param as { PageIndex: number }
    const Items = inbox.slice(PageIndex * 10 - 10, PageIndex * 10).map((ID) => ({ ID }))
    return { body: { Code: 0, Result: { Items, Total: inbox.length, UnreadCount: 150 } } }
  })
  const store = new InboxStore()
  const shown = () => store.messages.rows.map(({ ID }) => ID).join('')
  await store.messages.reload()
  // The newcomer pushes j from the first page to the second, which now holds j, k and l; j must be
  // dropped by its ID.
  inbox = ['new', ...inbox]
  await store.messages.loadMore()
  await store.messages.loadMore()
  expect([shown(), store.messages.state, store.unreadCount]).toEqual(['abcdefghijkl', 'finished', 99])

  expect([await store.inboxMessageBatchDelete(['a']), shown()]).toEqual([false, 'abcdefghijkl'])
  Code = 0
  expect([await store.inboxMessageBatchDelete(['a']), shown()]).toEqual([true, 'bcdefghijkl'])
})
