/*
 * Turns journeys and fares into the replies about flights: rows of the list, cabin prices, the
 * verified price and the offers for a change. Rows and cabin prices are built straight from a
 * fare; toReshopFlight then rearranges those finished replies instead of starting from the fare
 * again, so renaming a field in them affects it as well. Times at an airport are written by the
 * clock of its own city, while durations come from the absolute times.
 */
import type {
  BreachPolicyItem,
  CabinPrice,
  FareBrand,
  FarePricing,
  FlightLeg,
  FlightPlace,
  FlightSegment,
  ReshopFlight,
  VerifiedPrice,
} from '~/services/methods/flights'
import { agencies } from '../data/products'
import { table } from '../data/tables'
import { briefRule, fareId, penaltyOf } from '../offers/fareRules'
import { cabinNames, type Fare, fareKey, GDS, type Price, taxOf, totalOf, vendorCode } from '../offers/fares'
import { durationOf, type Journey, journeyCode, lastOf } from '../offers/journeys'
import { type Airport, kilometres, localTime, nameInCity, offsetOf } from '../offers/places'
import { aircraftLabel, airlineName, type Flight } from '../offers/schedule'
import { MINUTE } from '../values/clock'
import { hashBetween } from '../values/hash'

const continents: Record<string, string> = {
  AS: '亚洲',
  EU: '欧洲',
  AF: '非洲',
  NA: '北美洲',
  SA: '南美洲',
  OC: '大洋洲',
}
const countryNames = new Map(table('countries').map(({ code, name_en }) => [code, name_en]))

/**
 * The offset is asked for at the given time, since a city's may change over the year. It is
 * divided by 60 and sent as text: 480 becomes "8" and 330 becomes "5.5".
 */
const toFlightPlace = ({ code, name, nameEn, city }: Airport, time: number): FlightPlace => ({
  airportCode: code,
  airportNameCn: nameInCity(name, city),
  airportNameEn: nameEn,
  cityCode: city.code,
  cityIataCode: city.code,
  cityNameCn: city.name,
  cityNameEn: city.nameEn,
  countryCode: city.countryCode,
  countryNameCn: city.country,
  countryNameEn: countryNames.get(city.countryCode) ?? '',
  continentCode: city.continent,
  continentNameCn: continents[city.continent] ?? '',
  timeZone: String(offsetOf(city, time) / 60),
})

const hours = (duration: number) => Math.floor(duration / (60 * MINUTE))
/**
 * Neither padded nor rounded: 125 minutes come out as "2h5m", and a duration that is not in whole
 * minutes would show a fraction.
 */
const minutes = (duration: number) => (duration / MINUTE) % 60
const inWords = (duration: number) => `${hours(duration)}h${minutes(duration)}m`

/**
 * `place` counts flights over the whole trip, not within one journey, because it picks the booking
 * letter from fare.letters. A place without a letter gives an empty text.
 */
function toLeg(flight: Flight, fare: Fare, place: number): FlightLeg {
  const { from, to, off, on, stop, airline, aircraft } = flight
  return {
    DepartureInfo: toFlightPlace(from, off),
    ArrivalInfo: toFlightPlace(to, on),
    Departure: from.code,
    Arrival: to.code,
    DepartureDate: localTime(off, from.city),
    ArrivalDate: localTime(on, to.city),
    DepartureTerminal: flight.fromTerminal,
    ArrivalTerminal: flight.toTerminal,
    MarketingAirline: airline,
    MarketingAirlineName: airlineName(airline),
    OperatingAirline: airline,
    OperatingAirlineCode: airline,
    OperatingAirlineName: airlineName(airline),
    FlightNumber: flight.number,
    Equipment: aircraft,
    EquipmentInfo: { label: aircraftLabel(aircraft) },
    StopQuantity: stop ? 1 : 0,
    StopAirport: stop?.code ?? '',
    StopSites: stop ? [{ AirportInfo: toFlightPlace(stop, off) }] : [],
    ElapsedTime: inWords(on - off),
    Cabin: fare.cabin,
    FlightCOS: fare.letters[place] ?? '',
    Seats: fare.seats,
  }
}

