/*
 * Registers the answers about travel products: lists, details, calendars, prices and sales, along
 * with reminders. The products come from the fixed list `tours`, while sales, stock, reminders and
 * memos belong to the `world` that is handed to each answer. A request is resolved to a tour or a
 * sale first, then the views or the calendar code shape the reply. The reminder and memo answers
 * write to `world.tours`. Importing the module is enough to register everything.
 */
import type { PriceCalendarEntry, TravelMethods } from '~/services/methods/travel'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { ProductType } from '../../../src/services/codes/productTypes'
import { findTour, leadingUnit, type Tour, type TourUnit, tourCategories, tourLabels, tours } from '../data/tours'
import { destinationCode, findCity } from '../offers/places'
import { daysFrom, marketPrice, memberPrice, periodOfUse, priceOn, surchargeOn } from '../offers/tours'
import { findSale, soldOf, stockOn } from '../rules/tours'
import { DAY, readTime } from '../values/clock'
import { page } from '../values/lists'
import { presaleCode, toFlashUnit, toListItem, toPackages, toPresale, toProduct, toSaleItem } from '../views/tour'
import type { Sale } from '../world/tours'
import type { World } from '../world/World'
import { answer } from './answer'

/**
 * Filtered once on loading and shared by the lists below; an answer that looks up a single product
 * goes through `findTour` instead.
 */
const published = tours.filter(({ isPublished }) => isPublished)
/**
 * The asked code is resolved by `findCity` before it is compared, so it need not be spelled like
 * the tour's own `city`.
 */
const isIn = (tour: Tour, code: string) => findCity(code)?.code === tour.city

answer('QelApi.ProductCatalog.GetAllProductCategory', (_, { ok }) =>
  ok({ CategoryList: tourCategories.map(([ID, CName]) => ({ ID, CName, ParentID: ProductCategory.Tour })) }),
)

// Several tours share a city, and the `Set` keeps one of each by identity, so this relies on
// `findCity` giving the same object for the same city. A city that is not found adds an empty list
// and drops out.
answer('QelApi.ProductCatalog.ProductDestnGetAll', (_, { ok }) =>
  ok({
    ProductDests: [...new Set(published.flatMap(({ city }) => findCity(city) ?? []))].map((city) => {
      // The first two letters of the destination code are the country: a code that starts with CN
      // is shown as 中国, others under the country of the city.
      const CityCode = destinationCode(city)
      const CountryCode = CityCode.slice(0, 2)
      return { CountryCode, CountryName: CountryCode === 'CN' ? '中国' : city.country, CityCode, CityName: city.name }
    }),
  }),
)

answer('QelApi.ProductCatalog.ProductSalesPriceByDistrictCode', ({ DistrictCodes }, { ok }) => {
  const prices = published.filter((tour) => isIn(tour, DistrictCodes)).map((tour) => leadingUnit(tour).price)
  // `Math.min` of nothing would be Infinity, so a district without published tours gets null.
  return ok({ DistrictList: prices.length > 0 ? [{ LowestPrice: Math.min(...prices) }] : null })
})

answer('QelApi.ProductCatalog.ProductByConditionWSGet', (asked, { world, ok }) => {
  const { ProductCategoryID: categories, lableIDs: labels, DistrictName: city, Condition, ProductName } = asked
  // A condition that is absent or empty lets every tour pass, and the others must all hold.
  // Categories are turned into numbers before comparing. Label ids count from 1, so id 1 means
  // `tourLabels[0]`; one matching label is enough. `Condition` is searched in the name, the city
  // and the labels together, `ProductName` in the name alone.
  const found = published.filter(
    (tour) =>
      (!categories?.length || categories.map(Number).includes(tour.category)) &&
      (!labels?.length || labels.some((id) => tour.labels.includes(tourLabels[id - 1] ?? ''))) &&
      (!city || isIn(tour, city)) &&
      (!Condition || [tour.name, findCity(tour.city)?.name, ...tour.labels].join().includes(Condition)) &&
      (!ProductName || tour.name.includes(ProductName)),
  )
  // `toSorted` leaves `found` as it is, and sorting must come before paging, or each page would be
  // ordered only within itself.
  const rows = page(
    found.toSorted((one, other) => other.level - one.level),
    asked.PageSize,
    asked.PageCount,
  )
  return ok({ ProductLists: rows.map((tour) => toListItem(world, tour)) })
})

