import { readApplication, tripsOf } from '~/services/applications/applications'
import { readNotes } from '~/services/applications/noteList'
import { ApplicationStatus } from '~/services/codes/approvals'
import { NewRows } from '~/services/core/async/NewRows'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { toDay } from '~/services/core/values/dates'
import type { JourneyTrip, RequestNote, RequestNoteSummary } from '~/services/methods/applications'

type Found = Reply<{ ID: number } | undefined>

const read = (ID: number | undefined) => readApplication({ ID, OperationUserCode: sessionState.account })

const placeOf = (trip: JourneyTrip) =>
  'DistrictCode' in trip ? trip.DistrictCode : `${trip.DepartureCode}-${trip.ArrivalCode}`

/** What tells one new application from another: purpose, days, travellers and places. */
const gistOf = ({ UserCode, BusinessPurpose, StartDate, EndDate, Participants, RequestNoteJourneys }: RequestNote) =>
  JSON.stringify([
    UserCode,
    BusinessPurpose,
    toDay(StartDate),
    toDay(EndDate),
    Participants.map(({ StaffCode }) => StaffCode).sort(),
    RequestNoteJourneys.map(({ JourneyContent }) => tripsOf(JourneyContent).map(placeOf).join()).sort(),
  ])

/** The user's applications that have been made since the form was opened, and not been taken back. */
export const newNotes = () =>
  new NewRows<RequestNoteSummary>(
    async () =>
      mapReply(await readNotes(), (notes) => notes.filter(({ StatusID }) => StatusID !== ApplicationStatus.Cancelled)),
    ({ ID }) => ID,
  )

/** Looks for a new application whose answer was lost. */
export async function findNew(sent: RequestNote, made: NewRows<RequestNoteSummary>): Promise<Found> {
  const notes = await made.read()
  if (!notes.ok) return notes
  for (const { ID, BusinessPurpose } of notes.value) {
    if (BusinessPurpose !== sent.BusinessPurpose) continue
    const reply = await read(ID)
    if (!reply.ok) return reply
    if (gistOf(reply.value.RequestNote) === gistOf(sent)) return answered({ ID })
  }
  return answered(undefined)
}

const contentOf = (note: RequestNote) => JSON.stringify({ ...note, StatusID: undefined, StatusName: undefined })

/** Whether a stored application is no longer as it was `before`. Its approvers may have changed its status meanwhile. */
export async function findChanged(before: RequestNote, StatusID: number): Promise<Found> {
  return mapReply(await read(before.ID), ({ RequestNote: now }) => {
    const isSent = now.StatusID === StatusID && before.StatusID !== StatusID
    return isSent || contentOf(now) !== contentOf(before) ? { ID: Number(now.ID) } : undefined
  })
}
