import { settings } from '~/platform/settings'
import { readRows } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import type {
  BreachPolicyItem,
  CabinPrice,
  FareBrand,
  FarePricing,
  FareRule,
  FlightLeg,
  FlightPlace,
  FlightSegment,
  ReshopFare,
  ReshopFlight,
} from '~/services/methods/flights'
import type { List } from '~/services/methods/List'

/** A flight, or a connection of several, as lists show it and as a booking carries it on. */
export interface FlightSelection
  extends Omit<ReshopFlight, 'Key' | 'BerthList'>,
    Partial<Record<keyof typeof unsaid, number | null>>,
    Partial<Pick<FlightSegment, 'HasQuickTicket' | 'MaxAgencyFee' | 'MaxEncourageFee' | 'MaxBonusPoints'>> {
  OriginalTotalFlightTime?: string
  /** The fares of the flight. Only the flights of a change abroad come with them. */
  BerthList: List<ListedFare>
  /** The key of the verified fare. */
  Key?: string
  AgencyRay: string
  /** Whether the price covers all flights of the booking. */
  IsPreferential: boolean
  /** Whether the user has seen the flights that keep the travel policy, and stays with this one. */
  isInsisted?: boolean
  /** The fare that was chosen for this flight. */
  selectedCabin?: CabinFare
  /** The prices, one for each kind of passenger. Abroad they cover the whole trip, and every flight has the same. */
  Pricings?: VerifiedPricing[]
  /** The key and the office that the verified fare is booked with. */
  FQKey?: string
  PCC?: string
  /** What the fare was verified with, and the answer: the order keeps both. */
  RawData?: string
  ReturnRawData?: string
}

/**
 * Fields that no search fills. Every flight has the same values here, also where they look like prices, so that no page
 * may show them.
 */
const unsaid = {
  No: 0,
  HashCode: null,
  Score: 5,
  Days: null,
  JourneySegment: null,
  Services: null,
  OnTimeRate: null,
  Brand: null,
  NonAgreedPrice: 840,
  BasePriceV1: 843,
  BasePriceV2: 840,
  BasePriceV3: 840,
}

export type ListedFare = CabinPrice & Pick<ReshopFare, 'AgencyCode' | 'CabinName' | 'Price'>

/** The price of one passenger as verification has found it: the booking shows and orders it. */
export interface VerifiedPricing extends FarePricing {
  /** The fare as it is shown. */
  Price: number
  /** What the passenger pays: fare, taxes and ticketing fee. */
  Total: number
  /** What the supplier gets of the price. */
  VendorTotalAmount: number
}

/** A fare of a flight: as it was offered, and what the pages have made of it. */
export interface CabinFare extends CabinPrice, Partial<Omit<ListedFare, keyof CabinPrice>> {
  /** The cabin class of a chosen fare; the booking classes of an offered one. */
  Cabin: string
  /** The booking classes of the fare's flights, joined by "+". */
  FlightCOS?: string
  /** The conditions of the fare as one text. */
  Rule?: string
  FareRule?: FareRule | null
  JourneyBrands?: FareBrand[]
  /** The rules of the travel policy that this fare breaks, those of the list included. */
  BreachPolicy?: BreachPolicyItem[]
  /** Whether it is known what the change of a ticket to this fare costs. */
  hasReissue?: boolean
}

/**
 * How long a flight or a connection takes, from the first departure to the last arrival. Some answers say "2:5", others
 * "2h5m"; where none says it, it follows from the clocks of both airports. Empty where these name no time zone.
 */
function durationOf(said: string | null | undefined, first: FlightLeg, last = first): string {
  if (said) return said.replace(/^(\d+):(\d+).*/, '$1h$2m')
  const zoneOf = (airport?: Partial<FlightPlace>) => Number.parseFloat(airport?.timeZone ?? '') * 60
  const clocks = (momentOf(last.ArrivalDate) - momentOf(first.DepartureDate)) / 60_000
  const minutes = clocks - zoneOf(last.ArrivalInfo) + zoneOf(first.DepartureInfo)
  return minutes > 0 ? `${Math.floor(minutes / 60)}h${minutes % 60}m` : ''
}

const stopsOf = (flights: FlightLeg[]) =>
  flights.flatMap(({ StopSites }) => StopSites ?? []).flatMap(({ AirportInfo }) => AirportInfo?.cityNameCn ?? [])

/** The flights and connections that a search has found, each from its first departure to its last arrival. */
export const convertData = ({ Segments }: { Segments: List<FlightSegment> }): FlightSelection[] =>
  readRows(Segments, (segment) => {
    const first = segment.Flights?.at(0)
    const last = segment.Flights?.at(-1)
    if (!first || !last) return undefined
    const { SegmentCode, Departure, Arrival, DepartureDate, NumberOfStops, TotalFlightTime, Route, TotalMiles } =
      segment
    const { HasQuickTicket, MaxAgencyFee, MaxEncourageFee, MaxBonusPoints } = segment
    const duration = durationOf(TotalFlightTime, first, last)
    return {
      ...unsaid,
      HasQuickTicket,
      MaxAgencyFee,
      MaxEncourageFee,
      MaxBonusPoints,
      ABFareId: null,
      JourneyCode: null,
      Departure: first.DepartureInfo,
      Arrival: last.ArrivalInfo,
      DepartureDate: first.DepartureDate,
      ArrivalDate: last.ArrivalDate,
      DepartureTerminal: first.DepartureTerminal,
      ArrivalTerminal: last.ArrivalTerminal,
      MarketingAirline: first.MarketingAirline,
      MarketingAirlineName: first.MarketingAirlineName,
      FlightNumber: first.FlightNumber,
      Equipment: first.Equipment,
      EquipmentInfo: first.EquipmentInfo,
      StopQuantity: first.StopQuantity,
      StopAirport: first.StopAirport,
      StopAirportName: stopsOf(segment.Flights).join(','),
      AgencyCode: segment.Agency,
      AgencyRay: settings.middleVendorCode,
      TotalFlightTime: duration,
      OriginalTotalFlightTime: duration,
      Price: segment.BasePrice,
      Tax: segment.Tax,
      TotalPrice: segment.TotalPrice,
      Segment: {
        SegmentCode,
        Departure,
        Arrival,
        DepartureDate,
        NumberOfStops,
        TotalFlightTime,
        Route,
        TotalMiles,
        ClassAvail: segment.Flights.map((Flight) => ({ Agency: segment.Agency, Flight })),
      },
      BerthList: [],
      IsPreferential: false,
    }
  })

export const isDirect = ({ Segment }: Pick<FlightSelection, 'Segment'>): boolean => Segment.ClassAvail.length === 1

/** One flight of a selection: it reads like a direct flight, and has what only single flights know. */
export type SingleFlight = FlightSelection & Omit<FlightLeg, keyof FlightSelection>

/** The flights of a connection one by one. */
export const flightsOf = (selection: FlightSelection): SingleFlight[] =>
  selection.Segment.ClassAvail.map((entry) => {
    const duration = durationOf(entry.Flight.ElapsedTime, entry.Flight)
    return {
      ...selection,
      ...entry.Flight,
      Departure: entry.Flight.DepartureInfo,
      Arrival: entry.Flight.ArrivalInfo,
      StopAirportName: stopsOf([entry.Flight]).join(','),
      ElapsedTime: duration,
      TotalFlightTime: duration,
      Segment: { ...selection.Segment, ClassAvail: [entry] },
    }
  })
