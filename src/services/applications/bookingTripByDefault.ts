import { showNotice } from '~/platform/dialog'
import type { PagePath, PageUrl } from '~/platform/navigation'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { sessionState } from '~/services/core/session/sessionState'
import type {
  AccompanyingPerson,
  JourneyContent,
  JourneyTrip,
  RequestNote,
  RequestNoteJourney,
} from '~/services/methods/applications'
import { travellersOf } from './applications'

export type JourneyType = 'Air' | 'Hotel' | 'Train' | 'Car'

/** Cars have no kind of journey of their own: the backend keeps them under "Other". */
export const journeyType = (kind: JourneyContent['Type']): JourneyType => (kind === 'Other' ? 'Car' : kind)

export const startPages: Record<JourneyType, PagePath> = {
  Air: '/pages/flights/index/index',
  Hotel: '/packageHotel/pages/hotel/index/index',
  Train: '/moduleTrain/pages/train/index/index',
  Car: '/packageCar/pages/index/index',
}

export const carTripOf = (content: JourneyContent | undefined) =>
  content?.Other?.Trips?.find(({ Type }) => Type === 'Car')

function tripOf({ JourneyContent: content }: RequestNoteJourney, type: JourneyType) {
  if (type === 'Car') return carTripOf(content)
  return content?.[type]?.Trips?.[0]
}

/** The search page that books a journey of an approved application for some of its travellers. */
export const bookingPage = (
  type: JourneyType,
  { ID: requestNoteID }: Pick<RequestNote, 'ID'>,
  { ID: journeyID }: RequestNoteJourney,
  travellers: readonly AccompanyingPerson[],
): PageUrl =>
  pageUrl(startPages[type], {
    requestNoteID,
    journeyID,
    personCodes: travellers.map(({ PersonCode }) => PersonCode).join(','),
  })

/**
 * Books a journey of an approved application for everybody who makes it: the first of a kind that the user makes, or else
 * the first.
 */
export async function bookingTripByDefault(
  note: Pick<RequestNote, 'ID' | 'RequestNoteJourneys' | 'Participants'>,
  { type }: { type: JourneyType },
): Promise<void> {
  const trips = (note.RequestNoteJourneys ?? []).map((journey): [RequestNoteJourney, JourneyTrip | undefined] => [
    journey,
    tripOf(journey, type),
  ])
  const { person } = sessionState
  const isOwn = (found: JourneyTrip) => travellersOf(found, note).some(({ PersonCode }) => PersonCode === person)
  const [journey, trip] = trips.find(([, found]) => found && isOwn(found)) ?? trips.find(([, found]) => found) ?? []
  if (!journey || !trip) {
    await showNotice('您的申请单不支持预订该产品')
    return
  }
  navigateTo({ url: bookingPage(type, note, journey, travellersOf(trip, note)) })
}
