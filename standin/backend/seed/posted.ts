/*
 * Builds the order lines that a client would post for flights, trains, hotels, insurance, rides
 * and tours, and wraps them into one sale. Each builder spreads the shared fields from common
 * first and then sets or overrides its own. Passenger indexes in the lines are places in the
 * traveller list that is later given to sale, so both must use the same order. Insurance is built
 * from a finished flight line and refers to its ID. Flights and rides draw numbers from counters
 * in the world, and a ride also stores the estimate it was booked from.
 */
import type {
  ProductSalesOrder,
  PSOTicket,
  SaleOrder,
  SaleOrderPassenger,
  TicketDetail,
} from '~/services/methods/salesOrderRequest'
import { ApproveStatus } from '../../../src/services/codes/approvals'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { BusinessMode, FlightRoute, OrderKind } from '../../../src/services/codes/orderKinds'
import { PaymentMethod, SettlementType } from '../../../src/services/codes/payments'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { RecordAction } from '../../../src/services/codes/recordActions'
import { TrainBuyWay } from '../../../src/services/codes/trainSeats'
import { table } from '../data/tables'
import { findTour, leadingUnit, type Tour } from '../data/tours'
import { feeOf } from '../offers/fareRules'
import { type Fare, fareKey, isInternational, taxOf } from '../offers/fares'
import { averageOf, phoneOf, type RoomRate, totalOf } from '../offers/hotels'
import { destinationCode, localTime } from '../offers/places'
import { cityOfStation } from '../offers/timetable'
import { type SeatOffer, seatNames, type TrainOffer } from '../offers/trains'
import { toPassengerType } from '../rules/people'
import type { Time } from '../values/clock'
import { chinaDay, chinaTime, dayStart, HOUR, MINUTE, readTime } from '../values/clock'
import { hashGuid } from '../values/hash'
import type { OutsideTraveller, Person, World } from '../world/World'

// Offers as a client posts them when it books.

export type Payment = 'now' | 'month' | 'account'
/**
 * Paying from the account uses the same method as paying now; only the settlement type tells the
 * two apart.
 */
const pairs = {
  now: [PaymentMethod.Now, SettlementType.Ordinary],
  month: [PaymentMethod.Monthly, SettlementType.Ordinary],
  account: [PaymentMethod.Now, SettlementType.CashAccount],
} as const

/**
 * Passed through to common by the builders. Payment defaults to paying now and the trip to a
 * business one, so only departures from that need to be given.
 */
export interface LineOptions {
  payment?: Payment
  isPrivate?: boolean
  /** Places in the list of travellers. */
  travellers?: number[]
  /** Policy, cost centre and what was broken of the policy. */
  ticket?: PSOTicket
}

/**
 * The amount is taken as given, so each builder has to work out its total first. Without
 * travellers PSOPassengers stays undefined instead of becoming an empty list. Callers must spread
 * the result before their own fields, or the defaults here would replace, for example, the status
 * that ride sets.
 */
function common(category: number, amount: number, options: LineOptions): ProductSalesOrder {
  const { payment = 'now', isPrivate = false, travellers, ticket } = options
  const [method, settlement] = pairs[payment]
  return {
    CustomerDocStatusID: OrderStatus.Submitted,
    ProductCategoryID: category,
    PaymentMethodID: method,
    SettlementTypeID: settlement,
    TotalAmount: amount,
    CompanyCode: 'C01',
    CurrencyID: 4,
    TravelNatureCode: isPrivate ? 'Private' : 'Public',
    TravelPurpose: isPrivate ? null : '拜访客户',
    PSOTicket: ticket,
    PSOPassengers: travellers?.map((index) => ({ PassengerIndex: index })),
  }
}

const TICKETING_FEE = 10

/**
 * Only the first booking letter counts, even when the flights of the trip have different ones, and
 * Y stands in when there is none. A refund fee of null, unlike a fee of 0, selects the text that
 * rules out both refund and change.
 */
function ruleOf({ letters: [letter = 'Y'], adult }: Fare): string {
  const [refund, change] = (['refund', 'change'] as const).map((kind) => feeOf(kind, letter, adult.base, Infinity))
  return refund === null ? '不可退票，不可改期。' : `退票费${refund}元起，改期费${change}元起。`
}

