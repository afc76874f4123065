/*
 * Turns a stored application into the replies that the client reads: the note, its summary, the
 * flow of its approval and the tasks of one approver. The summary is built from the note, and the
 * tasks take their dates and purpose from the summary, so a change to the note reaches them too.
 * Flows and tasks both find the awaited level in the same way, and only while the application is
 * waiting. Nothing here changes the world.
 */
import type {
  ApproveNoteFlow,
  PendingApproveItem,
  RequestNote,
  RequestNoteSummary,
} from '~/services/methods/applications'
import type { ApproveUser } from '~/services/methods/policy'
import { ApplicationStatus, TaskStatus } from '../../../src/services/codes/approvals'
import { applicationStatusName, spentUnder } from '../rules/applications'
import { awaitedLevel } from '../rules/approval'
import { chinaTime } from '../values/clock'
import { yuan } from '../values/money'
import type { Application } from '../world/applications'
import type { World } from '../world/World'

const toUser = (world: World, code: string): ApproveUser => ({
  UserCode: code,
  Name: world.persons.get(code)?.name ?? '',
})

/**
 * The stored note is spread first, so that the application's own number, status and times win over
 * fields of the same name in it.
 */
export const toNote = (world: World, { id, number, note, status, made, applicant }: Application): RequestNote => ({
  ...note,
  ID: id,
  RNNr: number,
  StatusID: status,
  StatusName: applicationStatusName(status),
  UserName: world.persons.get(applicant)?.name,
  CreateDate: chinaTime(made),
})

export const toSummary = (world: World, application: Application): RequestNoteSummary => {
  const note = toNote(world, application)
  return {
    ID: application.id,
    RNNr: application.number,
    SourceRNNr: note.SourceRNNr,
    BusinessPurpose: note.BusinessPurpose,
    StartDate: note.StartDate ?? '',
    EndDate: note.EndDate ?? '',
    CreateDate: chinaTime(application.made),
    StatusID: application.status,
    StatusName: applicationStatusName(application.status),
    JourneyContent: note.RequestNoteJourneys.map(({ JourneyContent }) => JourneyContent),
  }
}

/** What has happened, what is awaited and what is still to come. */
export function toFlows(world: World, application: Application): ApproveNoteFlow[] {
  const awaited = application.status === ApplicationStatus.Waiting ? awaitedLevel(application.levels) : undefined
  return [
    {
      FlowType: 'History',
      ActionType: 'Submit',
      ApproveType: 'Initiate',
      Operator: toUser(world, application.applicant),
      Time: chinaTime(application.sent),
    },
    ...application.levels.flatMap((level): ApproveNoteFlow[] => {
      // A decided level stays in the history whatever became of the application afterwards.
      const { decision } = level
      const common = { ApproveType: 'Financial' as const, RoleName: level.roleName }
      if (decision)
        return [
          {
            ...common,
            FlowType: 'History',
            ActionType: decision.isPass ? 'Agree' : 'Reject',
            Operator: toUser(world, decision.by),
            Time: chinaTime(decision.time),
            Remark: decision.remark,
          },
        ]
      // Once nothing is awaited, undecided levels are left out: if the first of two levels
      // rejects, the second does not appear as still to come.
      if (!awaited) return []
      const Targets = level.approvers.map((code) => toUser(world, code))
      // Levels are compared by identity, so awaitedLevel has to return an element of this very
      // list and not a copy.
      return [{ ...common, FlowType: level === awaited ? 'Current' : 'Future', ActionType: 'ApprovePending', Targets }]
    }),
  ]
}

/** An approver's tasks: one for each level that waits for the approver, or was decided by them. */
export function toTasks(world: World, application: Application, approver: string): PendingApproveItem[] {
  const awaited = application.status === ApplicationStatus.Waiting ? awaitedLevel(application.levels) : undefined
  const { StartDate, EndDate, BusinessPurpose, JourneyContent } = toSummary(world, application)
  const name = world.persons.get(application.applicant)?.name ?? ''
  return application.levels.flatMap((level): PendingApproveItem[] => {
    const isOpen = level === awaited && level.approvers.includes(approver)
    // A level that a colleague decided yields no task here, even if this approver was among those
    // who could have decided it.
    if (!isOpen && level.decision?.by !== approver) return []
    // The task's ID joins application and level: application 12 at level 3 gives 123. This is
    // unique only while orders stay below 10, as level 11 of application 12 would give 131, the
    // same as level 1 of application 13.
    return [
      {
        ID: application.id * 10 + level.order,
        DocID: application.id,
        StatusID: isOpen ? TaskStatus.Waiting : TaskStatus.Decided,
        DocStatusName: applicationStatusName(application.status),
        BusinessDocTypeName: '出差申请',
        BusinessPurpose,
        StartDate,
        EndDate,
        CreateDate: chinaTime(application.made),
        NoteNr: application.number,
        BusinessNoteNr: application.number,
        CurrencyCode: 'CNY',
        TotalAmount: Number(application.note.TotalAmount ?? 0),
        ResponsibleStaffName: name,
        UserName: name,
        OperationStaffName: name,
        JourneyContent,
      },
    ]
  })
}

export const toSpent = (world: World, application: Application): number => yuan(spentUnder(world, application))
