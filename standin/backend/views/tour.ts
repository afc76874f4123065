/*
 * Presents tours and the ways they are sold: at the ordinary price, in a flash sale, in a presale
 * or to a group of buyers. Prices, stock and states come from the offers and rules modules; the
 * code here chooses the unit and the day to ask about and lays out the answers. A tour is
 * represented by its leading unit, which supplies the list price and carries the flash and group
 * sales. Ids of units and options are built from codes, so the same unit or group size gets the
 * same id wherever it appears. Prices are passed on without the yuan conversion that order amounts
 * go through.
 */
import type {
  FlashSaleRecord,
  FlashSaleUnit,
  GroupBooking,
  Presale,
  PricingPackage,
  PricingSalesUnit,
  ProductDetail,
  ProductListItem,
  RunningTeam,
  SaleItem,
  TeamBuyOption,
} from '~/services/methods/travel'
import { leadingUnit, type Tour, type TourUnit, tourCategories } from '../data/tours'
import { findCity } from '../offers/places'
import {
  GROUP_DAYS,
  groupSizes,
  headPrice,
  marketPrice,
  memberPrice,
  periodOfUse,
  presalePrice,
  priceOn,
  vendorPrice,
} from '../offers/tours'
import { findSale, groupStatus, leftOf, membersOf, priceInGroup, soldOf, stockOn } from '../rules/tours'
import { chinaDay, DAY, dayStart, isoTime } from '../values/clock'
import { groupBy } from '../values/lists'
import type { Group, GroupMember, Sale } from '../world/tours'
import type { Person, World } from '../world/World'

/**
 * Parent id of a unit that belongs to no series. Ordinary units and presale units both use it, so
 * they mark the top level alike.
 */
const TOP = '00000000-0000-0000-0000-000000000000'
/**
 * Built from the same constant as the Duration fields, so the text and the number of days cannot
 * drift apart.
 */
const groupRule = `<p>1. 开团后${GROUP_DAYS}天内邀请同事参团，满员即成团。</p><p>2. 到期未满员的，款项原路退回。</p>`

const pictureOf = ({ picture }: Tour) => `/${picture}.png`
const cityOf = ({ city }: Tour) => findCity(city)?.name ?? ''
/**
 * A user code that is not among the persons gives an empty name, not an error.
 */
const nameOf = (world: World, userCode: string) => world.persons.get(userCode)?.name ?? ''

/**
 * The three sale flags say whether findSale knows a sale of that kind for the tour's code; the
 * times of the sale are not checked here.
 */
export const toListItem = (world: World, tour: Tour): ProductListItem => ({
  ID: tour.id,
  Name: tour.name,
  LogoFileName: pictureOf(tour),
  LowestPrice: leadingUnit(tour).price,
  DiscountLowestPrice: leadingUnit(tour).price,
  PPSalesUnitCode: leadingUnit(tour).code,
  DestnDisplayName: cityOf(tour),
  DisplayTravelStartDate: chinaDay(world.now),
  LabelDisplayName: tour.labels.join(','),
  RecommendLevel: tour.level,
  IsSecondKill: Boolean(findSale(world, 'flash', tour.code)),
  IsTeamBuy: Boolean(findSale(world, 'group', tour.code)),
  IsPreSale: Boolean(findSale(world, 'presale', tour.code)),
})

/**
 * The reminder key is the reader's user code, a space and the sale's id, so A1 and S2 make "A1
 * S2". Code that stores reminders must build the same string, or the flag stays 0.
 */
export const toSaleItem = (world: World, { id, tour, from, until }: Sale, reader: Person): SaleItem => ({
  ProductID: tour.id,
  ProductName: tour.name,
  LogoFileName: pictureOf(tour),
  LabelDisplayName: tour.labels.join(','),
  StartDate: isoTime(from),
  EndDate: isoTime(until),
  PPSUCode: leadingUnit(tour).code,
  PPSUSalesPrice: leadingUnit(tour).price,
  IsRemindBs: Number(world.tours.reminders.has(`${reader.userCode} ${id}`)),
})

