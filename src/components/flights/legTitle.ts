import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { TripType } from '~/services/codes/flightTrips'

/** "去程" and "回程", or the number of the leg on a trip of several. */
const getLegTip = (tripType: number, leg: number) =>
  tripType === TripType.MultiCity ? `第${leg + 1}程` : leg === 1 ? '回程' : '去程'

/** The title of a page that works on one leg of a trip. */
export const getLegTitle = ({ departures, arrivals, tripType }: FlightSearchCondition, leg: number): string =>
  `${departures[leg]?.cityName} - ${arrivals[leg]?.cityName}(${getLegTip(tripType, leg)})`
