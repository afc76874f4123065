import { facade } from './facade'

/** Price checks. The lists search on their own, with jobs that they ask again and again. */
export const FlightInfo = facade({
  verifyPriceServing: 'QelApi.AirTickets.Shopping.VerifyPriceServing',
  verifyAirReshopServing: 'QelApi.OpenAPI.Shopping.VerifyAirReshopServing',
  verifyPrice: 'QelApi.AirTickets.IntlAirVerifyPriceV3',
  search: 'QelApi.AirTickets.SimpleAir.Search',
  getSegments: 'ShoppingServer.SimpleAir.GetSegments',
})

/** Baggage, refund and change rules of fares, and what airlines ask of their passengers. */
export const RuleInfo = facade({
  GetFareRuleDetailServing: 'QelApi.AirTickets.Shopping.GetFareRuleDetailServing',
  airwaysCustomerRuleGetByCarrierCode: 'QelApi.AirTickets.Shopping.AirwaysCustomerRuleGetByCarrierCode',
})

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