/** A row of the list at its cheapest fare; `more` is what the legs still to be chosen cost at least. */
export function toSegment(journey: Journey, fare: Fare, more: Price = { base: 0, taxes: [] }): FlightSegment {
  const [first] = journey
  const last = lastOf(journey)
  // What is still to be chosen is added to base and tax separately: a base of 1000 with 400 more
  // and taxes of 50 and 20 make 1400 + 70 = 1470.
  const [base, tax] = [fare.adult.base + more.base, taxOf(fare.adult) + taxOf(more)]
  // Where the journey begins within the trip: if the outbound has two flights, the return starts
  // at 2 and its legs take letters 2 and 3. The search is by identity, so the journey must hold
  // the same flight objects as fare.trip; otherwise the place is -1 and the letters shift.
  const place = fare.trip.flat().indexOf(first)
  // Kilometres are summed leg by leg, so a connection counts its detour; 1000 of them are sent as
  // 621 miles.
  const length = journey.reduce((sum, { from, to }) => sum + kilometres(from, to), 0)
  return {
    SegmentCode: journeyCode(journey),
    Agency: fare.agency,
    BasePrice: base,
    Tax: tax,
    TotalPrice: base + tax,
    Departure: first.from.code,
    Arrival: last.to.code,
    DepartureDate: localTime(first.off, first.from.city),
    NumberOfStops: journey.length - 1,
    Route: [first.from, ...journey.map(({ to }) => to)].map(({ code }) => code).join('-'),
    TotalMiles: Math.round(length * 0.621),
    TotalFlightTime: `${hours(durationOf(journey))}:${minutes(durationOf(journey))}`,
    HasQuickTicket: first.fate === undefined,
    MaxAgencyFee: 0,
    MaxEncourageFee: 0,
    MaxBonusPoints: 0,
    Flights: journey.map((flight, index) => toLeg(flight, fare, place + index)),
  }
}

/**
 * The source amounts repeat the sold ones, as nothing is added between them here. Only
 * NonAgreedPrice differs, being the fare's market price, and toCabinPrice passes the same one for
 * adults and children.
 */
const toPricing = (type: 'ADT' | 'CHD', price: Price, marketPrice: number): FarePricing => ({
  PassengerType: type,
  BasePrice: price.base,
  Tax: taxOf(price),
  TotalPrice: totalOf(price),
  SourceBasePrice: price.base,
  SourceTax: taxOf(price),
  SourceTotalPrice: totalOf(price),
  TicketFee: 0,
  Commission: 0,
  SalePrice: price.base,
  NonAgreedPrice: marketPrice,
  Taxs: price.taxes,
})

const brands: FareBrand[] = [
  {
    BrandCode: 'FLEX',
    BrandName: 'Flex',
    BrandCName: '灵活出行',
    BrandIcons: ['baggage', 'change'],
    BrandTexts: ['免费托运行李额增加10公斤', '起飞前可免费改期一次'],
  },
  {
    BrandCode: 'LOUNGE',
    BrandName: 'Lounge',
    BrandCName: '贵宾休息',
    BrandIcons: ['lounge', 'priority', 'baggage'],
    BrandTexts: ['出发机场贵宾休息室', '优先值机、优先登机', '免费托运行李额增加10公斤'],
  },
]

/**
 * The number is hashed from the agency, so an agency has the same office in the cabin price and in
 * the verified price.
 */
const officeCode = (agency: string): string => `${agency}PEK${hashBetween(100, 999, 'office', agency)}`

export function toCabinPrice(fare: Fare, breaches: BreachPolicyItem[], needsReason: boolean): CabinPrice {
  const { adult, child, option, letters } = fare
  // Only the plain option carries the three lower base prices; an adult base of 1000 gives 990,
  // 980 and 970, and other options send null.
  const isPlain = option === '0'
  // DiscountRate is in tenths with one decimal: a share of 0.85 becomes 8.5. Option '2' gets the
  // first brand, 'C' and 'F' the second, and other digits or letters none.
  return {
    Cabin: letters.join('+'),
    CabinType: fare.cabin,
    CabinTypeName: cabinNames[fare.cabin],
    Agency: fare.agency,
    AgencyRay: vendorCode(fare.agency),
    FQKey: fareKey(fare),
    PCC: officeCode(fare.agency),
    ABFareId: fareId(fare),
    JourneyCode: fare.trip.map(journeyCode).join(','),
    BasePrice: adult.base,
    Tax: taxOf(adult),
    NonAgreedPrice: fare.marketPrice,
    BasePriceV1: isPlain ? Math.round(adult.base * 0.99) : null,
    BasePriceV2: isPlain ? Math.round(adult.base * 0.98) : null,
    BasePriceV3: isPlain ? Math.round(adult.base * 0.97) : null,
    Seats: fare.seats,
    DiscountRate: Math.round(fare.share * 100) / 10,
    BigCustomerCode: fare.isAgreed ? `QY${vendorCode(fare.agency)}` : '',
    IsConformPolicy: breaches.length === 0,
    BreachPolicies: breaches,
    BookingYcabin: needsReason,
    PromotionEventTitle: fare.isAgreed ? '协议价' : '',
    BriefRule: briefRule(fare),
    SegmentFlightCabins: fare.trip.flatMap((journey) =>
      journey.map((_, place) => ({
        SegmentCode: journeyCode(journey),
        Penalty: penaltyOf(letters[place] ?? 'Y', adult.base),
        Brand: (option === '2' && brands[0]) || ('CF'.includes(option) && brands[1]) || null,
      })),
    ),
    TicketPricings: [toPricing('ADT', adult, fare.marketPrice), toPricing('CHD', child, fare.marketPrice)],
  }
}

