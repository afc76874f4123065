/*
 * Turns chosen flights or a chosen hotel rate into the product description that coupon requests
 * carry. Both functions only rename and combine fields, and they differ in the category number and
 * in the part they fill, `air` or `hotel`.
 */
import type { BookedProduct } from './coupons'
import type { FlightSelection } from './flightSelection'
import { sum } from './money'

/**
 * Picks just the fields that are read below, so a caller need not hold a complete selection.
 */
type BookedFlight = Pick<
  FlightSelection,
  'DepartureDate' | 'ArrivalDate' | 'AgencyCode' | 'MarketingAirline' | 'TotalPrice'
> & {
  /**
   * One flight may hold several entries here; each becomes a segment of its own, and all of them
   * get the flight's one selected cabin.
   */
  Segment: Pick<FlightSelection['Segment'], 'ClassAvail'>
  /** Its booking class and cabin class. */
  selectedCabin?: { FlightCOS?: string; Cabin: string }
}

/** The chosen flights as coupons judge them. */
export function flightProduct(flights: readonly BookedFlight[], isDomestic: boolean): BookedProduct {
  const productcategoryid = isDomestic ? 8 : 9
  const [first] = flights
  if (!first) return { productcategoryid }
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
  // The return date is the arrival of the last flight, so a single flight gives its own. With
  // prices of 800.1 and 650.2 a domestic trip amounts to 1450.3, an international one to 800.1.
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

/** The chosen rate with what is known of its hotel. */
interface BookedHotel {
  ID: string
  BrandID?: string
  /**
   * Sent as an empty text when missing, whereas a missing brand or star stays undefined.
   */
  DistrictCode?: string
  StarCode?: string
  Vendor: string
  TotalAmount: number
}

/** The chosen room as coupons judge it. */
export const hotelProduct = (
  { ID, BrandID, DistrictCode = '', StarCode, Vendor, TotalAmount }: BookedHotel,
  { CheckInDate, CheckOutDate }: { CheckInDate: string; CheckOutDate: string },
): BookedProduct => ({
  productcategoryid: 2,
  hotel: {
    brandcode: BrandID,
    citycode: DistrictCode,
    checkindate: CheckInDate,
    checkoutdate: CheckOutDate,
    star: StarCode,
    hotelid: ID,
    vendorcode: Vendor,
    amount: TotalAmount,
  },
})
