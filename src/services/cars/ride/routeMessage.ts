import { parseJson } from '~/platform/request'
import type { RequestNoteBookingLink } from '~/services/cars/booking/carBooking'

/** The `MessageTypeID` under which an order keeps it. */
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

/** The codes of persons may hold a "-" themselves. */
export function readLink(text: unknown): RequestNoteBookingLink | undefined {
  const [requestNoteID, journeyID, ...persons] = typeof text === 'string' ? text.split('-') : []
  return requestNoteID ? { requestNoteID, journeyID, personCodes: persons.join('-') } : undefined
}

/** Empty where the order has none, or one that cannot be read. */
export function readRouteMessage(
  messages: readonly { MessageTypeID: number; Content: string }[] | null | undefined,
): CarRouteMessage {
  const content = messages?.find(({ MessageTypeID }) => MessageTypeID === ROUTE_MESSAGE)?.Content
  return parseJson<CarRouteMessage>(content ?? '') ?? {}
}
