import { facade } from '~/services/core/backend/facade'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { Log } from '~/services/core/logs/Log'

/**
 * Logs what the backend refuses: the service desk is asked about orders that went wrong, and finds the reason there.
 */
const logging: Pick<typeof ServingClient, 'execute'> = {
  async execute(method, param, options) {
    const result = await ServingClient.execute(method, param, options)
    if (!result.ok && result.failure === 'refused') Log.writeLog('Info', { param, result }, method)
    return result
  },
}

/** One order after it was booked: what is known about it, and what can still be done. */
export const AfterSales = {
  ...facade(
    {
      getOrder: 'QelApi.Tundral.QelNewSalesOrderDetailTrain',
      getTrade: 'QelApi.Tundral.SimTradeGet',
      getRouting: 'QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr',
      getAdviser: 'QelApi.CRM.StaffByCondition',
      cancel: 'QelApi.Tundral.TDSalesOrderCancel',
      cancelStay: 'QelApi.OpenAPI.Hotel.OrderCancelFront',
    },
    logging,
  ),
  ...facade({
    getNotices: 'QelApi.Tundral.SMS.NotifySmartTemplateByShortNr',
    getHotel: 'QelApi.OpenAPI.Hotel.HotelDetail',
    getStops: 'QelApi.Train.QueryStopStation',
    getProgress: 'QelApi.Tundral.ProductStatusRecord',
    getETicket: 'QelApi.AirTickets.GetETicketByTicketNr',
    getRefundFee: 'QelApi.AirTickets.AirRefundFeeCompute',
    addMessage: 'QelApi.Tundral.SalesOrderMessageAdd',
    keepTicket: 'QelApi.AirTickets.Shopping.PNRCancelByPSONr',
    refundTrainTicket: 'QelApi.Train.RefundTicketV2',
  }),
}

/** Requests to the service desk. */
export const TelTraffic = facade({
  addTelephoneTrafficOrder: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd',
  getTelephoneTrafficOrderByID: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByID',
  getTelephoneTrafficOrderByConditionV2: 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByConditionV2',
})
