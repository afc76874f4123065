import { useState } from 'react'
import { certificateToEdit } from '~/services/travellers/tripCertificate'
import { editedPassenger } from './editedPassenger'
import type { TravellersTrip, TravellingPassenger } from './records'
import { TravellerEditor } from './TravellerEditor'

interface PassengerEditProps {
  /** Without one a new passenger is entered. */
  passenger?: TravellingPassenger
  trip: TravellersTrip
  onBack: () => void
  onConfirm: (passenger: TravellingPassenger) => void
}

export default function PassengerEdit({ passenger, trip, ...form }: PassengerEditProps) {
  const [edited] = useState(() => editedPassenger(passenger))
  const certificate = certificateToEdit(passenger?.defaultCertificate, trip.ticketType, trip.proofTypes)
  return <TravellerEditor {...form} edited={edited} certificate={certificate} ticketType={trip.ticketType} />
}
