/*
 * Decides whether a posted order may be booked and refuses it otherwise, without writing the order
 * itself. checkBooking is the way in: it checks the booker and the travellers once for the whole
 * order, then rights, payment, travel standard and offered price line by line. A refusal ends the
 * whole check at once, so the first broken rule is the one the client hears of. Two findings do
 * not stop a booking but are added to world.suspicions: a flight's breach of policy that was not
 * reported, and an approval status other than expectedApproval gives.
 */
import type { ProductSalesOrder, PSOTrainDetail, SaleOrder } from '~/services/methods/salesOrderRequest'
import { ApplicationStatus, ApproveStatus } from '../../../src/services/codes/approvals'
import { PaymentMethod, SettlementType } from '../../../src/services/codes/payments'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { cityOfAirport } from '../offers/airports'
import { isExpired, readFare } from '../offers/fares'
import { breachesOf } from '../offers/flightPolicy'
import { readRate, totalOf } from '../offers/hotels'
import { seatNames, trainNamed } from '../offers/trains'
import { MINUTE, readTime } from '../values/clock'
import { fen } from '../values/money'
import type { Person, World } from '../world/World'
import { applicationStatusName, findApplication, travellersOf } from './applications'
import { toSegment } from './booking'
import { legsOf } from './lines'
import { findRight } from './people'
import { refuse } from './refuse'
import { checkTour } from './tours'

// Whether a booking may be made, before anything is written.

/** Oneself, colleagues and outsiders as the rights say, whoever the application names, and privately one's own people. */
function checkTravellers(world: World, caller: Person, order: SaleOrder): void {
  const { Passengers, RecordID, ProductSalesOrders = [] } = order
  // One private line is enough to treat the whole order as private here, which lets somebody whom
  // findPerson does not know be booked without the right for outsiders.
  const isPrivate = ProductSalesOrders.some(({ TravelNatureCode }) => TravelNatureCode === 'Private')
  const application = findApplication(world, RecordID)
  const named = application ? travellersOf(application) : []
  // The caller has to be on the application too, so a colleague's application does not serve
  // someone who is not sent on it.
  if (application && !named.includes(caller.personCode)) refuse('您不在该出差申请单中', `it sends ${named}`)
  const isStay = ProductSalesOrders.some(({ Hotel }) => Hotel)
  for (const { PassengerCode: code, PassengerName } of Passengers ?? []) {
    // A guest who shares a room is only a typed name.
    if (isStay && !code) continue
    // The application outranks the rights below: whoever it names may be booked, even from a
    // department that the caller has no right to.
    if (code === caller.personCode || named.includes(code ?? '')) continue
    const colleague = world.findPerson(code)
    const reached = findRight(world, caller, 'BookingFor_Custom')?.departments ?? []
    // A known person has to be in the caller's own department or in one listed by the custom
    // right, each with its right; a private trip does not widen that.
    const isAllowed = colleague
      ? (findRight(world, caller, 'BookingFor_Organization') && colleague.department === caller.department) ||
        reached.includes(colleague.department)
      : isPrivate || findRight(world, caller, 'BookingFor_ExternalTraveler')
    if (!isAllowed) refuse(`您没有为${PassengerName}预订的权限`, `${caller.userCode} may not book for ${code}`)
  }
}

/** A business trip without an own right to it stands on an approved application that runs. */
function checkNature(world: World, caller: Person, order: SaleOrder, line: ProductSalesOrder): void {
  const has = (key: string) => findRight(world, caller, key) !== undefined
  if (line.TravelNatureCode === 'Private') {
    if (!has('BookingPermission_Private')) refuse('您没有因私预订的权限')
    return
  }
  // This right ends the check, so neither an approved application nor a matching route is asked
  // for.
  if (has('BookingPermission_Public')) return
  if (!has('BookingPermission_PublicBingTrip')) refuse('您没有因公预订的权限')
  const application = findApplication(world, order.RecordID)
  if (!application) refuse('请选择出差申请单后再预订', 'a business trip without an application')
  if (application.status !== ApplicationStatus.Approved)
    refuse(`出差申请单${applicationStatusName(application.status)}，不能预订`)
  if (readTime(application.note.EndDate) < world.now) refuse('出差申请单已过期，不能预订')
  // Departures and arrivals of the application's air trips go into one list, so the direction of a
  // trip does not count.
  const cities = application.note.RequestNoteJourneys.flatMap(({ JourneyContent }) =>
    (JourneyContent.Air?.Trips ?? []).flatMap(({ DepartureCode, ArrivalCode }) => [DepartureCode, ArrivalCode]),
  )
  // A line without an air ticket has no segments and so no places, and every() is true for an
  // empty list: hotels and trains pass the route check.
  const segments = line.AirTicket?.TicketDetails.map(toSegment) ?? []
  // legsOf gives the first and last place of each direction, so a stop on the way need not be in
  // the application: SZX to WUH to BJS in one direction leaves SZX and BJS.
  const places = legsOf({ flight: { segments, rule: '', tickets: [] } }).flatMap(({ from, to }) => [from, to])
  if (!places.every((airport) => cities.includes(airport) || cities.includes(cityOfAirport(airport).code)))
    refuse('行程与出差申请单不符', `${places} are not among ${cities}`)
}

