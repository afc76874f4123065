import { ProductCategory } from '~/services/codes/productCategory'
import type { BookedProduct } from '~/services/coupons/coupons'
import type { HotelDetailHandoff } from './handOffs'

/** The chosen room as coupons judge it. */
export const hotelProduct = ({ detail, data, param }: HotelDetailHandoff): BookedProduct => ({
  productcategoryid: ProductCategory.Hotel,
  hotel: {
    brandcode: detail.BrandID,
    citycode: detail.CityCode,
    checkindate: param.CheckInDate,
    checkoutdate: param.CheckOutDate,
    star: detail.Star,
    hotelid: detail.HotelID,
    vendorcode: data.Vendor,
    amount: data.TotalAmount,
  },
})
