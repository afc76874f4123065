/*
 * Tests the message centre against a fake backend, and the texts of a row on their own. `inbox`
 * builds a centre whose first page is loaded, and hands back the recorded calls and the stubbed
 * navigation, dialog and toast. The tests then drive the centre as the page would and check its
 * ids, calls and toasts.
 */
import { expect, test, vi } from 'vitest'
import { momentOf } from '~/services/core/values/dates'
import type { InboxMessage } from '~/services/methods/messages'
import { backend, signedIn } from '~tests/session'
import { MessageCentre } from './MessageCentre'
import { previewOf, timeOf } from './messageTexts'

/**
 * The cast lets a test name just the fields it is about; unless told otherwise a message is read
 * and has the ID '1'.
 */
const message = (fields: Partial<InboxMessage>) => ({ ID: '1', IsRead: true, ...fields }) as InboxMessage
const ids = ({ messages }: MessageCentre) => messages.map(({ ID }) => ID)

/** An inbox of 45 messages with its first page loaded. Whatever is marked or deleted is refused. */
async function inbox(unread: number[] = []) {
  signedIn()
  const all = Array.from({ length: 45 }, (_, place) => message({ ID: `${place}`, IsRead: !unread.includes(place) }))
  const calls = backend(({ method, param }) => {
    // Pages count from 1 and hold ten messages: page 3 is slice(20, 30), and page 5 holds the last
    // five.
    const Items = all.slice(10 * Number(param.PageIndex) - 10, 10 * Number(param.PageIndex))
    // Methods other than the listing get an inner Code of 1 within a reply whose outer Code is 0;
    // this is the refusal the tests count on.
    const Result = method.endsWith('ByUserCode') ? { Items, Total: 45, UnreadCount: unread.length } : { Code: 1 }
    return { body: { Code: 0, Result } }
  })
  // The dialog confirms at once, so remove() goes on to the backend.
  const use = { navigateTo: vi.fn(), showModal: async () => true, showToast: vi.fn() }
  const centre = new MessageCentre(use)
  await centre.loadMore()
  return { centre, calls, ...use }
}

test('the unread filter reads on until it has something to show, and no further than the last unread one', async () => {
  const { centre, calls } = await inbox([25, 31])
  centre.toggleUnread()
  // Page 1 has no unread message, so the filter starts out empty and loads by itself: page 2
  // brings none, page 3 brings 25 and ends the loop.
  await vi.waitFor(() => expect(ids(centre)).toEqual(['25']))
  centre.handleViewDetail(centre.messages[0] as InboxMessage)
  // Opening 25 takes it off the unread list, which is empty again and fetches page 4 with 31. With
  // both unread ones found, page 5 is not requested.
  await vi.waitFor(() => expect(ids(centre)).toEqual(['31']))
  expect(calls.flatMap(({ param }) => param.PageIndex ?? [])).toEqual([1, 2, 3, 4])

  const allRead = await inbox()
  allRead.centre.toggleUnread()
  // An UnreadCount of 0 rules out further pages, so the one call is that of the first page.
  expect([ids(allRead.centre), allRead.centre.hasMore, allRead.calls.length]).toEqual([[], false, 1])
})

test('"all" ticks what is loaded later, until one is unticked; a refusal keeps the ticks', async () => {
  const { centre, showToast } = await inbox()
  centre.manage(true)
  centre.toggleAll()
  await centre.loadMore()
  expect(centre.checkedIds).toHaveLength(20)
  // Turns "all" into a list of 19 of the 20 loaded ids. The ten messages of the next page
  // therefore arrive unticked, and the count stays 19.
  centre.toggle(message({ ID: '3' }))
  await centre.loadMore()
  await centre.remove()
  await centre.markRead()
  expect(showToast.mock.calls.map(([{ title }]) => title)).toEqual(['删除失败,请重试', '标记失败, 请重试'])
  expect([centre.checkedIds.length, centre.selectAll, centre.isSelectionMode]).toEqual([19, false, true])
})

test.each<[Partial<InboxMessage>, string | undefined]>([
  [
    { ChannelID: 1, OrderNr: '27', BookerID: '' },
    '/packageAccount/pages/orderDetail/orderDetail?orderID=27&bookID=UP1',
  ],
  [{ ChannelID: 3, OrderNr: '61' }, '/packageA/pages/business/detail/detail?id=61'],
  [{ ChannelID: 2, OrderNr: '27' }, undefined],
  [{ ChannelID: 1 }, undefined],
])('a message with %o opens %s', async (fields, url) => {
  const { centre, navigateTo } = await inbox()
  centre.handleViewDetail(message(fields))
  // An expected undefined means that navigateTo was not called: channel 2 leads nowhere, and
  // neither does a message without an order number. The empty BookerID in the first case falls
  // back to the session's account.
  expect(navigateTo.mock.calls[0]?.[0].url).toBe(url)
})

test.each([
  ['2026-05-05 12:01:00', '12:01'],
  ['2026-05-05 12:00:00', '昨天'],
  ['2026-04-29 12:01:00', '周三'],
  ['2026-04-29 12:00:00', '04/29'],
  ['2026-05-08 09:00:00', '周五'],
  ['', ''],
])('at noon of 6 May a message of "%s" reads "%s"', (SentAt, text) => {
  // The limits are spans of time, not calendar days: 23 hours 59 minutes ago still shows the time,
  // exactly 24 hours reads as yesterday, and exactly seven days switches from weekday to date.
  expect(timeOf(message({ SentAt }), momentOf('2026-05-06 12:00:00'))).toBe(text)
})

test('a preview is cut after 50 characters', () => {
  const fifty = '票'.repeat(50)
  expect([fifty, `${fifty}号`].map((Content) => previewOf(message({ Content })))).toEqual([fifty, `${fifty}...`])
})
