/*
 * Holds the state of the application list page: the active tab and the paged list that belongs to
 * it. Choosing a tab replaces the list, and removing an application cancels it at the service
 * before the row goes.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { cancelNote, noteList } from '~/services/applications/noteList'
import { ApplicationStatus, unsettledStatuses } from '~/services/codes/approvals'
import { Submission } from '~/services/core/async/Submission'
import type { RequestNoteSummary } from '~/services/methods/applications'

/**
 * The position in this array is the tab index used by the store and the page. The last tab has no
 * `statuses`, so its list is asked for without a filter.
 */
export const noteTabs: readonly { title: string; statuses?: number[] }[] = [
  { title: '待预订', statuses: unsettledStatuses },
  { title: '已完成', statuses: [ApplicationStatus.Approved] },
  { title: '已取消', statuses: [ApplicationStatus.Cancelled] },
  { title: '全部' },
]

/** The user's applications by status. Every tap on a tab begins a new list. */
export class RequestNoteListStore {
  activeTab: number
  list: ReturnType<typeof noteList>
  readonly #submission = new Submission(showNotice)

  constructor(tabIndex: number) {
    // An index that fits no tab falls back to the first one: both NaN, from a missing number, and
    // 9 find no entry.
    this.activeTab = noteTabs[tabIndex] ? tabIndex : 0
    this.list = noteList(noteTabs[this.activeTab]?.statuses)
    // `list` is observed by reference only, as it is always replaced whole. `autoBind` lets the
    // page pass `selectTab` as a bare function.
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
  }

  selectTab(index: number): void {
    this.activeTab = index
    this.list = noteList(noteTabs[index]?.statuses)
  }

  async remove(note: RequestNoteSummary): Promise<void> {
    if (!(await showModal({ title: '移除', content: '确定要移除该申请单吗？' }))) return
    // After success the row is taken out locally, without loading again; otherwise the list is
    // reloaded to show what really holds.
    if (await this.#submission.run('加载中...', () => cancelNote(note)))
      this.list.revise((rows) => rows.filter(({ ID }) => ID !== note.ID))
    else await this.list.reload()
  }
}
