import { ProductCategory } from '~/services/codes/productCategory'
import type { BookedProduct } from '~/services/coupons/coupons'

/** The chosen rate with what is known of its hotel. */
interface BookedHotel {
  ID: string
  BrandID?: string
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
  productcategoryid: ProductCategory.Hotel,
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
