import { ProductCategory } from '~/services/codes/productCategory'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { chinaNow, type Day, daysBetween, firstDay, hasLeft, toDay } from '~/services/core/values/dates'
import type { CustomerFlight, CustomerJourneyInfo, CustomerTrain, JourneyMethods } from '~/services/methods/journeys'
import type { WithLists } from '~/services/methods/List'

/** A journey whose lists are all there, if empty. */
export type Journey = WithLists<CustomerJourneyInfo>

export type JourneyQuery = Omit<
  JourneyMethods['QelApi.Tundral.CustomerJourneyByConditionGet']['request'],
  'PageCount' | 'IsPassengerOutTicket'
>

export interface Period {
  start: Day
  end: Day
}

/** Journeys whose tickets are issued. */
export async function readJourneys(query: JourneyQuery, page = 1): Promise<Reply<Journey[]>> {
  const reply = await ServingClient.execute('QelApi.Tundral.CustomerJourneyByConditionGet', {
    ...query,
    PageCount: page,
    IsPassengerOutTicket: true,
  })
  return mapReply(reply, ({ CustomerJourneyInfos }) =>
    readRows(CustomerJourneyInfos, (journey) => ({
      ...journey,
      CustomerTickets: journey.CustomerTickets ?? [],
      CustomerFlights: journey.CustomerFlights ?? [],
      CustomerTrains: journey.CustomerTrains ?? [],
      CustomerHotels: journey.CustomerHotels ?? [],
      CustomerCars: journey.CustomerCars ?? [],
      CustomerInsurances: journey.CustomerInsurances ?? [],
    })),
  )
}

/** Journeys have no number, and those of one order may differ in nothing but their travellers. */
export const journeyKey = (journey: CustomerJourneyInfo): string =>
  JSON.stringify([journey.SOShortNr, journey.ProductCategoryID, journey.DepartureDate, journey.CustomerTickets])

/** The ticket numbers of a journey, each once: travellers who share a train order may share its number. */
export const ticketNumbers = ({ CustomerTickets }: CustomerJourneyInfo): string[] => [
  ...new Set(CustomerTickets?.flatMap(({ TicketNrDisplay }) => TicketNrDisplay || [])),
]

const now = () => chinaNow().format('YYYY-MM-DD HH:mm:ss')

/**
 * The times between which coming journeys are asked for: those of a period, else so many months from today. Of today all
 * are asked for, since tonight's stay may be dated by its day alone: `isComing` tells which of them are still ahead.
 */
export function upcomingWindow(months: number, period?: Period) {
  return {
    StartDate: `${period && period.start > toDay() ? period.start : firstDay(true)} 00:00:00`,
    EndDate: `${period?.end ?? toDay(chinaNow().add(months, 'month'))} 23:59:59`,
  }
}

/**
 * A stay is to come all day long, whatever time its record names. Who changes trains still has a journey ahead until the
 * last one has left.
 */
export const isComing = ({
  ProductCategoryID,
  DepartureDate,
  ArrivalDate,
  CustomerTrains,
}: CustomerJourneyInfo): boolean =>
  ProductCategoryID === ProductCategory.Hotel ||
  !hasLeft(CustomerTrains?.at(-1)?.DepartureDate || DepartureDate, ArrivalDate)

export function pastWindow(months: number, period?: Period) {
  return {
    StartDate: period ? `${period.start} 00:00:00` : chinaNow().subtract(months, 'month').format('YYYY-MM-DD HH:mm:ss'),
    EndDate: period && period.end < toDay() ? `${period.end} 23:59:59` : now(),
  }
}

/** The number of a flight as boards and tickets have it. The backend sends it with its airline's code or without. */
export function flightNumber({
  CarrierAirline,
  FlightNr,
}: Pick<CustomerFlight, 'CarrierAirline' | 'FlightNr'>): string {
  return /^\d+$/.test(FlightNr) ? (CarrierAirline ?? '') + FlightNr : FlightNr
}

const itemsOf = (text?: string) => (text?.startsWith(',') ? [text] : (text ?? '').split(','))

/** Class and place of each ticket, "二等座 05车12F". Class and code may be the same word: it is said once. */
export function seatsOf({ CabinClass, CabinCode, Seat }: CustomerTrain): string[] {
  const [classes, codes, seats] = [itemsOf(CabinClass), itemsOf(CabinCode), itemsOf(Seat)]
  return Array.from({ length: Math.max(codes.length, seats.length) }, (_, index) => {
    const code = codes[index] === classes[index] ? '' : codes[index]
    return [classes[index], ' ', code, seats[index]].join('').trim()
  }).filter(Boolean)
}

/** The first ticket's class, for users who do not travel themselves; without a class its place. */
export const firstSeatOf = (leg: CustomerTrain): string =>
  `${seatsOf(leg.CabinClass ? { ...leg, Seat: '' } : leg)[0] ?? ''}...`

/** By how many calendar days a leg leaves later than the one before it, and arrives later than it leaves. */
export const dayOffsets = (leg: CustomerTrain, before?: CustomerTrain): [departure: number, arrival: number] => [
  before ? daysBetween(before.DepartureDate, leg.DepartureDate) : 0,
  daysBetween(leg.DepartureDate, leg.ArrivalDate),
]

/** Where a ride begins and ends. */
export function rideEnds({ DisplayName, CustomerCars: [ride] }: Journey): [from?: string, to?: string] {
  const [from, to] = (DisplayName ?? '').split('-')
  return to === undefined ? [ride?.PickUpLocation, ride?.ReturnLocation] : [from, to]
}
