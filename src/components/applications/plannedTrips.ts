/*
 * Puts the contents of an older application into rows of words. `contentsOf` unpacks the contents,
 * and `plannedTrips` looks up a view for each one's product category and collects the rows in
 * their given order. A content with an unlisted category, or without the part its view reads,
 * gives no row.
 */
import type { ProductColour } from '~/components/kit/display/ProductMark'
import type { IconSource } from '~/components/kit/icons/Iconfont'
import { ProductCategory } from '~/services/codes/productCategory'
import { daysBetween, formatTime } from '~/services/core/values/dates'
import { joined } from '~/services/core/values/wording'
import type { BusinessTripApplication, BusinessTripContent, BusinessTripRoute } from '~/services/methods/applications'

/** A journey of an application of the older kind, in words. */
export interface PlannedTrip {
  product: ProductColour
  icon: IconSource
  cities: string
  dates: string
}

/** The days of a trip in words; without an end it is one date. */
function period(from: string, until: string | undefined, length: (nights: number) => string): string {
  // From 2021.11.17 to 2021.11.20 there are 3 nights, which the caller words as '(4天)' or '(3晚)'.
  // `Math.abs` keeps the count positive if the dates are reversed.
  const [first, last] = [from, until].map((date) => formatTime(date, 'YYYY.MM.DD'))
  return first && last ? `${first}-${last} (${length(Math.abs(daysBetween(from, until)))})` : (first ?? '')
}

/**
 * Counts both the first and the last day, hence one more than the nights.
 */
const days = ({ DepartureDate, ArrivalDate }: BusinessTripRoute) =>
  period(DepartureDate, ArrivalDate, (nights) => `${nights + 1}天`)

/**
 * A round trip repeats its departure city, as in 'A-B-A'. Otherwise the last argument is false and
 * `joined` leaves it out, giving 'A-B'.
 */
const setPlaneView = ({ Segment: route }: BusinessTripContent): PlannedTrip | undefined =>
  route && {
    product: 'flight',
    icon: 'journey-flight',
    cities: joined(
      '-',
      route.DepartureCityName,
      route.ArrivalCityName,
      route.TripType === 'RT' && route.DepartureCityName,
    ),
    dates: days(route),
  }

function setTrainView({ Train, Segment }: BusinessTripContent): PlannedTrip | undefined {
  // The journey may stand in either field; `Train` wins if both are filled. Unlike a flight, a
  // round trip by train does not repeat its first city.
  const route = Train ?? Segment
  if (!route) return undefined
  const cities = joined('-', route.DepartureCityName, route.ArrivalCityName)
  return { product: 'train', icon: 'journey-train', cities, dates: days(route) }
}

const setHotelView = ({ Hotel: stay }: BusinessTripContent): PlannedTrip | undefined =>
  stay && {
    product: 'hotel',
    icon: 'journey-hotel',
    cities: stay.DepartureCityName,
    dates: period(stay.CheckInDate, stay.CheckOutDate, (nights) => `${nights}晚`),
  }

/**
 * Reads nothing from the content, so a ride gets a row even if no details are given.
 */
const setCarView = (): PlannedTrip => ({ product: 'car', icon: 'journey-car', cities: '用车', dates: '----' })

/**
 * Partial, because a content may carry a category without a view; the lookup then gives undefined.
 */
const views: Partial<Record<number, (content: BusinessTripContent) => PlannedTrip | undefined>> = {
  [ProductCategory.DomesticFlight]: setPlaneView,
  [ProductCategory.InternationalFlight]: setPlaneView,
  [ProductCategory.Hotel]: setHotelView,
  [ProductCategory.Train]: setTrainView,
  [ProductCategory.Ride]: setCarView,
}

/**
 * Entries without a `Content` vanish here, and missing `Contents` give an empty list.
 */
export const contentsOf = ({ Contents }: Pick<BusinessTripApplication, 'Contents'>): BusinessTripContent[] =>
  (Contents ?? []).flatMap(({ Content }) => Content ?? [])

/**
 * The empty array makes `flatMap` drop both an unknown category and a view that found no data.
 */
export const plannedTrips = (application: Pick<BusinessTripApplication, 'Contents'>): PlannedTrip[] =>
  contentsOf(application).flatMap((content) => views[content.ProductCategoryID]?.(content) ?? [])
