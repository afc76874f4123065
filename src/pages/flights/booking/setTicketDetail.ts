/*
 * Turns the chosen flights into the flat list of segment records that an order carries. Each
 * flight is first split into the entries of its ClassAvail, which keep their flight and both
 * positions. Only then are the records built, because each one names its own number and the total.
 */
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { TicketDetail } from '~/services/methods/salesOrderRequest'

/** The minutes of a duration such as "2h5m" or "2:5". */
function minutesOf(duration: string): number {
  // The hours need an h or a colon behind them, so "45m" gives 45 and "2h" gives 120. Both groups
  // are optional, so an empty text counts as 0.
  const [, hours = 0, minutes = 0] = /^(?:(\d+)[h:])?(\d+)?/.exec(duration) ?? []
  return Number(hours) * 60 + Number(minutes)
}

/** The segments of the chosen flights, numbered in one row. */
export function setTicketDetail(flights: readonly FlightSelection[], isDomestic: boolean): TicketDetail[] {
  // Two flights of 2 and 1 segments give SegmentNr 1, 2, 3, Direction 1, 1, 2 and DirectionSeqNr
  // 1, 2, 1.
  const segments = flights.flatMap((selection, place) =>
    selection.Segment.ClassAvail.map(({ Flight }, placeInFlight) => ({ selection, Flight, place, placeInFlight })),
  )
  return segments.map(({ selection, Flight, place, placeInFlight }, index) => {
    // May be missing. A domestic trip then takes the class of the segment and the price of the
    // flight, but Availability has no such fallback.
    const cabin = selection.selectedCabin
    const minutes = minutesOf(Flight.ElapsedTime)
    // A missing or unreadable count becomes 0, which makes FlightStopovers null rather than an
    // empty list.
    const stops = Number(Flight.StopQuantity) || 0
    // 125 minutes are written as "2:5:00", without padding. Price and tax are those of the whole
    // flight, repeated on each of its segments.
    return {
      Key: selection.Key,
      Action: 1,
      ElapsedMimutes: minutes,
      ElapsedTime: `${Math.floor(minutes / 60)}:${minutes % 60}:00`,
      AgencyRay: selection.AgencyRay,
      AgencyCode: selection.AgencyCode,
      OriginalVendorCode: selection.MarketingAirline,
      FQKey: cabin?.FQKey,
      PCC: cabin?.PCC,
      SegmentNr: index + 1,
      SegmentQty: segments.length,
      OriginDate: Flight.DepartureDate.slice(0, 10),
      MarketingAirline: Flight.MarketingAirline,
      FlightNr: Flight.FlightNumber,
      CabinClass: (isDomestic && cabin?.Cabin) || Flight.Cabin,
      CabinCode: Flight.FlightCOS,
      DepartureAirport: Flight.DepartureInfo.airportCode,
      DepartureTerminal: Flight.DepartureTerminal,
      TakeOffDate: Flight.DepartureDate,
      ArrivalAirport: Flight.ArrivalInfo.airportCode,
      ArrivalTerminal: Flight.ArrivalTerminal,
      ArrivalDate: Flight.ArrivalDate,
      CarrierAirline: Flight.OperatingAirlineCode || Flight.OperatingAirline || Flight.MarketingAirline,
      CarrierFlightNr: Flight.FlightNumber,
      Stopover: stops,
      FlightStopovers:
        stops > 0
          ? (Flight.StopSites ?? []).map(({ AirportInfo }) => ({
              ArrivalAirport: AirportInfo?.airportNameCn ?? Flight.StopAirport,
            }))
          : null,
      Direction: place + 1,
      DirectionSeqNr: placeInFlight + 1,
      FlightTypeID: selection.Segment.ClassAvail.length > 1 ? 2 : 1,
      AirEquipmentType: Flight.Equipment,
      TicktPrice: (isDomestic && cabin?.Price) || selection.Price,
      CurrencyID: 4,
      Availability: isDomestic ? cabin?.Seats : Flight.Seats,
      Tax: selection.Tax,
      Pricings: selection.Pricings,
    }
  })
}
