import { ProductCategory } from '~/services/codes/productCategory'
import type { ProductType } from '~/services/codes/productTypes'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { ProductDetail } from '~/services/methods/travel'

/** One unit that is booked. */
export interface BookingExpense {
  Qty: number
  /** The bounds of the quantity; without them 1 and no limit. */
  LowestSalesQty?: number
  MaxQty?: number
  /** What the traveller pays for one piece. */
  SalesPrice: number
  /** The price of one piece in the order's line. */
  BasePrice: number
  VendorBasePrice: number
  /** The unit's code and name. */
  VendorCode: string
  Desc: string
  CollectionName?: string
  /** The unit's code in a presale. */
  PUnitCode?: string
  /** What a flash sale's unit costs its supplier. */
  VendorUnitPrice?: number
  OTVendorBasePrice?: number
}

export interface GroupBuy {
  /** The ids of the activity and of its size of group. */
  ID: string
  TeamBuyID: string
  TeamBuyPersonQty?: number
  /** The running group that is joined. Whoever starts one has none, and a `HeadPrice`. */
  BTBID: string | null
  HeadPrice: number | null
  MemberPrice: number
  /** The ordinary price, without a group. */
  SalesPrice: number
  SalesUnitCode: string
  TeamBuyTypeName?: string
  Title: string
  PersonQty: 1
  DurationUMID: number
  Duration: number
  UseDate: string
  TeamStartDate?: string
}

/** A group by its size, where that is known. */
export const groupOf = (size: number | undefined): string => (size ? `${size}人团` : '拼团')

/** How many people a group still lacks; not a number where its size is not known. */
export const missingIn = (size: number | null | undefined, members: number): number =>
  size ? Math.max(size - members, 0) : Number.NaN

/** What the traveller has chosen, as the booking page takes it over. */
export interface TravelProductBookingItem extends ReturnType<typeof productFields> {
  SaleModeID: ProductType
  /** The day of use; for a presale the first and the last on which it can be used. */
  StartDate: string
  EndDate: string
  UnitCode: string
  /** The name of the package. */
  SubName: string
  /** Which documents a presale asks of its travellers. */
  PassengerInfoOption: number | ''
  Expenses: BookingExpense[]
  /** The chosen unit of a presale: its id and its code there. */
  OwnerID?: string
  PUnitCode?: string
  SecondKillID?: string
  GroupBuy?: GroupBuy
  /** When the flash sale or the joined group ends. */
  SaleEnd?: string
}

export const notPriced = '未能获取价格，请稍后重试'

/** Whether a choice has all its prices, also those that only the order names: without them it cannot be booked. */
export const isPriced = ({ Expenses }: TravelProductBookingItem): boolean =>
  Expenses.every(({ SalesPrice, BasePrice, VendorBasePrice }) =>
    [SalesPrice, BasePrice, VendorBasePrice].every((price) => Number.isFinite(Number(price ?? Number.NaN))),
  )

export const isByCourier = ({ IsVirtual }: Pick<ProductDetail, 'IsVirtual'>): boolean =>
  IsVirtual === 0 || IsVirtual === false

/** What a booking takes from the product itself, however that is sold. */
export const productFields = (product: ProductDetail) => ({
  OriginalID: product.ID,
  Name: product.Name,
  Code: product.Code,
  CategoryID: ProductCategory.Tour,
  SubCategoryID: product.ProductCategoryID,
  ProductCategoryCName: product.ProductCategoryCName,
  OwnerCode: product.OwnerCode,
  OriginalVendorCode: product.VendorCode,
  IsVirtual: product.IsVirtual,
  ExpressCharge: (isByCourier(product) && product.ExpressCharge) || 0,
})

export const travelProduct = new HandOff<TravelProductBookingItem>('travelProduct')

export const openBooking = (item: TravelProductBookingItem): Promise<boolean> =>
  travelProduct.open('/packageTravelProduct/pages/booking/booking', item)
