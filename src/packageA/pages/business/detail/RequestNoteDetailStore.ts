import { makeAutoObservable, observableRef, observableStruct, runInAction } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { cancelApplication } from '~/services/applications/applicationRecord'
import { isBarred, isBookable, readApplication } from '~/services/applications/applications'
import { tripOrders } from '~/services/applications/tripOrders'
import { ApplicationStatus } from '~/services/codes/approvals'
import { CostInfo } from '~/services/company/company'
import { Latest } from '~/services/core/async/Latest'
import type { PagedList } from '~/services/core/async/PagedList'
import { Submission } from '~/services/core/async/Submission'
import { sessionState } from '~/services/core/session/sessionState'
import type { ApproveNoteFlow, RequestNote } from '~/services/methods/applications'
import type { SalesOrder } from '~/services/methods/orders'

/** One business-trip application: what it says, how far its approval is, what was booked under it. */
export class RequestNoteDetailStore {
  readonly id: string
  detail?: RequestNote = undefined
  /** Why there is none. */
  message = ''
  isBarred = false
  /** Missing when they could not be read. */
  flows?: readonly ApproveNoteFlow[] = undefined
  /** What has been spent of the budget. */
  expenditure = 0
  allowApprove = false
  /** An application without a number has none. */
  tripOrders?: PagedList<SalesOrder> = undefined
  readonly #account = sessionState.account
  /** It has changed since it was read. */
  #isOutdated = false
  readonly #question = new Latest()
  readonly #submission = new Submission(showNotice)

  constructor(id: string) {
    this.id = id
    makeAutoObservable(
      this,
      // Read again without a change, it keeps the ticks of its travellers.
      { detail: observableStruct, flows: observableRef, tripOrders: observableRef },
      { autoBind: true },
    )
  }

  get isOwner(): boolean {
    return this.detail?.UserCode === this.#account
  }

  /** An applicant does not decide on his own application. */
  get canDecide(): boolean {
    return this.allowApprove && !this.isOwner
  }

  get canCancel(): boolean {
    const { detail, tripOrders } = this
    return (
      this.isOwner &&
      !detail?.SourceRNNr &&
      detail?.StatusID !== ApplicationStatus.Cancelled &&
      tripOrders?.isEmpty === true
    )
  }

  get canBook(): boolean {
    const { detail } = this
    if (!detail || !isBookable(detail) || detail.RequestNoteJourneys.length === 0) return false
    return this.isOwner || detail.Participants.some(({ UserCode }) => UserCode === this.#account)
  }

  /** Also reads again: what is shown stays until then. */
  async load(): Promise<void> {
    const isCurrent = this.#question.begin()
    this.message = ''
    this.isBarred = false
    const [note, flows] = await Promise.all([
      readApplication({ ID: this.id, OperationUserCode: this.#account }),
      CostInfo.getApproveNoteFlowGetList({ DocTypeID: 2, DocID: this.id }),
    ])
    if (!isCurrent()) return
    if (!note.ok) {
      runInAction(() => {
        this.message = note.message
        this.isBarred = isBarred(note)
        if (this.#isOutdated) this.detail = undefined
      })
      return
    }
    this.#isOutdated = false
    // Without a number the query would answer the user's other orders.
    const orders = note.value.RequestNote.RNNr ? tripOrders(note.value.RequestNote.RNNr) : undefined
    runInAction(() => {
      const { RequestNote: detail, OperableState, TotalAmount } = note.value
      this.detail = detail
      this.allowApprove = OperableState?.AllowApprove === true
      this.expenditure = TotalAmount ?? 0
      this.flows = flows.ok ? (flows.value.Flows ?? []) : undefined
      this.tripOrders ??= orders
    })
    await orders?.reload()
    if (!isCurrent()) return
    runInAction(() => {
      this.tripOrders = orders
    })
  }

  /** The user has decided on it, or cancelled it: what is shown no longer holds. */
  async readChanged(): Promise<void> {
    this.#isOutdated = true
    this.allowApprove = false
    await this.load()
  }

  async cancel(): Promise<void> {
    const { detail } = this
    if (!detail || !(await showModal({ content: '确定要取消该申请单吗？' }))) return
    if (await this.#submission.run('加载中...', () => cancelApplication(detail))) await this.readChanged()
  }
}
