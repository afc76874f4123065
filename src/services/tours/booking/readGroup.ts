import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import type { RequestOf } from '~/services/methods'
import type { BookingTeamBuy, GroupBooking } from '~/services/methods/travel'
import { TourInfo } from '~/services/tours/tours'

/** A group of buyers, as the pages have taken it in. */
export interface Group extends GroupBooking {
  head: BookingTeamBuy
  members: BookingTeamBuy[]
  /** How many people the group needs. */
  TeamPersonQty: number
  /** Whether the whole sale has ended, and whether this group's own time has run out. */
  IsTeamEnd: boolean
  IsTimeEnd: boolean
}

const isAhead = (time: string | undefined) => momentOf(time) > Date.now()

/** The group in which a booking stands. */
export async function readGroup(asked: RequestOf<'QelApi.ProductCatalog.BookingOrderCrtByID'>): Promise<Reply<Group>> {
  const reply = await TourInfo.teamBookingOrderByID(asked)
  if (!reply.ok) return reply
  const detail = reply.value.BookingOrderDetail
  const members = detail?.BookingTeamBuys ?? []
  const head = members.find(({ IsTeamHeadUser }) => IsTeamHeadUser)
  if (!head) return refused('未找到该拼团')
  return answered({
    ...reply.value,
    head,
    members,
    TeamPersonQty: head.TeamBuyPersonQty,
    IsTeamEnd: !isAhead(detail.TeamBuyEndDate),
    IsTimeEnd: !isAhead(head.EndDate),
  })
}
