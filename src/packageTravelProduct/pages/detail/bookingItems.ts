/*
 * Turns the chosen units into the item that is booked, with one function for each way of sale.
 * `ordinaryItem` is the base: the others spread it first and then replace the fields in which
 * their sale differs, so a field added there reaches them all.
 */
import { ProductType } from '~/services/codes/productTypes'
import type { Day } from '~/services/core/values/dates'
import type { Presale, ProductDetail, RunningTeam } from '~/services/methods/travel'
import { type BookingExpense, productFields, type TravelProductBookingItem } from '~/services/tours/travelProduct'
import type { SalesUnitEntry } from './salesTree'
import type { TeamOption } from './TeamChoice'

// What the booking page gets in each way of sale.

export interface Chosen {
  product: ProductDetail
  date: Day
  /**
   * Ordinary and presale items book all of these; a flash sale or group buy books one piece of
   * `unit` alone.
   */
  units: SalesUnitEntry[]
  /** The last of the chosen units. */
  unit: SalesUnitEntry
  /** The units were ticked in an open series. */
  isSeries: boolean
}

/** No discount may also come as "0.00". */
export const ordinaryPrice = (unit: SalesUnitEntry): number => Number(unit.DiscountSalesPrice) || unit.SalesPrice

/**
 * The quantity starts at the least that is sold: 2 stays 2, while 0 or none becomes 1. `BasePrice`
 * is the ordinary selling price here; the unit's own `BasePrice` goes into `VendorBasePrice`.
 */
const toExpense = (unit: SalesUnitEntry): BookingExpense => ({
  Qty: unit.LowestSalesQty || 1,
  LowestSalesQty: unit.LowestSalesQty,
  MaxQty: unit.LimitSalesQty,
  SalesPrice: ordinaryPrice(unit),
  BasePrice: ordinaryPrice(unit),
  VendorBasePrice: unit.BasePrice,
  VendorCode: unit.Code,
  Desc: unit.DisplayName,
})

export const ordinaryItem = ({ product, date, units, unit, isSeries }: Chosen): TravelProductBookingItem => ({
  ...productFields(product),
  SaleModeID: ProductType.General,
  StartDate: date,
  EndDate: product.MaxTravelEndDate,
  UnitCode: unit.Code,
  SubName: isSeries ? unit.PackageName : unit.DisplayName,
  PassengerInfoOption: '',
  Expenses: units.map(toExpense),
})

/**
 * The presale's booking period replaces the chosen day. The expenses are built again so that each
 * carries the `PUnitCode` of its own unit.
 */
export const presaleItem = (chosen: Chosen, presale: Presale): TravelProductBookingItem => ({
  ...ordinaryItem(chosen),
  SaleModeID: ProductType.Advance,
  StartDate: presale.BookingStartDate,
  EndDate: presale.BookingEndDate,
  SubName: chosen.unit.PackageName || chosen.unit.DisplayName,
  PassengerInfoOption: presale.PresaleRule?.PassengerInfoOption ?? '',
  OwnerID: chosen.unit.ID,
  PUnitCode: chosen.unit.PUnitCode,
  Expenses: chosen.units.map((unit) => ({ ...toExpense(unit), PUnitCode: unit.PUnitCode })),
})

export function flashItem(chosen: Chosen, kill: NonNullable<SalesUnitEntry['kill']>): TravelProductBookingItem {
  const { unit } = chosen
  // The sale may bring a unit of its own: code and base prices then come from that one, name and
  // limit from the chosen one.
  const offered = kill.unit ?? unit
  // A missing flash price becomes `NaN` and not the ordinary price; a price of 0 is kept.
  const prices = {
    SalesPrice: kill.price ?? Number.NaN,
    BasePrice: offered.SalesPrice,
    VendorUnitPrice: offered.BasePrice,
    OTVendorBasePrice: offered.BasePrice,
  }
  // The order of the spreads counts: `prices` must follow `toExpense` to replace its prices, and
  // the quantity of 1 must come last.
  return {
    ...ordinaryItem(chosen),
    SaleModeID: ProductType.Spike,
    UnitCode: offered.Code,
    SubName: unit.DisplayName,
    SecondKillID: kill.id,
    SaleEnd: kill.end,
    Expenses: [{ ...toExpense(unit), ...prices, Qty: 1, LowestSalesQty: undefined }],
  }
}

/** Joins a running group at the member's price; without one it starts a group, at the head's. */
export function groupItem(
  chosen: Chosen,
  id: string,
  option: TeamOption,
  joined?: RunningTeam,
): TravelProductBookingItem {
  const { product, date, unit } = chosen
  const { HeadPrice, MemberPrice, PPSUDisplayName, ...offered } = option.unit
  // `joined` decides price and group together. With 60 for the head and 80 for a member, joining
  // gives 80, the group's `BTBID` and no `HeadPrice`; starting gives 60 and a null `BTBID`.
  return {
    ...ordinaryItem(chosen),
    SaleModeID: ProductType.Group,
    SubName: PPSUDisplayName,
    SaleEnd: joined?.EndDate,
    Expenses: [
      {
        Qty: 1,
        MaxQty: offered.LimitSalesQty,
        SalesPrice: joined ? MemberPrice : HeadPrice,
        BasePrice: ordinaryPrice(unit),
        VendorBasePrice: unit.BasePrice,
        VendorCode: offered.PPSalesUnitCode,
        Desc: PPSUDisplayName,
      },
    ],
    GroupBuy: {
      ID: id,
      TeamBuyID: option.TeamBuyID,
      TeamBuyPersonQty: option.PersonQty,
      BTBID: joined?.BTBID ?? null,
      HeadPrice: joined ? null : HeadPrice,
      MemberPrice,
      SalesPrice: offered.PPSUSalesPrice,
      SalesUnitCode: offered.Code,
      TeamBuyTypeName: offered.TicketPackageName,
      Title: product.Name,
      PersonQty: 1,
      DurationUMID: option.DurationUMID,
      Duration: option.Duration,
      UseDate: date,
      TeamStartDate: unit.team?.start,
    },
  }
}