/** All flights of a fare in one line. */
export function flight(
  world: World,
  fare: Fare,
  options: LineOptions & { children?: number; adults?: number } = {},
): ProductSalesOrder {
  // The adult count falls back to the number of travellers, or to 1. When that list includes
  // children, adults must be given too: three travellers with children: 1 would otherwise be
  // priced as three adults and one child.
  const { children = 0, adults = options.travellers?.length ?? 1 } = options
  // A trip is a list of journeys, each a list of flights. The flat list gives the numbering across
  // the whole trip, while the nested one gives direction and place.
  const flights = fare.trip.flat()
  const details = fare.trip.flatMap((journey, direction) =>
    journey.map((each, place): TicketDetail => {
      // Tickets show the clocks of each airport.
      const [off, on] = [localTime(each.off, each.from.city), localTime(each.on, each.to.city)]
      // With two flights out and one back, SegmentNr runs 1, 2, 3, Direction 1, 1, 2 and
      // DirectionSeqNr 1, 2, 1. The lookup with indexOf compares objects, so one flight object
      // must not occur twice in a trip. The price on each segment is the base fare of the whole
      // trip, not a share of it, so these must not be added up.
      return {
        Action: RecordAction.Add,
        SegmentNr: flights.indexOf(each) + 1,
        SegmentQty: flights.length,
        Direction: direction + 1,
        DirectionSeqNr: place + 1,
        FlightTypeID: journey.length > 1 ? FlightRoute.Connecting : FlightRoute.Direct,
        OriginDate: off.slice(0, 10),
        MarketingAirline: each.airline,
        FlightNr: each.number,
        CabinClass: fare.cabin,
        CabinCode: fare.letters[flights.indexOf(each)] ?? fare.cabin,
        DepartureAirport: each.from.code,
        DepartureTerminal: each.fromTerminal,
        TakeOffDate: off,
        ArrivalAirport: each.to.code,
        ArrivalTerminal: each.toTerminal,
        ArrivalDate: on,
        AirEquipmentType: each.aircraft,
        FlightStopovers: each.stop && [{ ArrivalAirport: each.stop.code }],
        TicktPrice: fare.adult.base,
        CurrencyID: 4,
        FQKey: fareKey(fare),
      }
    }),
  )
  // The fee is charged per passenger: a base of 800 and tax of 50 for two adults make (800 + 50 +
  // 10) * 2 = 1720.
  const expense = (type: 'ADT' | 'CHD', count: number, price: Fare['adult']) => ({
    Action: RecordAction.Add,
    PassengerTypeCode: type,
    TicketPrice: price.base,
    Tax: taxOf(price),
    OtherFee: TICKETING_FEE,
    ExtraFee: 0,
    RefundTicketFee: 0,
    PassengerQty: count,
    TotalAmount: (price.base + taxOf(price) + TICKETING_FEE) * count,
    CurrencyID: 4,
  })
  // A passenger type that nobody travels under is left out rather than posted with a quantity of
  // 0.
  const expenses = [expense('ADT', adults, fare.adult), expense('CHD', children, fare.child)].filter(
    ({ PassengerQty }) => PassengerQty > 0,
  )
  const amount = expenses.reduce((sum, { TotalAmount }) => sum + TotalAmount, 0)
  // PSOTicket replaces the one from common, keeping the caller's fields but setting EI from the
  // fare. The ID comes from a counter, so that insurance can point at this very line. The discount
  // is in tenths with one decimal: a share of 0.85 becomes 8.5, and a base of 680 leads back to a
  // full price of 800.
  return {
    ...common(
      isInternational(fare.trip) ? ProductCategory.InternationalFlight : ProductCategory.DomesticFlight,
      amount,
      options,
    ),
    ID: hashGuid('posted', world.next('posted')),
    GDSCode: fare.agency,
    PSOTicket: { ...options.ticket, EI: ruleOf(fare) },
    AirTicket: { TicketDetails: details, TicketExpenses: expenses },
    PSOQuotePrices: [
      {
        Action: RecordAction.Add,
        DisplayType: 'ADT',
        Discount: Math.round(fare.share * 100) / 10,
        TicketPrice: fare.adult.base,
        FullTickPrice: Math.round(fare.adult.base / fare.share),
        CurrencyID: 4,
      },
    ],
  }
}

/**
 * Matches the exact name; a station missing from the table yields an empty code, not an error.
 */
