import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { TicketType } from '~/services/codes/flightTrips'
import { type Reply, refused } from '~/services/core/backend/reply'
import { subtract, sum } from '~/services/core/values/money'
import type { FlightLeg, PriceVerification, VerifiedPrice } from '~/services/methods/flights'
import { type FareOffer, flightsWith, isMissing, seatCount } from './fareOffers'
import type { CabinFare, FlightSelection, VerifiedPricing } from './flightSelection'
import { FlightInfo } from './flights'

/** The flights of an offer at the price for which they are really sold. */
export interface VerifiedFare {
  flights: (FlightSelection & { selectedCabin: CabinFare })[]
  /** How many of the single flights have no seat left. */
  fullFlights: number
  /** The question and the answer as they were sent: the order keeps both. */
  RawData: string
  ReturnRawData: string
}

const legOf = (flight: FlightLeg): PriceVerification['Segments'][number]['Legs'][number] => ({
  ArrivalDate: flight.ArrivalDate,
  Departure: flight.DepartureInfo.airportCode,
  Arrival: flight.ArrivalInfo.airportCode,
  Airline: flight.MarketingAirline,
  FlightNumber: flight.FlightNumber,
  OpAirline: '',
  DepartureDate: flight.DepartureDate,
  Equipment: flight.Equipment,
  Cabin: flight.FlightCOS,
  OpFltno: flight.FlightNumber,
})

/**
 * The fields that tell who sells a fare: within the country the fare holds them, abroad the last flight of the trip.
 */
const sourceOf = (fare: CabinFare, last: FlightSelection | undefined, isAbroad: boolean) =>
  isAbroad
    ? {
        ABFareId: last?.ABFareId ?? null,
        JourneyCode: last?.JourneyCode ?? null,
        Agency: last?.AgencyCode ?? '',
        BigCustomerCode: fare.BigCustomerCode,
      }
    : { ABFareId: fare.ABFareId, JourneyCode: fare.JourneyCode, Agency: fare.Agency, AgencyRay: fare.AgencyRay }

const verificationOf = (
  fare: CabinFare,
  flights: readonly FlightSelection[],
  { ticketType, officeIds, adultQty, childQty }: FlightSearchCondition,
): PriceVerification => ({
  ...sourceOf(fare, flights.at(-1), ticketType === TicketType.International),
  IsVerifyCabin: true,
  FQKey: fare.FQKey,
  Currency: 'CNY',
  IsVerifyPricing: true,
  PlatingCarrier: flights[0]?.MarketingAirline ?? '',
  Segments: flights.map(({ Segment }) => ({ Legs: Segment.ClassAvail.map(({ Flight }) => legOf(Flight)) })),
  OfficeIds: officeIds,
  IsBestBuy: false,
  AdultQty: adultQty,
  ChildQty: childQty,
  IsVerifyRule: false,
})

