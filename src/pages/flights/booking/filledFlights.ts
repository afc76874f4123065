import type { FlightEntries } from '~/components/flights/booking/Booking'
import type { FilledIn } from '~/services/booking/bookingEntries'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'

/** What the form leaves to be confirmed. A change of tickets has no form, and so no entries. */
export type FilledFlights = FilledIn<FlightBookingHandoff, FlightEntries>

export const filledFlights = new HandOff<FilledFlights>('Booking')
