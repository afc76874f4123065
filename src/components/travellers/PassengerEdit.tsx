/*
 * Opens the shared traveller form for an outside passenger, new or known. It prepares the editing
 * state and the document to begin with, and `TravellerEditor` does the rest.
 */
import { useState } from 'react'
import { certificateToEdit } from '~/services/travellers/tripCertificate'
import { editedPassenger } from './editedPassenger'
import type { TravellersTrip, TravellingPassenger } from './records'
import { TravellerEditor } from './TravellerEditor'

interface PassengerEditProps {
  /** Without one a new passenger is entered. */
  passenger?: TravellingPassenger
  trip: TravellersTrip
  /** `isInDoubt`: somebody new may have been added although no answer has come. */
  onBack: (isInDoubt?: boolean) => void
  onConfirm: (passenger: TravellingPassenger) => void
}

export default function PassengerEdit({ passenger, trip, onBack, ...form }: PassengerEditProps) {
  // Made once, so a re-render does not throw away what was typed.
  const [edited] = useState(() => editedPassenger(passenger))
  const certificate = certificateToEdit(
    passenger?.defaultCertificate,
    trip.ticketType,
    trip.proofTypes,
    trip.flightList,
  )
  // Read on leaving, since a save may have changed it after the form opened.
  const leave = () => onBack(edited.isInDoubt)
  return (
    <TravellerEditor {...form} onBack={leave} edited={edited} certificate={certificate} ticketType={trip.ticketType} />
  )
}
