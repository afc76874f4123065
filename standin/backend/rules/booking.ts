/*
 * Turns a posted sale order into an order record with its travellers and lines. The order is built
 * first with its travellers, since reading a line looks them up; each line then gets its product,
 * its fares and its amount. Coupons are taken off the lines next, and the part paid privately is
 * settled last, because it works on the reduced amounts. Posted amounts pass through fen on the
 * way in.
 */
import type {
  ContactPassenger,
  ProductSalesOrder,
  SaleOrder,
  SaleOrderPassenger,
  TicketDetail,
  TicketExpense,
} from '~/services/methods/salesOrderRequest'
import { OrderKind, SaleMode } from '../../../src/services/codes/orderKinds'
import { PaymentMethod, SettlementType } from '../../../src/services/codes/payments'
import { readAirportTime } from '../offers/airports'
import { readTime } from '../values/clock'
import { hashCode, hashGuid } from '../values/hash'
import type { Fen } from '../values/money'
import { fen } from '../values/money'
import type { Fare, Line, Order, Segment, Stay, TrainLeg, Traveller } from '../world/orders'
import type { Person, World } from '../world/World'

/** What a client posted, read into our records. Nothing is decided here. */

const timeOr = (text: string | null | undefined, otherwise: number) => {
  // An unreadable text gives NaN, which would spoil every later comparison, so the fallback steps
  // in.
  const time = readTime(text)
  return Number.isNaN(time) ? otherwise : time
}

/**
 * The airline code is cut from the flight number: 'CA1234' with airline 'CA' is kept as '1234'.
 * Takeoff is read for the departure airport and landing for the arrival airport, so each local
 * time is tied to its own place.
 */
export const toSegment = (detail: TicketDetail): Segment => ({
  direction: detail.Direction,
  place: detail.DirectionSeqNr ?? 1,
  airline: detail.MarketingAirline,
  number: detail.FlightNr.replace(detail.MarketingAirline, ''),
  carrier: detail.CarrierAirline || detail.MarketingAirline,
  from: detail.DepartureAirport,
  fromTerminal: detail.DepartureTerminal ?? '',
  to: detail.ArrivalAirport,
  toTerminal: detail.ArrivalTerminal ?? '',
  off: readAirportTime(detail.TakeOffDate, detail.DepartureAirport),
  on: readAirportTime(detail.ArrivalDate, detail.ArrivalAirport),
  aircraft: detail.AirEquipmentType ?? '',
  cabinClass: detail.CabinClass,
  cabinCode: detail.CabinCode,
  stops: (detail.FlightStopovers ?? []).map(({ ArrivalAirport }) => ArrivalAirport),
})

/**
 * For air tickets, which post each kind of fee separately. Other products use the shorter form
 * below.
 */
const toFare = (expense: TicketExpense): Fare => ({
  type: expense.PassengerTypeCode,
  quantity: expense.PassengerQty,
  ticket: fen(expense.TicketPrice),
  tax: fen(expense.Tax),
  service: fen(expense.OtherFee),
  changeFee: fen(expense.TicketChangeFee),
  refundFee: fen(expense.RefundTicketFee),
  total: fen(expense.TotalAmount),
})

/**
 * Fills in zero for tax and for the change and refund fees. The type is 'ADT' unless the caller
 * overrides it, as trains and insurance do by writing their own type after the spread.
 */
const fare = (quantity: number, ticket: Fen, service: Fen, total: Fen): Fare => ({
  type: 'ADT',
  quantity,
  ticket,
  tax: 0,
  service,
  changeFee: 0,
  refundFee: 0,
  total,
})

/**
 * Without a train the legs and fares are empty lists. No seats are known at this point.
 */
