/*
 * Looks through the journeys of an application for the first one with a trip of the wanted kind,
 * then opens the start page of that product with the application, the journey and its travellers
 * in the address. When no journey has such a trip, a message is shown and no page opens.
 */
import { showModal } from '~/platform/dialog'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { accompanyingPersons } from './applications'
import type { JourneyTrip, RequestNote, RequestNoteJourney } from './methods/applications'

const startPages = {
  Air: '/pages/flights/index/index',
  Hotel: '/packageHotel/pages/hotel/index/index',
  Train: '/moduleTrain/pages/train/index/index',
  Car: '/packageCar/pages/index/index',
}

function tripOf({ JourneyContent: content }: RequestNoteJourney, type: keyof typeof startPages) {
  // Cars have no kind of journey of their own.
  if (type === 'Car') return content.Other?.Trips.find((trip) => trip.Type === 'Car')
  // Undefined when the journey lacks this kind or its list is empty.
  return content[type]?.Trips[0]
}

/** Books the first journey of a kind that an approved application has, for everybody who makes it. */
export async function bookingTripByDefault(
  note: Pick<RequestNote, 'ID' | 'RequestNoteJourneys'>,
  { type }: { type: keyof typeof startPages },
): Promise<void> {
  const trips = note.RequestNoteJourneys.map((journey): [RequestNoteJourney, JourneyTrip | undefined] => [
    journey,
    tripOf(journey, type),
  ])
  // If only the second and third journeys have a trip, the second is taken. With no match the
  // empty array leaves both names undefined.
  const [journey, trip] = trips.find(([, found]) => found) ?? []
  if (!journey || !trip) {
    await showModal({ content: '您的申请单不支持预订该产品', showCancel: false })
    return
  }
  // These are the people of the chosen trip, not of the whole application.
  const personCodes = accompanyingPersons(trip).map(({ PersonCode }) => PersonCode)
  navigateTo({
    url: pageUrl(startPages[type], {
      requestNoteID: note.ID,
      journeyID: journey.ID,
      personCodes: personCodes.join(','),
    }),
  })
}
