/*
 * Answers questions about existing orders: journeys, approval steps, notices, history and booking
 * status; it also issues train tickets and cancels hotel stays. Where a request names one order or
 * line, `readableOrder` checks the right to look and `ownOrder` the right to change, before
 * anything is read from the lines. The line is then found by its number and turned into the
 * client's fields. The two changes are handed to `enter` and `cancelStay`.
 */
import type { CusApproveRouting, OrderNotice } from '~/services/methods/orders'
import { LevelStatus } from '../../../src/services/codes/approvals'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { mayRead, ownOrder, readableOrder } from '../rules/access'
import { awaitedLevel, isAwaited, levelsOf } from '../rules/approval'
import { cancelStay, enter } from '../rules/orders'
import { statusName } from '../rules/statuses'
import { bookingStatus } from '../rules/tours'
import { chinaTime, MINUTE, readTime } from '../values/clock'
import { codesOf, page } from '../values/lists'
import { toJourneys } from '../views/journey'
import type { Line } from '../world/orders'
import type { World } from '../world/World'
import { answer } from './answer'

answer('QelApi.Tundral.CustomerJourneyByConditionGet', (asked, { world, caller, ok }) => {
  // An empty list of categories means all but insurance; insurance appears only when its category
  // is asked for.
  const categories = codesOf(asked.ProductCategoryID).map(Number)
  const { PassengerCode: traveller, BookerDepartmentCode: department } = asked
  // A named traveller is sought in all orders that the caller may read, whatever the company.
  // Otherwise both the company and the booker's department must match, so a request without a
  // department finds nothing. The date limits are written as negations because a comparison with
  // NaN is false: a limit that cannot be read as a time excludes nothing. Journeys are sorted by
  // departure as text.
  const found = [...world.orders.values()]
    .filter(
      (order) =>
        mayRead(world, order, caller) &&
        (traveller
          ? order.travellers.some(({ code }) => code === traveller)
          : order.company === asked.BookerCompanyCode &&
            codesOf(department).includes(world.persons.get(order.booker)?.department ?? '')),
    )
    .flatMap((order) => toJourneys(order, traveller))
    .filter(
      ({ ProductCategoryID, DepartureDate }) =>
        (categories.length === 0
          ? ProductCategoryID !== ProductCategory.Insurance
          : categories.includes(ProductCategoryID)) &&
        !(readTime(DepartureDate) < readTime(asked.StartDate)) &&
        !(readTime(DepartureDate) > readTime(asked.EndDate)),
    )
    .toSorted((one, other) => one.DepartureDate.localeCompare(other.DepartureDate) * (asked.IsDesc ? -1 : 1))
  // The count is taken before paging, so the client can work out the number of pages.
  return ok(
    { CustomerJourneyInfos: page(found, asked.PageSize, asked.PageCount), RowCount: found.length },
    { rowCount: found.length },
  )
})

answer('QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr', (asked, { world, caller, ok }) => {
  // The number may belong to a line or to a whole order, and the line's has priority. With an
  // order's number no line is found, and `levelsOf` is asked without one.
  const number =
    'PSOShortNr' in asked && asked.PSOShortNr ? asked.PSOShortNr : (asked as { SOShortNr?: string }).SOShortNr
  const order = readableOrder(world, caller, number)
  const line = order.lines.find((each) => each.number === number)
  const levels = levelsOf(order, line)
  // The level is compared below by identity, so `awaitedLevel` has to return an element of
  // `levels`, not a copy.
  const awaited = awaitedLevel(levels)
  return ok({
    CusApproveRoutings: levels.flatMap((level) =>
      level.approvers.map((code): CusApproveRouting => {
        const person = world.persons.get(code)
        // One decision settles the level for all its approvers. If A and B share a level and A
        // passes it, both rows are shown as decided and passed, but only A's row has an
        // `OperationDate`.
        const isDecided = level.decision !== null
        const decision = level.decision?.by === code ? level.decision : null
        return {
          SeqNr: level.order,
          RoleName: level.roleName,
          ApproveUserCode: code,
          ApproveUserName: person?.name ?? '',
          ApproveUserPhone: person?.phone ?? '',
          // Nobody is awaited for an order that was cancelled meanwhile.
          IsLatestApprove: level === awaited && isAwaited(order, line?.levels.length ? line : undefined, code),
          StatusID: isDecided ? LevelStatus.Decided : LevelStatus.Awaited,
          StatusName: isDecided ? (level.decision?.isPass ? '审批通过' : '审批拒绝') : '待审批',
          IsPass: level.decision?.isPass ?? false,
          OperationDate: decision ? chinaTime(decision.time) : '',
          PSOCreateDate: chinaTime(line?.made ?? order.made),
        }
      }),
    ),
  })
})