function readTrain({ Train, PSOPurchaseOrder, PSOExtraFeeItems }: ProductSalesOrder): Pick<Line, 'train' | 'fares'> {
  const legs = (Train?.TrainDetails ?? []).map(
    (detail): TrainLeg => ({
      number: detail.TrainNr,
      seatClass: detail.CabinClass,
      from: detail.DepartureTrainStationName,
      fromCode: detail.DepartureTrainStationCode,
      fromCity: detail.DepartureCity,
      to: detail.ArrivalTrainStationName,
      toCode: detail.ArrivalTrainStationCode,
      toCity: detail.ArrivalCity,
      off: readTime(detail.DepartureDate),
      on: readTime(detail.ArrivalDate),
      price: fen(detail.TicketPrice),
    }),
  )
  // This sum stands in for the service fee of an expense whose own fee is zero. Two items of 5
  // give 1000 fen, and each such expense gets the whole 1000, not a share of it.
  const extra = (PSOExtraFeeItems ?? []).reduce((sum, { Amount }) => sum + fen(Amount), 0)
  return {
    train: { legs, seats: [], grabbing: PSOPurchaseOrder?.RawData ?? '' },
    fares: (Train?.TrainExpenses ?? []).map((expense) => ({
      ...fare(expense.Qty, fen(expense.TicketPrice), fen(expense.OtherFee) || extra, fen(expense.TotalAmount)),
      type: expense.PassengerTypeCode,
    })),
  }
}

function readHotel({ Hotel }: ProductSalesOrder): Pick<Line, 'hotel' | 'fares'> {
  if (!Hotel) return { fares: [] }
  const { PSOHotel, HotelDetails, HotelExpenses } = Hotel
  // Guests are told apart only by how many each room has, in order.
  const counts = PSOHotel.HotelRoomTypes.flatMap(({ RoomPassengers }) =>
    RoomPassengers.map(({ HotelPassengers }) => HotelPassengers.length),
  )
  // Counts on across the rooms, so that no guest is put into two of them. Counts of 2 and 1 give
  // the rooms guests 0, 1 and then 2.
  let next = 0
  const hotel: Stay = {
    code: PSOHotel.HotelCode,
    name: PSOHotel.HotelCName,
    address: PSOHotel.HotelAddress ?? '',
    phone: PSOHotel.HotelTel ?? '',
    city: PSOHotel.CityCode,
    cityName: PSOHotel.CityName,
    in: readTime(PSOHotel.CheckInDate),
    out: readTime(PSOHotel.CheckOutDate),
    arrival: PSOHotel.ArriveInDate ? readTime(PSOHotel.ArriveInDate) : null,
    rooms: HotelDetails.map((room, index) => {
      // The counts are flattened over all room types and matched with the details by position, so
      // both lists must keep the same order. A room without a count is taken to have one guest.
      const count = counts[index] ?? 1
      // These are positions starting at zero, not the passenger indexes that were posted.
      const guests = Array.from({ length: count }, (_, place) => next + place)
      next += count
      return {
        type: room.RoomTypeName,
        breakfasts: room.BreakfastQty,
        window: room.IsWindow ?? '',
        adults: room.ADTQty,
        children: room.CHDQty,
        guests,
        nights: room.HotelSubDetails.map((night) => ({
          day: night.InDate.slice(0, 10),
          price: fen(night.RoomPrice),
          service: fen(night.ServiceFee),
        })),
      }
    }),
  }
  // The service fee is kept per night, inside the rooms, and is therefore zero in the fares.
  return {
    hotel,
    fares: HotelExpenses.map((expense) => fare(expense.RoomQty, fen(expense.RoomPrice), 0, fen(expense.TotalAmount))),
  }
}

/**
 * The first product present decides, in the order of these checks. Whatever matches none of them
 * is read as a travel product at the end, so a new kind needs its check before that.
 */
