/*
 * Draws a group purchase as a countdown, a sentence with the number of people still missing, and a
 * row of places. The places are the joined members followed by empty ones, so the row always
 * begins with the members in their given order.
 */
import { classes } from '~/components/kit/classes'
import { CountDown } from '~/components/kit/display/CountDown'
import { settings } from '~/platform/settings'
import { momentOf } from '~/services/core/values/dates'
import { missingIn } from '~/services/tours/travelProduct'
import styles from './TeamBuy.module.css'

interface TeamBuyProps {
  /** Who has joined. */
  TeamBuys: readonly { IsTeamHeadUser?: boolean }[]
  /** How many the group needs. */
  TeamBuyPersonQty: number
  /** When the group purchase begins and ends, both as "YYYY-MM-DD HH:mm". */
  start?: string
  /**
   * Without it there is no countdown, whatever isCountDown says.
   */
  end?: string
  isCountDown?: boolean
  /** False draws the members smaller. */
  isDefalut?: boolean
}

/** How far a group purchase has come. */
export function TeamBuy({
  TeamBuys,
  TeamBuyPersonQty,
  start,
  end,
  isCountDown = true,
  isDefalut = true,
}: TeamBuyProps) {
  // Used for the sentence and for the empty places: with 2 members and 3 missing, five places are
  // drawn and the last three are unfilled. A negative number would drop the sentence and add no
  // places.
  const missing = missingIn(TeamBuyPersonQty, TeamBuys.length)
  return (
    <div className={styles.team}>
      {isCountDown && end && (
        <CountDown start={start ? momentOf(start) : undefined} end={momentOf(end)} timeoutText="拼团已关闭" />
      )}
      {missing >= 0 && (
        <p>
          距离拼团成功还差<b className={styles.missing}>{missing}</b>人
        </p>
      )}
      <div className={classes(styles.places, !isDefalut && styles.small)}>
        {[...TeamBuys, ...Array.from({ length: missing }, () => undefined)].map((member, place) => (
          <span key={place} className={classes(styles.place, member && styles.filled)}>
            <img src={`${settings.staticImageHost}Content/images/member.png`} alt="" />
            {member?.IsTeamHeadUser && <span className={styles.head}>团长</span>}
          </span>
        ))}
      </div>
    </div>
  )
}
