import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { noteNumber, readApplication } from '~/services/applications/applications'
import { noteList } from '~/services/applications/noteList'
import { ApplicationStatus } from '~/services/codes/approvals'
import { Latest } from '~/services/core/async/Latest'
import type { RequestNote, RequestNoteSummary } from '~/services/methods/applications'

/** The approved application that a search page books under. */
export class RequestNoteChoice {
  readonly list = noteList([ApplicationStatus.Approved])
  isOpen = false
  /** The application whose number is shown. */
  chosen?: RequestNoteSummary = undefined
  /** The application whose journeys are on their way, or did not come. */
  awaited?: { note: RequestNoteSummary; message?: string } = undefined
  detail?: RequestNote = undefined
  readonly #question = new Latest()
  readonly #use

  constructor(use = { readApplication }) {
    this.#use = use
    makeAutoObservable(
      this,
      { list: false, chosen: observableRef, awaited: observableRef, detail: observableRef },
      { autoBind: true },
    )
  }

  /** What the bar shows. */
  get number(): string {
    return this.chosen ? noteNumber(this.chosen) : ''
  }

  /** Why a search cannot begin without an application: what the page says then. */
  get refusal(): string {
    if (this.list.isEmpty) return '您当前无出差申请单，如需预订请先提交并完成出差审批'
    return this.list.state === 'failed' ? '出差申请单加载失败，请重试' : '请选择您的出差申请单'
  }

  open(): void {
    this.isOpen = true
  }

  close(): void {
    this.isOpen = false
  }

  /** Takes the application that was marked in the list; without one everything stays as it was. */
  async choose(note: RequestNoteSummary | undefined): Promise<void> {
    this.isOpen = false
    if (!note) return
    const isCurrent = this.#question.begin()
    this.detail = undefined
    this.awaited = { note }
    const reply = await this.#use.readApplication({ ID: note.ID })
    if (!isCurrent()) return
    runInAction(() => {
      if (!reply.ok) {
        this.awaited = { note, message: '申请单详情获取失败' }
        return
      }
      this.awaited = undefined
      this.chosen = note
      this.detail = reply.value.RequestNote
    })
  }
}
