import { HandOff } from '~/services/core/navigation/HandOff'
import type { HotelDetailHandoff } from '~/services/hotels/handOffs'
import type { HotelEntries } from './Hotel'

/** The room stands beside the entries: what is confirmed never takes the room of another booking. */
export interface FilledStay {
  props: HotelDetailHandoff
  entries: HotelEntries
}

export const bookingSnapshot = new HandOff<FilledStay>('Booking')
