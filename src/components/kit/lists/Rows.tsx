import { useEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { ListRow, type RowsProps } from './ListRow'
import styles from './ListView.module.css'
import type { LongRows } from './LongRows'
import { scrollerOf } from './useListEnd'

/** A list of up to so many rows is simply drawn; the second number holds for one that comes page by page. */
const SHORT = 50
const GROWN = 1000

/** The rows of a list. A long one fetches what draws only the rows in sight: most lists never need it. */
export function Rows<T>({ data, renderRow, cards, grows, reveal }: RowsProps<T>) {
  const most = grows ? GROWN : SHORT
  const list = useRef<HTMLUListElement>(null)
  const [long, setLong] = useState<{ Rows: typeof LongRows; heights: number[]; scroller: Element | null }>()
  const [limit, setLimit] = useState(most)
  const isLong = data.length > most

  useEffect(() => {
    if (!isLong) return setLong(undefined)
    let isCurrent = true
    import('./LongRows').then(
      ({ LongRows }) => {
        if (!isCurrent || !list.current) return
        // What is drawn already keeps its place.
        const heights = Array.from(list.current.children, (row) => row.getBoundingClientRect().height)
        setLong({ Rows: LongRows, heights, scroller: scrollerOf(list.current) })
      },
      () => setLimit(Number.POSITIVE_INFINITY),
    )
    return () => {
      isCurrent = false
    }
  }, [isLong])

  useEffect(() => {
    if (reveal) list.current?.children[reveal.index]?.scrollIntoView()
  }, [reveal])

  if (long && isLong) return <long.Rows {...long} data={data} renderRow={renderRow} cards={cards} reveal={reveal} />
  return (
    <ul ref={list} className={classes(styles.rows, cards && styles.cards)}>
      {data.slice(0, limit).map((row, index) => (
        <li key={index} className={styles.row}>
          <ListRow row={row as never} index={index} renderRow={renderRow} />
        </li>
      ))}
    </ul>
  )
}
