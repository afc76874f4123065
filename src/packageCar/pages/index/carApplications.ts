import { isBookable, readApplication, travellersOf } from '~/services/applications/applications'
import { carTripOf } from '~/services/applications/bookingTripByDefault'
import { isOver } from '~/services/applications/isOver'
import {
  bookerAsStaff,
  type CarRequestNoteRef,
  type CarStaff,
  getPhone,
  type RequestNoteBookingLink,
} from '~/services/cars/booking/carBooking'
import { CarInfo } from '~/services/cars/cars'
import { ApplicationStatus } from '~/services/codes/approvals'
import { employeesByCode } from '~/services/company/company'
import { aside } from '~/services/core/async/aside'
import { answered, mapReply, type Reply, readRows, refused } from '~/services/core/backend/reply'
import { addDays, chinaNow, formatTime, toDay } from '~/services/core/values/dates'
import type { AccountRecord } from '~/services/methods/account'
import type { AccompanyingPerson, CarTrip } from '~/services/methods/applications'

/** An application with a car trip, as the page offers it. */
export interface OfferedApplication {
  ID: number
  RNNr: string
  /** The days of the car trip, or else of the application. */
  DateFormat: string
}

function daysOf({ StartDate, EndDate }: Pick<CarTrip, 'StartDate' | 'EndDate'>): string {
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
    readRows(RequestNotes, ({ ID, RNNr, CreateDate = '', StartDate, EndDate, JourneyContent }) => {
      const trip = JourneyContent?.map(carTripOf).find(Boolean)
      if (!trip || isOver({ EndDate })) return undefined
      return { ID, RNNr, CreateDate, DateFormat: daysOf(trip) || daysOf({ StartDate, EndDate }) }
    }).sort((a, b) => b.CreateDate.localeCompare(a.CreateDate)),
  )
}

/** The travellers of an application with phone and sex, as far as the application or the company's records have them. */
async function toStaff(
  travellers: readonly AccompanyingPerson[],
  requestNoteID: string,
  user: AccountRecord,
): Promise<CarStaff[]> {
  const colleagues = travellers.map(({ PersonCode }) => PersonCode).filter((code) => code !== user.EmpCode)
  const records = colleagues.length > 0 ? await aside(employeesByCode(colleagues, requestNoteID)) : undefined
  return travellers.map(({ PersonCode, FullName, Phone }) => {
    // The user's own entry comes from their account, which holds more than the application does.
    if (PersonCode === user.EmpCode) return bookerAsStaff(user)
    const record = records?.find((employee) => employee.PersonCode === PersonCode)
    return { PersonCode, PersonName: FullName, Sex: record?.Sex, AccountPhone: Phone || getPhone(record?.Annts) }
  })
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
  const travellers = travellersOf(trip, note).filter(
    ({ PersonCode }) => !personCodes || personCodes.split(',').includes(PersonCode),
  )
  if (travellers.length === 0) return refused('您选择的出行人不在该行程中')
  const staff = await toStaff(travellers, requestNoteID, user)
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
