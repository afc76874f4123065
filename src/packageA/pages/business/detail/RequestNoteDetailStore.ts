import { computedStruct, makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { canCancel, cancelApplication, writeApplication } from '~/services/applications/applicationRecord'
import { isBarred, isBookable, type ReadApplication, readApplication } from '~/services/applications/applications'
import { tripOrders } from '~/services/applications/tripOrders'
import { getCusApproveUserByUserCode } from '~/services/approvals/approvalRules'
import { decideNote } from '~/services/approvals/decisions'
import { ApplicationStatus } from '~/services/codes/approvals'
import { RecordAction } from '~/services/codes/recordActions'
import { CostInfo } from '~/services/company/company'
import { Asked } from '~/services/core/async/Asked'
import { PATIENCE } from '~/services/core/async/aside'
import type { PagedList } from '~/services/core/async/PagedList'
import { Submission } from '~/services/core/async/Submission'
import { within } from '~/services/core/async/within'
import type { Reply } from '~/services/core/backend/reply'
import { answered, mapReply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { sameId } from '~/services/core/values/ids'
import type { ApproveNoteFlow, RequestNote } from '~/services/methods/applications'
import type { SalesOrder } from '~/services/methods/orders'

interface Read extends Partial<ReadApplication> {
  /** Why this user may not see the application. */
  barred?: string
}

/** One business-trip application: what it says, how far its approval is, what was booked under it. */
export class RequestNoteDetailStore {
  readonly id: string
  readonly record = new Asked(() => this.#read())
  /** The steps of its approval so far. They stand below all else, so that they may come late. */
  readonly flows = new Asked<readonly ApproveNoteFlow[]>(async () =>
    mapReply(await CostInfo.getApproveNoteFlowGetList({ DocTypeID: 2, DocID: this.id }), ({ Flows }) => Flows ?? []),
  )
  /** The orders that were booked under the application; missing where it has no number. */
  tripOrders?: PagedList<SalesOrder> = undefined
  readonly #account = sessionState.account
  readonly #submission = new Submission(showNotice)

  constructor(id: string) {
    this.id = id
    makeAutoObservable(
      this,
      // A record that has not changed stays the same object, and the page keeps the ticked travellers.
      { record: false, flows: false, detail: computedStruct, tripOrders: observableRef },
      { autoBind: true },
    )
  }

  get detail(): RequestNote | undefined {
    return this.record.value?.RequestNote
  }

  get isOwner(): boolean {
    return sameId(this.detail?.UserCode, this.#account)
  }

  /** Applicants do not decide on their own applications. */
  get canDecide(): boolean {
    return this.record.value?.OperableState?.AllowApprove === true && !this.isOwner
  }

  get canCancel(): boolean {
    return this.detail !== undefined && canCancel(this.detail, this.tripOrders)
  }

  get canBook(): boolean {
    const { detail } = this
    if (!detail || !isBookable(detail) || detail.RequestNoteJourneys.length === 0) return false
    return this.isOwner || detail.Participants.some(({ UserCode }) => sameId(UserCode, this.#account))
  }

  /** Reads the application, also again: what is shown stays until the answer has come. */
  async load(): Promise<void> {
    const read = await this.record.load()
    // Without a number the query would answer the user's other orders.
    if (!read?.RequestNote?.RNNr) return
    const orders = tripOrders(read.RequestNote.RNNr)
    runInAction(() => {
      this.tripOrders ??= orders
    })
    await orders.reload()
    if (this.record.value !== read) return
    runInAction(() => {
      this.tripOrders = orders
    })
  }

  async #read(): Promise<Reply<Read>> {
    const [note] = await Promise.all([
      readApplication({ ID: this.id, OperationUserCode: this.#account }),
      within(PATIENCE, this.flows.load()),
    ])
    return isBarred(note) ? answered({ barred: note.message }) : note
  }

  /** After the user has decided on the application or cancelled it: what is shown no longer holds. */
  async readChanged(): Promise<void> {
    this.record.clear()
    this.flows.clear()
    await this.load()
  }

  async cancel(): Promise<void> {
    const { detail } = this
    if (!detail || !(await showModal({ content: '确定要取消该申请单吗？' }))) return
    const isDone = await this.#submission.run('加载中...', () => cancelApplication(detail))
    await (isDone ? this.readChanged() : this.load())
  }

  /** Sends the application for approval by the user's rule. */
  async submit(): Promise<void> {
    const { detail } = this
    if (!detail) return
    const isSent = await this.#submission.run('加载中...', async () => {
      const rule = await getCusApproveUserByUserCode(this.#account ?? '')
      if (!rule.ok) return rule
      const ApprovalUsers = (rule.value?.Roles ?? []).map(({ ID, ApproveUsers = [] }) => ({
        RoleID: ID,
        Users: ApproveUsers,
      }))
      const ApproveContext = { Rule: rule.value ?? null, ApprovalUsers }
      return writeApplication(detail, {
        StatusID: ApplicationStatus.Waiting,
        Action: RecordAction.Change,
        ApproveContext,
      })
    })
    await (isSent ? this.readChanged() : this.load())
  }

  /** Sends a decision that needs no dialog of the page; answers nothing when it failed. */
  async approveNote(decision: Parameters<typeof decideNote>[0]) {
    const reply = await this.#submission.run('加载中...', () => decideNote(decision))
    if (!reply) await this.load()
    return reply
  }
}
