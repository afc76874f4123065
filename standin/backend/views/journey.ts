/*
 * Breaks the lines of an order into legs, drops those whose status does not qualify or that have
 * been replaced, and joins the legs of people who travel together. toJourneys drives this:
 * legsOfLine yields the legs with their times, a key groups equal ones, and toJourney describes a
 * group by its first leg while collecting the tickets of all. A train line travels through as a
 * trimmed copy, so the line of a leg need not be the object stored in the order.
 */
import type { CustomerJourneyInfo } from '~/services/methods/journeys'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import { isIssued } from '../../../src/services/codes/orderStates'
import { airportTime, cityOfAirport } from '../offers/airports'
import { arrivalOf, departureOf, introOf, isReplaced, legsOf } from '../rules/lines'
import { chinaTime, DAY, dayStart, HOUR, MINUTE } from '../values/clock'
import { hashBetween } from '../values/hash'
import { groupBy } from '../values/lists'
import type { Line, Order, Stay } from '../world/orders'

/** One leg of a booked line: a flight there or back, a train ticket, a stay, a ride, an insurance. */
interface Leg {
  order: Order
  line: Line
  /**
   * The position of the leg within a flight line; a stay, a train line, a ride or an insurance has
   * the single leg 0.
   */
  index: number
  /**
   * Start and end are both part of the grouping key, so legs merge only when their times are
   * exactly equal.
   */
  off: number
  on: number
}

const shownRides: number[] = [OrderStatus.SeatConfirmed, OrderStatus.AwaitingPayment, OrderStatus.Completed]

/**
 * Rides and insurances are judged by their own statuses; the test for issued tickets applies to
 * the other products.
 */
const isShown = ({ car, insurance, status }: Line) =>
  car ? shownRides.includes(status) : insurance ? status === OrderStatus.InsuranceSubmitted : isIssued(status)

/** An order names only the days of a stay. A stay that is booked for tonight is still ahead at noon. */
const hoursOf = (stay: Stay) => ({
  off: stay.arrival ?? dayStart(stay.in) + 14 * HOUR,
  on: dayStart(stay.out) + 12 * HOUR,
})

function legsOfLine(order: Order, line: Line): Leg[] {
  if (!isShown(line) || line.kind === OrderKind.Refund) return []
  // A stay from the 1st to the 3rd runs from 14:00 on the 1st, or from its known arrival time, to
  // 12:00 on the 3rd.
  if (line.hotel) return [{ order, line, index: 0, ...hoursOf(line.hotel) }]
  if (!line.flight) {
    const own = withoutReplaced(order, line)
    // A train line with no train left has length 0 and yields nothing. For rides and insurances
    // the value is undefined, so they go on to get their leg.
    return own.train?.legs.length === 0
      ? []
      : [{ order, line: own, index: 0, off: departureOf(own), on: arrivalOf(own) }]
  }
  // The index has to mean the same leg for legsOf, flightsOf and isReplaced. The end is the
  // arrival of the last segment, so a connecting flight includes its transfer.
  return legsOf(line).flatMap(({ off }, index) => {
    const segments = flightsOf(line, index)
    return isReplaced(order, line, index) ? [] : [{ order, line, index, off, on: segments.at(-1)?.on ?? off }]
  })
}

/** Of a journey with a transfer one train alone may have been changed or given back. */
function withoutReplaced(order: Order, line: Line): Line {
  const { train } = line
  if (!train) return line
  const places = train.legs.flatMap((_, place) => (isReplaced(order, line, place) ? [] : place))
  const legs = train.legs.filter((_, place) => places.includes(place))
  // Seats point to their train by position, and toJourney matches them that way, so they are
  // renumbered once the gaps close. If the first of two trains was changed, places is [1]: seats
  // of leg 1 move to leg 0, and those of leg 0 are dropped.
  const seats = train.seats.flatMap((seat) =>
    places.includes(seat.leg) ? { ...seat, leg: places.indexOf(seat.leg) } : [],
  )
  // Returns a copy, so that the stored order keeps its full list of trains.
  return { ...line, train: { ...train, legs, seats } }
}

function flightsOf(line: Line, leg: number) {
  const directions = groupBy(line.flight?.segments ?? [], ({ direction }) => String(direction))
  return directions[leg] ?? []
}

const duration = (from: number, until: number) =>
  `${Math.floor((until - from) / HOUR)}小时${Math.round(((until - from) % HOUR) / MINUTE)}分`

/**
 * A traveller without a flight ticket on the line is shown with the line's locator instead.
 */
