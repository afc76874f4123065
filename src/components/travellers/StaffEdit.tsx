/*
 * Opens the shared traveller form for an employee, with a document picked for the trip. `onBack`
 * and `onConfirm` pass through to `TravellerEditor` unchanged.
 */
import { useState } from 'react'
import { certificateToEdit } from '~/services/travellers/tripCertificate'
import { editedEmployee } from './editedEmployee'
import type { TravellersTrip, TravellingEmployee } from './records'
import { TravellerEditor } from './TravellerEditor'

interface StaffEditProps {
  employee: TravellingEmployee
  trip: TravellersTrip
  onBack: () => void
  onConfirm: (employee: TravellingEmployee) => void
}

export default function StaffEdit({ employee, trip, ...form }: StaffEditProps) {
  // Made once per mounting, so a new `employee` object does not restart a form that is being
  // filled in.
  const [edited] = useState(() => editedEmployee(employee))
  const certificate = certificateToEdit(employee.defaultCertificate, trip.ticketType, trip.proofTypes, trip.flightList)
  return <TravellerEditor {...form} edited={edited} certificate={certificate} ticketType={trip.ticketType} />
}
