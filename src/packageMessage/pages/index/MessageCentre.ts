import { makeAutoObservable, observableRef } from 'mobx'
import { showModal } from '~/platform/dialog'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { orderPage } from '~/services/core/navigation/orderPage'
import { sessionState } from '~/services/core/session/sessionState'
import { InboxStore } from '~/services/messages/InboxStore'
import type { InboxMessage } from '~/services/methods/messages'

/** The channels whose messages lead to what they are about. */
const ORDERS = 1
const APPLICATIONS = 3

/** Which of the user's messages are listed, and what can be done with them. */
export class MessageCentre {
  filterTab: 'inbox' | 'unread' | 'manage' = 'inbox'
  /** Every message is ticked, also those that are still to be loaded. */
  selectAll = false
  /** The ids that were ticked one by one. */
  ticked: readonly string[] = []
  readonly inbox = new InboxStore()
  readonly #use

  constructor(use = { navigateTo, showModal, showToast }) {
    this.#use = use
    makeAutoObservable(this, { ticked: observableRef, inbox: false, isChecked: false }, { autoBind: true })
  }

  get isSelectionMode(): boolean {
    return this.filterTab === 'manage'
  }

  get unread(): InboxMessage[] {
    return this.inbox.messages.rows.filter(({ IsRead }) => !IsRead)
  }

  get messages(): readonly InboxMessage[] {
    return this.filterTab === 'unread' ? this.unread : this.inbox.messages.rows
  }

  /** Whether further pages may hold messages for this list. */
  get hasMore(): boolean {
    const isExhausted = this.filterTab === 'unread' && !this.inbox.mayHaveUnread(this.unread.length)
    return this.inbox.messages.state === 'ready' && !isExhausted
  }

  get checkedIds(): string[] {
    return this.inbox.messages.rows.filter(this.isChecked).map(({ ID }) => ID)
  }

  isChecked = ({ ID }: InboxMessage): boolean => this.selectAll || this.ticked.includes(ID)

  /** Loads the next page; under the unread filter as many pages as it takes to find another unread message. */
  async loadMore(): Promise<void> {
    const known = this.unread.length
    do await this.inbox.messages.loadMore()
    while (this.filterTab === 'unread' && this.hasMore && this.unread.length <= known)
  }

  toggleUnread(): void {
    if (this.isSelectionMode) return
    this.filterTab = this.filterTab === 'unread' ? 'inbox' : 'unread'
    this.#refill()
  }

  manage(isOn: boolean): void {
    this.filterTab = isOn ? 'manage' : 'inbox'
    this.selectAll = false
    this.ticked = []
    this.#refill()
  }

  toggle({ ID }: InboxMessage): void {
    const before = this.checkedIds
    this.ticked = before.includes(ID) ? before.filter((other) => other !== ID) : [...before, ID]
    this.selectAll = this.ticked.length === this.inbox.messages.rows.length
  }

  toggleAll(): void {
    this.selectAll = !this.selectAll
    this.ticked = []
  }

  handleViewDetail({ ID, ChannelID, OrderNr, BookerID }: InboxMessage): void {
    this.inbox.open(ID)
    this.#refill()
    if (!OrderNr) return
    if (ChannelID === APPLICATIONS)
      this.#use.navigateTo({ url: pageUrl('/packageA/pages/business/detail/detail', { id: OrderNr }) })
    if (ChannelID === ORDERS)
      this.#use.navigateTo({ url: orderPage({ SOShortNr: OrderNr, BookerID: BookerID || sessionState.account }) })
  }

  async markRead(): Promise<void> {
    const ids = this.checkedIds
    if (ids.length === 0) return this.#use.showToast({ title: '请选择要标记的消息' })
    this.#finish(await this.inbox.inboxMessageBatchRead(ids), '标记成功', '标记失败, 请重试')
  }

  async remove(): Promise<void> {
    const ids = this.checkedIds
    if (ids.length === 0) return this.#use.showToast({ title: '请选择要删除的消息' })
    if (await this.#use.showModal({ title: '确认删除', content: `确定要删除选中的 ${ids.length} 条消息吗？` }))
      this.#finish(await this.inbox.inboxMessageBatchDelete(ids), '删除成功', '删除失败,请重试')
  }

  #finish(isDone: boolean, success: string, failure: string): void {
    if (isDone) this.manage(false)
    this.#use.showToast({ title: isDone ? success : failure })
  }

  /** Loads more when the list has become empty: the user has nothing to scroll, which would load it. */
  #refill(): void {
    if (this.messages.length === 0 && this.hasMore) void this.loadMore()
  }
}
