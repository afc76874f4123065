import { isBookable, isOver, readApplication, travellersOf } from '~/services/applications/applications'
import { carTripOf } from '~/services/applications/bookingTripByDefault'
import {
  bookerAsStaff,
  type CarRequestNoteRef,
  type CarStaff,
  type RequestNoteBookingLink,
} from '~/services/cars/booking/carBooking'
import { CarInfo } from '~/services/cars/cars'
import { ApplicationStatus } from '~/services/codes/approvals'
import { answered, mapReply, type Reply, readRows, refused } from '~/services/core/backend/reply'
import { addDays, chinaNow, formatTime, toDay } from '~/services/core/values/dates'
import type { AccountRecord } from '~/services/methods/account'
import type { CarTrip } from '~/services/methods/applications'

/** An application with a car trip, as the page offers it. */
export interface OfferedApplication {
  ID: number
  RNNr: string
  /** The days of the car trip. */
  DateFormat: string
}

function daysOf({ StartDate, EndDate }: CarTrip): string {
  const isSameYear = formatTime(StartDate, 'YYYY') === formatTime(EndDate, 'YYYY')
  const days = [
    formatTime(StartDate, 'YYYY年MM月DD日'),
    formatTime(EndDate, isSameYear ? 'MM月DD日' : 'YYYY年MM月DD日'),
  ]
  return days.filter(Boolean).join('-')
}

/** The user's approved applications of the last year that have a car trip and are not over, the newest first. */
export async function readCarApplications(user: AccountRecord): Promise<Reply<OfferedApplication[]>> {
  const reply = await CarInfo.RequestNoteByUserCode({
    StartDate: toDay(chinaNow().subtract(1, 'year')),
    EndDate: addDays(toDay(), 1),
    UserCode: user.Account,
    IsParticipantVisit: 1,
    DocTypeIDs: [7],
    StatusIDs: [ApplicationStatus.Approved],
  })
  return mapReply(reply, ({ RequestNotes }) =>
    readRows(RequestNotes, ({ ID, RNNr, CreateDate = '', EndDate, JourneyContent }) => {
      const trip = JourneyContent?.map(carTripOf).find(Boolean)
      return trip && !isOver({ EndDate }) ? { ID, RNNr, CreateDate, DateFormat: daysOf(trip) } : undefined
    }).sort((a, b) => b.CreateDate.localeCompare(a.CreateDate)),
  )
}

/** What a ride takes from the car journey of an application; without a named journey from its first. */
export async function readCarJourney(
  { requestNoteID, journeyID, personCodes }: RequestNoteBookingLink,
  user: AccountRecord,
): Promise<Reply<{ requestNote: CarRequestNoteRef; staff: CarStaff[] }>> {
  const reply = await readApplication({ ID: requestNoteID })
  if (!reply.ok) return reply
  const note = reply.value.RequestNote
  if (!isBookable(note)) return refused('该出差申请单未通过审批或已过期，不能预订')
  const journey = note.RequestNoteJourneys?.find(
    ({ ID, JourneyContent }) => (!journeyID || String(ID) === journeyID) && carTripOf(JourneyContent),
  )
  const trip = journey && carTripOf(journey.JourneyContent)
  if (!trip) return refused('该出差申请单没有用车行程')
  const staff = travellersOf(trip, note)
    .filter(({ PersonCode }) => !personCodes || personCodes.split(',').includes(PersonCode))
    .map(({ PersonCode, FullName, Phone }) =>
      // The user's own entry comes from their account, which holds more than the application does.
      PersonCode === user.EmpCode ? bookerAsStaff(user) : { PersonCode, PersonName: FullName, AccountPhone: Phone },
    )
  if (staff.length === 0) return refused('您选择的出行人不在该行程中')
  const requestNote = {
    requestNoteID,
    journeyID: String(journey.ID),
    personCodes: staff.map(({ PersonCode }) => PersonCode).join(','),
    pnr: note.RNNr ?? '',
    customerOrderNr: trip.CustomerOrderNr,
    payCompanyCode: note.PayCompanyCode,
    costCentre: note.CostCenterID
      ? { CostCenterID: note.CostCenterID, CostCenterInfo: note.CostCenterInfo }
      : undefined,
    departureName: trip.DepartureName ?? '',
  }
  return answered({ requestNote, staff })
}