/**
 * The key is the posted payment method and settlement type joined by a slash, the value is the
 * right that the booker needs. A pair that is not listed is refused, so a new way of paying has to
 * be entered here first.
 */
const paymentRights: Record<string, string> = {
  '1/11': 'Payment_Now',
  '1/12': 'Payment_NumRenminbi',
  '1/8': 'Payment_Balance',
  '5/11': 'Payment_Month',
  '5/9': 'Payment_Month',
}

function checkPayment(world: World, caller: Person, line: ProductSalesOrder): void {
  const way = `${line.PaymentMethodID}/${line.SettlementTypeID}`
  // A hotel's order under authorised payment no longer says which of the ways to pay at once was chosen.
  if (way === '1/9' && line.Hotel) return
  const right = paymentRights[way]
  if (!right) refuse('支付方式不正确', `no way of paying is ${way}`)
  if (!findRight(world, caller, right)) refuse('您没有使用该支付方式的权限', `${way} needs ${right}`)
}

/**
 * These rights forbid instead of allowing: whoever has one may not book that product against the
 * travel standard. A category without an entry is not held back by checkBreach.
 */
const breachRights: Record<number, string> = {
  [ProductCategory.DomesticFlight]: 'ViolateNoBooking_DomesticAir',
  [ProductCategory.InternationalFlight]: 'ViolateNoBooking_IntlAir',
  [ProductCategory.Hotel]: 'ViolateNoBooking_hotel',
  [ProductCategory.Train]: 'ViolateNoBooking_train',
}

function checkBreach(world: World, caller: Person, line: ProductSalesOrder): void {
  const right = breachRights[line.ProductCategoryID]
  // The breach is taken from what the client posted; for flights, checkFlight works it out again
  // from the fare.
  if (!line.PSOTicket?.IsContrPolicy || !right || !findRight(world, caller, right)) return
  // A hotel above the standard passes if part of it is paid privately and the booker has the right
  // to do so. A private amount of 0 does not count.
  const paysExcess =
    line.ProductCategoryID === ProductCategory.Hotel &&
    (line.PrivateAmount ?? 0) > 0 &&
    findRight(world, caller, 'ViolateNoBooking_hotelAllowSelfPay')
  if (!paysExcess) refuse('超出差旅标准，不能预订', `the booker has ${right}`)
}

