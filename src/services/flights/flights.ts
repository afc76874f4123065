import { facade } from '~/services/core/backend/facade'
import { mapReply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { loggedSearch } from '~/services/core/logs/loggedSearch'
import type { RequestOf } from '~/services/methods'

/** Price checks. The lists search on their own, with jobs that they ask again and again. */
export const FlightInfo = {
  verifyPriceServing: loggedSearch('QelApi.AirTickets.Shopping.VerifyPriceServing', '验价'),
  ...facade({
    verifyAirReshopServing: 'QelApi.OpenAPI.Shopping.VerifyAirReshopServing',
    verifyPrice: 'QelApi.AirTickets.IntlAirVerifyPriceV3',
    search: 'QelApi.AirTickets.SimpleAir.Search',
    getSegments: 'ShoppingServer.SimpleAir.GetSegments',
  }),
}

/** Baggage, refund and change rules of fares, and what airlines ask of their passengers. */
export const RuleInfo = {
  ...facade({
    airwaysCustomerRuleGetByCarrierCode: 'QelApi.AirTickets.Shopping.AirwaysCustomerRuleGetByCarrierCode',
    getFareRule: 'QelApi.AirTickets.GetFareRule',
  }),

  async GetFareRuleDetailServing(asked: RequestOf<'QelApi.AirTickets.Shopping.GetFareRuleDetailServing'>) {
    const reply = await ServingClient.execute('QelApi.AirTickets.Shopping.GetFareRuleDetailServing', asked)
    // Not every airline says what luggage it takes.
    return mapReply(reply, ({ Cabins }) => ({
      Cabins: (Cabins ?? []).map((rule) => ({ ...rule, Baggage: String(rule.Baggage ?? '') })),
    }))
  },
}

/** Bookable extras and seats. */
export const Service = facade({
  getServiceListServing: 'QelApi.OpenAPI.Shopping.ServiceListServing',
  getSeatMapsServing: 'QelApi.OpenAPI.Shopping.SeatMapsServing',
})

/** Flight status and followed flights. */
export const FlightAwareInfo = facade({
  flightDynamicDataGet: 'QelApi.AirTickets.FlightDynamic.FlightDynamicDataGet',
  UserFollowFlightAdd: 'QelApi.AirTickets.FlightSubscription.UserFollowFlightAdd',
  UserFollowFlightByUserCode: 'QelApi.AirTickets.FlightSubscription.UserFollowFlightByUserCode',
  UserFollowFlightDelete: 'QelApi.AirTickets.FlightSubscription.UserFollowFlightDelete',
  AreaSearch: 'QelApi.CRM.AreaSearch',
  AirlineSearch: 'QelApi.CRM.AirlineSearch',
})
