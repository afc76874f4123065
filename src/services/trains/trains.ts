import { facade } from '~/services/core/backend/facade'

/** The railway's check of a passenger's phone. */
export const TrainInfo = facade({
  verifyTrianPassengerMobile: 'QelApi.Train.TrianPassengerMobileVerify',
  verifyTravelerResult: 'QelApi.Train.TravelerVerifyResult',
})
