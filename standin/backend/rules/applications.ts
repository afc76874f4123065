/*
 * Keeps the travel applications of a world from posting to decision. A posted note becomes a
 * stored application with numbered approval levels, and the approvers of the awaited level are
 * notified. Each decision is written into that level, which moves the wait to the next one; the
 * application's own status changes on a refusal or after the last pass. Orders refer to an
 * application by its number, and through that link the code sums what was spent and blocks
 * cancelling.
 */
import type { JourneyTrip, RequestNote } from '~/services/methods/applications'
import { ApplicationStatus, OlderApplicationStatus } from '../../../src/services/codes/approvals'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { hasFailed } from '../../../src/services/codes/orderStates'
import { RecordAction } from '../../../src/services/codes/recordActions'
import { readTime } from '../values/clock'
import type { Fen } from '../values/money'
import { fen } from '../values/money'
import type { Application } from '../world/applications'
import type { ApprovalStep, Order } from '../world/orders'
import type { Person, World } from '../world/World'
import { awaitedLevel } from './approval'
import { amountOf } from './lines'
import { notify } from './notify'
import { refuse } from './refuse'

/**
 * A status without an entry here reads as being processed instead of giving undefined.
 */
export const applicationStatusName = (status: number): string =>
  ({
    [ApplicationStatus.Waiting]: '审批中',
    [ApplicationStatus.Refused]: '已驳回',
    [ApplicationStatus.Approved]: '审批通过',
    [ApplicationStatus.Cancelled]: '已取消',
  })[status] ?? '处理中'

/** Applications of the older kind, and the steps of their approvers. */
export const OlderStatus = { ...OlderApplicationStatus, Waiting: 1, Refused: 3 } as const

/**
 * Tries the id first, then the number up to its first dot. 'RN61001.2' is NaN as a number, so the
 * map finds nothing and the search goes on with 'RN61001'.
 */
export const findApplication = (world: World, name: string | number | null | undefined): Application | undefined =>
  world.applications.get(Number(name)) ??
  [...world.applications.values()].find(({ number }) => number === String(name ?? '').split('.')[0])

/** Person codes of those whom it sends: the applicant, the participants and who stands on a trip. */
export function travellersOf({ note }: Application): string[] {
  // A journey may lack some of the four contents; a missing one, or one without trips, adds
  // nothing.
  const trips = note.RequestNoteJourneys.flatMap(({ JourneyContent: { Air, Hotel, Train, Other } }) =>
    [Air, Hotel, Train, Other].flatMap((content): JourneyTrip[] => content?.Trips ?? []),
  )
  // Companions are posted as JSON text inside the trip. An empty text is skipped, but malformed
  // text makes JSON.parse throw, and with it every caller of this function.
  const companions = trips.flatMap(({ AccompanyingPerson }) =>
    AccompanyingPerson ? (JSON.parse(AccompanyingPerson) as { PersonCode: string }[]) : [],
  )
  // These are person codes, not user codes, so callers compare them with personCode. The set drops
  // whoever is named more than once.
  return [
    ...new Set([
      note.StaffCode,
      ...note.Participants.map(({ StaffCode }) => StaffCode),
      ...companions.map((each) => each.PersonCode),
    ]),
  ]
}

/**
 * Matches by the application's number, not by its id, since that is what an order stores.
 */
const ordersUnder = (world: World, { number }: Application): Order[] =>
  [...world.orders.values()].filter(({ application }) => application === number)

/** What has come back for tickets that were given up: a negative amount. */
const refundedOf = ({ lines }: Order): Fen =>
  lines.reduce(
    (sum, { kind, status, amount }) =>
      sum + (kind === OrderKind.Refund && status === OrderStatus.Refunded ? amount : 0),
    0,
  )

/**
 * An order counts as soon as one of its lines has not failed. Refunds are negative, so adding them
 * lowers the sum: an order amount of 100000 fen with -80000 refunded leaves 20000.
 */
export const spentUnder = (world: World, application: Application): Fen =>
  ordersUnder(world, application)
    .filter(({ lines }) => lines.some(({ status }) => !hasFailed(status)))
    .reduce((sum, order) => sum + amountOf(order) + refundedOf(order), 0)

/**
 * Both must hold: the application is still waiting, and the caller stands on the awaited level.
 * Without an awaited level the answer is false.
 */
const mayDecide = (application: Application, { userCode }: Person) =>
  application.status === ApplicationStatus.Waiting &&
  (awaitedLevel(application.levels)?.approvers.includes(userCode) ?? false)

/** Who applies, travels or approves, and the applicant's department. */
export const mayReadApplication = (world: World, application: Application, caller: Person): boolean =>
  application.applicant === caller.userCode ||
  travellersOf(application).includes(caller.personCode) ||
  application.levels.some(({ approvers }) => approvers.includes(caller.userCode)) ||
  world.persons.get(application.applicant)?.department === caller.department

/**
 * Notifies the approvers of the awaited level and nobody further down. It has to run after a
 * decision is written, or it would tell the same level again.
 */
