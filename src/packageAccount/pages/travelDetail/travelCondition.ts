import { contentsOf } from '~/components/applications/plannedTrips'
import { getTicketType, laterDate, tripTypeOf } from '~/services/booking/flightConditions'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { ProductCategory } from '~/services/codes/productCategory'
import { addDays, laterDay, toDay } from '~/services/core/values/dates'
import { firstOfEach } from '~/services/core/values/lists'
import type { AccountRecord } from '~/services/methods/account'
import type { BusinessTripApplication, BusinessTripContent, BusinessTripRoute } from '~/services/methods/applications'
import type { EmployeeRecord } from '~/services/methods/company'

export type TravelKind = 'Segment' | 'Hotel' | 'Train'

/** What a search under an application begins with. */
export interface TravelApplicationCondition {
  store: NonNullable<ReturnType<typeof routeCondition | typeof hotelCondition>>
  BTANr: Pick<BusinessTripApplication, 'ID' | 'BTANr'>
  /** The travellers, the user first. */
  staffData: EmployeeRecord[]
  processV2: true
  /** What the booking form preselects. */
  info: { costCenterID: BusinessTripApplication['CostCenterID']; reason: string }
}

const categories: Record<TravelKind, number[]> = {
  Segment: [ProductCategory.DomesticFlight, ProductCategory.InternationalFlight],
  Hotel: [ProductCategory.Hotel],
  Train: [ProductCategory.Train],
}

export const contentsOfKind = (application: BusinessTripApplication, kind: TravelKind): BusinessTripContent[] =>
  contentsOf(application).filter(({ ProductCategoryID }) => categories[kind].includes(ProductCategoryID))

/** Each flight is a leg with its own day: there and back are two. */
function legsOf({ ArrivalDate, ...there }: BusinessTripRoute): BusinessTripRoute[] {
  if (there.TripType !== 'RT') return [there]
  const back = {
    ...there,
    DepartureDate: ArrivalDate || laterDate(there.DepartureDate, 5),
    DepartureCityName: there.ArrivalCityName,
    DepartureCityCode: there.ArrivalCityCode,
    ArrivalCityName: there.DepartureCityName,
    ArrivalCityCode: there.DepartureCityCode,
  }
  return [there, back]
}

/** The search for an application's flights or trains; nothing when it has none. */
export function routeCondition(
  application: BusinessTripApplication,
  user: AccountRecord,
  kind: 'Segment' | 'Train',
): FlightSearchCondition | undefined {
  const isTrain = kind === 'Train'
  const planned = contentsOfKind(application, kind).flatMap((content) => content[kind] ?? [])
  if (planned.length === 0) return undefined
  const routes = isTrain ? planned : planned.flatMap(legsOf)
  const contents = contentsOf(application)
  const isAbroad = contents.some((each) => each.ProductCategoryID === ProductCategory.InternationalFlight)
  // Of a flight abroad one city may lie at home: it does where another flight stays within the country.
  const home = contents.flatMap(({ ProductCategoryID, Segment }) =>
    Segment && ProductCategoryID === ProductCategory.DomesticFlight
      ? [Segment.DepartureCityCode, Segment.ArrivalCityCode]
      : [],
  )
  const city = (cityName: string, cityCode: string) => ({
    cityName,
    isAirport: false,
    isDomestic: isTrain ? !isAbroad : home.includes(cityCode),
    cityCode,
  })
  const departures = routes.map((route) => city(route.DepartureCityName, route.DepartureCityCode))
  const arrivals = routes.map((route) => city(route.ArrivalCityName, route.ArrivalCityCode))
  const dates = routes.flatMap(({ DepartureDate, ArrivalDate }) => [DepartureDate, ArrivalDate || []].flat())
  return {
    tripType: isTrain ? 1 : tripTypeOf(departures, arrivals),
    adultQty: 1,
    transportation: 1,
    childQty: 0,
    isPrivate: false,
    berthType: 'Y',
    ticketType: getTicketType({ departures, arrivals }),
    officeIds: [user.CorpCode],
    // A single flight gets a day to come back on, for users who turn it into a trip there and back.
    departureDates: isTrain || dates.length > 1 ? dates : [...dates, laterDate(dates[0], 5)],
    departures,
    arrivals,
    allowedCities: firstOfEach([...departures, ...arrivals], ({ cityCode }) => cityCode),
  }
}

/** The search for the application's first stay, from which the others can be chosen; nothing when it has none. */
export function hotelCondition(application: BusinessTripApplication, user: AccountRecord, RoomCount: number) {
  const stays = contentsOfKind(application, 'Hotel').flatMap(({ Hotel }) => Hotel ?? [])
  const [stay] = stays
  if (!stay) return undefined
  const CheckInDate = toDay(stay.CheckInDate)
  return {
    StaffCode: user.EmpCode,
    DistrictCode: stay.DepartureCityCode,
    CityCode: stay.DepartureCityCode,
    DistrictName: stay.DepartureCityName,
    allowedCities: firstOfEach(
      stays.map((each) => ({ cityCode: each.DepartureCityCode, cityName: each.DepartureCityName })),
      ({ cityCode }) => cityCode,
    ),
    Location: null,
    CheckInDate,
    // The night of a trip that lasts a single day ends on the next morning.
    CheckOutDate: laterDay(toDay(stay.CheckOutDate), addDays(CheckInDate, 1)),
    OfficeID: user.CorpCode,
    Adult: 1,
    Children: 0 as const,
    ChildrenAge: [],
    RoomCount,
    SearchTimeoutSeconds: 30,
    CustomerUserAgent: '.NET Framework/4.0.30319.42000 (Microsoft Windows NT 6.2.9200.0) ZaderOdaredoVuro/1.1.0.24',
    CustomerIpAddress: null,
  }
}
