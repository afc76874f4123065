import dayjs from 'dayjs'
import { parseJson } from '~/platform/request'
import { facade } from './facade'
import type { AccompanyingPerson, JourneyTrip, RequestNote } from './methods/applications'

/** Business-trip applications of both kinds. */
export const BusinessTrip = facade({
  requestNoteByID: 'QelApi.Qel.Cost.RequestNoteByID',
  BusinessTripApplicationByID: 'QelApi.Qel.BusinessTripApplicationByID',
  BusinessTripApplicationCU: 'QelApi.Qel.BusinessTripApplicationCU',
  ActuallyApprovalAdd: 'QelApi.Qel.ActuallyApprovalAdd',
  BTAUpdateStatus: 'QelApi.Qel.BTAUpdateStatus',
})

/** Approved, and not over yet. */
export const isBookable = ({ StatusID, EndDate }: Pick<RequestNote, 'StatusID' | 'EndDate'>): boolean =>
  StatusID === 9 && !dayjs().isAfter(dayjs(EndDate), 'day')

/** Who makes a trip. */
export const accompanyingPersons = ({ AccompanyingPerson: text = '' }: JourneyTrip): AccompanyingPerson[] =>
  parseJson<AccompanyingPerson[]>(text) ?? []
