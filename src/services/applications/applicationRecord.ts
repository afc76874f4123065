import { ApplicationStatus } from '~/services/codes/approvals'
import { RecordAction } from '~/services/codes/recordActions'
import { CostInfo } from '~/services/company/company'
import { sendChange } from '~/services/core/async/sendChange'
import { withoutResult } from '~/services/core/backend/readReply'
import type { Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { daysBetween } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import type { AccountRecord } from '~/services/methods/account'
import type { RequestNote, RequestNoteParticipant } from '~/services/methods/applications'
import type { EmployeeRecord } from '~/services/methods/company'
import { readApplication } from './applications'

type Traveller = Pick<EmployeeRecord, 'PersonCode' | 'PersonName' | 'AccountCode' | 'PolicyID'>

/** Chosen employees as those who travel under an application. */
export const toParticipants = (employees: readonly Traveller[]): RequestNoteParticipant[] =>
  employees.map(({ PersonCode, PersonName, AccountCode = '', PolicyID }) => ({
    DisplayOrder: 1,
    Action: RecordAction.Add,
    StaffCode: PersonCode,
    UserCode: AccountCode,
    UserName: PersonName,
    PolicyID,
  }))

/** What the user's next application starts from: they travel themselves. */
export const newApplication = (user: AccountRecord): RequestNote => ({
  DocTypeID: 7,
  CompanyCode: user.CorpCode,
  UserCode: user.Account,
  StaffCode: user.EmpCode,
  DepartmentCode: user.DeptCode,
  DepartmentCName: user.DeptName,
  BusinessPurpose: '',
  Participants: toParticipants([
    {
      PersonCode: user.EmpCode,
      PersonName: user.EmpName,
      AccountCode: user.Account,
      PolicyID: user.PolicyDetail?.PolicyID,
    },
  ]),
  DisplayParticipant: '',
  StartDate: null,
  EndDate: null,
  CostCenterID: null,
  CostCenterInfo: '',
  TotalAmount: null,
  StatusID: ApplicationStatus.Waiting,
  Action: RecordAction.Add,
  RequestNoteJourneys: [],
  RNExpenseCategoryDetails: [],
  PurchaserDetails: [],
  HeadlineID: 2,
  Headline: '',
  HeadlineCompanyCode: '',
  ProjectID: 4,
  ProjectName: '',
  Remark: '',
})

type Written = Pick<RequestNote, 'StatusID' | 'Action' | 'ApproveContext'>

/** Every write of an application goes through here. The backend takes the budget lines under another name than it gives them. */
export async function writeApplication(note: RequestNote, written: Written): Promise<Reply<{ ID: number }>> {
  const budget = note.ExpenseCategoryDetails ?? note.RNExpenseCategoryDetails ?? []
  const reply = await CostInfo.requestNoteCUD({
    ...note,
    ApproveContext: undefined,
    ...written,
    TotalAmount: Number(note.TotalAmount ?? 0),
    DisplayParticipant: (note.Participants ?? []).map(({ UserName }) => UserName).join(','),
    RequestNoteJourneys: (note.RequestNoteJourneys ?? []).map((journey) => ({ Action: RecordAction.Keep, ...journey })),
    RNExpenseCategoryDetails: budget.map((line) => ({ ...line, Action: line.Action ?? 0 })),
  })
  return reply.ok && !reply.value.ID ? withoutResult('outcome', reply.message) : reply
}

/** The orders made under an application, as far as they have been read. */
type Booked = { rows: readonly unknown[]; isEmpty: boolean } | undefined

/** Why the signed-in user cannot take an application back; nothing when they can. */
export function cancelRefusal(note: RequestNote, orders: Booked): string | undefined {
  if (!sameId(note.UserCode, sessionState.account)) return '只有申请人可以移除该申请单'
  if (note.StatusID === ApplicationStatus.Cancelled) return '该申请单已取消'
  if (note.SourceRNNr) return '该申请单来自其他系统，不能在此移除'
  // Orders are found by the application's number: without one it has none.
  if (!note.RNNr) return undefined
  if (orders?.rows.length) return '该申请单已有订单，不能移除'
  return orders?.isEmpty ? undefined : '未能查询该申请单的订单，请稍后重试'
}

export const canCancel = (note: RequestNote, orders: Booked): boolean => !cancelRefusal(note, orders)

/** Takes an application back. The backend refuses this once something was booked under the application. */
export const cancelApplication = (note: RequestNote) =>
  sendChange(
    () => writeApplication(note, { StatusID: ApplicationStatus.Cancelled, Action: RecordAction.Change }),
    async () => {
      const now = await readApplication({ ID: note.ID })
      return now.ok && now.value.RequestNote.StatusID === ApplicationStatus.Cancelled
    },
  )

/** How many days a trip lasts, the first and the last included. */
export const tripDays = ({ StartDate, EndDate }: Pick<RequestNote, 'StartDate' | 'EndDate'>): number =>
  daysBetween(StartDate, EndDate) + 1