function readProduct(posted: ProductSalesOrder): Partial<Line> & Pick<Line, 'fares'> {
  const { AirTicket, Insurance, RentCar, TravelProduct } = posted
  if (AirTicket)
    return {
      flight: { segments: AirTicket.TicketDetails.map(toSegment), rule: posted.PSOTicket?.EI ?? '', tickets: [] },
      fares: AirTicket.TicketExpenses.map(toFare),
    }
  if (posted.Train) return readTrain(posted)
  if (posted.Hotel) return readHotel(posted)
  if (Insurance) {
    const { PSOInsurance, InsuranceExpenses } = Insurance
    return {
      insurance: {
        product: PSOInsurance.ProductName,
        plan: PSOInsurance.InsurancePlanName,
        company: PSOInsurance.InsuranceCompanyName || PSOInsurance.InsuranceCompanyCode,
        from: readTime(PSOInsurance.EffectiveStart),
        until: readTime(PSOInsurance.EffectiveEnd),
        price: fen(PSOInsurance.AdultPrice),
      },
      fares: InsuranceExpenses.map((expense) => ({
        ...fare(expense.Qty, fen(expense.UnitPrice), 0, fen(expense.TotalAmount)),
        type: expense.PassengerTypeCode,
      })),
    }
  }
  if (RentCar) {
    // The zero below keeps Math.max from giving -Infinity when no car is offered. Offers of 30 and
    // 45 make the fare 4500 fen.
    const { PSOCarRentals } = RentCar
    // Every offer is called; until a driver takes one, the dearest counts.
    const dearest = Math.max(0, ...PSOCarRentals.map(({ UnitPrice }) => fen(UnitPrice)))
    return {
      car: { offers: PSOCarRentals, ride: '', pickUp: readTime(PSOCarRentals[0]?.PickUpDate) },
      fares: [fare(1, dearest, 0, dearest)],
    }
  }
  // A difference in price names only its day and its price.
  const units = (TravelProduct?.PSOTravelProducts ?? []).map((unit) => ({
    ...unit,
    ProductName: unit.ProductName ?? '预约差价',
    EndDate: unit.EndDate ?? unit.StartDate,
  }))
  // The units are merged into one span, from the earliest start to the latest end. An expense
  // without a total gets quantity times unit price: 2 at 80 come to 16000 fen. The fee is taken
  // from the first expense of the first unit.
  return {
    travel: {
      units,
      from: Math.min(...units.map(({ StartDate }) => readTime(StartDate))),
      until: Math.max(...units.map(({ EndDate }) => readTime(EndDate))),
      fee: fen(units[0]?.TravelProductExpenses[0]?.ExtraFee),
    },
    fares: units.flatMap(({ TravelProductExpenses }) =>
      TravelProductExpenses.map(({ Qty, UnitPrice, TotalAmount }) =>
        fare(Qty, fen(UnitPrice), 0, fen(TotalAmount ?? Qty * UnitPrice)),
      ),
    ),
  }
}

/** Whoever pays first is the traveller; accounts, monthly and authorised payment are the company's. */
export const isCompanyPaid = ({ method, settlement }: Line['payment']): boolean =>
  method === PaymentMethod.Monthly || settlement === SettlementType.CashAccount

/**
 * Gives the indexes of those whom a line is for. It needs the order's travellers to be filled in
 * already, since they are the limit on what may be named.
 */
function travellersOf(posted: ProductSalesOrder, order: Order): number[] {
  const { Insurance, Hotel, RentCar, TravelProduct } = posted
  // The first list present wins, also when it is empty. Cars and travel products are judged by
  // their first entry alone.
  const indexes =
    posted.PSOPassengers?.map(({ PassengerIndex }) => PassengerIndex) ??
    Insurance?.InsuranceDetails.map(({ PassengerIndex }) => PassengerIndex) ??
    RentCar?.PSOCarRentals[0]?.CarRentalDetails.map(({ PassengerIndex }) => PassengerIndex) ??
    TravelProduct?.PSOTravelProducts[0]?.TravelProductDetails.map(({ PassengerIndex }) => PassengerIndex)
  const all = order.travellers.map(({ index }) => index)
  // An empty or missing list means everyone on the order, and so does a hotel. Repeated and
  // unknown indexes are dropped: 0, 0, 5 for travellers 0 and 1 leaves just 0.
  return indexes?.length && !Hotel ? [...new Set(indexes)].filter((index) => all.includes(index)) : all
}