export function toProduct(world: World, tour: Tour): ProductDetail {
  // The courier fee is compared with undefined because a fee of 0 still means something is sent. A
  // labelled tour with fee 0 is thus no trip, has IsVirtual 0 and an express charge of 0.
  const isTrip = tour.labels.length > 0 && tour.courierFee === undefined
  // The set keeps the tour's own picture first and drops repeats: a trip whose picture is river
  // shows three images, not four.
  const pictures = new Set([tour.picture, ...(isTrip ? ['river', 'water-town', 'mountains'] : [])])
  // The travel window moves with the world's clock, from day offset -7 to 120. Trips get journey,
  // caution and safety texts; for other products these are empty strings.
  return {
    ID: tour.id,
    Code: tour.code,
    Name: tour.name,
    UserCode: world.advisers[0]?.userCode,
    ProductCategoryID: tour.category,
    ProductCategoryCName: tourCategories.find(([id]) => id === tour.category)?.[1],
    OwnerCode: 'QEL',
    VendorCode: `V${tour.city}`,
    PPSalesUnitCode: leadingUnit(tour).code,
    IsVirtual: Number(tour.courierFee === undefined),
    ExpressCharge: tour.courierFee ?? 0,
    MinTravelStartDate: isoTime(dayStart(world.now, -7)),
    MaxTravelEndDate: isoTime(dayStart(world.now, 120)),
    Effectiveness: true,
    IsPublish: tour.isPublished,
    MinSalesPrice: leadingUnit(tour).price,
    RecommendLevel: tour.level,
    DestnDisplayName: cityOf(tour),
    ProductImages: [...pictures].map((name) => ({ FileName: `/${name}.png` })),
    ProductVideos: tour.code === 'TP1025' ? [{ URL: '/sites/introduction.webm', FileName: pictureOf(tour) }] : null,
    Special: isTrip
      ? `<p>忙完一周，去${cityOf(tour)}过个周末正合适。行程不赶，家人同行也轻松。</p>`
      : '出差常备，同事回购最多。',
    ExpenseIntro:
      '<p><b>费用包含</b></p><p>所选套餐列明的全部项目。</p><p><b>费用不含</b></p><p>往返大交通及个人消费。</p>',
    Intro: `<p>${tour.name}，由当地供应商直接提供，下单后旅行顾问全程跟进。</p>`,
    JourneyIntro: isTrip ? `<p>上午：抵达${cityOf(tour)}，凭短信取票或入住。</p><p>下午：自由游览。</p>` : '',
    BookingInfo: '<p>请至少提前1天预订，并保持联系电话畅通。</p>',
    CautionInfo: isTrip ? '<p>请携带预订时填写的有效证件。</p>' : '',
    SecurityGuideInfo: isTrip ? '<p>请留意天气变化，照看好同行的老人与儿童。</p>' : '',
  }
}

/**
 * Shared by the package view and the flash sale view, so both report the same remaining quantity.
 */
const toFlashRecord = (world: World, sale: Sale): FlashSaleRecord => ({
  SKPSUID: sale.id,
  EndDate: isoTime(sale.until),
  SalesPrice: sale.price,
  SecondKillQty: leftOf(world, sale),
})

/** A unit names its sale also before and after it runs. */
function toUnit(world: World, tour: Tour, unit: TourUnit, day: string): PricingSalesUnit {
  // The price on the chosen day is the basis for the vendor, market and discounted prices below,
  // so all of them move with the day.
  const price = priceOn(tour, unit, day)
  // Sales belong to the leading unit alone. The comparison is by identity, so tour.units must hold
  // the very object that leadingUnit returns; a copied unit would lose its sales.
  const saleOf = (kind: Sale['kind']) => (unit === leadingUnit(tour) ? findSale(world, kind, tour.code) : undefined)
  const [flash, group] = [saleOf('flash'), saleOf('group')]
  // A price of 200 with a discount of 30 gives 170; without a discount the field just repeats the
  // empty value. Spreading an undefined sale adds nothing, so units without one lack those keys
  // altogether. The lowest group price is sought over all sizes on offer, and IsHasSecondKill
  // turns true at the moment the flash sale starts.
  return {
    ID: `U${unit.code}`,
    Code: unit.code,
    DisplayName: unit.name,
    SalesTypeID: unit.isSeries ? 2 : 1,
    ParentID: unit.series ? `U${unit.series}` : TOP,
    Effectiveness: true,
    SalesPrice: price,
    BasePrice: vendorPrice(price),
    MarketPrice: marketPrice(price),
    DiscountSalesPrice: unit.discount && price - unit.discount,
    StockQty: stockOn(world, tour, unit, day),
    LimitSalesQty: unit.highest,
    LowestSalesQty: unit.lowest,
    PassengerTypeDisplayName: unit.traveller,
    PolicyInfo: '<p>使用日前1天18:00前可免费取消，之后不可退改。</p>',
    PreferentialInfo: unit.discount ? `<p>每份立减${unit.discount}元。</p>` : '',
    TicketPackageName: unit.package,
    ...(group && {
      TBAID: group.id,
      TBAStartDate: isoTime(group.from),
      TBAEndDate: isoTime(group.until),
      TeamBuyMinPrice: Math.min(...groupSizes.map((size) => memberPrice(group, size))),
    }),
    ...(flash && {
      SKPSUID: flash.id,
      SKStartDate: isoTime(flash.from),
      IsHasSecondKill: flash.from <= world.now,
      SecondKillID: flash.id,
      SecondKillPrice: flash.price,
      SKPSecondKills: [toFlashRecord(world, flash)],
    }),
  }
}

