/*
 * Turns the chosen flights of a booking into the product description by which coupons are judged.
 * Trip-wide values come from the first and last selection, while every single flight inside a
 * connection becomes a segment of its own. The order of `flights` therefore matters: it must be
 * the order of travel.
 */
import { ProductCategory } from '~/services/codes/productCategory'
import { sum } from '~/services/core/values/money'
import type { BookedProduct } from '~/services/coupons/coupons'
import type { FlightSelection } from './flightSelection'

type BookedFlight = Pick<
  FlightSelection,
  'DepartureDate' | 'ArrivalDate' | 'AgencyCode' | 'MarketingAirline' | 'TotalPrice'
> & {
  Segment: Pick<FlightSelection['Segment'], 'ClassAvail'>
  /** The booking class and the cabin class of the chosen fare. */
  selectedCabin?: { FlightCOS?: string; Cabin: string }
}

/** The chosen flights as coupons judge them. */
export function flightProduct(flights: readonly BookedFlight[], isDomestic: boolean): BookedProduct {
  const productcategoryid = isDomestic ? ProductCategory.DomesticFlight : ProductCategory.InternationalFlight
  const [first] = flights
  // Without flights only the category is known, so `air` is left out instead of being filled with
  // empty values.
  if (!first) return { productcategoryid }
  // A selection with two flights in `ClassAvail` gives two segments, both with the cabin of that
  // selection's one chosen fare; without a chosen fare both cabin fields are empty.
  const segments = flights.flatMap(({ Segment, selectedCabin }) =>
    Segment.ClassAvail.map(({ Flight: { DepartureInfo, ArrivalInfo, DepartureDate, ArrivalDate } }) => ({
      segment: {
        departurecountry: DepartureInfo.countryCode,
        departurecity: DepartureInfo.cityIataCode,
        departuredate: DepartureDate,
        arrivalcountry: ArrivalInfo.countryCode,
        arrivalcity: ArrivalInfo.cityIataCode,
        arrivaldate: ArrivalDate,
        cabincode: selectedCabin?.FlightCOS ?? '',
        cabinclass: selectedCabin?.Cabin ?? '',
      },
    })),
  )
  return {
    productcategoryid,
    air: {
      godate: first.DepartureDate,
      backdate: flights.at(-1)?.ArrivalDate,
      gdscode: first.AgencyCode,
      airline: first.MarketingAirline,
      // The first price of an international trip covers all its flights.
      amount: isDomestic ? sum(flights.map(({ TotalPrice }) => TotalPrice)) : first.TotalPrice,
      segments,
    },
  }
}
