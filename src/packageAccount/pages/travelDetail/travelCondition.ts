import { contentsOf } from '~/components/applications/plannedTrips'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { ProductCategory } from '~/services/codes/productCategory'
import { formatTime } from '~/services/core/values/dates'
import { firstOfEach } from '~/services/core/values/lists'
import type { AccountRecord } from '~/services/methods/account'
import type { BusinessTripApplication, BusinessTripContent } from '~/services/methods/applications'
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

/** The search for an application's flights or trains; nothing when it has none. */
export function routeCondition(
  application: BusinessTripApplication,
  user: AccountRecord,
  kind: 'Segment' | 'Train',
): FlightSearchCondition | undefined {
  const routes = contentsOfKind(application, kind).flatMap((content) => content[kind] ?? [])
  if (routes.length === 0) return undefined
  const isAbroad = contentsOf(application).some(
    (each) => each.ProductCategoryID === ProductCategory.InternationalFlight,
  )
  const count = (type: string) => routes.filter(({ TripType }) => TripType === type).length
  const city = (cityName: string, cityCode: string) => ({ cityName, isAirport: false, isDomestic: !isAbroad, cityCode })
  const departures = routes.map((route) => city(route.DepartureCityName, route.DepartureCityCode))
  const arrivals = routes.map((route) => city(route.ArrivalCityName, route.ArrivalCityCode))
  return {
    tripType: kind === 'Train' || count('RT') === 1 ? 1 : count('OW') > 1 ? 2 : 0,
    adultQty: 1,
    transportation: 1,
    childQty: 0,
    isPrivate: false,
    berthType: 'Y',
    ticketType: isAbroad ? 1 : 0,
    officeIds: [user.CorpCode],
    departureDates: routes.flatMap(({ DepartureDate, ArrivalDate }) => [DepartureDate, ArrivalDate || []].flat()),
    departures,
    arrivals,
    allowedCities: firstOfEach([...departures, ...arrivals], ({ cityCode }) => cityCode),
  }
}

/** The search for the application's first stay; nothing when it has none. */
export function hotelCondition(application: BusinessTripApplication, user: AccountRecord, RoomCount: number) {
  const stay = contentsOfKind(application, 'Hotel')[0]?.Hotel
  if (!stay) return undefined
  return {
    StaffCode: user.EmpCode,
    DistrictCode: stay.DepartureCityCode,
    CityCode: stay.DepartureCityCode,
    DistrictName: stay.DepartureCityName,
    allowedCities: [{ cityCode: stay.DepartureCityCode, cityName: stay.DepartureCityName }],
    Location: null,
    CheckInDate: formatTime(stay.CheckInDate, 'YYYY-MM-DD'),
    CheckOutDate: formatTime(stay.CheckOutDate, 'YYYY-MM-DD'),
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
