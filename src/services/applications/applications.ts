import { ApplicationStatus } from '~/services/codes/approvals'
import { facade } from '~/services/core/backend/facade'
import { parseAnswer } from '~/services/core/backend/readReply'
import { type Reply, unreachable } from '~/services/core/backend/reply'
import type { RequestOf, ResultOf } from '~/services/methods'
import type { AccompanyingPerson, JourneyContent, JourneyTrip, RequestNote } from '~/services/methods/applications'
import { isOver } from './isOver'

/** Business-trip applications of both kinds. */
export const BusinessTrip = facade({
  requestNoteByID: 'QelApi.Qel.Cost.RequestNoteByID',
  BusinessTripApplicationByID: 'QelApi.Qel.BusinessTripApplicationByID',
  BusinessTripApplicationCU: 'QelApi.Qel.BusinessTripApplicationCU',
  ActuallyApprovalAdd: 'QelApi.Qel.ActuallyApprovalAdd',
  BTAUpdateStatus: 'QelApi.Qel.BTAUpdateStatus',
})

type Reading = 'QelApi.Qel.Cost.RequestNoteByID'
export type ReadApplication = Omit<ResultOf<Reading>, 'RequestNote'> & { RequestNote: RequestNote }

/** The application with the lists that it lacks empty, and without journeys that say nothing of themselves. */
export const withLists = (note: NonNullable<ResultOf<Reading>['RequestNote']>): RequestNote => ({
  ...note,
  Participants: note.Participants ?? [],
  // A journey without content can neither be shown nor booked.
  RequestNoteJourneys: (note.RequestNoteJourneys ?? []).filter(({ JourneyContent }) => JourneyContent?.Type),
})

/** Reads one application. An answer without it is a failure. */
export async function readApplication(asked: RequestOf<Reading>): Promise<Reply<ReadApplication>> {
  const reply = await BusinessTrip.requestNoteByID(asked)
  if (!reply.ok) return reply
  const { RequestNote: note } = reply.value
  if (!note) return { ...unreachable, message: '申请单详情获取失败' }
  return { ...reply, value: { ...reply.value, RequestNote: withLists(note) } }
}

/** The backend does not show the application to this user: asking again is of no use. */
export const isBarred = (reply: Reply<unknown>): boolean => !reply.ok && reply.code === 100

/** Whether an application can be booked under: it is approved, and not over yet. */
export const isBookable = (note: Pick<RequestNote, 'StatusID' | 'EndDate'>, isAbroad?: boolean): boolean =>
  note.StatusID === ApplicationStatus.Approved && !isOver(note, isAbroad)

/** The number by which people know an application. */
export const noteNumber = ({ SourceRNNr, RNNr }: Pick<RequestNote, 'SourceRNNr' | 'RNNr'>): string =>
  SourceRNNr || RNNr || ''

/** The trips of a journey, of whatever kind it is. */
export const tripsOf = (content: JourneyContent): readonly JourneyTrip[] => content[content.Type]?.Trips ?? []

/** The people who can be booked for on a trip: those whom it names, else everybody of the application. */
export function travellersOf(
  { AccompanyingPerson: text = '' }: JourneyTrip,
  { Participants }: Pick<RequestNote, 'Participants'>,
): AccompanyingPerson[] {
  const named = parseAnswer<AccompanyingPerson[]>(text)
  if (Array.isArray(named) && named.length > 0) return named
  return (Participants ?? []).map(({ StaffCode, UserName }) => ({ PersonCode: StaffCode, FullName: UserName }))
}
