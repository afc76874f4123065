import type {
  ProductSalesOrder,
  PSOTicket,
  SaleOrder,
  SaleOrderPassenger,
  TicketDetail,
} from '~/services/methods/salesOrderRequest'
import { chinaDay, chinaTime, dayStart, HOUR, MINUTE } from '../clock'
import { hashGuid } from '../hash'
import { toPassengerType } from '../people'
import type { OutsideTraveller, Person, World } from '../world'

// Bookings as a client posts them, short enough to write sixty.

export type Payment = 'now' | 'month' | 'account'
const pairs = { now: [1, 11], month: [5, 11], account: [1, 8] } as const

export interface LineOptions {
  payment?: Payment
  isPrivate?: boolean
  /** The reason that was given for a breach of the policy. */
  breach?: string
  /** Places in the list of travellers. */
  travellers?: number[]
}

function common(category: number, amount: number, options: LineOptions): ProductSalesOrder {
  const { payment = 'now', isPrivate = false, breach, travellers } = options
  const [method, settlement] = pairs[payment]
  const ticket: PSOTicket = {
    IsContrPolicy: Boolean(breach),
    ContrReason: breach ?? null,
    ContrContent: breach ? '超出差旅标准' : null,
    CostCenterID: 2,
    CostCenterInfo: '华南销售费用',
    EI: '退票费按起飞前时间收取20%至80%；改签费按起飞前时间收取10%至50%。',
  }
  return {
    CustomerDocStatusID: 1,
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
    GDSCode: '1E',
  }
}

/** "SZX-SHA MU5331 08:30 2:20": places, flight, take-off and duration. */
export type FlightText = `${string}-${string} ${string} ${string} ${string}`

/** Flights on days from today on; several texts a day make a connection. */
export function flight(
  world: World,
  days: [day: number, ...flights: FlightText[]][],
  price: number,
  options: LineOptions & { children?: number; adults?: number; category?: 8 | 9; cabin?: string } = {},
): ProductSalesOrder {
  const { children = 0, adults = options.travellers?.length ?? 1, category = 8, cabin = 'Y' } = options
  const quantity = days.flatMap(([, ...flights]) => flights).length
  let number = 0
  const details = days.flatMap(([day, ...flights], direction) =>
    flights.map((text, place): TicketDetail => {
      const [route = '', name = '', start = '', duration = ''] = text.split(' ')
      const [from = '', to = ''] = route.split('-')
      const minutes = (clock: string) => Number(clock.split(':')[0]) * 60 + Number(clock.split(':')[1])
      const off = dayStart(world.now, day) + minutes(start) * MINUTE
      number += 1
      return {
        Action: 1,
        SegmentNr: number,
        SegmentQty: quantity,
        Direction: direction + 1,
        DirectionSeqNr: place + 1,
        FlightTypeID: flights.length > 1 ? 2 : 1,
        OriginDate: chinaDay(off),
        MarketingAirline: name.slice(0, 2),
        FlightNr: name.slice(2),
        CabinClass: cabin,
        CabinCode: cabin,
        DepartureAirport: from,
        TakeOffDate: chinaTime(off),
        ArrivalAirport: to,
        ArrivalDate: chinaTime(off + minutes(duration) * MINUTE),
        AirEquipmentType: category === 8 ? '320' : '789',
        TicktPrice: price,
        CurrencyID: 4,
      }
    }),
  )
  const tax = category === 8 ? 50 * days.length : 486
  const expense = (type: 'ADT' | 'CHD', count: number, ticket: number) => ({
    Action: 1 as const,
    PassengerTypeCode: type,
    TicketPrice: ticket,
    Tax: tax,
    OtherFee: 10,
    ExtraFee: 0,
    RefundTicketFee: 0,
    PassengerQty: count,
    TotalAmount: (ticket + tax + 10) * count,
    CurrencyID: 4,
  })
  const expenses = [expense('ADT', adults, price), expense('CHD', children, Math.round(price / 2))].filter(
    ({ PassengerQty }) => PassengerQty > 0,
  )
  return {
    ...common(
      category,
      expenses.reduce((sum, { TotalAmount }) => sum + TotalAmount, 0),
      options,
    ),
    ID: hashGuid('posted', world.next('posted')),
    AirTicket: { TicketDetails: details, TicketExpenses: expenses },
    PSOQuotePrices: [
      { Action: 1, DisplayType: 'ADT', Discount: 7.5, TicketPrice: price, FullTickPrice: price, CurrencyID: 4 },
    ],
  }
}

