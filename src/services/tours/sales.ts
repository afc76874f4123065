import { type PageUrl, pageUrl } from '~/platform/navigation'
import { ProductType } from '~/services/codes/productTypes'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { momentOf, toDay } from '~/services/core/values/dates'
import type { ProductListItem, SaleItem } from '~/services/methods/travel'
import { catalogOwner, TourInfo } from './tours'

type TimedType = Exclude<ProductType, typeof ProductType.General>

/** A flash sale, a group buy or a presale, as its card shows it. */
export interface SaleRow extends SaleItem {
  productType: TimedType
  /** The sale's own id. */
  ownerID: string
  SalesPrice: number
  MarketPrice: number
  SKPID?: string
  BOQty?: number
}

type SalesQuery = (pageSize: number) => Promise<Reply<SaleRow[]>>

function filterOf(pageSize: number) {
  const { PSPOwnerTypeID: ownerTypeID, PSPOwnerCode: ownerCode } = catalogOwner()
  return { pageSize, pageCount: 1, ownerTypeID, ownerCode, serviceDate: null }
}

const Kill_fetch: SalesQuery = async (pageSize) => {
  const OrderBy = 'c.RecommendLevel DESC,d.SalesPrice,a.PublishDate desc'
  return mapReply(await TourInfo.getFlashSales({ ...filterOf(pageSize), OrderBy }), ({ SecondKillLists }) =>
    readRows(SecondKillLists, (row) => ({
      ...row,
      productType: ProductType.Spike,
      ownerID: row.SecondKillID,
      SalesPrice: row.SKPSUSalesPrice,
      MarketPrice: row.PPSUMarketPrice,
    })),
  )
}

const team_fetch: SalesQuery = async (pageSize) => {
  const { ownerTypeID, ownerCode, pageCount } = filterOf(pageSize)
  const owner = { TBAParticipantOwnerTypeID: ownerTypeID, TBAParticipantOwnerCode: ownerCode }
  return mapReply(await TourInfo.getGroupSales({ ...owner, pageSize, pageCount }), ({ TeamBuyActivityList }) =>
    readRows(TeamBuyActivityList, (row) => ({
      ...row,
      productType: ProductType.Group,
      ownerID: row.TBAID,
      SalesPrice: row.HeadPrice,
    })),
  )
}

const presale_fetch: SalesQuery = async (pageSize) =>
  mapReply(await TourInfo.getPresales(filterOf(pageSize)), ({ PresaleList }) =>
    readRows(PresaleList, (row) => ({ ...row, productType: ProductType.Advance, ownerID: row.ID })),
  )

const queries = {
  [ProductType.Spike]: Kill_fetch,
  [ProductType.Group]: team_fetch,
  [ProductType.Advance]: presale_fetch,
}

/** The first sales of one kind, whether they run, will or have. */
export const readSales = (productType: TimedType, pageSize: number): Promise<Reply<SaleRow[]>> =>
  queries[productType](pageSize)

/** How long before the start of a sale its reminder is sent. */
export const REMINDER_LEAD = 10 * 60_000

/** How far a sale is; "imminent" means that it is too late for a reminder. Nothing where the sale names no start. */
export type SaleState = 'coming' | 'imminent' | 'running' | 'ended' | undefined

export function saleState({ StartDate, EndDate }: SaleItem, now = Date.now()): SaleState {
  const start = momentOf(StartDate)
  if (Number.isNaN(start)) return undefined
  if (now < start) return now < start - REMINDER_LEAD ? 'coming' : 'imminent'
  return now > momentOf(EndDate) ? 'ended' : 'running'
}

/** A period as text, from its first day to its last. */
export const period = (from = '', until = ''): string => `${toDay(from)} - ${toDay(until)}`

/** When a sale's state changes next; nothing once it has ended. */
export const nextChange = ({ StartDate, EndDate }: SaleItem, now = Date.now()): number | undefined =>
  [momentOf(StartDate) - REMINDER_LEAD, momentOf(StartDate), momentOf(EndDate) + 1].find((moment) => moment > now)

const DETAIL = '/packageTravelProduct/pages/detail/detail'

/** A sale that does not run opens as an ordinary product; only a presale shows itself before its start. */
export function salePage(row: SaleRow): PageUrl {
  const state = saleState(row)
  const isAhead = state === 'coming' || state === 'imminent'
  const isOrdinary = state === 'ended' || (isAhead && row.productType !== ProductType.Advance)
  return pageUrl(DETAIL, {
    id: row.ProductID,
    productId: row.ownerID,
    skpid: (state !== 'ended' && row.SKPID) || '',
    unitCode: row.PPSUCode ?? '',
    isTeam: isOrdinary ? row.productType === ProductType.Group : undefined,
    productType: isOrdinary ? ProductType.General : row.productType,
  })
}

export const productPage = ({ ID, PPSalesUnitCode }: Pick<ProductListItem, 'ID' | 'PPSalesUnitCode'>): PageUrl =>
  pageUrl(DETAIL, { id: ID, productType: ProductType.General, unitCode: PPSalesUnitCode })

export const listPage = (query: { productType?: ProductType; key?: string; categoryId?: number; cityCode?: string }) =>
  pageUrl('/packageTravelProduct/pages/list/list', { productType: ProductType.General, ...query })