/**
 * Gives at most one notice for a line. A line that awaits payment without a due time falls through
 * to the end and gets none.
 */
function noticeFor(world: World, { status, due }: Line): OrderNotice | undefined {
  const notice = (BusinessStatus: number, Content: string) => ({
    IsEnable: true,
    TemplateName: `order-${status}`,
    BusinessStatus,
    Content,
  })
  if (status === OrderStatus.AwaitingPayment && due) {
    // Minutes are rounded down and held at zero: 90 seconds before the due time the text says 1,
    // and after it 0 rather than a negative number.
    const minutes = Math.max(0, Math.floor((due.time - world.now) / MINUTE))
    return notice(3, `请在${minutes}分钟内完成支付，逾期订单将自动取消。`)
  }
  if (status === OrderStatus.AwaitingApproval) return notice(2, '订单正在等待审批，您可以提醒审批人尽快处理。')
  return status === OrderStatus.Ticketing || status === OrderStatus.Paid
    ? notice(1, '正在为您出票，请稍候。')
    : undefined
}

answer('QelApi.Tundral.SMS.NotifySmartTemplateByShortNr', ({ PSOShortNr }, { world, caller, ok }) => {
  const line = readableOrder(world, caller, PSOShortNr).lines.find(({ number }) => number === PSOShortNr)
  const notice = line && noticeFor(world, line)
  // The list is empty both when no line bears the number and when its status calls for no notice.
  return ok({ NotifyConfigs: notice ? [notice] : [] })
})

answer('QelApi.CRM.StaffByCondition', ({ UserCode }, { world, ok }) =>
  ok({
    StaffContacts: world.advisers
      .filter(({ userCode }) => userCode === UserCode)
      .map(({ name, phone }) => ({ StaffName: name, Phone: phone })),
  }),
)

answer('QelApi.Tundral.PSOPurchaseOrderByPSOID', ({ PSOShortNr }, { world, caller, ok }) => {
  const line = readableOrder(world, caller, PSOShortNr).lines.find(({ number }) => number === PSOShortNr)
  // Only a train line that carries `grabbing` data has a purchase order; others get null rather
  // than a refusal.
  return ok({ PurchaseOrder: line?.train?.grabbing ? { RawData: line.train.grabbing } : null })
})

answer('QelApi.Tundral.ProductStatusRecord', ({ PSOID }, { world, caller, ok }) => {
  // The request holds the ID of a line, while access is decided by order, so the line is found
  // first. The result of `readableOrder` is not used: the call is there to stop the request when
  // the caller may not read the order.
  const found = world.findLine(PSOID)
  readableOrder(world, caller, found?.order.number)
  return ok({
    Detail: (found?.line.history ?? []).map(({ status, time }) => ({
      StatusName: statusName(status),
      EffectiveStart: chinaTime(time),
    })),
  })
})

answer('QelApi.Tundral.PSOExtend.TrainApplyOutTicketByShortNr', ({ PSOShortNr }, { world, caller, ok, refuse }) => {
  const order = ownOrder(world.findOrder(PSOShortNr), caller)
  const line = order.lines.find(({ number }) => number === PSOShortNr)
  // The status is checked before the money, so a line in another status is refused for that reason
  // even if it is also unpaid.
  if (line?.status !== OrderStatus.SeatConfirmed) return refuse('该订单当前不能出票', `it is in status ${line?.status}`)
  // Only a line that the company covers in full goes straight to ticketing. With an amount of 500
  // and a company share of 300 the caller is told to pay first; with a share of 500 the line moves
  // on.
  if (line.companyShare < line.amount) return refuse('请先完成支付')
  enter(world, order, line, OrderStatus.Ticketing)
  return ok(null)
})

answer('QelApi.OpenAPI.Hotel.OrderCancelFront', ({ OrderNo }, { world, caller, ok, refuse }) => {
  const order = ownOrder(world.findOrder(OrderNo), caller)
  // Either number is accepted. An order's number leads to its first hotel line, and lines without
  // a hotel are passed over even if their number matches.
  const line = order.lines.find(({ number, hotel }) => hotel && (number === OrderNo || order.number === OrderNo))
  if (!line) return refuse('订单不存在')
  cancelStay(world, order, line)
  return ok(null)
})

answer('QelApi.ProductCatalog.Presale.CheckBookingOrderBySOShortNr', ({ SOShortNrs }, { world, ok }) =>
  ok({
    BookingOrders: SOShortNrs.map((SOShortNr) => ({
      SOShortNr,
      Status: bookingStatus(world, world.orders.get(SOShortNr)),
    })),
  }),
)