const stationCode = (station: string) => table('stations').find(({ name }) => name === station)?.code ?? ''

/** One train, or two with a transfer between them. */
export function train(
  legs: { offer: TrainOffer; seat: SeatOffer }[],
  options: LineOptions & { adults?: number; grabbing?: boolean } = {},
): ProductSalesOrder {
  const { adults = options.travellers?.length ?? 1, grabbing = false } = options
  // Both legs of a transfer count as direction 1 and are told apart by SegmentNr. ElapsedTime is
  // the riding time of one leg in minutes, without the wait between trains.
  const details = legs.map(({ offer: { train, from, to, off, on }, seat }, index) => ({
    RouteName: `${from.station}-${to.station}`,
    SegmentNr: index + 1,
    SegmentQty: legs.length,
    OriginDate: chinaDay(off),
    TrainNr: train.code,
    CabinClass: seatNames[seat.code],
    DepartureCity: cityOfStation(from.station),
    DepartureTrainStationCode: stationCode(from.station),
    DepartureTrainStationName: from.station,
    DepartureDate: chinaTime(off),
    ArrivalCity: cityOfStation(to.station),
    ArrivalTrainStationCode: stationCode(to.station),
    ArrivalTrainStationName: to.station,
    ArrivalDate: chinaTime(on),
    ElapsedTime: (on - off) / MINUTE,
    Direction: 1 as const,
    DisplayOrder: 0 as const,
    TicketPrice: seat.price,
  }))
  const price = legs.reduce((sum, { seat }) => sum + seat.price, 0)
  // The fee of 5 is due once per passenger, however many legs there are. Legs of 100 and 60 for
  // two adults give (160 + 5) * 2 = 330, of which 320 is the vendor's part.
  const total = (price + 5) * adults
  const first = details[0]
  // A grabbing order carries the same details a second time, as JSON in the purchase order.
  // PSOTrain describes the first leg only, so with a transfer its arrival is the one at the
  // transfer station.
  return {
    ...common(ProductCategory.Train, total, options),
    SubProductCategoryID: TrainBuyWay.Exempt,
    BusinessModeID: grabbing ? BusinessMode.Grabbing : undefined,
    PSOPurchaseOrder: grabbing
      ? {
          Action: RecordAction.Add,
          RawData: JSON.stringify(details),
        }
      : undefined,
    Train: {
      PSOTrain: { CabinClass: first?.CabinClass ?? '', ProductCode: '', ArrivalDate: first?.ArrivalDate ?? '' },
      TrainDetails: details,
      TrainExpenses: [
        {
          PassengerTypeCode: 'ADT',
          TicketPrice: price,
          OtherFee: 5,
          Qty: adults,
          TotalAmount: total,
          CurrencyID: 4,
          VendorTotalAmount: price * adults,
        },
      ],
    },
  }
}

/** A room for each guest. */
export function hotel(rate: RoomRate, guests: string[], options: LineOptions = {}): ProductSalesOrder {
  const { hotel: place, stay, nights, fee, isFeeOnce } = rate
  // The guest count does not enter this total, so the rate passed in must have been priced for as
  // many rooms as there are guests.
  const total = totalOf(rate)
  // Shared by the room type, the details and the expenses, which keeps room and night counts equal
  // in all three.
  const room = {
    RoomTypeCode: place.id + rate.room.name,
    RoomTypeName: rate.room.name,
    RoomQty: guests.length,
    DayQty: nights.length,
  }
  // The stay holds plain days, so the hours are added here: arrival at 14:00 and departure at
  // 12:00. RoomPrice differs by place: an average under the room types, the price of that night in
  // the sub-details, and the sum of all nights for one room in the expenses.
  return {
    ...common(ProductCategory.Hotel, total, options),
    PriceRecord: rate.code,
    Hotel: {
      PSOHotel: {
        CityCode: destinationCode(place.city),
        CityName: place.city.name,
        HotelCode: place.id,
        HotelCName: place.name,
        HotelAddress: place.address,
        HotelTel: phoneOf(place),
        CheckInDate: chinaTime(readTime(stay.in) + 14 * HOUR),
        CheckOutDate: chinaTime(readTime(stay.out) + 12 * HOUR),
        ArriveInDate: null,
        HotelRoomTypes: [
          {
            ...room,
            RoomPrice: averageOf(rate),
            TotalAmount: total,
            RoomPassengers: guests.map((name, index) => ({
              RoomNr: String(index + 1),
              HotelPassengers: [{ PassengerName: name }],
            })),
          },
        ],
      },
      HotelDetails: guests.map((name, guest) => ({
        ...room,
        BreakfastQty: rate.breakfasts,
        DisplayPassengerName: name,
        ADTQty: 1,
        CHDQty: 0,
        HotelSubDetails: nights.map(({ day, price }, night) => {
          // A fee charged once falls on the first guest's first night. With two guests, two nights
          // and a fee of 20 that makes 20 in all, against 80 when it is due per room and night.
          const ServiceFee = isFeeOnce && guest + night > 0 ? 0 : fee
          return { InDate: day, RoomPrice: price, ServiceFee, TotalAmount: price + ServiceFee }
        }),
        HotelPassengerDetails: [],
      })),
      HotelExpenses: [{ ...room, RoomPrice: nights.reduce((sum, { price }) => sum + price, 0), TotalAmount: total }],
    },
  }
}

