/*
 * Offers the chat calls of the backend and puts a cache before one of them. `IM` spreads the plain
 * calls and then overrides `getUserOrGroups`, which reads `kept` first and asks the backend only
 * on a miss.
 */
import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { facade } from '~/services/core/backend/facade'
import type { Answered, Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'

const chat = facade({
  getToken: 'QelApi.IM.GetToken',
  getConversations: 'QelApi.IM.GetConversations',
  getHistoryMessages: 'QelApi.IM.GetHistoryMessages',
  getUnreadMessages: 'QelApi.IM.GetUnreadMessages',
  getContacts: 'QelApi.IM.GetContacts',
  getUserOrGroups: 'QelApi.IM.GetUserOrGroups',
  recommandGroups: 'QelApi.IM.RecommandGroups',
})
const kept = new ExpiredStorage()

/** Chats with advisers and colleagues. */
export const IM = {
  ...chat,

  /** Names hardly change: each user asks for the same ones once a day. */
  async getUserOrGroups(asked: object): Promise<Reply<unknown>> {
    // The person is part of the key, so another user on the same device gets no names kept for the
    // first.
    const key = `IM/${sessionState.person}/${JSON.stringify(asked)}`
    const known = kept.getItem<Answered<object>>(key, { ok: true })
    if (known) return known
    const reply = await chat.getUserOrGroups(asked)
    if (reply.ok) kept.keepItem(key, reply, 86_400)
    return reply
  },
}
