/*
 * Looks up a real flight in three calls, each of which needs the result of the one before. The
 * search gives a JobId, the job gives segments, and the first segment's code gives its cabin
 * prices. The result is a list of one flight or none: a failed reply or an empty page at any step
 * ends in [].
 */
import { ServingClient } from '~/services/core/backend/ServingClient'
import { convertData, type FlightSelection } from '~/services/flights/flightSelection'
import type { CabinPrice } from '~/services/methods/flights'

export type FoundFlight = FlightSelection & { FQKey: string; PCC: string; selectedCabin: CabinPrice }

/** A flight that the backend really sells, with its cheapest fare; nothing while nobody is signed in. */
export async function foundFlights(from: string, to: string, day: string, Type: 'B' | 'A'): Promise<FoundFlight[]> {
  const search = await ServingClient.execute('QelApi.AirTickets.SimpleAir.Search', {
    Type,
    BerthType: null,
    IsOnBusiness: true,
    Routings: [{ Departure: from, Arrival: to, DepartureDate: day, DepartureType: 1, ArrivalType: 1 }],
    OfficeIds: [],
    Passengers: [{ PassengerType: 'ADT', MemberCards: null }],
    IsBrand: false,
    User: { UserCode: null },
  })
  if (!search.ok) return []
  const { JobId } = search.value
  // Both paged reads ask for ascending price, which is why taking the first entry of each is
  // enough to get the cheapest.
  const page = { OrderBy: 'Price', IsDes: false, PageSize: 20, PageNum: 1 } as const
  const found = await ServingClient.execute('QelApi.AirTickets.SimpleAir.GetSegments', {
    ...page,
    JobId,
    SelectedSegmentCodes: [],
    DepatureTimeRanges: [],
    ArrivalTimeRanges: [],
    Airlines: [],
    Agencies: [],
    IsTax: false,
  })
  // This is false after a failed reply and undefined when nothing was found; the next line treats
  // both alike.
  const flight = found.ok && convertData(found.value)[0]
  if (!flight) return []
  const { SegmentCode } = flight.Segment
  const fares = await ServingClient.execute('QelApi.AirTickets.SimpleAir.GetCabinPrices', {
    ...page,
    JobId,
    SelectedSegmentCodes: [SegmentCode],
  })
  const fare = fares.ok && fares.value.CabinPrices?.[0]
  return fare ? [{ ...flight, FQKey: fare.FQKey, PCC: fare.PCC, selectedCabin: fare }] : []
}
