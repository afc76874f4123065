import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { loggedSearch } from '~/services/core/logs/loggedSearch'
import type { FlightSearch } from '~/services/methods/flights'

/** Each of these begins a search that goes on at the backend, and answers the id by which its results are asked for. */
export const searchDomestic = loggedSearch('QelApi.AirTickets.SimpleAir.Search', '国内航班查询')
export const searchAbroad = loggedSearch('QelApi.AirTickets.SimpleAir.Search', '国际航班查询')
export const searchChange = loggedSearch('QelApi.AirTickets.SimpleAir.SimpleAirReshop', '航班改期查询')

/** The fields that all searches have in common. The legs are those from `first` to before `end`. */
export const flightSearch = (
  { berthType, isPrivate, departures, arrivals, departureDates, officeIds, clientCode = null }: FlightSearchCondition,
  [first, end]: [first: number, end?: number],
): Omit<FlightSearch, 'Type' | 'IsBrand'> => ({
  BerthType: berthType === 'ALL' ? null : berthType,
  IsOnBusiness: !isPrivate,
  Routings: departureDates
    .map((DepartureDate, leg) => ({
      Departure: departures[leg]?.cityCode ?? '',
      Arrival: arrivals[leg]?.cityCode ?? '',
      DepartureDate,
      DepartureType: 1 as const,
      ArrivalType: 1 as const,
    }))
    .slice(first, end),
  OfficeIds: officeIds,
  Passengers: [{ PassengerType: 'ADT', MemberCards: null }],
  User: { UserCode: clientCode },
})
