import type { JourneyType } from '~/services/applications/bookingTripByDefault'
import type { CarTrip, JourneyContent, JourneyTrip, RouteTrip } from '~/services/methods/applications'
import type { DestinationCity } from '~/services/places/DestinationCity'

type City = Pick<DestinationCity, 'cityCode' | 'cityName'>

export type UsageCity = NonNullable<CarTrip['DepartureInfos']>[number]

/** The towns of a car journey. One that was written elsewhere may have them only as joined texts. */
export function citiesOf({ DepartureInfos, DepartureCode, DepartureName }: CarTrip): UsageCity[] {
  if (DepartureInfos?.length) return DepartureInfos
  const codes = DepartureCode?.split(',')
  return DepartureName
    ? DepartureName.split(',').map((cityName, index) => ({ cityCode: codes?.[index], cityName }))
    : []
}

/** The towns where a car is used, and their codes and names joined, as the backend wants them. */
export const usageCities = (cities: UsageCity[]) => ({
  DepartureInfos: cities,
  DepartureCode: cities.map(({ cityCode }) => cityCode ?? '').join(','),
  DepartureName: cities.map(({ cityName }) => cityName).join(','),
})

const newRoute = (): RouteTrip => ({
  DepartureCode: '',
  DepartureName: '',
  ArrivalCode: '',
  ArrivalName: '',
  DepartureDate: '',
})

/** A new journey of one kind, with one empty trip. For a car the town where the user is stands first. */
export function newContent(type: JourneyType, position?: City): JourneyContent {
  const common = { TripType: 0 }
  if (type === 'Air') return { ...common, Type: 'Air', Air: { Trips: [newRoute()] } }
  if (type === 'Train') return { ...common, Type: 'Train', Train: { Trips: [newRoute()] } }
  if (type === 'Hotel') {
    const stay = { DistrictCode: '', DistrictName: '', CheckInDate: null, CheckOutDate: null, RoomCount: 1 }
    return { ...common, Type: 'Hotel', Hotel: { Trips: [stay] } }
  }
  const ride: CarTrip = {
    ...newRoute(),
    Type: 'Car',
    IsGoBack: true,
    UseMode: [1],
    Qty: 1,
    StartTime: null,
    EndTime: null,
    DepartureLocation: '',
    ArrivalLocation: '',
    // Only the town's name is sent, as the backend takes it: approvers need not know where exactly the user is.
    ...usageCities(position?.cityName ? [{ cityName: position.cityName }] : []),
  }
  return { ...common, Type: 'Other', Other: { Trips: [ride] } }
}

/** The way back of a trip, for the same people: its cities change places. */
export const turned = (trip: RouteTrip, back?: RouteTrip): RouteTrip => ({
  ...(back ?? { ...newRoute(), AccompanyingPerson: trip.AccompanyingPerson }),
  DepartureCode: trip.ArrivalCode,
  DepartureName: trip.ArrivalName,
  ArrivalCode: trip.DepartureCode,
  ArrivalName: trip.DepartureName,
})

/** Whether the form has room for all that a journey says: one trip, or a flight there and back. */
export function fitsForm({ Type, Air, Other, ...others }: JourneyContent): boolean {
  const [trip, back, ...more] = Air?.Trips ?? []
  if (Type === 'Air') {
    const isReturn = back?.DepartureCode === trip?.ArrivalCode && back?.ArrivalCode === trip?.DepartureCode
    return trip !== undefined && more.length === 0 && (!back || isReturn)
  }
  if (Type === 'Other') return Other?.Trips?.length === 1 && Other.Trips[0]?.Type === 'Car'
  return others[Type]?.Trips?.length === 1
}

/** The same journey with other trips. */
export const withTrips = (content: JourneyContent, trips: readonly JourneyTrip[]): JourneyContent => ({
  ...content,
  [content.Type]: { Trips: trips },
})