/**
 * Units that share a package name form one package. Its code comes from its place, so the first
 * two packages of TP1025 are TP1025-P1 and TP1025-P2; reordering the units can renumber them.
 */
export const toPackages = (world: World, tour: Tour, day: string): PricingPackage[] =>
  groupBy(tour.units, (unit) => unit.package).map((units, place) => ({
    DisplayName: units[0]?.package ?? '',
    Code: `${tour.code}-P${place + 1}`,
    PPSalesUnits: units.map((unit) => toUnit(world, tour, unit, day)),
  }))

/**
 * Describes the sale as a unit of its own: the sale's id serves as its id, while the PPSU fields
 * describe the tour's leading unit that is being sold.
 */
export function toFlashUnit(world: World, sale: Sale, day: string | null): FlashSaleUnit {
  const unit = leadingUnit(sale.tour)
  // Without a day there is no dated price to look up, so the unit's own price stands beside the
  // flash price.
  const ordinary = day ? priceOn(sale.tour, unit, day) : unit.price
  // SecondKillQty is the full quantity of the sale here, but what is left in the nested record;
  // the balance field repeats what is left.
  return {
    ID: sale.id,
    Code: `${sale.id}-1`,
    SKPSUID: sale.id,
    SecondKillID: sale.id,
    DisplayName: unit.name,
    TicketPackageName: unit.package,
    EndDate: isoTime(sale.until),
    SalesPrice: sale.price,
    SecondKillPrice: sale.price,
    BasePrice: vendorPrice(sale.price),
    LimitSalesQty: 2,
    SecondKillQty: sale.quantity,
    SKBalanceStockQty: leftOf(world, sale),
    SKPSecondKills: [toFlashRecord(world, sale)],
    PPSalesUnitCode: unit.code,
    PPSUDisplayName: unit.name,
    PPSUSalesPrice: ordinary,
    PPSUBasePrice: vendorPrice(ordinary),
  }
}

/** Within a presale a unit has an id and a code of its own, here one and the same. */
export const presaleCode = (unit: TourUnit): string => `PS-${unit.code}`

/**
 * Two periods are involved: the sale's own dates limit the buying, and periodOfUse gives the dates
 * for which a bought unit can be booked.
 */
export function toPresale(world: World, sale: Sale): Presale {
  const { tour } = sale
  const [first, last] = periodOfUse(sale)
  // No day is chosen yet, so price and stock are the unit's own and not those of a date. A unit A
  // in series B gets the id PS-A, refers to UA and has the parent UB. The const assertions keep
  // the type ids as 1 or 2; in this untyped literal they would otherwise widen to number.
  const units = tour.units.map((unit) => ({
    ID: presaleCode(unit),
    Code: presaleCode(unit),
    SalesTypeID: unit.isSeries ? (2 as const) : (1 as const),
    SalesPrice: presalePrice(sale, unit),
    LimitSalesQty: unit.highest,
    PassengerTypeDisplayName: unit.traveller,
    PPSalesUnitID: `U${unit.code}`,
    PPSalesUnitCode: unit.code,
    PPSalesUnitName: unit.name,
    PPSalesUnitPrice: unit.price,
    PPSalesUnitBasePrice: vendorPrice(unit.price),
    PPSalesUnitStockQty: unit.stock,
    PPSUProductPricingID: `${tour.code}-${unit.package}`,
    PPSUProductPricingName: unit.package,
    PPSUParentID: unit.series ? `U${unit.series}` : TOP,
    PPSalesUnitParentID: unit.series ? `U${unit.series}` : TOP,
  }))
  // StockQty is what remains of the sale, PresaleQty what it began with.
  return {
    StartDate: isoTime(sale.from),
    EndDate: isoTime(sale.until),
    BookingStartDate: isoTime(first),
    BookingEndDate: isoTime(last),
    StockQty: leftOf(world, sale),
    PresaleQty: sale.quantity,
    MinSalesPrice: sale.price,
    MinPPSUSalesPrice: leadingUnit(tour).price,
    Description:
      '<p>先买后约：购买后在订单中点击“预约使用”选择日期。</p><p>周末使用需补差价。</p><p>预约成功后不可更改日期。</p><p>未预约的份数过期自动退款。</p>',
    PresaleRule: {
      PassengerInfoOption: 1,
      PRServices: [{ ServicesOption: 1 }, { ServicesOption: 3, AdvanceDayQty: 3 }],
    },
    PresaleProducts: [{ ProductID: tour.id, PSPSalesUnits: units }],
  }
}