function toTickets({ order, line }: Leg): NonNullable<CustomerJourneyInfo['CustomerTickets']> {
  return order.travellers
    .filter(({ index }) => line.travellers.includes(index))
    .map(({ index, name }) => ({
      PassengerName: name,
      TicketNrDisplay: line.flight?.tickets.find(({ traveller }) => traveller === index)?.number ?? line.locator,
    }))
}

/** Those who travel together make one journey. */
function toJourney(legs: Leg[]): CustomerJourneyInfo[] {
  const [first] = legs
  if (!first) return []
  const { order, line, index, off, on } = first
  const { hotel, train, car, insurance } = line
  const flights = flightsOf(line, index)
  // A stay counts from day to day, so the 1st to the 3rd is 2. Other products round their elapsed
  // time and give at least 1, as a ride of two hours does.
  const days = Math.max(1, hotel ? (dayStart(hotel.out) - dayStart(hotel.in)) / DAY : Math.round((on - off) / DAY))
  // Distance is an estimate from the flying time, 11 for each minute plus a small amount from
  // hashBetween: a flight of two hours starts from 1320.
  return [
    {
      ProductCategoryID: line.category,
      SOShortNr: order.number,
      BookerID: order.booker,
      DepartureDate: airportTime(off, flights[0]?.from),
      ArrivalDate: airportTime(on, flights.at(-1)?.to),
      ElapsedTime: duration(off, on),
      DisplayName: introOf(line),
      CustomerTickets: legs.flatMap(toTickets),
      CustomerFlights: flights.map((flight) => ({
        CarrierAirline: flight.carrier,
        FlightNr: flight.number,
        AirEquipmentType: flight.aircraft,
        CabinClass: flight.cabinClass,
        CabinCode: flight.cabinCode,
        DepartureAirportName: cityOfAirport(flight.from).airport,
        DepartureTerminal: flight.fromTerminal,
        ArrivalAirportName: cityOfAirport(flight.to).airport,
        ArrivalTerminal: flight.toTerminal,
        Distance: Math.round((flight.on - flight.off) / MINUTE) * 11 + hashBetween(0, 9, flight.from, flight.to),
      })),
      CustomerTrains: (train?.legs ?? []).map((leg, place) => ({
        TrainNr: leg.number,
        DepartureTrainStationName: leg.from,
        ArrivalTrainStationName: leg.to,
        DepartureDate: chinaTime(leg.off),
        ArrivalDate: chinaTime(leg.on),
        CabinClass: leg.seatClass,
        CabinCode: leg.seatClass,
        Seat: (train?.seats ?? [])
          .filter((seat) => seat.leg === place)
          .map((seat) => seat.coach + seat.seat)
          .join(','),
        ElapsedTime: duration(leg.off, leg.on),
      })),
      CustomerHotels: hotel
        ? [
            {
              HotelCName: hotel.name,
              RoomTypeName: hotel.rooms[0]?.type ?? '',
              BreakfastQty: hotel.rooms[0]?.breakfasts ?? 0,
              CheckInDate: chinaTime(hotel.in),
              CheckOutDate: chinaTime(hotel.out),
              DayQty: days,
              RoomQty: hotel.rooms.length,
              HotelStreet: hotel.address,
              HotelReceptionTel: hotel.phone,
            },
          ]
        : [],
      CustomerCars: (car?.offers ?? []).slice(0, 1).map((offer) => ({
        ProductCode: '',
        ProductName: offer.ProductName,
        ModelName: offer.BrandName,
        PickUpLocation: offer.PickUpLocation,
        ReturnLocation: offer.ReturnLocation,
      })),
      CustomerInsurances: insurance
        ? [
            {
              ProductName: insurance.product,
              EffectiveStart: chinaTime(insurance.from),
              EffectiveEnd: chinaTime(insurance.until),
              DayQty: days,
            },
          ]
        : [],
    },
  ]
}

/** The journeys of an order; with a person's code only that person's. */
export function toJourneys(order: Order, traveller?: string): CustomerJourneyInfo[] {
  // A code that is not on the order leaves index undefined and so gives no journeys. The
  // comparison with undefined below lets an index of 0 through.
  const index = order.travellers.find(({ code }) => code === traveller)?.index
  const legs = order.lines
    .filter(({ travellers }) => !traveller || (index !== undefined && travellers.includes(index)))
    .flatMap((line) => legsOfLine(order, line))
  // Neither the line nor its travellers are in the key, which lets separate lines of several
  // people merge. The leg number keeps the legs of one line apart.
  const same = ({ line, off, on, index: leg }: Leg) =>
    [line.category, introOf(line), line.flight?.segments.map(({ number }) => number), leg, off, on].join('/')
  return groupBy(legs, same).flatMap(toJourney)
}
