/*
 * Assembles the full detail of an order: header, cost shares, coupons, completed refunds,
 * travellers and the sections of the different products. toDetail is the entry; it merges what the
 * section builders return into one flat object, and toRise condenses the lines into the header. A
 * line that is asked for changes the status, number, deadline, payability and amounts of that
 * header, while the rest still describes the whole order. Amounts go through yuan on their way
 * out.
 */
import type { OrderTraveller } from '~/services/methods/orderSections'
import type { OrderRise, SalesOrderDetail } from '~/services/methods/orders'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { PaymentMethod, SettlementType } from '../../../src/services/codes/payments'
import { amountOf, balanceOf, canCancel, canCancelStay, isPayable, owed } from '../rules/lines'
import { statusName } from '../rules/statuses'
import { chinaTime } from '../values/clock'
import { yuan } from '../values/money'
import type { Line, Order, Traveller } from '../world/orders'
import type { Person, World } from '../world/World'
import { flightSections } from './flightSections'
import { canBePaid, canInvoice, leadingLine } from './salesOrder'
import { hotelSections, otherSections } from './staySections'
import { trainSections } from './trainSections'

const masked = (text: string, from: number, until: number) =>
  text.length > from + until ? text.slice(0, from) + '*'.repeat(text.length - from - until) + text.slice(-until) : text

/**
 * One train line in the order is enough to keep the stored spelling of the ID for all its
 * travellers; otherwise the ID is sent in capitals.
 */
const toPassenger = (traveller: Traveller, order: Order): OrderTraveller => ({
  // Trains compare exactly with the small letters of the other lists.
  ID: order.lines.some(({ train }) => train) ? traveller.guid : traveller.guid.toUpperCase(),
  PassengerName: traveller.name,
  PassengerNameMIText: masked(traveller.name, 1, 0),
  PassengerCode: traveller.code,
  PassengerTypeCode: traveller.type,
  Sex: traveller.isFemale ? 0 : 1,
  Birthday: traveller.birthday,
  Nation: traveller.nationality,
  CertTypeCode: traveller.documentType,
  CertNr: traveller.documentNumber,
  CertNrMIText: masked(traveller.documentNumber, 4, 4),
  CertIssue: '',
  IDTypeCode: traveller.documentType,
  ContactMobile: traveller.phone,
  ContactMobileMIText: masked(traveller.phone, 3, 4),
  EMail: '',
})

/** The header; of one line when that is asked for, as the payment of a change does. */
function toRise(world: World, order: Order, asked: Line | undefined): OrderRise {
  // Product, payment, policy and purpose follow the first line, while status and deadline follow
  // the leading one, so the two are not interchangeable. With no lines the codes fall back to 0 or
  // to fixed defaults.
  const first = order.lines[0]
  const lead = asked ?? leadingLine(order)
  const booker = world.persons.get(order.booker)
  // An order for which no leading line is found reads as cancelled.
  const status = lead?.status ?? OrderStatus.Cancelled
  // IsAllowClose and IsAbleInvoice look at the lines of the whole order even when one is asked
  // for. A ride awaiting payment fails the first test, yet another line can still allow closing.
  // Two lines on one invoice give a single DocMgt entry, and lines without an invoice give none.
  return {
    ID: String(order.id),
    SOShortNr: order.number,
    UserCode: order.adviser,
    BookerID: order.booker,
    BookerName: booker?.name ?? '',
    BookerDepartmentName: world.departments.get(booker?.department ?? '')?.name ?? '',
    CompanyCode: order.company,
    OrderDate: chinaTime(order.made),
    ProductCategoryID: first?.category ?? 0,
    SubProductCategoryID: first?.channel ?? 0,
    BusinessModeID: first?.mode,
    CustomerDocStatusID: status,
    CustomerDocStatusCName: statusName(status),
    CustomerDocStatusPSOShortNr: lead?.number ?? '',
    CustomerApproveStatusID: order.approvalStatus,
    LatestDocStatusID: status,
    LatestOperationStatusID: 4,
    PaymentMethodID: first?.payment.method ?? PaymentMethod.Now,
    SettlementTypeID: first?.payment.settlement ?? SettlementType.Ordinary,
    TicketTimeLimit: lead?.issueUntil ? chinaTime(lead.issueUntil) : null,
    IsPayable: asked ? isPayable(asked) : canBePaid(order),
    // A ride that waits for its payment has been driven.
    IsAllowClose: order.lines.some(
      (line) =>
        (canCancel(line) && !(line.car && line.status === OrderStatus.AwaitingPayment)) ||
        canCancelStay(world, order, line),
    ),
    IsAbleInvoice: order.lines.some(canInvoice),
    DocMgt: [...new Set(order.lines.map(({ invoice }) => invoice).filter(Boolean))].map((number) => ({ DNr: number })),
    IsContrPolicy: Boolean(first?.breach),
    ContrReason: first?.breach?.reason,
    ContrContent: first?.breach?.content,
    BookReason: first?.bookReason,
    TravelPurpose: first?.purpose,
    TravelNatureCode: first?.isPublic ? 'Public' : 'Private',
    RecordID: order.application || null,
    ContactPerson: order.contact.name,
    ContactMobile: order.contact.mobile,
    ContactEmail: order.contact.email,
    Remark: order.remark,
    TotalAmount: yuan(asked ? asked.amount : amountOf(order)),
    BalanceAmount: yuan(asked ? owed(asked) : balanceOf(order)),
    CashCouponAmount: yuan(order.coupons.reduce((sum, { amount }) => sum + amount, 0)),
  }
}

/**
 * RefundRise takes only refunds that have reached Refunded and turns their sign, so an amount of
 * -50000 cents becomes 500 yuan. The sections are spread last, so a key that two of them return
 * would keep the later value.
 */
export const toDetail = (world: World, order: Order, _: Person, asked?: Line): SalesOrderDetail => ({
  OrderRise: toRise(world, order, asked),
  CostCenter: order.costShares.map(({ centre, amount, percentage }) => ({
    CostCenterInfo: centre,
    Amount: yuan(amount),
    Percentage: percentage,
  })),
  CashCouponInfo: order.coupons.map(({ code, amount }) => ({ CashCouponNr: code, CashCouponAmount: yuan(amount) })),
  RefundRise: order.lines
    .filter(({ kind, status }) => kind === OrderKind.Refund && status === OrderStatus.Refunded)
    .map(({ amount }) => ({ TotalAmount: yuan(-amount) })),
  Passenger: order.travellers.map((traveller) => toPassenger(traveller, order)),
  ...flightSections(world, order),
  ...trainSections(world, order),
  ...hotelSections(order),
  ...otherSections(world, order),
})
