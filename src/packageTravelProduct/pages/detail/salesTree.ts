import { momentOf } from '~/services/core/values/dates'
import { Guid } from '~/services/core/values/Guid'
import type {
  FlashSaleRecord,
  FlashSaleUnit,
  Presale,
  PresaleSalesUnit,
  PricingPackage,
  PricingSalesUnit,
} from '~/services/methods/travel'

/**
 * A unit as it is shown and booked. `Code`, `SalesPrice` and `BasePrice` are the ordinary ones, without flash sale and
 * group buy.
 */
export interface SalesUnitEntry
  extends Pick<
    PricingSalesUnit,
    | 'ID'
    | 'Code'
    | 'DisplayName'
    | 'SalesPrice'
    | 'BasePrice'
    | 'MarketPrice'
    | 'DiscountSalesPrice'
    | 'LimitSalesQty'
    | 'LowestSalesQty'
    | 'PassengerTypeDisplayName'
    | 'PolicyInfo'
    | 'PreferentialInfo'
    | 'TicketPackageName'
  > {
  /** The name of the unit's package; for a member of a series, the name of the series. */
  PackageName: string
  Stock?: number
  /** The unit's code in a presale. */
  PUnitCode?: string
  /** The flash sale and the group buy of the unit, unless they have ended. */
  kill?: UnitSale & { SKPSUID: string; record?: FlashSaleRecord; unit?: FlashSaleUnit }
  team?: UnitSale
  /** The presale whose page shows the unit. */
  presale?: Pick<UnitSale, 'start' | 'isStarted'>
}

interface UnitSale {
  id: string
  price?: number
  start?: string
  end?: string
  /** Whether the prices that have come are those of the running sale. */
  isStarted: boolean
}

export interface SalesSeriesEntry {
  Code: string
  DisplayName: string
  /** The stock of the series, in words. */
  StockQty: string
  UnitSales: SalesUnitEntry[]
}

export interface SalesPackage {
  Code: string
  DisplayName: string
  CommonUnits: SalesUnitEntry[]
  BaseUnitSales: SalesSeriesEntry[]
}

const SERIES = 2
const isAtTop = (parent: string | undefined) => !parent || Guid.isEmpty(parent)
export const hasPassed = (time: string | undefined): boolean => momentOf(time) < Date.now()
const cheapestFirst = (one: PricingSalesUnit, other: PricingSalesUnit) => one.SalesPrice - other.SalesPrice

/** The stock of a series in words; empty when it is sold out. */
export function getStock(stock: number): string {
  if (stock === -1) return '充足'
  if (stock === -3) return '二次确认'
  return stock > 0 ? `余${stock}` : ''
}

/** Whether a sale of the unit has begun since its prices came. */
export const hasBegunSince = ({ kill, team, presale }: SalesUnitEntry): boolean =>
  [kill, team, presale].some((sale) => sale && !sale.isStarted && hasPassed(sale.start))

/** How far a phone's clock may be ahead of the backend's, by which flash sales begin. */
const CLOCKS_APART = 60_000

function killOf(unit: PricingSalesUnit): SalesUnitEntry['kill'] {
  const { SKPSUID, SKStartDate: start } = unit
  const record = unit.SKPSecondKills?.find((each) => each.SKPSUID === SKPSUID)
  if (!SKPSUID || hasPassed(record?.EndDate)) return undefined
  const isStarted = Boolean(unit.IsHasSecondKill && (!start || hasPassed(start)))
  // A running sale counts only when it offers this unit.
  if (!isStarted && momentOf(start) + CLOCKS_APART < Date.now()) return undefined
  const price = unit.SecondKillPrice ?? record?.SalesPrice
  return { id: unit.SecondKillID ?? '', SKPSUID, price, start, end: record?.EndDate, isStarted, record }
}

const teamOf = ({ TBAID: id, TBAStartDate: start, TBAEndDate: end, TeamBuyMinPrice: price }: PricingSalesUnit) =>
  id && !hasPassed(end) ? { id, price, start, end, isStarted: hasPassed(start) } : undefined

const toEntry = (unit: PricingSalesUnit, PackageName: string): SalesUnitEntry => ({
  ...unit,
  PackageName,
  Stock: unit.StockQty,
  kill: killOf(unit),
  team: teamOf(unit),
})