function tellApprovers(world: World, application: Application): void {
  const name = world.persons.get(application.applicant)?.name ?? ''
  for (const approver of awaitedLevel(application.levels)?.approvers ?? [])
    notify(world, approver, '出差申请待审批', `${name}提交的出差申请单${application.number}等待您审批。`, {
      application: application.id,
    })
}

/** Stores a posted application: new, sent again, or cancelled. */
export function saveApplication(world: World, caller: Person, note: RequestNote): Application {
  // A missing or zero ID means a new application. Any other ID has to be known, because refuse
  // throws and nothing is created under a posted ID.
  const known = note.ID ? world.applications.get(Number(note.ID)) : undefined
  if (note.ID && !known) return refuse('申请单不存在')
  if (known && known.applicant !== caller.userCode) return refuse('只有申请人可以修改申请单')
  if (known?.status === ApplicationStatus.Cancelled) return refuse('该申请单已取消，不能修改')
  // Cancelling leaves early: only the status changes, and the rest of the posted note is ignored.
  // The dates and approvers are not checked on this path.
  if (known && note.StatusID === ApplicationStatus.Cancelled) {
    // One line that has not failed is enough to block it; an order whose lines have all failed
    // does not.
    if (ordersUnder(world, known).some(({ lines }) => lines.some(({ status }) => !hasFailed(status))))
      return refuse('该申请单下已有订单，不能取消')
    known.status = ApplicationStatus.Cancelled
    return known
  }
  // Written as a negated comparison so that an unreadable date is refused too: any comparison with
  // NaN is false. Equal dates pass, which allows a trip of one day.
  if (!(readTime(note.StartDate) <= readTime(note.EndDate))) return refuse('出差日期不正确')
  const id = known?.id ?? world.next('application', 61001)
  // Levels without users are dropped before numbering, so the order has no gaps: of three roles
  // with the second one empty, the others become 1 and 2. Decisions start at null, so an
  // application that is sent again goes through all its levels anew.
  const levels = (note.ApproveContext?.ApprovalUsers ?? [])
    .filter(({ Users }) => (Users ?? []).length > 0)
    .map(
      ({ RoleID, Users }, index): ApprovalStep => ({
        order: index + 1,
        role: RoleID,
        roleName: world.roles.get(RoleID)?.name ?? '',
        approvers: (Users ?? []).map(({ UserCode }) => UserCode),
        decision: null,
      }),
    )
  if (note.StatusID === ApplicationStatus.Waiting && levels.length === 0)
    return refuse('请选择审批人', 'sent for approval without approvers')
  // A fresh object is built and later replaces the stored one under the same id. Number and making
  // time survive a resend, the sending time does not. Code that still holds the previous object
  // will not see the new state.
  const application: Application = {
    id,
    number: known?.number ?? `RN${id}`,
    applicant: caller.userCode,
    made: known?.made ?? world.now,
    sent: world.now,
    status: note.StatusID,
    levels,
    note: {
      ...note,
      ApproveContext: undefined,
      TotalAmount: fen(note.TotalAmount) / 100,
      PayCompanyCode: note.PayCompanyCode || caller.company,
      ExpenseCategoryDetails: note.RNExpenseCategoryDetails,
      RequestNoteJourneys: note.RequestNoteJourneys.filter(({ Action }) => Action !== RecordAction.Remove).map(
        (journey) => ({
          ...journey,
          ID: journey.ID ?? world.next('journey', 1),
          Action: RecordAction.Keep,
        }),
      ),
    },
  }
  world.applications.set(id, application)
  tellApprovers(world, application)
  return application
}

export function decideApplication(
  world: World,
  approver: Person,
  id: string | number,
  { isPass, remark = '' }: { isPass: boolean; remark?: string },
): void {
  // Accepts the id as well as the number, as findApplication does.
  const application = findApplication(world, id)
  if (!application) refuse('申请单不存在')
  const level = awaitedLevel(application.levels)
  if (!level || !mayDecide(application, approver)) refuse('该申请单当前不需要您审批', 'not the awaited approver')
  // The level is changed in place, inside the application's own list. The next call of
  // awaitedLevel therefore already sees this decision.
  level.decision = { by: approver.userCode, isPass, remark, time: world.now }
  // With two levels, the first pass finds the second still undecided and returns with the status
  // unchanged. The second pass finds none left and falls through to the approval below.
  if (isPass && awaitedLevel(application.levels)) {
    tellApprovers(world, application)
    return
  }
  // A refusal arrives here at once, whatever levels are left, and those are not asked any more.
  application.status = isPass ? ApplicationStatus.Approved : ApplicationStatus.Refused
  notify(
    world,
    application.applicant,
    isPass ? '出差申请审批通过' : '出差申请被驳回',
    `您的出差申请单${application.number}${isPass ? '已审批通过，可以预订行程' : `被${approver.name}驳回${remark && `：${remark}`}`}。`,
    { application: application.id },
  )
}