const salesOf = (world: World, kind: Sale['kind']) => world.tours.sales.filter((sale) => sale.kind === kind)
const marketOf = ({ tour }: Sale) => marketPrice(leadingUnit(tour).price)

// `RowCount` counts all flash sales and not just those of the page, so a client can tell whether
// more follow.
answer('QelApi.ProductCatalog.SecondKillByConditionWS', ({ pageSize, pageCount }, { world, caller, ok }) =>
  ok({
    RowCount: salesOf(world, 'flash').length,
    SecondKillLists: page(salesOf(world, 'flash'), pageSize, pageCount).map((sale) => ({
      ...toSaleItem(world, sale, caller),
      SecondKillID: sale.id,
      SKPID: sale.id,
      SKPSUSalesPrice: sale.price,
      PPSUMarketPrice: marketOf(sale),
    })),
  }),
)

answer('QelApi.ProductCatalog.TeamBuyActivityByConditionWS', ({ pageSize, pageCount }, { world, caller, ok }) =>
  ok({
    TeamBuyActivityList: page(salesOf(world, 'group'), pageSize, pageCount).map((sale) => ({
      ...toSaleItem(world, sale, caller),
      TBAID: sale.id,
      HeadPrice: sale.price,
      MarketPrice: marketOf(sale),
      BOQty: soldOf(world, sale),
    })),
  }),
)

answer('QelApi.ProductCatalog.PresaleWSByCondition', ({ pageSize, pageCount }, { world, caller, ok }) =>
  ok({
    PresaleList: page(salesOf(world, 'presale'), pageSize, pageCount).map((sale) => ({
      ...toSaleItem(world, sale, caller),
      ID: sale.id,
      SalesPrice: sale.price,
      MarketPrice: marketOf(sale),
    })),
  }),
)

// The key is the user code, a space and the id of the sale, such as `U1001 SK1005`.
// `CustomerRemindCU` must build it in the same way or a reminder is never found. The boolean
// becomes 1 or 0.
answer('QelApi.ProductCatalog.CheckCustomerRemind', ({ ownerID }, { world, caller, ok }) =>
  ok({ StatusID: Number(world.tours.reminders.has(`${caller.userCode} ${ownerID}`)) }),
)

answer('QelApi.ProductCatalog.CustomerRemindCU', ({ OwnerID, StatusID }, { world, caller, ok }) => {
  // Status 1 sets the reminder and any other value removes it; repeating either changes nothing.
  world.tours.reminders[StatusID === 1 ? 'add' : 'delete'](`${caller.userCode} ${OwnerID}`)
  return ok(null)
})

answer('QelApi.CommentDB.MemoRemindCU', (memo, { world, ok, refuse }) => {
  const { ID: id, Content, MemoRemindRecipients, RemindCycle } = memo
  // A memo that is posted again is accepted without being stored twice. This comes before the
  // check of the time, so a repeat still succeeds when the time has passed.
  if (world.tours.memos.some((known) => known.id === id)) return ok(null)
  const time = readTime(`${RemindCycle.ActiveStartDate} ${RemindCycle.RemindTime}`)
  // Written as a negation so that a time that reads as NaN is refused too; `time <= world.now`
  // would let it through.
  if (!(time > world.now)) return refuse('提醒时间已过')
  // One entry for each recipient, all under the same id.
  for (const { Mobile } of MemoRemindRecipients) world.tours.memos.push({ id, mobile: Mobile, text: Content, time })
  return ok(null)
})

