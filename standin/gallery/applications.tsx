import { useState } from 'react'
import { Bookbar, type BookbarTab } from '~/components/applications/Bookbar'
import { ItineraryDetails } from '~/components/applications/ItineraryDetails'
import { ItineraryMulti } from '~/components/applications/ItineraryMulti'
import { RequestNoteChoice } from '~/components/applications/RequestNoteChoice'
import { RequestNotesItem } from '~/components/applications/RequestNotesItem'
import { TripTravellers } from '~/components/applications/TripTravellers'
import { application } from './frame/application'
import { Sample } from './frame/Sample'

const trip = application.JourneyContent[0]?.Air?.Trips[0]

/** What is chosen from are the approved applications of whoever is signed in. */
export default function Applications() {
  const [choice] = useState(() => new RequestNoteChoice())
  const [tab, setTab] = useState<BookbarTab>()
  const [travellers] = useState(() => trip && new TripTravellers(trip, application))
  return (
    <>
      <Sample name="RequestNotesItem: on a search form" bare>
        <RequestNotesItem choice={choice} type="Air" />
      </Sample>
      <Sample name="ItineraryDetails: to be booked, to be read">
        <ItineraryDetails detail={application} isReserved />
      </Sample>
      <Sample name="ItineraryDetails: to be read">
        <ItineraryDetails detail={application} />
      </Sample>
      <Sample name="ItineraryMulti">{travellers && <ItineraryMulti travellers={travellers} />}</Sample>
      <Sample name="Bookbar">
        <Bookbar type={tab?.type} onChange={setTab} />
      </Sample>
    </>
  )
}
