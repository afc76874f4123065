/*
 * Shows the members and remaining time of a started group buy and offers a share link for joining
 * it. All of it comes from one booking: its team list gives the places and the end, its number the
 * link, and its first order line the product's name.
 */
import { ShareAction } from '~/components/kit/popups/ShareAction'
import { pageUrl } from '~/platform/navigation'
import type { GroupBooking } from '~/services/methods/travel'
import { missingIn } from '~/services/tours/travelProduct'
import { RuledTitle } from './RuledTitle'
import { TeamBuy } from './TeamBuy'

/** How far a group has come, and the link that invites others into it. */
export function ShareTeam({ book }: { book: GroupBooking & { TeamPersonQty: number } }) {
  const { BONr, BookingTeamBuys, BookingOrderDetails } = book.BookingOrderDetail
  // Without a team list nobody counts as joined; then there is no head whose end date could be
  // used, and no countdown is drawn.
  const members = BookingTeamBuys ?? []
  const missing = missingIn(book.TeamPersonQty, members.length)
  return (
    <>
      <RuledTitle>拼团剩余时间</RuledTitle>
      <TeamBuy
        TeamBuys={members}
        TeamBuyPersonQty={book.TeamPersonQty}
        end={members.find(({ IsTeamHeadUser }) => IsTeamHeadUser)?.EndDate}
      />
      <RuledTitle>分享邀请参团</RuledTitle>
      <ShareAction
        url={pageUrl('/packageTravelProduct/pages/joinTeam/joinTeam', { nr: BONr })}
        title={`好抵！${missing >= 0 ? `还差${missing}人！` : ''}我刚发起拼团购买了${BookingOrderDetails?.[0]?.ProductName ?? ''}`}
        justify="center"
        isNimro={false}
        isQQ={false}
        isWeiBo={false}
      />
    </>
  )
}
