/*
 * Keeps one trip application and the actions on it for the signed-in user. A read puts the
 * application into record, and the getters derive from there what the page may offer. Changes go
 * out through sendChange together with a check that reads the application again, so a change whose
 * answer was lost can still be recognised as done. The same check refreshes record, which is why a
 * failed action may also alter what is shown. Turning an application into a search leaves record
 * alone and works on the application passed in.
 */
import { makeAutoObservable } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { BusinessTrip } from '~/services/applications/applications'
import { OlderApplicationStatus, undecidedStatuses } from '~/services/codes/approvals'
import { EmployeeInfo } from '~/services/company/company'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { sendChange } from '~/services/core/async/sendChange'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { firstOfEach } from '~/services/core/values/lists'
import type { AccountRecord } from '~/services/methods/account'
import type { BusinessTripApplication } from '~/services/methods/applications'
import type { EmployeeRecord } from '~/services/methods/company'
import { commonTexts } from '~/services/texts/commonTexts'
import {
  contentsOfKind,
  hotelCondition,
  routeCondition,
  type TravelApplicationCondition,
  type TravelKind,
} from './travelCondition'

export type Approver = NonNullable<BusinessTripApplication['AApproveUser']>[number]

/**
 * IsPass settles it whatever the status says; without it, a status outside undecidedStatuses
 * counts as a decision too, such as a rejection.
 */
export const hasDecided = ({ IsPass, StatusID }: Approver): boolean => IsPass || !undecidedStatuses.includes(StatusID)

async function readApplication(ID: number): Promise<Reply<BusinessTripApplication>> {
  const reply = await BusinessTrip.BusinessTripApplicationByID({ ID })
  // A successful answer without an application is made a refusal, so callers find a Detail
  // wherever the reply is ok.
  return reply.ok && !reply.value.Detail ? refused('申请单详情获取失败') : mapReply(reply, ({ Detail }) => Detail)
}

/** One application of the older kind: read, decided on, closed, or turned into a search. */
export class TravelApplicationStore {
  readonly record = new Asked<BusinessTripApplication>()
  readonly userInfo: AccountRecord
  /**
   * Called after a read that yields an application, with its ID and the status just read, so
   * whoever sets it can update its own copy.
   */
  RefreshEvent?: (ID: number, StatusID: number) => void
  readonly #submission
  readonly #tell

  constructor(userInfo: AccountRecord, tell: (message: string) => unknown = showNotice) {
    this.userInfo = userInfo
    this.#tell = tell
    this.#submission = new Submission(tell)
    // userInfo is not observed. canBook is left a plain method and is not bound either, so it has
    // to be called on the store.
    makeAutoObservable(this, { userInfo: false, canBook: false }, { autoBind: true })
  }

  get detail(): BusinessTripApplication | undefined {
    return this.record.value
  }

  /** Whether the user is one of the approvers and has not decided yet. */
  get allowApproval(): boolean {
    const { detail, userInfo } = this
    // After a failed read no decision is offered, even if record still holds an application from
    // before.
    if (!detail || this.record.state === 'failed' || detail.StatusID === OlderApplicationStatus.Closed) return false
    return (detail.AApproveUser ?? []).some((each) => each.UserCode === userInfo.Account && !hasDecided(each))
  }

  /**
   * Booking needs an approved application, the user as its applicant and at least one content of
   * the kind asked for.
   */
  canBook(kind: TravelKind): boolean {
    const { detail } = this
    return (
      detail?.StatusID === OlderApplicationStatus.Approved &&
      detail.ApplicantUserCode === this.userInfo.Account &&
      contentsOfKind(detail, kind).length > 0
    )
  }

  async businessTripApplicationByID(ID: number): Promise<void> {
    const detail = await this.record.ask(() => readApplication(ID))
    if (detail) this.RefreshEvent?.(ID, detail.StatusID)
  }