/** "G80 深圳北-北京西 09:00 8:20 二等座" */
export function train(
  world: World,
  day: number,
  texts: string[],
  price: number,
  options: LineOptions & { adults?: number; grabbing?: boolean; channel?: 907 | 908 } = {},
): ProductSalesOrder {
  const { adults = options.travellers?.length ?? 1, grabbing = false, channel = 908 } = options
  const details = texts.map((text, index) => {
    const [number = '', route = '', start = '', duration = '', seat = ''] = text.split(' ')
    const [from = '', to = ''] = route.split('-')
    const minutes = (clock: string) => Number(clock.split(':')[0]) * 60 + Number(clock.split(':')[1])
    const off = dayStart(world.now, day) + minutes(start) * MINUTE
    const city = (station: string) => station.replace(/[东南西北]$/, '')
    return {
      RouteName: `${from}-${to}`,
      SegmentNr: index + 1,
      SegmentQty: texts.length,
      OriginDate: chinaDay(off),
      TrainNr: number,
      CabinClass: seat,
      DepartureCity: city(from),
      DepartureTrainStationCode: '',
      DepartureTrainStationName: from,
      DepartureDate: chinaTime(off),
      ArrivalCity: city(to),
      ArrivalTrainStationCode: '',
      ArrivalTrainStationName: to,
      ArrivalDate: chinaTime(off + minutes(duration) * MINUTE),
      ElapsedTime: minutes(duration),
      Direction: 1 as const,
      DisplayOrder: 0 as const,
      TicketPrice: price / texts.length,
    }
  })
  const total = (price + 5) * adults
  const first = details[0]
  return {
    ...common(3, total, options),
    SubProductCategoryID: channel,
    BusinessModeID: grabbing ? 5 : undefined,
    PSOPurchaseOrder: grabbing
      ? {
          Action: 1,
          RawData: JSON.stringify(
            details.map(({ OriginDate, TrainNr, CabinClass }) => ({ OriginDate, TrainNr, CabinClass })),
          ),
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

export function hotel(
  world: World,
  [day, nights]: [day: number, nights: number],
  place: { id: string; name: string; address: string; city_code: string; city: string },
  price: number,
  options: LineOptions & { rooms?: string[][] } = {},
): ProductSalesOrder {
  const { rooms = [['']] } = options
  const from = dayStart(world.now, day)
  const days = Array.from({ length: nights }, (_, night) => chinaDay(dayStart(from, night)))
  const total = price * nights * rooms.length
  const room = { RoomTypeCode: 'R1', RoomTypeName: '高级大床房', RoomQty: rooms.length, DayQty: nights }
  return {
    ...common(2, total, options),
    Hotel: {
      PSOHotel: {
        CityCode: place.city_code,
        CityName: place.city,
        HotelCode: place.id,
        HotelCName: place.name,
        HotelAddress: place.address,
        HotelTel: '0755-26001000',
        CheckInDate: chinaTime(from + 14 * HOUR),
        CheckOutDate: chinaTime(dayStart(from, nights) + 12 * HOUR),
        ArriveInDate: null,
        HotelRoomTypes: [
          {
            ...room,
            RoomPrice: price,
            TotalAmount: total,
            RoomPassengers: rooms.map((names, index) => ({
              RoomNr: String(index + 1),
              HotelPassengers: names.map((name) => ({ PassengerName: name })),
            })),
          },
        ],
      },
      HotelDetails: rooms.map((names) => ({
        ...room,
        BreakfastQty: 1,
        DisplayPassengerName: names.join(','),
        ADTQty: names.length,
        CHDQty: 0,
        HotelSubDetails: days.map((InDate) => ({ InDate, RoomPrice: price, ServiceFee: 0, TotalAmount: price })),
        HotelPassengerDetails: [],
      })),
      HotelExpenses: [{ ...room, RoomPrice: price * nights, TotalAmount: total }],
    },
  }
}

export function insurance(
  flightLine: ProductSalesOrder,
  price: number,
  { travellers = [0], payment }: LineOptions = {},
): ProductSalesOrder {
  const first = flightLine.AirTicket?.TicketDetails[0]
  const last = flightLine.AirTicket?.TicketDetails.at(-1)
  return {
    ...common(4, price * travellers.length, { payment }),
    PSOTypeID: 6,
    PSOPassengers: undefined,
    PSORelated: { Action: 1, OriginalID: flightLine.ID ?? '' },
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

function toTraveller(person: Person | OutsideTraveller, index: number): SaleOrderPassenger {
  const document = person.documents[0]
  const hasChineseName = document?.type === 'ID'
  return {
    PassengerCode: 'personCode' in person ? person.personCode : person.code,
    PassengerName: hasChineseName ? person.name : `${person.lastNameEn}/${person.firstNameEn}`,
    CertTypeCode: document?.type,
    CertNr: document?.number,
    Birthday: person.birthday,
    PassengerTypeCode: toPassengerType(person.birthday),
    Index: index,
    Nation: person.nationality,
  }
}

export const sale = (
  world: World,
  travellers: (Person | OutsideTraveller)[],
  lines: ProductSalesOrder[],
  more: Partial<SaleOrder> = {},
): SaleOrder => ({
  BookerID: '',
  BookerName: '',
  CompanyCode: 'C01',
  CustomerApproveStatusID: 0,
  OrderDate: chinaTime(world.now),
  TotalAmount: 0,
  Passengers: travellers.map(toTraveller),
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
  const place = (Address: string, shift: number) => ({
    Latitude: 22.54 + shift,
    Longitude: 113.95 + shift,
    Address,
    AddressDetail: `深圳市南山区${Address}`,
    CityName: '深圳',
  })
  const mark = `${id}-1`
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
    ...common(809, price, options),
    CustomerDocStatusID: 21,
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
  world: World,
  day: number,
  [code, name]: [code: string, name: string],
  price: number,
  options: LineOptions & { count?: number } = {},
): ProductSalesOrder {
  const { count = 1 } = options
  const date = chinaTime(dayStart(world.now, day))
  const expense = { CurrencyID: 4 as const, Qty: count, UnitPrice: price, TotalAmount: price * count }
  return {
    ...common(796, price * count, options),
    TravelProduct: {
      PSOTravelProducts: [
        {
          ProductName: name,
          ProductCode: code,
          ProductTypeID: 1,
          StartDate: date,
          EndDate: date,
          PPSalesUnitCode: `${code}-1`,
          PPSalesUnitDisplayName: '成人票',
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
