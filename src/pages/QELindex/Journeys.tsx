/*
 * Shows the next journeys as a row of cards below a heading with their total. Each record is
 * turned into an ItineraryCard by itineraryCard, and Itinerary draws only what that card holds. A
 * tap on a card opens its own address, a tap on the heading the list of all journeys.
 */
import { classes } from '~/components/kit/classes'
import { Transfer } from '~/components/kit/display/Transfer'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { navigateTo } from '~/platform/navigation'
import { readRows } from '~/services/core/backend/reply'
import type { CustomerJourneyInfo } from '~/services/methods/journeys'
import { type ItineraryCard, itineraryCard } from './homeCards'
import styles from './journeys.module.css'

/**
 * One layout serves all kinds: a hotel gets a class of its own on the middle line, a train its
 * icon above the arrow, and the hotel block and the day offset appear only when filled. The second
 * foot text may be missing.
 */
const Itinerary = ({ card }: { card: ItineraryCard }) => (
  <button type="button" className={styles.card} onClick={() => navigateTo({ url: card.url })}>
    <span className={styles.line}>
      <span>时间：{card.time}</span>
      <span>剩余：{card.left}</span>
    </span>
    <span className={classes(styles.way, card.kind === 'Hotel' && styles.stay)}>
      <span className={styles.end}>
        <b>{card.start}</b>
        {card.from}
      </span>
      <Transfer
        className={styles.arrow}
        text={card.kind === 'Train' && <Iconfont icon="train" size={14} />}
        lower={card.number}
      />
      <span className={styles.end}>
        <b>
          {card.end}
          {card.offset && <sup>{card.offset}</sup>}
        </b>
        {card.to}
      </span>
    </span>
    {card.hotel && (
      <span className={styles.hotel}>
        <b>{card.hotel}</b>
        <span>{card.room}</span>
      </span>
    )}
    <span className={styles.foot}>
      <span>{card.foot[0]}</span>
      {/* Several ticket numbers break behind a comma. */}
      <span>{card.foot[1]?.replaceAll(',', ', ')}</span>
    </span>
  </button>
)

interface JourneysProps {
  /**
   * Already cut to the few to be shown, so its length is not the total: the heading can say 共10个行程
   * above three cards.
   */
  journeys: readonly CustomerJourneyInfo[]
  /** The number of all journeys to come. */
  total: number
}

/** The next trips side by side; the edge of the second one says that there is more. */
export const Journeys = ({ journeys, total }: JourneysProps) => (
  <section>
    <button
      type="button"
      className={styles.head}
      onClick={() => navigateTo({ url: '/packageAccount/pages/itineraryOrder/index' })}
    >
      <h2>我的行程</h2>
      <span>共{total}个行程</span>
      <Arrow />
    </button>
    <div className={styles.row}>
      {readRows(journeys, itineraryCard).map((card, place) => (
        <Itinerary key={place} card={card} />
      ))}
    </div>
  </section>
)