/**
 * Replaces the first space only, which suffices for one day and one time.
 */
const withT = (time: string) => time.replace(' ', 'T')

export function toVerifiedPrice(fare: Fare): VerifiedPrice {
  const ticket = (price: Price) => ({
    TicketFee: 0,
    RmkCms: 0,
    Total: totalOf(price),
    SalePrice: price.base,
    BasePrice: price.base,
    SourceBasePrice: price.base,
    SourceTax: taxOf(price),
    SourceTotalPrice: totalOf(price),
    Tax: taxOf(price),
    Taxs: price.taxes,
  })
  // Gives one pricing for adults and one for children. `more` raises the base and leaves the taxes
  // alone, so 1000 with 30 more is sold at 1030; with 0 the fare's own price is kept.
  const supplier = (agency: string, more: number) =>
    (['ADT', 'CHD'] as const).map((type) => {
      const price = type === 'ADT' ? fare.adult : fare.child
      return {
        PassengerType: type,
        Agency: agency,
        AgencyRay: vendorCode(agency),
        PCC: officeCode(agency),
        Taxs: price.taxes,
        Tickets: [ticket({ ...price, base: price.base + more })],
      }
    })
  // A leg whose fate is 'gone' or 'full' sends 'C' instead of the fare's seats. The second
  // supplier is the first agency in the list other than the fare's own, or GDS if there is none.
  return {
    FQKey: fareKey(fare),
    Segments: fare.trip.map((journey) => ({
      Legs: journey.map(({ airline, number, from, to, off, on, fate }) => ({
        Airline: airline,
        Departure: from.code,
        Arrival: to.code,
        DepartureDate: withT(localTime(off, from.city)),
        ArrivalDate: withT(localTime(on, to.city)),
        FlightNumber: number,
        Seats: fate === 'gone' || fate === 'full' ? 'C' : fare.seats,
      })),
    })),
    // Others sell the same seat as well, for more.
    Pricings: [...supplier(fare.agency, 0), ...supplier(agencies.find((agency) => agency !== fare.agency) ?? GDS, 30)],
  }
}

/** The form in which the change of an international ticket offers its flights: as the client itself keeps a choice. */
export function toReshopFlight(segment: FlightSegment, fares: CabinPrice[]): ReshopFlight {
  // The fields taken out here are sent at the top level, some under other names, and so do not
  // appear again inside Segment.
  const { Flights, BasePrice, Tax, TotalPrice, Agency, ...rest } = segment
  const [first] = Flights
  const last = Flights.at(-1)
  // A row without flights has neither departure nor arrival, so it fails here rather than giving
  // half an offer.
  if (!first || !last) throw new Error(`No flight in ${segment.SegmentCode}`)
  // The first flight supplies the departure, airline and number. Its arrival is dropped, because
  // on a trip A-B-C it would name B; the last flight supplies C below.
  const { DepartureInfo, ArrivalInfo: _, ...flight } = first
  // The order matters: the first flight is spread before the fields that replace its own, such as
  // Departure, which changes from a code to a whole place. The row's time "2:5" becomes "2h5m". In
  // BerthList the names shift: Cabin, which held the booking letters, moves to FlightCOS, and
  // CabinType takes its place as Cabin.
  return {
    ...flight,
    Key: segment.SegmentCode,
    Departure: DepartureInfo,
    Arrival: last.ArrivalInfo,
    ArrivalDate: last.ArrivalDate,
    ArrivalTerminal: last.ArrivalTerminal,
    StopAirportName: Flights.flatMap(({ StopSites }) =>
      (StopSites ?? []).map(({ AirportInfo }) => AirportInfo?.cityNameCn),
    ).join(),
    AgencyCode: Agency,
    TotalFlightTime: segment.TotalFlightTime.replace(':', 'h').concat('m'),
    Price: BasePrice,
    Tax,
    TotalPrice,
    Segment: { ...rest, ClassAvail: Flights.map((Flight) => ({ Agency, Flight })) },
    BerthList: fares.map(({ Agency, Cabin, CabinType, CabinTypeName, BreachPolicies, TicketPricings, ...fare }) => ({
      ...fare,
      AgencyCode: Agency,
      Cabin: CabinType,
      CabinName: CabinTypeName,
      FlightCOS: Cabin,
      Price: fare.BasePrice,
      BreachPolicy: BreachPolicies,
      TicketPricing: TicketPricings,
    })),
  }
}