/** Tickets cost what was offered, to the cent, and the offer is not older than half an hour. */
function checkFlight(world: World, line: ProductSalesOrder): void {
  const { TicketDetails = [], TicketExpenses = [] } = line.AirTicket ?? {}
  // Flights sold under one fare share its key, and the Set keeps that fare from being added twice:
  // out and back under one key at 1200 is compared with 1200, not 2400. A flight without its own
  // key uses the line's.
  const keys = [...new Set(TicketDetails.map(({ FQKey }) => FQKey || line.FQKEY || ''))]
  const fares = keys.map((key) => readFare(key) ?? refuse('价格已失效，请重新查询', `unknown fare key "${key}"`))
  if (fares.some((fare) => isExpired(fare, world.now)))
    refuse('价格已过期，请重新查询', 'the fare is older than 30 minutes')
  for (const { agency } of fares)
    if (agency !== line.GDSCode) refuse('价格已失效，请重新查询', `ordered at ${line.GDSCode}, offered by ${agency}`)
  for (const { PassengerTypeCode, TicketPrice, Tax } of TicketExpenses) {
    // Every passenger type other than ADT is priced as a child.
    const prices = fares.map((fare) => (PassengerTypeCode === 'ADT' ? fare.adult : fare.child))
    // With two fares at 500 and 300 the posted ticket price has to be 800; taxes are added up in
    // the same way.
    const base = prices.reduce((sum, price) => sum + price.base, 0)
    const tax = prices.reduce((sum, { taxes }) => sum + taxes.reduce((total, { Amount }) => total + Amount, 0), 0)
    // Both sides are turned into fen before comparing, because sums of decimals such as 0.1 + 0.2
    // do not come out exactly in floating point.
    if (fen(TicketPrice) !== fen(base) || fen(Tax) !== fen(tax))
      refuse('价格已变动，请重新查询', `${PassengerTypeCode} ${TicketPrice} + ${Tax} posted, ${base} + ${tax} offered`)
  }
  const policy = world.policies.get(line.PSOTicket?.TravelPolicyID ?? 0)?.rules
  const rules =
    line.ProductCategoryID === ProductCategory.DomesticFlight ? policy?.PolicyDomestic : policy?.PolicyInternational
  // Without a policy there are no rules, and then no breach is found.
  const broken = fares.flatMap((fare) => (rules ? breachesOf(rules, fare, [], world.now) : []))
  if (broken.length > 0 && !line.PSOTicket?.IsContrPolicy)
    world.suspicions.push(`A breach was not reported: ${broken.map(({ Name }) => Name).join('; ')}`)
}

/** A room costs what its rate says for all nights, rooms and fees. */
function checkHotel(world: World, line: ProductSalesOrder): void {
  const rate =
    readRate(line.PriceRecord ?? '') ?? refuse('房价已失效，请重新查询', `unknown rate "${line.PriceRecord}"`)
  // A quote that is exactly 30 minutes old still passes.
  if (world.now - rate.quotedAt > 30 * MINUTE) refuse('房价已过期，请重新查询', 'the rate is older than 30 minutes')
  if (fen(line.TotalAmount) !== fen(totalOf(rate)))
    refuse('房价已变动，请重新查询', `${line.TotalAmount} posted, ${totalOf(rate)} offered`)
}

/** Each leg costs what its seat is sold for; berths have three prices. */
function checkTrain(world: World, line: ProductSalesOrder): void {
  // RawData holds the alternates of an order that keeps trying, as JSON; without it the list is
  // empty and the booked legs are checked instead.
  const tried: PSOTrainDetail[] = JSON.parse(line.PSOPurchaseOrder?.RawData ?? '[]')
  const booked = line.Train?.TrainDetails ?? []
  // An order that keeps trying costs as much as the dearest of what it tries for.
  const dearest = Math.max(...tried.map(({ TicketPrice }) => fen(TicketPrice)))
  // Alternates at 553 and 600 yuan need a posted price of 600. The length is tested first because
  // Math.max of nothing is -Infinity, which no price equals.
  if (tried.length > 0 && fen(booked[0]?.TicketPrice) !== dearest)
    refuse('票价已变动，请重新查询', `${booked[0]?.TicketPrice} posted, but the dearest alternate costs ${dearest} fen`)
  for (const leg of tried.length > 0 ? tried : booked) {
    const { TrainNr, DepartureTrainStationName: from, ArrivalTrainStationName: to } = leg
    const train = trainNamed(TrainNr, from, to, leg.DepartureDate.slice(0, 10), world.now)
    // The order posts the seat's name while the offer has its code, so seatNames translates before
    // comparing. A missing train leaves seat undefined as well and ends in the same refusal.
    const seat = train?.seats.find(({ code }) => seatNames[code] === leg.CabinClass)
    if (!seat) refuse('该车次或席别已停售，请重新查询', `no ${leg.CabinClass} on ${TrainNr} ${from}-${to}`)
    // One match among the up to three prices is enough; those that a seat does not have are
    // skipped.
    if (
      ![seat.price, seat.middle, seat.upper].some((price) => price !== undefined && fen(price) === fen(leg.TicketPrice))
    )
      refuse('票价已变动，请重新查询', `${leg.TicketPrice} posted, ${seat.price} offered`)
  }
}