// An empty `ProductID` falls back to `ProductCode`.
answer('QelApi.ProductCatalog.ProductByIDGet', ({ ProductID, ProductCode }, { world, ok, refuse }) =>
  ok({ ProductDetail: toProduct(world, findTour(ProductID || ProductCode) ?? refuse('产品不存在')) }),
)

/**
 * What a calendar needs, whichever kind of record was asked for. Without a `period` the calendar
 * uses its own default range.
 */
interface Prices {
  tour: Tour
  unit: TourUnit
  priceOf(day: string): number
  period?: [from: number, until: number]
}

/** Whose calendar is asked for. */
function pricesOf(
  world: World,
  { RecordTypeID, RecordID, RecordCode }: TravelMethods['QelApi.ProductCatalog.CalendarByDate']['request'],
): Prices | undefined {
  // For a presale the record names a unit and not the sale, so the units of all presales are
  // searched by their presale code. The price of a day is then only the surcharge on what was
  // already paid, and the days are limited to the period of use.
  if (RecordTypeID === ProductType.Advance) {
    for (const sale of salesOf(world, 'presale'))
      for (const unit of sale.tour.units)
        if (presaleCode(unit) === (RecordCode || RecordID))
          return { tour: sale.tour, unit, priceOf: surchargeOn, period: periodOfUse(sale) }
    return undefined
  }
  // An ordinary product has no sale and is looked up by its own id. Of the remaining types,
  // `Spike` means a flash sale and any other a group.
  const sale =
    RecordTypeID === ProductType.General
      ? undefined
      : findSale(world, RecordTypeID === ProductType.Spike ? 'flash' : 'group', RecordID)
  const tour = RecordTypeID === ProductType.General ? findTour(RecordID) : sale?.tour
  if (!tour) return undefined
  const unit = leadingUnit(tour)
  const salePrice = sale?.kind === 'group' ? memberPrice(sale, 5) : sale?.price
  // A sale has one price for all days; without a sale the price is worked out day by day.
  return { tour, unit, priceOf: (day) => salePrice ?? priceOn(tour, unit, day) }
}

answer('QelApi.ProductCatalog.CalendarByDate', (asked, { world, ok }) => {
  const prices = pricesOf(world, asked)
  if (!prices) return ok({ CalendarList: null })
  // Where no period is given, the calendar reaches from 7 days before the world's present to 120
  // days after it.
  const { tour, unit, priceOf, period: [first, last] = [world.now - 7 * DAY, world.now + 120 * DAY] } = prices
  // The asked range is cut to the permitted one. A start that reads as NaN counts as 0, so the
  // calendar then begins at `first`; NaN itself would spoil `Math.max`.
  const days = daysFrom(Math.max(first, readTime(asked.StartDate) || 0), Math.min(last, readTime(asked.EndDate)))
  const toEntry = (day: string): PriceCalendarEntry => ({
    DayDate: `${day}T00:00:00`,
    PPSUCode: unit.code,
    SalesPrice: priceOf(day),
    StockQty: stockOn(world, tour, unit, day),
  })
  return ok({ CalendarList: days.map(toEntry) })
})

answer('QelApi.ProductCatalog.ProductPricingByIDWS', ({ ProductID, TravelDate }, { world, ok, refuse }) =>
  ok({ PPProductSales: toPackages(world, findTour(ProductID) ?? refuse('产品不存在'), TravelDate) }),
)

// An unknown flash sale is answered with null, whereas an unknown presale below is refused.
answer('QelApi.ProductCatalog.SKPSalesUnitByID', ({ SKPID, Date: day }, { world, ok }) => {
  const sale = findSale(world, 'flash', SKPID)
  return ok({ SKPSalesUnits: sale ? [toFlashUnit(world, sale, day)] : null })
})

answer('QelApi.ProductCatalog.PresaleByIDWS', ({ ID }, { world, ok, refuse }) =>
  ok({ Presale: toPresale(world, findSale(world, 'presale', ID) ?? refuse('预售活动不存在')) }),
)
