import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import type { SeatItem } from './TrainItemsDataStore'
import styles from './trainList.module.css'

export const skeleton = Array.from({ length: 6 }, (_, row) => <Skeleton key={row} avatar={false} lines={3} />)

/** Shown in place of an empty list. `onClear` is given when only the filter has left nothing. */
export const NoTrains = ({ onClear }: { onClear?: () => void }) => (
  <NoData>
    {onClear && (
      <Button kind="row-second" onClick={onClear}>
        清除筛选
      </Button>
    )}
  </NoData>
)

export const Seats = ({ seats }: { seats: readonly SeatItem[] }) => (
  <span className={styles.seats}>
    {seats.map(({ name, text, hasTickets }) => (
      <span key={name}>
        {name}: <span className={hasTickets ? styles.some : styles.none}>{text}</span>
      </span>
    ))}
  </span>
)

/** Scrolls to the top when the filter or the order changes. */
export const useTop = (...choices: unknown[]): void => useEffect(() => void scrollTo(0, 0), choices)
