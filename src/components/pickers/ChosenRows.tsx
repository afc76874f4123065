/*
 * Draws the chosen rows as chips, each a button that hands its row to onRemove; a chip goes away
 * only when the owner passes a shorter list. Without rows the result is false, which draws
 * nothing, so no empty list is announced.
 */
import { Icon } from '~/components/icons/Icon'
import styles from './ListPicker.module.css'
import type { RowKey } from './RowSearch'

interface ChosenRowsProps<Row> {
  rows: readonly Row[]
  /**
   * Must differ from row to row, as it becomes the React key.
   */
  keyOf: (row: Row) => RowKey
  textOf: (row: Row) => string
  onRemove: (row: Row) => void
}

/** What has been chosen so far, in sight whatever the list below shows. */
export const ChosenRows = <Row,>({ rows, keyOf, textOf, onRemove }: ChosenRowsProps<Row>) =>
  rows.length > 0 && (
    <ul className={styles.chosen} aria-label="已选">
      {rows.map((row) => (
        <li key={keyOf(row)}>
          <button type="button" aria-label={`移除${textOf(row)}`} onClick={() => onRemove(row)}>
            <span className={styles.chip}>
              <span className={styles.name}>{textOf(row)}</span>
              <Icon icon="close" />
            </span>
          </button>
        </li>
      ))}
    </ul>
  )