  async addActuallyApproval(BTAID: number, IsPass: boolean, Remark = ''): Promise<Reply<unknown>> {
    const { Account: UserCode } = this.userInfo
    const reply = await sendChange(
      () => BusinessTrip.ActuallyApprovalAdd({ BTAID, UserCode, IsPass, Remark }),
      async () => {
        const approvers = (await this.#readAgain(BTAID))?.AApproveUser ?? []
        // hasDecided matters for a rejection: an approver who has not acted has no IsPass either,
        // and would otherwise look as if the lost rejection had arrived. An opposite decision does
        // not count as this one.
        return approvers.some((each) => each.UserCode === UserCode && hasDecided(each) && each.IsPass === IsPass)
      },
    )
    // The decision is not patched in locally; the new read brings the approver's entry and the
    // application's status together.
    if (reply.ok) await this.businessTripApplicationByID(BTAID)
    return reply
  }

  /**
   * Reads the application after a failure, so that the page shows what holds now. Where that cannot be read, the page
   * stays as it was.
   */
  async #readAgain(ID: number): Promise<BusinessTripApplication | undefined> {
    const now = await readApplication(ID)
    if (!now.ok) return undefined
    // Set directly and not through ask, so the page gets the new value without going through
    // another load.
    this.record.set(now.value)
    this.RefreshEvent?.(ID, now.value.StatusID)
    return now.value
  }

  async BTAUpdateStatus(ID: number, StatusID: number): Promise<void> {
    const change = {
      ID,
      StatusID,
      operationLogRemark: 'src-stores-travel-index',
      operationLogBusinessType: '差旅申请页面',
      operationLogAction: '修改',
    }
    // The check compares the status read afterwards with the one wanted: if closing (6) loses its
    // answer and the application now has 6, the change counts as done.
    const isDone = await this.#submission.run('加载中...', () =>
      sendChange(
        () => BusinessTrip.BTAUpdateStatus(change),
        async () => (await this.#readAgain(ID))?.StatusID === StatusID,
      ),
    )
    if (!isDone) return
    const isClosed = StatusID === OlderApplicationStatus.Closed
    // On success the status is patched into a copy without another read. The status name changes
    // only on closing, and for other statuses the old name stays until the next read.
    if (this.detail)
      this.record.set({ ...this.detail, StatusID, ...(isClosed && { StatusCName: commonTexts.shutDown }) })
    if (isClosed) this.#tell(commonTexts.approvalClosed)
  }

  /** Reads employees by their codes, joined by commas: at most 20. */
  async getEmployeeByMyself(PersonCode: string): Promise<Reply<EmployeeRecord[]>> {
    const reply = await EmployeeInfo.getList({ PersonCode, CostCenterID: null, PageSize: 20, PageCount: 1 })
    return mapReply(reply, ({ EmployeeInfos }) => EmployeeInfos ?? [])
  }

  /** The travellers of an application, each once and the user first. */
  async getEmployeeList({ Persons }: BusinessTripApplication): Promise<Reply<EmployeeRecord[]>> {
    const { EmpCode } = this.userInfo
    // The user's own code goes first, so the list is never empty, even when Persons is null.
    const codes = [EmpCode, ...(Persons ?? []).map((person) => person.PersonCode)].join(',')
    // With the user P1 and the rows P2, P1, P1, the joined list is P1, P1, P2, P1, P1, and keeping
    // the first of each code leaves P1, P2. A user whom the answer lacks is not added.
    return mapReply(await this.getEmployeeByMyself(codes), (found) =>
      firstOfEach([...found.filter((each) => each.PersonCode === EmpCode), ...found], (each) => each.PersonCode),
    )
  }

  /** What a search under the application begins with; nothing, and a sentence why, when there can be none. */
  async convertCondition(
    application: BusinessTripApplication,
    kind: TravelKind,
  ): Promise<TravelApplicationCondition | undefined> {
    const { userInfo } = this
    const { ID, BTANr, CostCenterID, Reason } = application
    // The refusals inside go back through run, which tells the user their text; the caller then
    // simply gets undefined.
    const reply = await this.#submission.run('加载中...', async () => {
      // Checked before the employees are read, so another person's application costs no request.
      if (application.ApplicantUserCode !== userInfo.Account) return refused('该申请单不属于当前登录的用户')
      const staff = await this.getEmployeeList(application)
      if (!staff.ok) return staff
      // The staff has to be known by now, because the hotel search takes the number of different
      // travellers. Other kinds go by the route and do not need it.
      const store =
        kind === 'Hotel'
          ? hotelCondition(application, userInfo, staff.value.length)
          : routeCondition(application, userInfo, kind)
      if (!store) return refused('未找到对应的行程内容')
      const info = { costCenterID: CostCenterID, reason: Reason }
      return answered({ store, BTANr: { ID, BTANr }, staffData: staff.value, processV2: true as const, info })
    })
    return reply?.value
  }
}