/** What passengers of each type pay now; nothing when adults cannot have the fare any more. */
function pricesOf({ Pricings }: VerifiedPrice, fare: CabinFare, last: FlightSelection | undefined, isAbroad: boolean) {
  const offered = last?.Pricings ?? []
  // Other agencies sell the same seats at their own prices.
  const pricingOf = (type: VerifiedPricing['PassengerType']) => {
    const all = (Pricings ?? []).filter(({ PassengerType }) => PassengerType === type)
    if (!isAbroad)
      return all.find(({ AgencyRay }) => AgencyRay === fare.AgencyRay) ?? (type === 'CHD' ? all[0] : undefined)
    const own = all.filter(({ Agency }) => Agency === last?.AgencyCode)
    return own.find(({ AgencyRay }) => AgencyRay === last?.AgencyRay) ?? own[0] ?? all[0]
  }
  const priceOf = (type: VerifiedPricing['PassengerType']): VerifiedPricing | undefined => {
    const pricing = pricingOf(type)
    const ticket = pricing?.Tickets?.[0]
    const before = offered.find(({ PassengerType }) => PassengerType === type) ?? offered[0]
    if (!ticket || !before) return undefined
    const { RmkCms, SalePrice, SourceTotalPrice, Tax, Total } = ticket
    // A price that lacks an amount cannot be paid.
    if ([SalePrice, Tax, Total].some(isMissing)) return undefined
    const SourceBasePrice = ticket.SourceBasePrice ?? ticket.BasePrice ?? before.SourceBasePrice
    const BasePrice = isAbroad ? (ticket.BasePrice ?? SourceBasePrice) : SourceBasePrice
    return {
      ...before,
      ...ticket,
      SourceBasePrice,
      TicketFee: ticket.TicketFee ?? 0,
      PassengerType: type,
      Price: SalePrice,
      Taxs: ticket.Taxs ?? pricing.Taxs,
      Commission: subtract([0, RmkCms ?? 0]),
      BasePrice,
      VendorTotalAmount: isAbroad ? sum([BasePrice, Tax]) : SourceTotalPrice,
    }
  }
  const adult = priceOf('ADT')
  if (!adult) return undefined
  const offeredChild = isAbroad ? undefined : offered.find(({ PassengerType }) => PassengerType === 'CHD')
  const child = priceOf('CHD') ?? offeredChild ?? { ...adult, PassengerType: 'CHD' }
  return { adult, all: [adult, child], PCC: pricingOf('ADT')?.PCC }
}

/** Tells a flight from others. Some answers write a "T" between day and time, others a blank. */
const flightKey = (airline: string, number: string, departure: string) =>
  `${airline}${number} ${departure.slice(0, 16).replace('T', ' ')}`

/** Asks for what the flights of an offer are really sold, right before they are booked. */
export async function verifyFare(
  offer: FareOffer,
  param: FlightSearchCondition,
  ask = FlightInfo.verifyPriceServing,
): Promise<Reply<VerifiedFare>> {
  const { fare } = offer
  const isAbroad = param.ticketType === TicketType.International
  const flights = flightsWith(offer)
  const asked = verificationOf(fare, flights, param)
  const reply = await ask(asked)
  if (!reply.ok) return reply
  const { FQKey, Segments } = reply.value
  const prices = pricesOf(reply.value, fare, flights.at(-1), isAbroad)
  if (!prices) return refused('')
  const { adult, all, PCC } = prices
  const seats = new Map(
    (Segments ?? [])
      .flatMap(({ Legs }) => Legs ?? [])
      .map((leg) => [flightKey(leg.Airline, leg.FlightNumber, leg.DepartureDate), leg.Seats]),
  )
  const seatsOf = ({ MarketingAirline, FlightNumber, DepartureDate, Seats }: FlightLeg) =>
    seats.get(flightKey(MarketingAirline, FlightNumber, DepartureDate)) ?? Seats
  const verified = flights.map((flight) => ({
    ...flight,
    Key: FQKey,
    FQKey,
    PCC,
    AgencyRay: isAbroad ? flight.AgencyRay : fare.AgencyRay,
    Price: adult.SalePrice,
    Tax: adult.Tax,
    TotalPrice: adult.Total,
    Pricings: all,
    selectedCabin: { ...flight.selectedCabin, FQKey, Price: adult.SalePrice },
    Segment: {
      ...flight.Segment,
      ClassAvail: flight.Segment.ClassAvail.map((entry) => ({
        ...entry,
        Flight: { ...entry.Flight, Seats: seatsOf(entry.Flight) },
      })),
    },
  }))
  const single = verified.flatMap(({ Segment }) => Segment.ClassAvail)
  return {
    ...reply,
    value: {
      flights: verified,
      fullFlights: single.filter(({ Flight }) => seatCount(Flight.Seats) === 0).length,
      RawData: JSON.stringify(asked),
      ReturnRawData: JSON.stringify(reply.value),
    },
  }
}
