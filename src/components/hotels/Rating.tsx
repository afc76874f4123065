import { toFixed } from '~/services/core/values/money'
import type { HotelListRow } from '~/services/hotels/handOffs'
import styles from './Rating.module.css'

/** What guests think of a hotel, and how often it was booked. */
export function Rating({ hotel: { Rating: score, RatingDes, SaleCount } }: { hotel: HotelListRow }) {
  return (
    <>
      {Number(score) > 0 && (
        <b className={styles.rating}>
          <span className={styles.score}>{toFixed(Number(score), 1)}</span>
          {RatingDes}
        </b>
      )}
      <span className={styles.sales}>{Number(SaleCount) > 0 ? SaleCount : 10}+预订</span>
    </>
  )
}
