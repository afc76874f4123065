import { observeWindowOffset, observeWindowRect, useVirtualizer, windowScroll } from '@tanstack/react-virtual'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { ListRow, type RowsProps } from './ListRow'
import styles from './ListView.module.css'

interface LongRowsProps<T> extends RowsProps<T> {
  /** Heights of the first rows, as they are drawn; the others are taken to be alike until they come into sight. */
  heights: readonly number[]
  /** The box that scrolls them; none when the document does. */
  scroller: Element | null
}

type Options = Parameters<typeof useVirtualizer<Element, HTMLLIElement>>[0]

// The library asks for other functions where the document scrolls, and types them apart.
const inDocument = {
  getScrollElement: () => window,
  observeElementRect: observeWindowRect,
  observeElementOffset: observeWindowOffset,
  scrollToFn: windowScroll,
  initialOffset: () => scrollY,
} as unknown as Pick<Options, 'getScrollElement'>

const inBox = (box: Element) => ({ getScrollElement: () => box, initialOffset: () => box.scrollTop })

/** Draws the rows in sight and holds the place of all others. */
export function LongRows<T>({ data, renderRow, cards, reveal, heights, scroller }: LongRowsProps<T>) {
  const list = useRef<HTMLUListElement>(null)
  const [top, setTop] = useState(0)
  const usual = heights.reduce((sum, height) => sum + height, 0) / heights.length

  const rows = useVirtualizer<Element, HTMLLIElement>({
    count: data.length,
    estimateSize: (index) => heights[index] ?? usual,
    overscan: 8,
    scrollMargin: top,
    ...(scroller ? inBox(scroller) : inDocument),
  })
  // What stands above the list may grow and shrink; while it scrolls there is no time to look.
  useLayoutEffect(() => {
    if (rows.isScrolling) return
    const start = scroller ? scroller.getBoundingClientRect().top - scroller.scrollTop : -scrollY
    if (list.current) setTop(Math.round(list.current.getBoundingClientRect().top - start))
  })

  useEffect(() => {
    if (reveal) rows.scrollToIndex(reveal.index, { align: 'start' })
  }, [reveal])

  const shown = rows.getVirtualItems()
  const before = (shown[0]?.start ?? top) - top
  const after = rows.getTotalSize() - ((shown.at(-1)?.end ?? top) - top)

  return (
    <ul ref={list} className={classes(styles.rows, cards && styles.cards)}>
      <li style={{ height: before }} aria-hidden="true" />
      {shown.map(({ index, key }) => (
        <li
          key={key}
          ref={rows.measureElement}
          data-index={index}
          className={styles.row}
          aria-setsize={data.length}
          aria-posinset={index + 1}
        >
          <ListRow row={data[index] as never} index={index} renderRow={renderRow} />
        </li>
      ))}
      <li style={{ height: after }} aria-hidden="true" />
    </ul>
  )
}
