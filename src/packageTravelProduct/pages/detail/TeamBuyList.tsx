/*
 * Shows the group buy of the chosen unit in two frames, a card on the page and a popup, around one
 * shared list. The list lets the user pick a size of group, which makes `TeamChoice` load the
 * running groups of that size. Tapping a group does not join it at once: it is kept as `joined`
 * and a dialog asks first. Only its confirm button passes the group to `onSubmit`, while starting
 * a new group calls `onSubmit` with nothing.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CountDown } from '~/components/kit/display/CountDown'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { AtModal } from '~/components/kit/popups/AtModal'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { GroupRules } from '~/components/tours/GroupRules'
import { TeamBuy } from '~/components/tours/TeamBuy'
import { faceUrl } from '~/services/company/faces'
import { momentOf } from '~/services/core/values/dates'
import { amountText } from '~/services/core/values/money'
import type { RunningTeam } from '~/services/methods/travel'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import { groupOf, missingIn } from '~/services/tours/travelProduct'
import styles from './TeamBuyList.module.css'
import type { TeamChoice } from './TeamChoice'

interface TeamProps {
  team: TeamChoice
  /** Called with the running group to join, or with none to start a group. */
  onSubmit: (joined?: RunningTeam) => void
}

/**
 * One running group as a row of the list. `onJoin` only opens the question; nothing is submitted
 * from here.
 */
function Running({ group, onJoin }: { group: RunningTeam; onJoin: () => void }) {
  // A group without a list of bookers counts as having none. A negative result hides the text
  // about missing people, while 0 is still shown.
  const missing = missingIn(group.TeamBuyPersonQty, group.BookerList?.length ?? 0)
  return (
    <li className={styles.group}>
      <Face url={faceUrl(group.ImgUrl)} />
      <p className={styles.head}>
        <span>{group.TeamHeadUserName}</span>
        <small>发起了拼团</small>
      </p>
      <p className={styles.left}>
        {missing >= 0 && (
          <span>
            还差<b>{missing}</b>人
          </span>
        )}
        <small>
          <CountDown end={momentOf(group.EndDate)} prefixContent="仅剩&nbsp;" isCard={false} timeoutText="已结束" />
        </small>
      </p>
      <Button kind="row" onClick={onJoin}>
        去拼团
      </Button>
    </li>
  )
}

/** The sizes of group, and the running groups of the chosen size: all of them, or only the first `number`. */
const TeamBuyList = observer(({ team, onSubmit, number }: TeamProps & { number?: number }) => {
  // Holds the tapped group and at the same time says whether the dialog is open: undefined means
  // closed.
  const [joined, setJoined] = useState<RunningTeam>()
  const close = () => setJoined(undefined)
  // Closing first does not lose the group: `joined` is a constant of this render, and the state
  // set by `close` only shows in the next one.
  function join(): void {
    close()
    onSubmit(joined)
  }
  // The pressed size is found by identity, which works because `team.Item` is picked out of the
  // same computed `team.options`; a copy would never match. Without `number`, `slice(0,
  // undefined)` keeps all groups, and the rules in the foot are left out.
  return (
    <>
      <div className={styles.options}>
        {team.options.map((option) => (
          <button
            key={option.TeamBuyID}
            type="button"
            aria-pressed={option === team.Item}
            onClick={() => void team.handerTeam(option)}
          >
            ¥{amountText(option.unit.MemberPrice)} ({groupOf(option.PersonQty)})
            <small>{QlpTravelApi.getStockDisplay(option.unit.StockQty)}</small>
          </button>
        ))}
      </div>
      <AskedView asked={team.Data} placeholder={<Skeleton rows={2} />}>
        {({ BookingTeamBuyList, BOQty }) => (
          <>
            {BookingTeamBuyList?.length ? (
              <ul>
                {BookingTeamBuyList.slice(0, number).map((group) => (
                  <Running key={group.BTBID} group={group} onJoin={() => setJoined(group)} />
                ))}
              </ul>
            ) : (
              <div className={styles.none}>
                <Iconfont icon="no-groups" size={32} />
                <p>竟然还没有人发起拼团</p>
                <p>这个机会就留给你啦!</p>
              </div>
            )}
            <div className={styles.foot}>
              已拼{BOQty ?? 0}份{number && <GroupRules rule={team.Item?.Rule} />}
            </div>
          </>
        )}
      </AskedView>
      {joined && (
        <AtModal title="参与拼团" showClose action={[{ text: '去拼团', primary: true, onClick: join }]} onClose={close}>
          <TeamBuy
            TeamBuys={(joined.BookerList ?? []).map(({ BookerID }) => ({
              IsTeamHeadUser: BookerID === joined.TeamHeadUserCode,
            }))}
            TeamBuyPersonQty={joined.TeamBuyPersonQty}
            isCountDown={false}
            isDefalut={false}
          />
        </AtModal>
      )}
    </>
  )
})

/** The group buy of the chosen unit with its first two groups; its head leads to all. */
export const TeamCard = observer(({ onOpen, ...props }: TeamProps & { onOpen: () => void }) => {
  // `teamBuy` is called without its object below, which `autoBind` in `TeamChoice` allows.
  const { Buy, Data, Item, id, teamBuy } = props.team
  // The retry passes the id that is already set. `teamBuy` would not load the same id twice, but
  // it makes an exception for a failed state.
  if (Buy.state === 'failed')
    return (
      <Card title="拼团">
        <FailedState text={Buy.message} onRetry={() => teamBuy(id)} />
      </Card>
    )
  // Covers a unit without a group buy as well as one whose sizes are still loading.
  if (!Item) return null
  // Until the groups have come the title has no number; a reply without `RowCount` counts as 0
  // people.
  const people = Data.value ? `${Data.value.RowCount ?? 0}人` : ''
  return (
    <Card title={`所选套餐${people}正在拼团`} rightContent={<Iconfont />} onClick={onOpen}>
      <TeamBuyList {...props} number={2} />
    </Card>
  )
})

/**
 * The same list in a page of its own, with all running groups instead of two, and a button to
 * start a new one.
 */
export const TeamPopup = observer(({ onBack, ...props }: TeamProps & { onBack: () => void }) => {
  // `teamBuy` clears the sizes when the unit changes to another group buy, so an open popup can
  // lose its unit and then draws nothing.
  const unit = props.team.Item?.unit
  if (!unit) return null
  // The footer calls `onSubmit` through an arrow function, so that nothing the button hands over
  // can be taken for a group to join.
  return (
    <PopupPage
      title="正在拼团"
      onBack={onBack}
      footer={
        <BottomBar>
          <Button onClick={() => props.onSubmit()}>发起拼团</Button>
        </BottomBar>
      }
    >
      <Cards>
        <Card title="正在拼团套餐">
          <div className={styles.unit}>
            <p className={styles.head}>
              <span>{unit.PPSUDisplayName}</span>
              <small>{unit.TicketPackageName}</small>
            </p>
            <Price value={amountText(unit.MemberPrice)} />
          </div>
          <TeamBuyList {...props} />
        </Card>
      </Cards>
    </PopupPage>
  )
})
