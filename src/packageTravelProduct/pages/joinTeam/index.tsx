/*
 * Shows the group to which a link invites and lets the user join it, start another or look at the
 * product. The order number in the address goes to a JoinTeam, whose loaded invitation is drawn by
 * Invited, with Members for the state of the group itself. What the button books and costs is
 * settled in the model; the components here choose texts and layout from its flags. The invitation
 * is read again when the page is shown again.
 */
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { GroupRules } from '~/components/tours/GroupRules'
import { GroupSteps } from '~/components/tours/GroupSteps'
import { ShareTeam } from '~/components/tours/ShareTeam'
import { TeamBuy } from '~/components/tours/TeamBuy'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { productPicture } from '~/services/tours/tourPictures'
import { groupOf } from '~/services/tours/travelProduct'
import { type Invitation, JoinTeam } from './JoinTeam'
import styles from './joinTeam.module.css'

/**
 * Picks one of three views: expired, the user's own open group, or the list of members. A member
 * whose place is still held has isOwn false and gets the list like a guest, so that the button
 * below can order that place.
 */
function Members({ book }: { book: Invitation }) {
  if (book.IsTimeEnd) return <NoData text="拼团已超时！" />
  // "喊人参团" of an order leads its booker here.
  if (book.isOwn) return <ShareTeam book={book} />
  // A full group needs nobody else, so its countdown is off and a line says that it is full.
  return (
    <>
      <TeamBuy
        TeamBuys={book.members}
        TeamBuyPersonQty={book.TeamPersonQty}
        end={book.head.EndDate}
        isCountDown={!book.isFull}
      />
      {book.isFull && <p className={styles.full}>{groupOf(book.TeamPersonQty)}，已满员</p>}
    </>
  )
}

/**
 * IsTeamEnd ends the offer as a whole: the group's card and the price disappear, and the button
 * leads to the catalogue. IsTimeEnd closes just this group, so the button stays and starts a new
 * one. The price needs no case here, because book.price already belongs to the place that the
 * button books: the head's price if isClosed, else normally the member's.
 */
const Invited = ({ page, book }: { page: JoinTeam; book: Invitation }) => (
  <>
    <Cards>
      <Card>
        <GroupSteps />
      </Card>
      <Card>
        <div className={styles.product}>
          <img src={productPicture(book.unit.ProductLogoFileName, 300)} alt="" />
          <h2>{book.unit.ProductName}</h2>
          <Button kind="link" onClick={page.openProduct}>
            产品详情
            <Iconfont size={12} />
          </Button>
        </div>
      </Card>
      {book.IsTeamEnd ? (
        <NoData text="该产品的拼团已结束，您可以看看别的产品哦！" />
      ) : (
        <Card>
          <Members book={book} />
          <div className={styles.facts}>
            <span>{typeof book.BOQty === 'number' && `已拼${book.BOQty}份`}</span>
            <GroupRules rule={book.BookingOrderDetail.Rule} />
          </div>
        </Card>
      )}
    </Cards>
    {book.IsTeamEnd ? (
      <BottomBar>
        <Button onClick={page.openCatalogue}>查看更多产品</Button>
      </BottomBar>
    ) : (
      <BottomBar
        start={
          <span>
            拼团价：
            <Price value={book.price} />
          </span>
        }
      >
        <Button onClick={page.join}>{book.isClosed ? '发起拼团' : '参与拼团'}</Button>
      </BottomBar>
    )}
  </>
)

export default HOC()(function TravelProductJoinTeam() {
  // The number is read once, when the model is made; later loads ask for the same group.
  const page = useModel(
    () => new JoinTeam(currentPage().query.nr ?? ''),
    ({ book }) => book.load(),
  )
  // While the page was hidden the group may have filled up or the user may have ordered, so the
  // flags and the price are worked out anew. What onShow returns serves as the effect's cleanup.
  useEffect(() => {
    document.title = '参与拼团'
    return onShow(page.book.load)
  }, [page])
  return (
    <Page>
      <Navbar>参与拼团</Navbar>
      <AskedView keepsValue asked={page.book}>
        {(book) => <Invited page={page} book={book} />}
      </AskedView>
    </Page>
  )
})