/**
 * Reads one posted product into a line. Company share and levels start out empty: readOrder fills
 * in the share, while levels come with the approval.
 */
export function readLine(world: World, order: Order, posted: ProductSalesOrder): Line {
  const id = world.next('line', 3_800_001)
  const product = readProduct(posted)
  const ticket = posted.PSOTicket
  // Service items are posted beside the ticket and are added to its total below.
  const services = (posted.AirTicket?.ServiceItemFees ?? []).reduce((sum, { Amount }) => sum + fen(Amount), 0)
  // A car's amount comes from the dearest offer, not from the posted total. Other products leave
  // this undefined, and even a zero is kept because the fallback uses ??.
  const dearest = product.car && product.fares[0]?.total
  // The line's own guid and the one that it follows are both put in lower case, so they can be
  // compared directly. The product is spread last and brings the fares. Flights and trains without
  // a posted locator get one hashed from the line id, which stays the same for that id.
  return {
    id,
    guid: posted.ID?.toLowerCase() || hashGuid('line', id),
    number: String(id),
    kind: posted.PSOTypeID ?? OrderKind.First,
    category: posted.ProductCategoryID,
    channel: posted.SubProductCategoryID ?? 0,
    mode: posted.BusinessModeID ?? 0,
    follows: posted.PSORelated?.OriginalID?.toLowerCase() ?? '',
    made: world.now,
    status: posted.CustomerDocStatusID,
    history: [],
    due: null,
    travellers: travellersOf(posted, order),
    payment: { method: posted.PaymentMethodID, settlement: posted.SettlementTypeID },
    amount: dearest ?? fen(posted.TotalAmount) + services,
    companyShare: 0,
    paid: 0,
    breach: ticket?.IsContrPolicy ? { reason: ticket.ContrReason ?? '', content: ticket.ContrContent ?? '' } : null,
    bookReason: ticket?.BookReason ?? '',
    purpose: posted.TravelPurpose ?? '',
    isPublic: posted.TravelNatureCode !== 'Private',
    costCentre: { id: ticket?.CostCenterID ?? null, name: ticket?.CostCenterInfo ?? '' },
    policy: ticket?.TravelPolicyID ?? null,
    payUntil: ticket?.PaymentTimeLimit ? timeOr(ticket.PaymentTimeLimit, world.now) : null,
    issueUntil: null,
    levels: [],
    locator: posted.PNR || (product.flight || product.train ? hashCode(6, 'locator', id) : ''),
    agency: posted.GDSCode ?? '',
    invoice: '',
    posted,
    ...product,
  }
}

function readTraveller(
  world: World,
  posted: SaleOrderPassenger | ContactPassenger,
  place: number,
  order: string,
): Traveller {
  // The code may be that of one of the world's persons or of an outside traveller. A typed guest
  // has neither, and then only the posted values count.
  const code = posted.PassengerCode ?? ''
  // Flows differ in how they post sex and phone: the person's own record knows.
  const known = world.findPerson(code) ?? world.outsideTravellers.get(code)
  // An index of zero is valid and is kept; the place in the list counts only where none was
  // posted.
  const index = posted.Index ?? place
  // Precedence differs by field: the record wins for sex and birthday, but what was posted wins
  // for nationality and phone. The two kinds of record keep phones differently, hence the check
  // for the field.
  return {
    index,
    guid: hashGuid('traveller', order, index),
    code,
    name: posted.PassengerName,
    type: posted.PassengerTypeCode ?? 'ADT',
    isFemale: known?.isFemale ?? [0, '0', 'F', 'Female', '女'].includes(posted.Sex ?? ''),
    birthday: known?.birthday ?? posted.Birthday?.slice(0, 10) ?? '',
    nationality: posted.Nation ?? known?.nationality ?? 'CN',
    documentType: posted.CertTypeCode ?? 'ID',
    documentNumber: posted.CertNr ?? '',
    documentUntil: posted.CertValid ?? '',
    phone: posted.ContactMobile || (known && ('phone' in known ? known.phone : known.contacts[0]?.value)) || '',
  }
}

