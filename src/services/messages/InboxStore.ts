import { makeAutoObservable, runInAction } from 'mobx'
import { hideLoading, showLoading } from '~/platform/overlay'
import { PagedList } from '~/services/core/async/PagedList'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import type { InboxMessage } from '~/services/methods/messages'
import { MsgCenter } from './messages'

const askInbox = (PageSize: number, PageIndex: number) =>
  MsgCenter.getInboxMessageByUserCode({
    UserCode: sessionState.account ?? '',
    PageSize,
    PageIndex,
    NotifyChannel: 'MobilePush',
  })

/** A badge has room for two figures. */
const MOST_UNREAD = 99

/** Whether the inbox has done what was asked: it says so in its result. */
async function isDone(sent: Promise<Reply<{ Code?: number }>>): Promise<boolean> {
  showLoading()
  const reply = await sent.finally(hideLoading)
  return reply.ok && reply.value.Code === 0
}

/** How many messages wait to be read; nothing when that cannot be told. */
export async function countUnread(): Promise<number | undefined> {
  const reply = sessionState.account ? await askInbox(1, 1) : undefined
  return reply?.ok ? Math.min(reply.value.UnreadCount ?? 0, MOST_UNREAD) : undefined
}

/** The user's inbox. What is marked or deleted in it changes in the loaded rows too. */
export class InboxStore {
  unreadCount = 0
  readonly messages = new PagedList<InboxMessage>({
    read: async (page) => {
      const reply = await askInbox(10, page)
      if (reply.ok) {
        runInAction(() => {
          this.unreadCount = Math.min(reply.value.UnreadCount ?? 0, MOST_UNREAD)
        })
      }
      return mapReply(reply.ok ? { ...reply, rowCount: reply.value.Total ?? 0 } : reply, ({ Items }) => Items)
    },
    keyOf: ({ ID }) => ID,
  })

  constructor() {
    makeAutoObservable(this, { messages: false, mayHaveUnread: false }, { autoBind: true })
  }

  /** Whether there may be more unread messages than these. */
  mayHaveUnread(known: number): boolean {
    return !(this.unreadCount < MOST_UNREAD && this.unreadCount <= known)
  }

  /** Opens a message, which counts as read at once, whatever the backend will say. */
  open(ID: string): void {
    void MsgCenter.inboxMessageBatchRead({ IDs: [ID] })
    this.#setRead([ID])
  }

  /** Marks messages as read, and answers whether the backend has done so. */
  async inboxMessageBatchRead(IDs: string[]): Promise<boolean> {
    if (!(await isDone(MsgCenter.inboxMessageBatchRead({ IDs })))) return false
    this.#setRead(IDs)
    return true
  }

  /** Deletes messages, and answers whether the backend has done so. */
  async inboxMessageBatchDelete(IDs: string[]): Promise<boolean> {
    if (!(await isDone(MsgCenter.inboxMessageBatchDelete({ IDs })))) return false
    this.messages.revise((rows) => rows.filter(({ ID }) => !IDs.includes(ID)))
    return true
  }

  #setRead(IDs: string[]): void {
    this.messages.revise((rows) => rows.map((each) => (IDs.includes(each.ID) ? { ...each, IsRead: true } : each)))
  }
}
