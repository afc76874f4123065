import { makeAutoObservable } from 'mobx'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { ProductType } from '~/services/codes/productTypes'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { toDay } from '~/services/core/values/dates'
import type { GroupBookingProduct } from '~/services/methods/travel'
import { heldPlaces } from '~/services/tours/booking/heldPlaces'
import { type Group, readGroup } from '~/services/tours/booking/readGroup'
import { isSellable, ownCode, readProduct } from '~/services/tours/tours'
import {
  isPriced,
  notPriced,
  openBooking,
  productFields,
  type TravelProductBookingItem,
} from '~/services/tours/travelProduct'

/** A group, and what it offers to the user who looks at it. */
export interface Invitation extends Group {
  unit: GroupBookingProduct
  isFull: boolean
  /** Nobody can join any more: the button starts a new group. */
  isClosed: boolean
  /** The user is a member of this group, which is still open. */
  isOwn: boolean
  /** What the button books. */
  place: ReturnType<typeof placeIn>
  /** The price of one piece of that. */
  price: number
}

const fullStatuses = [4, 14]

/** A place in the group, or that of the head of one like it. */
function placeIn(group: Group, unit: GroupBookingProduct, isHead: boolean) {
  const { BookingOrderDetail: detail, head } = group
  const UseDate = toDay(unit.UseDate)
  return {
    SaleModeID: ProductType.Group,
    StartDate: UseDate,
    UnitCode: unit.PPSalesUnitCode,
    SubName: unit.PPSalesUnitDisplayName,
    PassengerInfoOption: '' as const,
    SaleEnd: isHead ? undefined : head.EndDate,
    Expenses: [
      {
        Qty: 1,
        MaxQty: unit.LimitSalesQty,
        SalesPrice: isHead ? unit.HeadPrice : unit.MemberPrice,
        BasePrice: unit.SalesPrice,
        VendorBasePrice: unit.PPSalesUnitBasePrice,
        VendorCode: unit.PPSalesUnitCode,
        Desc: unit.ProductName,
      },
    ],
    GroupBuy: {
      ID: detail.TBAID,
      TeamBuyID: detail.TeamBuyID,
      TeamBuyPersonQty: group.TeamPersonQty,
      BTBID: isHead ? null : head.BTBID,
      HeadPrice: isHead ? unit.HeadPrice : null,
      MemberPrice: unit.MemberPrice,
      SalesPrice: unit.SalesPrice,
      SalesUnitCode: unit.TBPSalesUnitCode,
      TeamBuyTypeName: unit.TicketPackageName,
      Title: unit.ProductName,
      PersonQty: 1 as const,
      DurationUMID: detail.DurationUMID,
      Duration: detail.Duration,
      UseDate,
    },
  }
}

async function readInvitation(BONr: string): Promise<Reply<Invitation>> {
  const reply = await readGroup({ BONr, IsNeedBOQty: true })
  if (!reply.ok) return reply
  const group = reply.value
  const unit = group.BookingOrderDetail.BookingOrderDetails?.[0]
  if (!unit) return refused('未找到该拼团的产品')
  const isFull = fullStatuses.includes(group.LatestStatusID)
  const isMember = group.members.some(({ BookerID }) => BookerID === ownCode())
  const isHead = group.head.BookerID === ownCode()
  const ownPlace = placeIn(group, unit, isHead)
  // Only an order leads to its own number: where the place is still held, the order's answer was lost.
  if (heldPlaces.find(ownPlace)?.header.BookingOrderNr === BONr) heldPlaces.drop(ownPlace)
  const held = heldPlaces.find(ownPlace)
  // The place that a head holds may be that of another group like this one.
  const isHere = held !== undefined && (!isHead || held.header.TeamTicketNr === group.head.BTBNr)
  // A place for which no order was made can still be ordered, also in a full group.
  const isHeld = isMember && !group.IsTimeEnd && isHere
  const isClosed = !isHeld && (isFull || group.IsTimeEnd)
  const place = isHeld ? ownPlace : placeIn(group, unit, isClosed)
  const price = place.Expenses[0]?.SalesPrice ?? Number.NaN
  return answered({ ...group, unit, isFull, isClosed, isOwn: isMember && !isClosed && !isHeld, place, price })
}

/** The group to which a link invites: the user joins it, or starts another like it. */
export class JoinTeam {
  readonly book
  readonly #opening = new Submission()
  readonly #use

  constructor(nr: string, use = { openBooking }) {
    this.#use = use
    this.book = new Asked(() => readInvitation(nr))
    makeAutoObservable(this, { book: false }, { autoBind: true })
  }

  /**
   * Books a place in the group. It reads the product first, which alone says who sells it and whether a courier brings
   * it.
   */
  async join(): Promise<void> {
    const invitation = this.book.value
    if (!invitation) return
    const reply = await this.#opening.run('加载中...', async () => {
      if (invitation.isOwn) return refused('您已经在拼团中')
      // The product's own page offers other days.
      const day = toDay(invitation.unit.UseDate)
      if (day < toDay()) return refused(`${day ? '使用日期已过' : '未能获取使用日期'}，请在产品详情中另选日期`)
      const product = await readProduct({ ProductID: invitation.unit.ProductID })
      if (!product.ok) return product
      if (!isSellable(product.value)) return refused('该产品已下架')
      const { MaxTravelEndDate: EndDate } = product.value
      const item: TravelProductBookingItem = { ...productFields(product.value), ...invitation.place, EndDate }
      return isPriced(item) ? answered(item) : refused(notPriced)
    })
    if (reply) await this.#use.openBooking(reply.value)
  }

  openProduct(): void {
    const { unit, BookingOrderDetail } = this.book.value ?? {}
    const query = { id: unit?.ProductID, productId: BookingOrderDetail?.TBAID, productType: ProductType.Group }
    navigateTo({ url: pageUrl('/packageTravelProduct/pages/detail/detail', query) })
  }

  openCatalogue(): void {
    navigateTo({ url: '/packageTravelProduct/pages/index/index' })
  }
}