export function insurance(
  flightLine: ProductSalesOrder,
  price: number,
  { travellers = [0], payment }: LineOptions = {},
): ProductSalesOrder {
  // Cover runs from the first take-off to the last landing, so a return trip is insured for the
  // days in between as well.
  const first = flightLine.AirTicket?.TicketDetails[0]
  const last = flightLine.AirTicket?.TicketDetails.at(-1)
  // Payment is not copied from the flight and falls back to paying now, so a caller that paid for
  // the flight otherwise has to pass it again. The ticket data is taken over from the flight.
  // OriginalID ties the two lines together, which needs a flight line that already has its ID.
  return {
    ...common(ProductCategory.Insurance, price * travellers.length, { payment, ticket: flightLine.PSOTicket }),
    PSOTypeID: OrderKind.Added,
    PSOPassengers: undefined,
    PSORelated: { Action: RecordAction.Add, OriginalID: flightLine.ID ?? '' },
    Insurance: {
      PSOInsurance: {
        PassengerIndex: 0,
        EffectiveStart: first?.TakeOffDate ?? '',
        EffectiveEnd: last?.ArrivalDate ?? '',
        ProductCode: 'AIR30',
        ProductName: '航空意外险',
        InsurancePlanCode: 'A',
        InsurancePlanName: '基础版',
        InsuranceCompanyCode: 'ANHE',
        InsuranceCompanyName: '安禾财产保险',
        AdultPrice: price,
        VendorInsuranceProductCode: 'AIR30',
        VendorInsurancePlanCode: 'A',
      },
      InsuranceDetails: travellers.map((index) => ({
        PassengerIndex: index,
        DisplayOrder: 0,
        InsuranceFlightDetails: [],
      })),
      InsuranceExpenses: [
        {
          PassengerTypeCode: 'ADT',
          UnitPrice: price,
          Qty: travellers.length,
          TotalAmount: price * travellers.length,
          CurrencyID: 4,
          DisplayOrder: 0,
          VendorUnitPrice: price,
          VendorExtraFee: 0,
          VendorTotalAmount: price * travellers.length,
          OTVendorUnitPrice: price,
          OTVendorExtraFee: 0,
          OTVendorTotalAmount: price * travellers.length,
        },
      ],
    },
  }
}

/**
 * The first document decides how the name is written: the Chinese name with an identity card,
 * otherwise surname/given name in Latin letters. Someone without documents, like account 06, also
 * gets the Latin form, with certificate type and number undefined.
 */
function toTraveller(world: World, person: Person | OutsideTraveller, index: number): SaleOrderPassenger {
  const document = person.documents[0]
  const hasChineseName = document?.type === 'ID'
  return {
    PassengerCode: 'personCode' in person ? person.personCode : person.code,
    PassengerName: hasChineseName ? person.name : `${person.lastNameEn}/${person.firstNameEn}`,
    CertTypeCode: document?.type,
    CertNr: document?.number,
    Birthday: person.birthday,
    PassengerTypeCode: toPassengerType(person.birthday, world.now),
    Index: index,
    Nation: person.nationality,
  }
}

/**
 * Index is the place in travellers, which is what PassengerIndex in the lines refers to. The total
 * stays 0 and the booker empty unless more sets them; it is spread last and so overrides any
 * default.
 */
