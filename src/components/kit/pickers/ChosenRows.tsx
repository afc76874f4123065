import { useEffect, useRef } from 'react'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './ListPicker.module.css'
import type { RowKey } from './RowSearch'

interface ChosenRowsProps<Row> {
  rows: readonly Row[]
  keyOf: (row: Row) => RowKey
  textOf: (row: Row) => string
  onRemove: (row: Row) => void
}

/** What has been chosen so far, in sight whatever the list below shows. The first one finds its place kept free. */
export function ChosenRows<Row>({ rows, keyOf, textOf, onRemove }: ChosenRowsProps<Row>) {
  const strip = useRef<HTMLUListElement>(null)
  const count = useRef(rows.length)
  // The newest stands last, which may be beyond the edge.
  useEffect(() => {
    if (rows.length > count.current) strip.current?.scrollTo({ left: strip.current.scrollWidth, behavior: 'smooth' })
    count.current = rows.length
  }, [rows.length])
  return (
    <ul ref={strip} className={styles.chosen} aria-label="已选">
      {rows.map((row) => (
        <li key={keyOf(row)}>
          <button type="button" aria-label={`移除${textOf(row)}`} onClick={() => onRemove(row)}>
            <span className={styles.chip}>
              <span className={styles.name}>{textOf(row)}</span>
              <Iconfont icon="close" />
            </span>
          </button>
        </li>
      ))}
    </ul>
  )
}
