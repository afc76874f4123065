/*
 * Answers the methods about trip applications, in a newer and an older form, from the records held
 * in the world. The newer ones lie in world.applications; reading one goes through readable, while
 * saving and deciding are handed to the rules. The older ones lie in world.olderApplications,
 * where olderApplication checks the caller and the handlers then change the found record in place.
 * Lists are filtered before they are paged, so the row count tells how many matched and not how
 * many were sent.
 */
import { ApplicationStatus } from '../../../src/services/codes/approvals'
import {
  decideApplication,
  findApplication,
  mayReadApplication,
  OlderStatus,
  saveApplication,
  travellersOf,
} from '../rules/applications'
import { awaitedLevel } from '../rules/approval'
import { refuse } from '../rules/refuse'
import { chinaTime, dayStart, readTime } from '../values/clock'
import { page } from '../values/lists'
import { toFlows, toNote, toSpent, toSummary, toTasks } from '../views/application'
import type { Application } from '../world/applications'
import type { Person, World } from '../world/World'
import { answer } from './answer'

/** 100 tells the client that the application may not be shown. */
function readable(world: World, caller: Person, name: string | number | undefined): Application {
  // An application that does not exist and one that the caller may not read get the same refusal.
  // The details in the second argument do tell them apart from other refusals by name and caller.
  const application = findApplication(world, name)
  return application && mayReadApplication(world, application, caller)
    ? application
    : refuse('申请单不存在或您无权查看', `no application "${name}" for ${caller.userCode}`, 100)
}

// The caller may approve only while the application as a whole is waiting and they stand among the
// approvers of the level whose turn it is. If no level is awaited, the answer is no.
answer('QelApi.Qel.Cost.RequestNoteByID', ({ ID, RNNr }, { world, caller, ok }) => {
  const application = readable(world, caller, ID || RNNr)
  const isAwaited = awaitedLevel(application.levels)?.approvers.includes(caller.userCode) ?? false
  return ok({
    RequestNote: toNote(world, application),
    OperableState: { AllowApprove: application.status === ApplicationStatus.Waiting && isAwaited },
    TotalAmount: toSpent(world, application),
  })
})

answer('QelApi.Qel.Cost.RequestNoteByUserCode', (asked, { world, caller, ok }) => {
  // The whole last day counts: west of China the client's tomorrow may have begun already.
  const until = dayStart(readTime(asked.EndDate), 1)
  // Both the applicant and the travellers find an application here. The dates are tested in the
  // negative because a comparison with NaN is false: a date that reads as NaN sets no bound
  // instead of emptying the list. Without StatusIDs every status passes. The newest comes first,
  // and of two made at the same moment the one with the higher id.
  const found = [...world.applications.values()]
    .filter(
      (application) =>
        (application.applicant === caller.userCode || travellersOf(application).includes(caller.personCode)) &&
        !(application.made < readTime(asked.StartDate)) &&
        !(application.made > until) &&
        (asked.StatusIDs?.includes(application.status) ?? true),
    )
    .toSorted((one, other) => other.made - one.made || other.id - one.id)
  return ok({ RequestNotes: found.map((application) => toSummary(world, application)) }, { rowCount: found.length })
})

answer('QelApi.Qel.Cost.RequestNoteCUD', (note, { world, caller, ok }) =>
  ok({ ID: saveApplication(world, caller, note).id }),
)

// The flow is shown only to those who may read the application itself, since it is fetched through
// readable.
answer('QelApi.Qel.Cost.ApproveNoteFlowGetList', ({ DocID }, { world, caller, ok }) =>
  ok({ Flows: toFlows(world, readable(world, caller, DocID)) }),
)

answer('QelApi.Qel.Cost.ApproveNote', ({ DocID, Result, Remark }, { world, caller, ok }) => {
  // Only the exact word Agree passes; whatever else is posted counts as a refusal.
  decideApplication(world, caller, DocID, { isPass: Result === 'Agree', remark: Remark })
  return ok(null)
})

// Sorting comes before toTasks, so that the tasks keep the order in which their applications were
// sent. Paging comes last, and rowCount counts the tasks before it. A StatusID that is no number
// becomes NaN and matches nothing.
answer('QelApi.Qel.Cost.ApproveRoutingPlanQueryPending', (asked, { world, caller, ok }) => {
  // In the order of their arrival: the home page takes the last for the newest.
  const tasks = [...world.applications.values()]
    .toSorted((one, other) => one.sent - other.sent)
    .flatMap((application) => toTasks(world, application, caller.userCode))
    .filter(({ StatusID }) => StatusID === Number(asked.StatusID))
  return ok({ PendingApproveList: page(tasks, asked.PageSize, asked.PageCount) }, { rowCount: tasks.length })
})

// The expense system shows the same record and takes the same decision.
answer('RequestNote/Get', ({ id }, { world, caller, ok }) => ok({ detail: toNote(world, readable(world, caller, id)) }))

