/*
 * Draws a flight's fares in sections by journey, at first the short list and, after a tap on the
 * button, the remaining ones too. Booking hands the tapped fare to the owner.
 */
import { useState } from 'react'
import { CabinItem } from '~/components/flights/fares/CabinItem'
import styles from '~/components/flights/fares/CabinList.module.css'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { groupBy } from '~/services/core/values/lists'
import type { CabinFare, FlightSelection } from '~/services/flights/flightSelection'

interface SubItemsProps {
  /** A flight that came with its fares; `_berthList` are those of them that are shown at first. */
  val: FlightSelection & { _berthList: readonly CabinFare[] }
  toChange?: boolean
  onSubItemClick: (fare: CabinFare) => void
}

/** The fares right under a flight of a list, those of one journey together. */
export function SubItems({ val, toChange, onSubItemClick }: SubItemsProps) {
  // Must stay above the early return, since React needs the same hooks in every render.
  const [isWhole, setWhole] = useState(false)
  const first = val._berthList
  // An empty short list hides the whole block, even when BerthList has fares.
  if (first.length === 0) return null
  // Fares count as the same when their FQKey is equal. With A and B shown first and A, B, C in
  // BerthList, just C is left, so no fare appears twice and the button is drawn only if it would
  // add something.
  const others = (val.BerthList ?? []).filter(({ FQKey }) => !first.some((fare) => fare.FQKey === FQKey))
  const shown: readonly CabinFare[] = isWhole ? [...first, ...others] : first
  return (
    <>
      {groupBy(shown, ({ JourneyCode }) => JourneyCode).map((fares, journey) => (
        <section key={journey} className={styles.fares}>
          {fares.map((fare) => (
            <CabinItem
              key={fare.FQKey}
              offer={{ fare, flights: [val] }}
              toChange={toChange}
              onBook={() => onSubItemClick(fare)}
            />
          ))}
        </section>
      ))}
      {!isWhole && others.length > 0 && (
        <Button kind="link" className={styles.more} onClick={() => setWhole(true)}>
          更多舱位
          <Iconfont icon="fold-down" />
        </Button>
      )}
    </>
  )
}
