import { currentPage } from '~/platform/navigation'
import type { RequestNoteCondition } from '~/services/booking/convertCondition'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { HandOff } from '~/services/core/navigation/HandOff'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import type { SegmentQuery } from '~/services/methods/flights'
import type { Trade, TradePassenger } from '~/services/methods/trade'
import type { TravellerSelection } from '~/services/travellers/travellers'
import type { FlightSelection } from './flightSelection'

/**
 * What carries a flight booking from the search over lists and fares to the booking form. Only the search makes one;
 * every page after it copies what it has read and adds its own choice.
 */
export interface FlightBookingHandoff {
  /** The leg on which the reading page works; for the fares of a trip abroad it is the number of legs. */
  sequence: number
  /** The search condition. Only another day in the strip of the domestic list changes it. */
  param: FlightSearchCondition
  /** The days of the search itself, kept for a list that is loaded again after it has looked at others. */
  searchedDates?: string[]
  /** The travellers; nobody yet on a private trip. */
  employee: FlightTraveller[]
  toChange: boolean
  /** The order whose tickets are changed. */
  orderDetail?: ChangedOrder
  /** The application that the trip within the country is booked under. */
  businessInfo?: Pick<RequestNoteCondition, 'detail'> & Partial<RequestNoteCondition>
  /** What the booking form begins with. */
  info?: RequestNoteCondition['info'] | null
  /** The chosen flights, one for each leg that has been decided. */
  selectedFlights?: FlightSelection[]
  queryParam?: SegmentQuery
  /** The search in which the flights were found. */
  jobID?: string
  /** What the fare of a trip abroad was verified with, and the answer: the order keeps both. */
  RawData?: string
  ReturnRawData?: string
}

/** An employee; when tickets are changed, a passenger of the order with their name and old ticket. */
export type FlightTraveller = TravellerSelection[number] & Partial<TradePassenger>

/** The order detail as a change starts from it: one product order, and only those of its passengers who change. */
export interface ChangedOrder {
  /** The names of the airports by their codes: the tickets hold only the codes. */
  airportNames?: Record<string, string>
  Trade: Trade & {
    /** True when the travellers themselves want the change, against the field's name: the backend has it so. */
    IsInvoluntary?: boolean
  }
  /** The reason that the user has given for the change. */
  Reason?: string
  /** The days of the application that the order was booked under. */
  StartDate?: string | null
  EndDate?: string | null
}

/** What the order detail leaves for the search when tickets shall be changed. */
export interface TicketChange {
  orderDetail: ChangedOrder
  toChange: true
  reason: string
  /** Whether the travellers themselves want the change. */
  voluntarily: boolean
  ChangeSeqNr?: number
}

const paths = {
  domesticList: '/pages/flights/domestic/domestic',
  domesticFares: '/pages/flights/selectedPrice/selectedPrice',
  intlList: '/pages/flights/intl/intl',
  intlFares: '/pages/flights/selectedIntlPrice/selectedIntlPrice',
  booking: '/pages/flights/booking/booking',
} as const

// List and fares of one leg have records of their own, so that users who go back still find the list.
function recordFor(path: string, sequence: number): HandOff<FlightBookingHandoff> {
  const leg = path === paths.booking ? '' : sequence
  return new HandOff(path === paths.domesticFares ? `selectedfares${leg}` : `selectedflights${leg}`)
}

/**
 * Opens the next page of a flight booking, which works on leg `sequence` of the record. Answers false when the record
 * could not be stored.
 */
export function openFlightPage(page: keyof typeof paths, record: FlightBookingHandoff): Promise<boolean> {
  const path = paths[page]
  const request = page === 'booking' ? {} : { sequence: record.sequence }
  return recordFor(path, record.sequence).open(path, record, { request: JSON.stringify(request) })
}

/** The record that the shown page was opened with; nothing when it is gone: then the search has to begin anew. */
export async function readFlightBooking(): Promise<FlightBookingHandoff | undefined> {
  const { path } = currentPage()
  const { sequence = 0 } = QlpAPI.getRouterParams<{ sequence: number }>()
  return Number.isInteger(sequence) && sequence >= 0 ? await recordFor(path, sequence).read() : undefined
}

/** Another day was chosen on the shown page: where the phone loads it again, it searches that day. */
export const keepSearchedDates = (record: FlightBookingHandoff, departureDates: string[]): Promise<void> =>
  recordFor(currentPage().path, record.sequence).amend({ ...record, param: { ...record.param, departureDates } })

const MOST_LEGS = 8

/** Drops the records that the pages of a booking have left for each other, once the order is made. */
export async function dropFlightBooking(): Promise<void> {
  const legs = Array.from({ length: MOST_LEGS + 1 }, (_, leg) => leg)
  const records = [paths.domesticList, paths.domesticFares].flatMap((path) => legs.map((leg) => recordFor(path, leg)))
  await Promise.all([recordFor(paths.booking, 0), ticketChange, ...records].map((record) => record.drop()))
}

const ticketChange = new HandOff<TicketChange>('OrderInfo')
const searchPath = '/pages/flights/index/index'

/** Opens the search for other flights than those of an order. */
export const openTicketChange = (change: TicketChange): Promise<boolean> =>
  ticketChange.open(searchPath, change, { request: JSON.stringify({ key: 'OrderInfo' }) })

/** The change that the search was opened for; nothing when it was opened for something else. */
export async function readTicketChange(): Promise<TicketChange | undefined> {
  const { key } = QlpAPI.getRouterParams<{ key: string }>()
  const change = key === 'OrderInfo' ? await ticketChange.read() : undefined
  return change?.orderDetail?.Trade?.Orders?.length ? change : undefined
}