answer('Approval/ApproveNote', ({ docID, result, remark }, { world, caller, ok }) => {
  decideApplication(world, caller, docID, { isPass: result === 'Agree', remark })
  return ok(null)
})

// The IDs follow from the position in the list, 1 to 3, so a new project belongs at the end if the
// others are to keep theirs.
answer('QelApi.Qel.Cost.ProjectMTRGetAll', (_, { ok }) =>
  ok({
    ProjectList: ['华南数据中心二期', '客户拜访计划', '新产品发布'].map((Name, index) => ({ ID: index + 1, Name })),
  }),
)

// An unknown company gets an empty list, not a refusal.
answer('QelApi.Qel.Cost.BCHeadlineByCondition', ({ HeadlineCompanyCode }, { world, ok }) => {
  const HeadlineCompanyName = world.companies.get(HeadlineCompanyCode)?.name
  return ok({
    BCHeadlines: HeadlineCompanyName ? [{ ID: 2, HeadlineCompanyName, DisplayName: HeadlineCompanyName }] : [],
  })
})

// ParentID points to the ID of another entry, and 0 marks a top category: 2, 3 and 4 hang under 1,
// and 6 under 5.
answer('QelApi.Qel.Cost.ExpenseCatagroyByCompanyCode', (_, { ok }) =>
  ok({
    ExpenseCategoryList: [
      { ID: 1, Code: 'CL', CName: '差旅', ParentID: 0 },
      { ID: 2, Code: 'CL00001', CName: '打车', ParentID: 1 },
      { ID: 3, Code: 'CL00002', CName: '住宿', ParentID: 1 },
      { ID: 4, Code: 'CL00003', CName: '飞机', ParentID: 1 },
      { ID: 5, Code: 'CY', CName: '餐饮', ParentID: 0 },
      { ID: 6, Code: 'CY00001', CName: '招待费用', ParentID: 5 },
    ],
  }),
)

answer('QelApi.Qel.BTAByApplicantByCondition', (asked, { world, caller, ok }) => {
  const found = [...world.olderApplications.values()].filter(
    ({ ApplicantUserCode }) => ApplicantUserCode === caller.userCode,
  )
  const rows = page(found, asked.PageSize, asked.PageCount)
  // ApplicantUsers stands both in Result and at the top of the answer.
  return ok({ ApplicantUsers: rows }, { rowCount: found.length, isAlsoBeside: true })
})

/**
 * The applicant and everyone listed as an approver may open the record, whether or not their step
 * is done. The handlers below get the stored object itself, so what they assign to it stays in the
 * world.
 */
function olderApplication(world: World, caller: Person, id: string | number) {
  const application = world.olderApplications.get(Number(id))
  const isTheirs =
    application?.ApplicantUserCode === caller.userCode ||
    (application?.AApproveUser ?? []).some(({ UserCode }) => UserCode === caller.userCode)
  return application && isTheirs ? application : refuse('申请单不存在或您无权查看')
}

answer('QelApi.Qel.BusinessTripApplicationByID', ({ ID }, { world, caller, ok }) =>
  ok({ Detail: olderApplication(world, caller, ID) }, { isAlsoBeside: true }),
)

answer('QelApi.Qel.ActuallyApprovalAdd', ({ BTAID, IsPass }, { world, caller, ok, refuse }) => {
  const application = olderApplication(world, caller, BTAID)
  // Somebody may stand in the list more than once; each call decides the first of their steps that
  // still waits.
  const step = application.AApproveUser?.find(
    ({ UserCode, StatusID }) => UserCode === caller.userCode && StatusID === OlderStatus.Waiting,
  )
  if (!step) return refuse('该申请单当前不需要您审批')
  Object.assign(step, {
    IsPass,
    StatusID: IsPass ? OlderStatus.Approved : OlderStatus.Refused,
    StatusCName: IsPass ? '审批通过' : '审批拒绝',
    OperationDate: chinaTime(world.now),
  })
  // This must be read after the step has been written, or the caller's own step would still count
  // as waiting.
  const isOpen = (application.AApproveUser ?? []).some(({ StatusID }) => StatusID === OlderStatus.Waiting)
  // One refusal settles the whole application at once, while an approval settles it only when
  // nobody is left waiting. With two approvers, the first approval changes just the step and the
  // second makes the application approved.
  if (!IsPass) Object.assign(application, { StatusID: OlderStatus.Refused, StatusCName: '审批拒绝' })
  else if (!isOpen) Object.assign(application, { StatusID: OlderStatus.Approved, StatusCName: '审批通过' })
  return ok(null)
})

answer('QelApi.Qel.BTAUpdateStatus', ({ ID, StatusID }, { world, caller, ok, refuse }) => {
  const application = olderApplication(world, caller, ID)
  // Approvers pass olderApplication too, so the applicant has to be checked separately.
  if (application.ApplicantUserCode !== caller.userCode) return refuse('只有申请人可以修改申请单')
  Object.assign(application, {
    StatusID,
    StatusCName: StatusID === OlderStatus.Closed ? '已关闭' : application.StatusCName,
  })
  return ok(null)
})
