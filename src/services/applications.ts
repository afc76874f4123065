import dayjs from 'dayjs'
import { parseJson } from '~/platform/request'
import { facade } from './facade'
import type { AccompanyingPerson, JourneyContent, JourneyTrip, RequestNote } from './methods/applications'

/** Business-trip applications of both kinds. */
export const BusinessTrip = facade({
  requestNoteByID: 'QelApi.Qel.Cost.RequestNoteByID',
  BusinessTripApplicationByID: 'QelApi.Qel.BusinessTripApplicationByID',
  BusinessTripApplicationCU: 'QelApi.Qel.BusinessTripApplicationCU',
  ActuallyApprovalAdd: 'QelApi.Qel.ActuallyApprovalAdd',
  BTAUpdateStatus: 'QelApi.Qel.BTAUpdateStatus',
})

/** The whole last day belongs to the trip. */
export const isOver = ({ EndDate }: Pick<RequestNote, 'EndDate'>): boolean => dayjs().isAfter(dayjs(EndDate), 'day')

/** Approved, and not over yet. */
export const isBookable = (note: Pick<RequestNote, 'StatusID' | 'EndDate'>): boolean =>
  note.StatusID === 9 && !isOver(note)

/** The number that people know it by. */
export const numberOf = ({ SourceRNNr, RNNr }: Pick<RequestNote, 'SourceRNNr' | 'RNNr'>): string =>
  SourceRNNr || RNNr || ''

/** The trips of a journey, of whatever kind it is. */
export const tripsOf = (content: JourneyContent): readonly JourneyTrip[] => content[content.Type]?.Trips ?? []

/** Who can be booked for on a trip: without names of its own it is everybody's. */
export function travellersOf(
  { AccompanyingPerson: text = '' }: JourneyTrip,
  { Participants }: Pick<RequestNote, 'Participants'>,
): AccompanyingPerson[] {
  const named = parseJson<AccompanyingPerson[]>(text)
  if (named?.length) return named
  return (Participants ?? []).map(({ StaffCode, UserName }) => ({ PersonCode: StaffCode, FullName: UserName }))
}
