/*
 * Gives the tour code its access to the backend, together with the identity that requests are made
 * under and the reading of a single product. `TourInfo` maps short names to backend methods, and
 * its calls resolve to a `Reply` that callers check for `ok`. User and company are looked up at
 * each call and not held here, so a change of account takes effect with the next request.
 */
import { facade } from '~/services/core/backend/facade'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { CatalogOwner, ProductDetail } from '~/services/methods/travel'

/**
 * The strings are also the keys of the request types, as `RequestOf` in `readGroup.ts` shows, so a
 * changed string has to change there too.
 */
export const TourInfo = facade({
  getCategories: 'QelApi.ProductCatalog.GetAllProductCategory',
  getDestinations: 'QelApi.ProductCatalog.ProductDestnGetAll',
  getLabels: 'QelApi.Destination.LabelMTRGetAllV2',
  getSurroundings: 'QelApi.Destination.GetSurroundingDistrict',
  priceByDistrict: 'QelApi.ProductCatalog.ProductSalesPriceByDistrictCode',
  getProducts: 'QelApi.ProductCatalog.ProductByConditionWSGet',
  getFlashSales: 'QelApi.ProductCatalog.SecondKillByConditionWS',
  getGroupSales: 'QelApi.ProductCatalog.TeamBuyActivityByConditionWS',
  getPresales: 'QelApi.ProductCatalog.PresaleWSByCondition',

  CheckCustomerRemind: 'QelApi.ProductCatalog.CheckCustomerRemind',
  setRemind: 'QelApi.ProductCatalog.CustomerRemindCU',
  sendCode: 'QelApi.CommentDB.MemoRemindCU',

  getProduct: 'QelApi.ProductCatalog.ProductByIDGet',
  getPerson: 'QelApi.CRM.QelPersonGet',
  getAccount: 'QelApi.CRM.AccountInfoByUserCode',
  calendar: 'QelApi.ProductCatalog.CalendarByDate',
  saleUnits: 'QelApi.ProductCatalog.ProductPricingByIDWS',
  skillUnit: 'QelApi.ProductCatalog.SKPSalesUnitByID',
  checkStock: 'QelApi.ProductCatalog.CheckSalesUnitStock',
  minusStock: 'ProductCatalog.SKPSUAdvanceSalesCU',

  teamBuy: 'QelApi.ProductCatalog.TeamBuyActivityByIDWS',
  teamBooking: 'QelApi.ProductCatalog.BookingTeamBuyByCondition',
  teamByQty: 'QelApi.ProductCatalog.TeamBookingOrderByTBAID',
  submitGroup: 'QelApi.ProductCatalog.BookingOrderCreate',
  teamBookingOrderByID: 'QelApi.ProductCatalog.BookingOrderCrtByID',

  presaleByID: 'QelApi.ProductCatalog.PresaleByIDWS',
  reserveBooking: 'QelApi.ProductCatalog.Presale.BookingOrderbyPSOID',
  journal: 'QelApi.ProductCatalog.ProductJournal',
  orderUpdate: 'QelApi.Tundral.SalesOrderUpdateByPSOShortNr',
  createBooking: 'QelApi.ProductCatalog.Presale.CreateBookingOrder',
  orderMessageAdd: 'QelApi.Tundral.SalesOrderMessageAdd',
  orderStatusUpdate: 'QelApi.Tundral.PSOCustomerDocStatusUpdate',
})

/**
 * Empty while nobody is signed in. `heldPlaces` puts it into the name of a held place, which keeps
 * the places of different accounts on one phone apart.
 */
export const ownCode = (): string => AccountInfo.getUserInfo()?.Account ?? ''

/** The user's company, whose catalogue they see. */
export const catalogOwner = (): CatalogOwner => ({
  PSPOwnerTypeID: 4,
  PSPOwnerCode: AccountInfo.getUserInfo()?.CorpCode ?? '',
})

/**
 * A product that is undefined, or lacks either of the two fields, counts as not sellable.
 */
export const isSellable = (product: ProductDetail | undefined): boolean =>
  Boolean(product?.Effectiveness && product.IsPublish)

/** A product by its id, or by its code. */
export async function readProduct(name: { ProductID?: string; ProductCode?: string }): Promise<Reply<ProductDetail>> {
  // The default comes before the spread, so a code given by the caller replaces it.
  const reply = await TourInfo.getProduct({ ProductCode: '', ...name })
  if (!reply.ok) return reply
  // An answer can succeed and still hold no product. Turning that into a refusal means that
  // whoever sees `ok` has a `ProductDetail`.
  return reply.value.ProductDetail ? answered(reply.value.ProductDetail) : refused('产品不存在')
}
