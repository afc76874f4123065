import { facade } from './facade'

/** Business-trip applications of both kinds. */
export const BusinessTrip = facade({
  requestNoteByID: 'QelApi.Qel.Cost.RequestNoteByID',
  BusinessTripApplicationByID: 'QelApi.Qel.BusinessTripApplicationByID',
  BusinessTripApplicationCU: 'QelApi.Qel.BusinessTripApplicationCU',
  ActuallyApprovalAdd: 'QelApi.Qel.ActuallyApprovalAdd',
  BTAUpdateStatus: 'QelApi.Qel.BTAUpdateStatus',
})
