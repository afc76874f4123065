import type { FlightEntries } from '~/components/flights/booking/Booking'
import type { FilledIn } from '~/services/booking/bookingEntries'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'

/** A change of tickets has no entries: it has no form. */
export type FilledFlights = FilledIn<FlightBookingHandoff, FlightEntries>

export const filledFlights = new HandOff<FilledFlights>('Booking')
