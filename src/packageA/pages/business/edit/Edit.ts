/*
 * Holds a business-trip application while it is edited, and sends it for approval. What was read
 * stays in `base`, what the user enters goes to `changes`, and `detail` lays one over the other;
 * journeys have models of their own and are joined in again when sending. `start` has to run
 * first: it asks who approves and either loads the stored application or prepares for recognising
 * a new one. `submit` validates, waits for the approvers, writes once and, if the answer is lost,
 * looks for the application before it reports failure.
 */
import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Form } from '~/components/kit/forms/Form'
import { showNotice } from '~/platform/dialog'
import { holdPage } from '~/platform/layers'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { newApplication, toParticipants, writeApplication } from '~/services/applications/applicationRecord'
import { isBarred, readApplication } from '~/services/applications/applications'
import { type ApplicationApproval, getCustomerApprove, sentStatus } from '~/services/approvals/getCustomerApprove'
import { ApplicationStatus } from '~/services/codes/approvals'
import { RecordAction } from '~/services/codes/recordActions'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import type { Reply } from '~/services/core/backend/reply'
import { toDay } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { AccountRecord } from '~/services/methods/account'
import type { RequestNote, RequestNoteJourney } from '~/services/methods/applications'
import type { CostCenterRecord } from '~/services/methods/company'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import type { TravellerSelection } from '~/services/travellers/travellers'
import { cleanAmount } from './cleanAmount'
import { findChanged, findNew, newNotes } from './findSent'
import { JourneyForm } from './JourneyForm'

/**
 * The staff codes in their order as one text, so that two lists of travellers can be compared with
 * `!==`. A changed order counts as a change.
 */
const travellersOf = ({ Participants }: Pick<RequestNote, 'Participants'>) =>
  Participants.map(({ StaffCode }) => StaffCode).join()

/** A business-trip application in the making: a new one, or a stored one that goes through its approval again. */
export class Edit {
  /**
   * Stands first because the initial `state` and `#made` below depend on it. Without an id the
   * application is new.
   */
  readonly id = currentPage().query.id
  /** The application as it was read, or an empty one; `changes` holds what the user has entered since. */
  base: RequestNote
  changes: Partial<RequestNote> = {}
  journeys: JourneyForm[] = [new JourneyForm()]
  /**
   * Stored journeys that were taken out. They must still be sent, marked as removed.
   */
  removed: RequestNoteJourney[] = []
  state: 'loading' | 'failed' | 'barred' | 'ready' = this.id ? 'loading' : 'ready'
  /** Why the form cannot be shown. */
  message = ''
  approval?: ApplicationApproval = undefined
  isApprovalAsked = false
  readonly form = new Form()
  readonly journeyForm = new Form()
  readonly position: CurrentPosition
  readonly #user: AccountRecord
  readonly #submission = new Submission(showNotice)
  /**
   * Exists for new applications only, and so also tells which way a lost one is looked for.
   */
  readonly #made = this.id ? undefined : newNotes()
  readonly #once = new SentOnce()
  /**
   * Shared by `start` and `submit`, so that a submit during loading waits for the same request.
   */
  #approval?: Promise<Reply<ApplicationApproval>>

  constructor(user: AccountRecord, position = new CurrentPosition()) {
    this.position = position
    this.#user = user
    this.base = newApplication(user)
    // `base`, `changes` and `approval` are observed by reference: replacing them is noticed,
    // changing something inside them is not. Hence `change` makes a new object.
    makeAutoObservable(
      this,
      { base: observableRef, changes: observableRef, approval: observableRef, form: false, journeyForm: false },
      { autoBind: true },
    )
  }

  get detail(): RequestNote {
    return { ...this.base, ...this.changes }
  }

  get title(): string {
    return `${!this.isApprovalAsked ? '' : this.id ? '编辑' : '新建'}出差申请`
  }

