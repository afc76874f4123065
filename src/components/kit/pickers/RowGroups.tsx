/*
 * Draws the groups as sections of buttons and keeps no state: a tap goes out through `onChoose`,
 * and what is chosen comes in through `isChosen` at the next drawing.
 */
import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './ListPicker.module.css'
import type { RowKey } from './RowSearch'

export interface RowGroup<Row> {
  /**
   * Also the React key and the accessible name of the section, so the groups of one list need
   * different titles.
   */
  title: string
  rows: readonly Row[]
  /** Under the title; with it the group stands there even without rows. */
  header?: ReactNode
  /** Offers to empty the group. */
  onClear?: () => void
}

interface RowGroupsProps<Row> {
  groups: readonly RowGroup<Row>[]
  /**
   * Has to be unique only within a group: the same row may stand in two groups, as each has a list
   * of its own.
   */
  keyOf: (row: Row) => RowKey
  /**
   * Its length also picks the look of the tile: 7 characters stay plain, 8 get `styles.long`.
   */
  textOf: (row: Row) => string
  isChosen: (row: Row) => boolean
  onChoose: (row: Row) => void
}

/** Short rows side by side, under headings; an empty group is left out. */
export const RowGroups = <Row,>({ groups, keyOf, textOf, isChosen, onChoose }: RowGroupsProps<Row>) => (
  <>
    {groups.map(
      ({ title, rows, header, onClear }) =>
        (rows.length > 0 || header) && (
          <section key={title} className={styles.group} aria-label={title}>
            <div className={styles.heading}>
              <h2>{title}</h2>
              {onClear && <IconButton icon="delete" size={16} label={`清空${title}`} onClick={onClear} />}
            </div>
            {header}
            <ul className={styles.tiles}>
              {rows.map((row) => (
                <li key={keyOf(row)} className={classes(textOf(row).length > 7 && styles.long)}>
                  <button type="button" aria-pressed={isChosen(row)} onClick={() => onChoose(row)}>
                    {textOf(row)}
                  </button>
                </li>
              ))}
            </ul>
          </section>
        ),
    )}
  </>
)
