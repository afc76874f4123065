import dayjs from 'dayjs'
import type { PageUrl } from '~/platform/navigation'
import { pageUrl } from '~/platform/navigation'
import { applicationOf } from '~/services/approvals/applicationTasks'
import { getCabinClassName } from '~/services/codes/cabins'
import { isFlight, ProductCategory } from '~/services/codes/productCategory'
import { orderPage } from '~/services/core/navigation/orderPage'
import { chinaNow, daysBetween, formatTime, getDateDiff, plusDays, timeOfDay } from '~/services/core/values/dates'
import type { PendingApproveItem } from '~/services/methods/applications'
import type { CustomerJourneyInfo } from '~/services/methods/journeys'
import type { SalesOrder } from '~/services/methods/orders'
import { flightNumber, ticketNumbers } from '~/services/orders/journeys'

/** What waits for the user's approval: an order or an application. */
export type PendingItem = SalesOrder | PendingApproveItem

const isOrder = (item: PendingItem): item is SalesOrder => 'ProductSalesOrders' in item

export const durationText = (start: dayjs.ConfigType, end: dayjs.ConfigType): string =>
  dayjs(end).isAfter(start, 'minute') ? getDateDiff(start, end) : '刚刚'

interface PendingCard {
  url: PageUrl
  since: string
  date: string
  description: string
  travellers: string
}

/** The card of an order or application that waits; missing when the record lacks what its sentence needs. */
export function pendingCard(item: PendingItem): PendingCard | undefined {
  if (!isOrder(item)) {
    const { CreateDate, StartDate, BusinessDocTypeName, ResponsibleStaffName } = item
    if (!CreateDate || !StartDate || !BusinessDocTypeName || !ResponsibleStaffName) return undefined
    return {
      url: pageUrl('/packageA/pages/business/detail/detail', { id: applicationOf(item) }),
      since: CreateDate,
      date: StartDate.slice(0, 10),
      description: `出发的${BusinessDocTypeName}单`,
      travellers: ResponsibleStaffName,
    }
  }
  const products = item.ProductSalesOrders
  const order = products?.find((each) => each.IsAllowCustomerApprove && each.PSOPassengers?.length) ?? products?.[0]
  const { ProductCategoryID: category, ProductCategoryCName: product, CreateDate, PSOPassengers } = order ?? {}
  // Insurances and visas have no departure.
  const hasDate = category !== ProductCategory.Insurance && category !== ProductCategory.Visa
  const date = hasDate ? order?.FirstDepartureDate : ''
  if (!product || !CreateDate || typeof date !== 'string' || !PSOPassengers) return undefined
  return {
    url: orderPage(item),
    since: CreateDate,
    date: date.slice(0, 16).replace('T', ' '),
    description: `${hasDate ? (category === ProductCategory.Hotel ? '入住的' : '出发的') : ''}${product}出差行程`,
    travellers: PSOPassengers.map(({ PassengerName }) => `${PassengerName} `).join(''),
  }
}

/** Two ends of a journey, and what is written between and under them. */
export interface ItineraryCard {
  kind: 'Air' | 'Train' | 'Hotel'
  url: PageUrl
  time: string
  left: string
  start: string
  end: string
  /** Behind the time of the arrival: "+1" on the next day. */
  offset?: string
  from?: string
  to?: string
  number?: string
  /** The name of the hotel, for a stay. */
  hotel?: string
  room?: string
  foot: [string, string]
}

function ride(journey: CustomerJourneyInfo): Pick<ItineraryCard, 'kind' | 'from' | 'to' | 'number'> & { seat: string } {
  const [flight, lastFlight] = [journey.CustomerFlights?.[0], journey.CustomerFlights?.at(-1)]
  const [train, lastTrain] = [journey.CustomerTrains?.[0], journey.CustomerTrains?.at(-1)]
  if (journey.ProductCategoryID === ProductCategory.Train) {
    return {
      kind: 'Train',
      from: train?.DepartureTrainStationName,
      to: lastTrain?.ArrivalTrainStationName,
      number: train?.TrainNr,
      // Class and seat may be the same word, which is then said once.
      seat: [...new Set([train?.CabinClass, train?.CabinCode])].join(' '),
    }
  }
  return {
    kind: 'Air',
    from: flight?.DepartureAirportName,
    to: lastFlight?.ArrivalAirportName,
    number: flight && flightNumber(flight),
    seat: flight ? getCabinClassName(flight.CabinClass) + (flight.CabinCode ?? '') : '',
  }
}

/**
 * The card of a journey; missing for those that have none: rides, insurances, package tours. How long it is until then
 * China's clock tells for trains and flights within the country, else the phone's own: a traveller abroad reads the time
 * of a flight home by it.
 */
export function itineraryCard(journey: CustomerJourneyInfo): ItineraryCard | undefined {
  const { ProductCategoryID: category, DepartureDate, ArrivalDate } = journey
  const isWithinChina = category === ProductCategory.Train || category === ProductCategory.DomesticFlight
  const now = isWithinChina ? chinaNow() : dayjs()
  // Who changes trains waits for the second one once the first has left.
  const next = [journey, ...(journey.CustomerTrains ?? [])].find((each) => now.isBefore(each.DepartureDate)) ?? journey
  const common = { url: orderPage(journey), left: durationText(now, next.DepartureDate) }
  const stay = journey.CustomerHotels?.[0]
  if (category === ProductCategory.Hotel && stay) {
    return {
      ...common,
      kind: 'Hotel',
      time: `${formatTime(DepartureDate, 'YYYY.MM.DD')} 12:00`,
      start: formatTime(stay.CheckInDate, 'YYYY.MM.DD'),
      end: formatTime(stay.CheckOutDate, 'YYYY.MM.DD'),
      hotel: stay.HotelCName,
      room: stay.RoomTypeName,
      foot: [stay.HotelStreet, stay.HotelReceptionTel],
    }
  }
  if (category !== ProductCategory.Train && !isFlight(category)) return undefined
  const { seat, ...way } = ride(journey)
  const tickets = ticketNumbers(journey).join(',')
  return {
    ...common,
    ...way,
    time: formatTime(DepartureDate, 'YYYY.MM.DD HH:mm'),
    start: timeOfDay(DepartureDate),
    end: timeOfDay(ArrivalDate),
    offset: plusDays(daysBetween(DepartureDate, ArrivalDate)),
    foot: [seat, tickets ? `票号：${tickets}` : ''],
  }
}
