import { facade } from '~/services/core/backend/facade'

/** Requests to the service desk. */
export const TelTraffic = facade({
  addTelephoneTrafficOrder: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd',
  getTelephoneTrafficOrderByID: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByID',
  getTelephoneTrafficOrderByConditionV2: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByConditionV2',
})