  async start(): Promise<void> {
    // Not awaited: the form is usable without a position.
    void this.position.getCurrentPosition()
    await Promise.all([this.#askApproval(), this.#made ? this.#made.begin() : this.load()])
  }

  async load(): Promise<void> {
    this.state = 'loading'
    const reply = await readApplication({ ID: this.id ?? '', OperationUserCode: this.#user.Account })
    runInAction(() => {
      if (!reply.ok) {
        // Barred is final for this user, while failed can be tried again.
        this.state = isBarred(reply) ? 'barred' : 'failed'
        this.message = reply.message
        return
      }
      const { RequestNote: note } = reply.value
      const isOwn = sameId(note.UserCode, this.#user.Account)
      if (!isOwn || note.StatusID === ApplicationStatus.Cancelled) {
        this.state = 'barred'
        this.message = isOwn ? '该申请单已取消，不能修改' : '只有申请人可以修改申请单'
        return
      }
      this.base = note
      const journeys = note.RequestNoteJourneys.map((journey) => new JourneyForm(journey))
      // The form has at least one journey to fill in, even if none was stored.
      this.journeys = journeys.length > 0 ? journeys : [new JourneyForm()]
      this.state = 'ready'
    })
  }

  change(fields: Partial<RequestNote>): void {
    this.changes = { ...this.changes, ...fields }
  }

  setTravellers(employees: TravellerSelection): void {
    this.change({ Participants: toParticipants(employees) })
  }

  removeTraveller(staffCode: string): void {
    this.change({ Participants: this.detail.Participants.filter(({ StaffCode }) => StaffCode !== staffCode) })
  }

  setStart(day: string): void {
    // Picking the same day again must not empty the end.
    if (dayjs(day).isSame(this.detail.StartDate, 'day')) return
    this.change({ StartDate: toDay(day), EndDate: null })
  }

  setEnd(day: string): void {
    // The end counts to the last second of its day: 2027-04-03 becomes 2027-04-03T23:59:59.
    if (this.detail.StartDate) this.change({ EndDate: dayjs(day).format('YYYY-MM-DDT23:59:59') })
    else void showNotice('请先选择开始时间')
  }

  setCostCenter({ CostID, CostName }: CostCenterRecord): void {
    this.change({ CostCenterID: CostID, CostCenterInfo: CostName })
  }

  setAmount(text: string): void {
    this.change({ TotalAmount: cleanAmount(text) })
  }

  addJourney(): void {
    this.journeys.push(new JourneyForm())
  }

  removeJourney(journey: JourneyForm): void {
    this.journeys = this.journeys.filter(({ key }) => key !== journey.key)
    // A journey that was never stored can simply be dropped; the backend does not know it.
    if (journey.stored) this.removed.push({ ...journey.stored, Action: RecordAction.Remove })
  }

  async submit(): Promise<void> {
    // The checks run one after the other, so the user is told of the first problem before anything
    // is sent.
    if (!this.form.validateFields()) return
    if (this.detail.Participants.length === 0) return showToast({ title: '请选择出行人' })
    if (!this.journeyForm.validateFields()) return
    // The page is held: users who left now would not learn whether their application has arrived.
    const release = holdPage()
    // `finally` releases the page after a failure as well; otherwise the user could not leave it.
    const stored = await this.#submission.run('加载中...', () => this.#send()).finally(release)
    if (stored) redirectTo({ url: pageUrl('/packageA/pages/business/detail/detail', { id: stored.value.ID }) })
  }

  async #send(): Promise<Reply<{ ID: number }>> {
    // Sending waits for the answer on who approves: without it the application would count as approved.
    const approval = await this.#askApproval()
    if (!approval.ok) return approval
    const { base, detail } = this
    // Tells the journeys whether days or travellers differ from what was read, so that they can
    // keep their own where nothing changed.
    const frame = {
      ...detail,
      isPeriodNew: !this.#hasSamePeriod,
      areTravellersNew: travellersOf(detail) !== travellersOf(base),
    }
    const journeys = this.journeys.map((journey) => journey.complete(frame))
    const status = sentStatus(approval.value)
    const note = { ...detail, RequestNoteJourneys: [...journeys, ...this.removed] }
    return this.#once.send(
      note,
      async () => {
        // Awaited again before writing: what is needed to tell the new application from older ones
        // must be known before it exists.
        await this.#made?.begin()
        // A stored application is changed (2), a new one added (1). The status follows from the
        // approvers.
        return writeApplication(note, { Action: this.id ? 2 : 1, ...status })
      },
      () => (this.#made ? findNew(note, this.#made) : findChanged(base, status.StatusID)),
    )
  }

  get #hasSamePeriod(): boolean {
    const { base, detail } = this
    // Compared by day, so a stored end at midnight and a picked one at 23:59:59 on the same date
    // are the same.
    return dayjs(base.StartDate).isSame(detail.StartDate, 'day') && dayjs(base.EndDate).isSame(detail.EndDate, 'day')
  }

  /** Asks who approves: when the form opens, and again by a submit that found no answer. */
  #askApproval(): Promise<Reply<ApplicationApproval>> {
    this.#approval ??= getCustomerApprove(this.#user.Account).then((reply) => {
      // A failed answer is forgotten so that the next submit asks again; a good one is kept for
      // the life of the form. The callback runs after the assignment above, so it cannot be
      // overwritten by it.
      if (!reply.ok) this.#approval = undefined
      runInAction(() => {
        // Also set after a failure, as the title waits for it.
        this.isApprovalAsked = true
        if (reply.ok) this.approval = reply.value
      })
      return reply
    })
    return this.#approval
  }
}