/** The packages of one day. The members of a series may stand in any of them. */
export function pricingTree(packages: readonly PricingPackage[]): SalesPackage[] {
  const valid = packages.flatMap(({ PPSalesUnits }) => PPSalesUnits ?? []).filter((unit) => unit.Effectiveness)
  return packages.map(({ Code, DisplayName, PPSalesUnits }) => {
    const units = [...(PPSalesUnits ?? [])].sort(cheapestFirst)
    return {
      Code,
      DisplayName,
      CommonUnits: units
        .filter(({ SalesTypeID, ParentID }) => !SalesTypeID || (SalesTypeID !== SERIES && isAtTop(ParentID)))
        .map((unit) => toEntry(unit, DisplayName)),
      BaseUnitSales: units
        .filter(({ SalesTypeID }) => SalesTypeID === SERIES)
        .map((series) => ({
          Code: series.Code,
          DisplayName: series.DisplayName,
          StockQty: getStock(series.StockQty),
          UnitSales: valid
            .filter((unit) => unit.ParentID === series.ID)
            .map((unit) => toEntry(unit, series.DisplayName)),
        })),
    }
  })
}

/** The one unit of a flash sale, in a package of its own. */
export function flashTree(unit: FlashSaleUnit | undefined): SalesPackage[] {
  if (!unit) return []
  const { SecondKillID: id, EndDate: end, SKPSecondKills } = unit
  const DisplayName = unit.PPSUDisplayName || unit.DisplayName
  const kill = {
    id,
    end,
    unit,
    isStarted: true,
    SKPSUID: SKPSecondKills ? unit.SKPSUID : unit.ID,
    price: (SKPSecondKills?.length && Number(unit.SecondKillPrice)) || unit.SalesPrice,
  }
  const entry: SalesUnitEntry = {
    ID: unit.ID,
    Code: unit.PPSalesUnitCode,
    DisplayName,
    PackageName: DisplayName,
    SalesPrice: unit.PPSUSalesPrice,
    BasePrice: unit.PPSUBasePrice,
    LimitSalesQty: unit.LimitSalesQty,
    TicketPackageName: unit.TicketPackageName,
    kill: hasPassed(end) ? undefined : kill,
  }
  return [{ Code: unit.Code, DisplayName, CommonUnits: [entry], BaseUnitSales: [] }]
}

export const isPresaleRunning = ({ StartDate, EndDate }: Presale): boolean =>
  hasPassed(StartDate) && !hasPassed(EndDate)

/** The packages of a product in a presale. Before and after it they have their ordinary prices. */
export function presaleTree(presale: Presale, productId: string): SalesPackage[] {
  const units = presale.PresaleProducts?.find(({ ProductID }) => String(ProductID) === productId)?.PSPSalesUnits ?? []
  const toUnit = (unit: PresaleSalesUnit): SalesUnitEntry => ({
    ID: unit.ID,
    Code: unit.PPSalesUnitCode,
    PUnitCode: unit.Code,
    DisplayName: unit.PPSalesUnitName,
    PackageName: unit.PPSUProductPricingName ?? '',
    SalesPrice: isPresaleRunning(presale) ? unit.SalesPrice : unit.PPSalesUnitPrice,
    BasePrice: unit.PPSalesUnitBasePrice,
    LimitSalesQty: unit.LimitSalesQty,
    PassengerTypeDisplayName: unit.PassengerTypeDisplayName,
    presale: { start: presale.StartDate, isStarted: hasPassed(presale.StartDate) },
  })
  const names = new Set(units.flatMap((unit) => unit.PPSUProductPricingName || []))
  return [...names].map((DisplayName) => {
    const Code = units.find((unit) => unit.PPSUProductPricingName === DisplayName)?.PPSUProductPricingID ?? ''
    const own = units.filter((unit) => unit.PPSUProductPricingID === Code)
    const singles = own.filter(({ SalesTypeID }) => SalesTypeID !== SERIES)
    return {
      Code,
      DisplayName,
      CommonUnits: singles.filter(({ PPSUParentID }) => isAtTop(PPSUParentID)).map(toUnit),
      BaseUnitSales: own
        .filter(({ SalesTypeID }) => SalesTypeID === SERIES)
        .map((series) => ({
          Code: series.PPSalesUnitCode,
          DisplayName: series.PPSalesUnitName,
          StockQty: '',
          UnitSales: singles.filter((unit) => unit.PPSalesUnitParentID === series.PPSalesUnitID).map(toUnit),
        })),
    }
  })
}

export const unitsOf = ({ CommonUnits, BaseUnitSales }: SalesPackage): SalesUnitEntry[] => [
  ...CommonUnits,
  ...BaseUnitSales.flatMap(({ UnitSales }) => UnitSales),
]