const { Needed, NotNeeded, Exempt } = ApproveStatus

/** What the rules make of an order under way. */
export function expectedApproval(
  world: World,
  caller: Person,
  order: SaleOrder,
  line: ProductSalesOrder,
): SaleOrder['CustomerApproveStatusID'][] {
  // The tests run in order of rank and the first that applies decides. A private trip comes before
  // them all, so not even a rule for the product makes it need approval.
  if (line.TravelNatureCode === 'Private') return [line.Train ? NotNeeded : Exempt]
  const centre = world.costCentres.get(line.PSOTicket?.CostCenterID ?? 0)
  const centreRule = world.approvalRules.get(centre?.approvalRule ?? 0)
  // A product named by the cost centre's rule needs approval even where the conditions say NoNeed,
  // because this returns before they are read.
  if (centreRule?.byProduct.some(({ category }) => category === line.ProductCategoryID)) return [Needed]
  const codes = (order.Passengers ?? []).map(({ PassengerCode }) => PassengerCode ?? '')
  const isNamed = world.companyApprovals.some(
    ({ company, products, travellers }) =>
      company === caller.company &&
      products.includes(line.ProductCategoryID) &&
      travellers.some((code) => codes.includes(code)),
  )
  if (isNamed) return [Needed]
  // The cost centre's rule replaces the booker's own as a whole; the two lists of conditions are
  // not merged.
  const conditions = (centreRule ?? world.approvalRules.get(caller.approvalRule ?? 0))?.conditions ?? []
  const is = (key: string) => conditions.includes(key)
  // This has to come before NoNeed: with both conditions an air ticket needs approval, while a
  // hotel or train does not.
  if (is('NoApprovalSecond') && line.AirTicket) return [Needed]
  if (is('NoNeed')) return [NotNeeded]
  // One condition that holds is enough. HasPassenger looks for a traveller whom findPerson does
  // not know and leaves out stays, whose guests may be names without a code. Paying at once from
  // the cash account counts under CompanyCashAccount, not under PersonalPayment.
  const isAsked =
    (is('HasPassenger') && !line.Hotel && codes.some((code) => !world.findPerson(code))) ||
    (is('ViolationApproval') && line.PSOTicket?.IsContrPolicy) ||
    (is('CompanyMonthPayment') && line.PaymentMethodID === PaymentMethod.Monthly) ||
    (is('PersonalPayment') &&
      line.PaymentMethodID === PaymentMethod.Now &&
      line.SettlementTypeID !== SettlementType.CashAccount) ||
    (is('CompanyCashAccount') && line.SettlementTypeID === SettlementType.CashAccount)
  if (isAsked) return [Needed]
  // A flight or stay on an application may be posted with either status; without an application it
  // has to be Exempt.
  return line.Train ? [NotNeeded] : order.RecordID ? [NotNeeded, Exempt] : [Exempt]
}

/** Refuses a booking that may not be made; what only looks like a client's slip becomes a suspicion. */
export function checkBooking(world: World, caller: Person, order: SaleOrder): void {
  if (order.BookerID && order.BookerID !== caller.userCode) refuse('无权以其他账号预订', `it names ${order.BookerID}`)
  // A travel product is bought for its contact, neither on business nor privately.
  const isTour = order.ProductSalesOrders?.every(({ TravelProduct }) => TravelProduct)
  if (!isTour) checkTravellers(world, caller, order)
  for (const line of order.ProductSalesOrders ?? []) {
    const { ProductCategoryID: category } = line
    // An insurance goes as its ticket does.
    if (category === ProductCategory.Insurance) continue
    if (isTour) checkTour(world, caller, order, line)
    else checkNature(world, caller, order, line)
    if (category !== ProductCategory.Ride) checkPayment(world, caller, line)
    checkBreach(world, caller, line)
    if (line.Hotel) checkHotel(world, line)
    if (line.Train) checkTrain(world, line)
    if (line.AirTicket) checkFlight(world, line)
    if (line.AirTicket || line.Hotel || line.Train) {
      // A status that does not match is noted, not refused, so the booking goes on.
      const expected = expectedApproval(world, caller, order, line)
      if (!expected.includes(order.CustomerApproveStatusID))
        world.suspicions.push(`Approval status ${order.CustomerApproveStatusID} was posted, the rules give ${expected}`)
    }
  }
}
