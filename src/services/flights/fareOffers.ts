import { showNotice } from '~/platform/dialog'
import { isFreeOfPolicy } from '~/services/booking/flightConditions'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { TicketType } from '~/services/codes/flightTrips'
import { type Reply, readRows } from '~/services/core/backend/reply'
import { loggedSearch } from '~/services/core/logs/loggedSearch'
import { subtract, sum } from '~/services/core/values/money'
import type { CabinPrice, FareBrand, FarePricing, SeatsLeft } from '~/services/methods/flights'
import { brokenRule } from '~/services/policies/policyTexts'
import type { FlightBookingHandoff } from './flightHandOff'
import type { CabinFare, FlightSelection, VerifiedPricing } from './flightSelection'

/** A fare with the flights that it covers: a single one within the country, those of the whole trip abroad. */
export interface FareOffer {
  fare: CabinFare
  flights: readonly FlightSelection[]
}

const getCabinPrices = loggedSearch('QelApi.AirTickets.SimpleAir.GetCabinPrices', '舱位查询')

/** One page of the fares that are sold for these flights. */
export async function readFares(
  { param, jobID, queryParam }: Pick<FlightBookingHandoff, 'param' | 'jobID' | 'queryParam'>,
  flights: readonly FlightSelection[],
  PageNum: number,
): Promise<Reply<FareOffer[]> & { isLast?: boolean }> {
  const reply = await getCabinPrices({
    JobId: jobID,
    SelectedSegmentCodes: flights.map(({ Segment }) => Segment.SegmentCode),
    OrderBy: queryParam?.OrderBy ?? 'Price',
    IsDes: queryParam?.IsDes ?? false,
    PageSize: 20,
    PageNum,
  })
  if (!reply.ok) return reply
  const { SearchMsg, CabinPrices, PageCount } = reply.value
  if (SearchMsg) void showNotice(SearchMsg)
  const value = readRows(SearchMsg ? [] : CabinPrices, (price) => {
    const fare = price.TicketPricings ? toCabinFare(price, param) : undefined
    // A fare without a price is left out: it would be sorted first, as if it were free. Without its tax it cannot be sold.
    return fare && !isMissing(fare.Price) && !isMissing(fare.Tax) ? { fare, flights } : undefined
  })
  const isLast = PageCount ? PageNum >= PageCount : undefined
  return { ...reply, value, isLast: SearchMsg ? true : isLast }
}

const brandsOf = ({ SegmentFlightCabins }: CabinPrice): FareBrand[] =>
  (SegmentFlightCabins ?? []).flatMap(({ Brand }) => (Brand?.BrandCode ? Brand : []))

const ruleOf = ({ SegmentFlightCabins }: CabinPrice): string =>
  (SegmentFlightCabins ?? [])
    .map(({ Penalty }) => [Penalty?.Changeable, Penalty?.Refundable, Penalty?.Baggage, Penalty?.Remark].join(''))
    .join(';')

export const isMissing = (amount: number | null | undefined) => (amount ?? null) === null

/**
 * The prices of an offer, one for each type of passenger. A missing fee or commission is none; a type without fare or tax
 * has no price.
 */
const pricingsOf = ({ TicketPricings }: CabinPrice): FarePricing[] =>
  TicketPricings.flatMap((pricing) => {
    const SourceBasePrice = pricing.SourceBasePrice ?? pricing.BasePrice
    if (isMissing(SourceBasePrice) || isMissing(pricing.Tax)) return []
    return { ...pricing, SourceBasePrice, TicketFee: pricing.TicketFee ?? 0, Commission: pricing.Commission ?? 0 }
  })

/** An offer as pages and bookings read it. */
export function toCabinFare(
  price: CabinPrice,
  param: Pick<FlightSearchCondition, 'isPrivate' | 'BTANr' | 'ticketType'>,
): CabinFare {
  const isFree = isFreeOfPolicy(param)
  const [adult] = price.TicketPricings
  const breaches = (!isFree && price.BreachPolicies) || []
  return {
    ...price,
    TicketPricings: pricingsOf(price),
    AgencyCode: price.Agency,
    CabinName: price.CabinTypeName,
    FlightCOS: price.Cabin,
    Cabin: price.CabinType,
    Price: adult?.BasePrice ?? price.BasePrice,
    Tax: adult?.Tax ?? price.Tax,
    Rule: ruleOf(price),
    JourneyBrands: brandsOf(price),
    BreachPolicy: breaches.map((item) => ({
      ...item,
      Text: brokenRule(item, param.ticketType === TicketType.International),
    })),
    IsConformPolicy: isFree || price.IsConformPolicy,
    BookingYcabin: !isFree && price.BookingYcabin,
  }
}

/** The prices that hold until they are verified. Without a price of their own children pay as much as adults. */
function setPricings({ TicketPricings }: CabinFare): VerifiedPricing[] {
  const [adult, ...others] = TicketPricings
  const all = adult && others.length === 0 ? [adult, { ...adult, PassengerType: 'CHD' as const }] : TicketPricings
  return all.map((pricing) => {
    const { SourceBasePrice, Tax, TicketFee, Commission } = pricing
    return {
      ...pricing,
      Price: pricing.BasePrice,
      BasePrice: SourceBasePrice,
      SalePrice: SourceBasePrice,
      Total: sum([SourceBasePrice, Tax, TicketFee]),
      VendorTotalAmount: subtract([sum([SourceBasePrice, Tax]), Commission]),
    }
  })
}

/** The flights of an offer, each with the fare as the chosen one. */
export function flightsWith({ fare, flights }: FareOffer): (FlightSelection & { selectedCabin: CabinFare })[] {
  const codes = (fare.FlightCOS ?? '').split('+').values()
  const Pricings = setPricings(fare)
  const { FQKey, PCC, Price = 0, Tax } = fare
  // The flights of a trip abroad may have been found at several agencies: the last one's sells them all.
  const AgencyCode = flights.at(-1)?.AgencyCode ?? ''
  return flights.map((flight) => ({
    ...flight,
    AgencyCode,
    FQKey,
    PCC,
    Price,
    Tax,
    TotalPrice: sum([Price, Tax]),
    Pricings,
    BerthList: [],
    selectedCabin: fare,
    Segment: {
      ...flight.Segment,
      ClassAvail: flight.Segment.ClassAvail.map((entry) => ({
        ...entry,
        Flight: { ...entry.Flight, FlightCOS: codes.next().value ?? '', Cabin: fare.CabinType },
      })),
    },
  }))
}

/** The offers, one of them with what has become known about its fare. */
export const withNews = (offers: readonly FareOffer[], { fare }: FareOffer, news: Partial<CabinFare>): FareOffer[] =>
  offers.map((offer) => (offer.fare.FQKey === fare.FQKey ? { ...offer, fare: { ...offer.fare, ...news } } : offer))

/** How many seats are left; nothing where the backend does not say it. */
export function seatCount(seats: SeatsLeft | number | null | undefined): number | undefined {
  if (seats === null || seats === undefined) return undefined
  const count = seats === 'A' ? 9 : seats === 'C' ? 0 : Number(seats)
  return Number.isNaN(count) ? undefined : count
}