/** Takes an amount off the lines, one after the other, and says how much of it falls on each. */
function spread(lines: Line[], amount: Fen, take: (line: Line, part: Fen) => void): void {
  // An amount of 400 over lines of 300 and 500 gives parts of 300 and 100. Once the rest is used
  // up, take still runs for the remaining lines with a part of zero, and readOrder relies on that.
  let rest = amount
  for (const line of lines) {
    const part = Math.min(rest, line.amount)
    take(line, part)
    rest -= part
  }
}

export function readOrder(world: World, booker: Person, posted: SaleOrder): Order {
  // The id also picks the adviser by its remainder: 2700001 with three advisers gives index 1.
  // Without advisers the divisor becomes 1 and the adviser stays empty.
  const id = world.next('order', 2_700_001)
  const number = String(id)
  const lines = posted.ProductSalesOrders ?? []
  const contact = posted.CustContactInfo
  // Lines stay empty for now, because readLine needs this object with its travellers. Coupons and
  // cost shares are posted per product but are gathered here for the whole order.
  const order: Order = {
    id,
    number,
    booker: booker.userCode,
    company: booker.company,
    payingCompany: posted.PayCompanyCode || booker.company,
    application: posted.RecordID || '',
    made: world.now,
    contact: {
      name: contact?.ContactPerson || posted.ContactPerson || booker.name,
      mobile: contact?.ContactMobile || posted.ContactMobile || booker.phone,
      email: contact?.ContactEmail || posted.ContactEmail || booker.email,
    },
    remark: posted.Remark ?? '',
    travellers: (posted.Passengers ?? []).map((passenger, place) => readTraveller(world, passenger, place, number)),
    lines: [],
    coupons: lines.flatMap(({ SalesOrderAdvanceCashCoupons }) =>
      (SalesOrderAdvanceCashCoupons ?? []).map((coupon) => ({
        code: coupon.CashCouponNr,
        amount: fen(coupon.CashCouponAmount),
      })),
    ),
    costShares: lines.flatMap(({ PSOCostCenters }) =>
      (PSOCostCenters ?? []).map((share) => ({
        centre: share.CostCenterInfo ?? '',
        amount: fen(share.Amount),
        percentage: share.Percentage ?? 0,
      })),
    ),
    approvalStatus: posted.CustomerApproveStatusID,
    levels: [],
    messages: [],
    saleMode: posted.SaleModeID ?? SaleMode.Ordinary,
    groupNumber: posted.BookingOrderNr ?? '',
    adviser: world.advisers[id % (world.advisers.length || 1)]?.userCode ?? '',
  }
  order.lines = lines.map((line) => readLine(world, order, line))
  // Coupons of all products form one sum, which is taken from the lines in their order and not
  // from the product on which a coupon was posted.
  const discount = order.coupons.reduce((sum, { amount }) => sum + amount, 0)
  spread(order.lines, discount, (line, part) => {
    line.amount -= part
  })
  // A negative private amount counts as zero, so it cannot raise what the company pays.
  const ownShare = lines.reduce((sum, { PrivateAmount }) => sum + Math.max(0, fen(PrivateAmount)), 0)
  // Only lines that the company pays take part; the others keep a company share of zero.
  spread(
    order.lines.filter(({ payment }) => isCompanyPaid(payment)),
    ownShare,
    (line, part) => {
      // With lines of 1000 and 500 and a private share of 1200, the parts are 1000 and 200, and
      // the company pays 0 and 300. A part of zero leaves it the full amount. This has to follow
      // the coupons, or the company would be charged for the discount.
      line.companyShare = line.amount - part
    },
  )
  return order
}
