import { parseJson } from '~/platform/request'
import type { RequestNoteBookingLink } from '~/services/cars/booking/carBooking'

/** The `MessageTypeID` of the message in which an order keeps its `CarRouteMessage`. */
export const ROUTE_MESSAGE = 2

/** What the car home page notes on a new order, as JSON text, for the page that follows the ride. */
export interface CarRouteMessage {
  /** Metres and minutes of the planned route. */
  distance?: number
  duration?: number
  estimateFee?: string
  /** The application, as `linkText` writes it. */
  requestNote?: string
}

export const linkText = ({ requestNoteID, journeyID, personCodes }: Required<RequestNoteBookingLink>): string =>
  [requestNoteID, journeyID, personCodes].join('-')

/**
 * Reads the link to an application. Only the first two "-" separate its parts: the codes of persons may hold one
 * themselves.
 */
export function readLink(text: unknown): RequestNoteBookingLink | undefined {
  const [requestNoteID, journeyID, ...persons] = typeof text === 'string' ? text.split('-') : []
  return requestNoteID ? { requestNoteID, journeyID, personCodes: persons.join('-') } : undefined
}

/** What the car home page has noted on an order; empty where there is nothing, or nothing that can be read. */
export function readRouteMessage(
  messages: readonly { MessageTypeID: number; Content: string }[] | null | undefined,
): CarRouteMessage {
  const content = messages?.find(({ MessageTypeID }) => MessageTypeID === ROUTE_MESSAGE)?.Content
  return parseJson<CarRouteMessage>(content ?? '') ?? {}
}