export const sale = (
  world: World,
  travellers: (Person | OutsideTraveller)[],
  lines: ProductSalesOrder[],
  more: Partial<SaleOrder> = {},
): SaleOrder => ({
  BookerID: '',
  BookerName: '',
  CompanyCode: 'C01',
  CustomerApproveStatusID: ApproveStatus.NotNeeded,
  OrderDate: chinaTime(world.now),
  TotalAmount: 0,
  Passengers: travellers.map((traveller, index) => toTraveller(world, traveller, index)),
  ProductSalesOrders: lines,
  SalesOrderRawData: { LatestStatusID: 3 },
  OfficeCode: 'QEL001',
  StaffCode: '',
  UserCode: '',
  SourceTypeID: 11,
  ...more,
})

export function ride(
  world: World,
  [from, to]: [from: string, to: string],
  price: number,
  options: LineOptions = {},
): ProductSalesOrder {
  const id = `E${world.next('estimate', 500_001)}`
  // The addresses only change the text; the coordinates are fixed, with the destination shifted by
  // 0.05 degrees both ways.
  const place = (Address: string, shift: number) => ({
    Latitude: 22.54 + shift,
    Longitude: 113.95 + shift,
    Address,
    AddressDetail: `深圳市南山区${Address}`,
    CityName: '深圳',
  })
  const mark = `${id}-1`
  // The estimate has to be in the world because the line refers to it twice, by id in PNR and by
  // mark in ExpenseCode. Its price is in hundredths, while the line uses whole units: 35 is stored
  // as 3500.
  world.estimates.set(id, {
    id,
    isLater: false,
    useTime: world.now,
    from: place(from, 0),
    to: place(to, 0.05),
    metres: 12_600,
    minutes: 28,
    offers: [{ mark, supplier: '1', supplierName: '澜途出行', vehicle: '经济型', price: price * 100 }],
  })
  return {
    ...common(ProductCategory.Ride, price, options),
    CustomerDocStatusID: OrderStatus.AwaitingSeat,
    PNR: id,
    PublicAmount: options.payment === 'month' ? 100 : 0,
    RentCar: {
      PSOCarRentals: [
        {
          BrandName: '澜途出行',
          ExpenseCode: mark,
          NumberOfPeople: 1,
          PickUpModeID: 2,
          PickUpDate: chinaTime(world.now),
          PickUpCityCode: 'CNSZX',
          PickUpLocation: from,
          ReturnCityCode: 'CNSZX',
          ReturnLocation: to,
          UnitPrice: price,
          UseCarTypeID: 1,
          ProductName: '经济型',
          CarRentalExpenses: [{ Qty: 1, UnitPrice: price, TotalAmount: price, CurrencyID: 4, ExtraFee: 0 }],
          CarRentalDetails: [{ PassengerIndex: 0 }],
        },
      ],
    },
  }
}

export function travel(
  day: Time,
  code: string,
  price: number,
  options: LineOptions & { count?: number } = {},
): ProductSalesOrder {
  const { count = 1 } = options
  // The cast hides a missing tour from the type checker, so the code must be one that findTour
  // knows; otherwise reading the name below throws.
  const tour = findTour(code) as Tour
  // Start and end are the same midnight, so a time of day in the argument is dropped.
  const date = chinaTime(dayStart(day))
  const expense = { CurrencyID: 4 as const, Qty: count, UnitPrice: price, TotalAmount: price * count }
  return {
    ...common(ProductCategory.Tour, price * count, options),
    TravelProduct: {
      PSOTravelProducts: [
        {
          ProductName: tour.name,
          ProductCode: code,
          ProductTypeID: 1,
          StartDate: date,
          EndDate: date,
          PPSalesUnitCode: leadingUnit(tour).code,
          PPSalesUnitDisplayName: leadingUnit(tour).name,
          SKUnitCode: '',
          PassengerInfoOption: 1,
          TravelProductDetails: [{ PassengerIndex: 0, Status: -1 }],
          TravelProductExpenses: [
            {
              ...expense,
              VendorUnitPrice: price,
              VendorTotalAmount: price * count,
              OTVendorUnitPrice: price,
              OTVendorTotalAmount: price * count,
            },
          ],
        },
      ],
    },
  }
}