/** Names one size of group of a sale, and the unit that it buys. */
export const optionId = (sale: Sale, size: number): string => `${sale.id}-${size}`

/**
 * One option stands for one group size, and its id is repeated for the unit inside it. Only the
 * prices depend on the size: the stock is counted for the sale, so all its sizes show the same
 * number left.
 */
export function toOption(world: World, sale: Sale, size: number): TeamBuyOption {
  const unit = leadingUnit(sale.tour)
  return {
    TeamBuyID: optionId(sale, size),
    PersonQty: size,
    Duration: GROUP_DAYS,
    DurationUMID: 68,
    Rule: groupRule,
    TBProductSalesUnits: [
      {
        TBPSUID: optionId(sale, size),
        Code: optionId(sale, size),
        PPSalesUnitCode: unit.code,
        PPSUDisplayName: unit.name,
        TicketPackageName: unit.package,
        MemberPrice: memberPrice(sale, size),
        HeadPrice: headPrice(sale, size),
        PPSUSalesPrice: unit.price,
        LimitSalesQty: unit.highest,
        StockQty: leftOf(world, sale),
      },
    ],
  }
}

export const toBooker = (world: World, { userCode }: GroupMember) => ({
  BookerID: userCode,
  BookerName: nameOf(world, userCode),
})

export function toRunningTeam(world: World, group: Group): RunningTeam {
  // The first member is the head of the group, so the order of the members must be kept.
  const head = group.members[0]?.userCode ?? ''
  // The start is reckoned back from the end: with GROUP_DAYS at 2, a group ending at noon on the
  // 10th began at noon on the 8th.
  return {
    BTBID: group.id,
    TeamHeadUserCode: head,
    TeamHeadUserName: nameOf(world, head),
    ImgUrl: `/${head}.png`,
    TeamBuyPersonQty: group.size,
    BookerList: membersOf(world, group).map((member) => toBooker(world, member)),
    StartDate: isoTime(group.until - GROUP_DAYS * DAY),
    EndDate: isoTime(group.until),
    StatusID: groupStatus(world, group),
  }
}

/**
 * Mixes two points of view: the booking number and the total come from the reader's own
 * membership, the rest from the group and its sale.
 */
export function toGroupBooking(world: World, group: Group, own: GroupMember): GroupBooking {
  const { sale, size } = group
  const { tour } = sale
  const unit = leadingUnit(tour)
  // The courier fee is added once, not per piece: 3 pieces at 80 with a fee of 10 cost 250.
  // TeamBuyEndDate is the end of the sale, while the EndDate of the member rows is the group's own
  // deadline. The head is recognised by place 0, so membersOf has to list the head first.
  return {
    LatestStatusID: groupStatus(world, group),
    BOQty: soldOf(world, sale),
    BookingOrderDetail: {
      BONr: own.booking,
      TBAID: sale.id,
      TeamBuyID: optionId(sale, size),
      DurationUMID: 68,
      Duration: GROUP_DAYS,
      TeamBuyEndDate: isoTime(sale.until),
      Rule: groupRule,
      TotalAmount: priceInGroup(group, own) * own.quantity + (tour.courierFee ?? 0),
      BookingOrderDetails: [
        {
          ProductID: tour.id,
          ProductName: tour.name,
          ProductCode: tour.code,
          ProductCategoryID: tour.category,
          ProductLogoFileName: pictureOf(tour),
          UseDate: `${group.day}T00:00:00`,
          PPSalesUnitCode: unit.code,
          PPSalesUnitDisplayName: unit.name,
          PPSalesUnitBasePrice: vendorPrice(unit.price),
          LimitSalesQty: unit.highest,
          HeadPrice: headPrice(sale, size),
          MemberPrice: memberPrice(sale, size),
          SalesPrice: unit.price,
          TBPSalesUnitCode: optionId(sale, size),
          TicketPackageName: unit.package,
        },
      ],
      BookingTeamBuys: membersOf(world, group).map((member, place) => ({
        ...toBooker(world, member),
        BTBID: group.id,
        BTBNr: group.id,
        LatestStatusID: groupStatus(world, group),
        IsTeamHeadUser: place === 0,
        PersonQty: 1,
        TeamBuyPersonQty: size,
        EndDate: isoTime(group.until),
      })),
    },
  }
}
