/*
 * Registers the answers for the caller's inbox, a panel's advertisements and two kinds of chat
 * token. The inbox methods start from one helper that picks the messages addressed to the caller,
 * so an ID from another person's inbox has no effect. Reading and deleting change the world's own
 * messages, and the next listing shows the result.
 */
import { chinaTime, DAY } from '../values/clock'
import { page } from '../values/lists'
import type { Person, World } from '../world/World'
import { answer, answerAnybody } from './answer'

/**
 * The filter makes a new array, so batch deletion can splice `world.messages` while it loops over
 * this one. The message objects are shared with the world, which is why marking one as read here
 * lasts.
 */
const inbox = (world: World, { userCode }: Person) =>
  world.messages.filter(({ to }) => to === userCode).toSorted((one, other) => other.sent - one.sent)

answer('QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageByUserCode', (asked, { world, caller, ok }) => {
  const messages = inbox(world, caller)
  // `Total` and `UnreadCount` cover the whole inbox, not the page: with 25 messages and a page
  // size of 10, each page reports 25.
  return ok({
    Items: page(messages, asked.PageSize, asked.PageIndex).map((message) => ({
      ID: message.id,
      Title: message.title,
      ChannelID: message.channel,
      Content: message.text,
      IsRead: message.read !== null,
      ReadAt: message.read === null ? null : chinaTime(message.read),
      SentAt: chinaTime(message.sent),
      CreatedAt: chinaTime(message.sent),
      OrderNr: message.subject,
      BookerID: message.booker,
    })),
    Total: messages.length,
    UnreadCount: messages.filter(({ read }) => read === null).length,
  })
})

answer('QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchRead', ({ IDs }, { world, caller, ok }) => {
  // `??=` keeps the first time of reading, so marking a message again does not move its `ReadAt`.
  for (const message of inbox(world, caller)) if (IDs.includes(message.id)) message.read ??= world.now
  return ok({ Code: 0 })
})

answer('QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchDelete', ({ IDs }, { world, caller, ok }) => {
  // The index is looked up anew for each message, because every splice shifts the ones behind it.
  for (const message of inbox(world, caller))
    if (IDs.includes(message.id)) world.messages.splice(world.messages.indexOf(message), 1)
  return ok({ Code: 0 })
})

answerAnybody('QelApi.Knowledge.AdManager.AdDetailByPanelIDGet', ({ PanelID }, { world, ok }) => {
  // The first picture's period ended 30 days before the world's present and the second has no
  // dates, so a page gets one of each case.
  const shown = { IsPass: true, Effective: true }
  return ok(
    {
      AdDetails: [
        {
          ...shown,
          TimeLimitEnabled: 0,
          TimeLimitStart: chinaTime(world.now - 90 * DAY),
          TimeLimitEnd: chinaTime(world.now - 30 * DAY),
          ImageUrl: `/panel-${PanelID}-1.png`,
        },
        // The backend's 1 means that there is no limit.
        { ...shown, TimeLimitEnabled: 1, ImageUrl: `/panel-${PanelID}-2.png` },
      ],
    },
    { isData: true },
  )
})

answer('QelApi.OpenAPI.ServiceCenter.NimroAuth', ({ foreignId }, { world, ok }) =>
  ok({ authCode: `chat-${foreignId}-${world.next('chat')}` }),
)
answer('QelApi.IM.GetToken', ({ UserCode }, { world, ok }) => ok({ Token: `im-${UserCode}-${world.next('chat')}` }))
