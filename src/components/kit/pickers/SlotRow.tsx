/*
 * Draws a labelled form row with one button per slot and a separator between neighbours. The slot
 * props stay here, while the remaining ones go to `useField`, whose `place` and `fault` are passed
 * to the row. Nothing chosen is kept here: a tap reports the slot's index through `onOpen`, and
 * the owner hands back new `slots`.
 */
import { Fragment, useId } from 'react'
import { classes } from '~/components/kit/classes'
import type { CheckedRow } from '~/components/kit/forms/Form'
import { Row } from '~/components/kit/forms/Row'
import rowStyles from '~/components/kit/forms/Row.module.css'
import { useField } from '~/components/kit/forms/useField'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './SlotRow.module.css'

interface Slot {
  /** What is chosen; when empty the hint stands there. */
  text?: string
  /**
   * Also the key of its slot, so the hints within one row must differ.
   */
  hint: string
}

interface SlotRowProps extends CheckedRow {
  required?: boolean
  /**
   * False disables the buttons and removes the arrow; `disabled` alone leaves the arrow.
   */
  isEditing?: boolean
  disabled?: boolean
  align?: 'left' | 'right'
  slots: Slot[]
  onOpen: (index: number) => void
}

/** A form row of one value or of a few that belong together, each chosen by itself. */
export function SlotRow({ slots, isEditing = true, disabled, required, align, onOpen, ...row }: SlotRowProps) {
  // Prefix for the ids that `aria-labelledby` joins, so a button is announced by the row's label
  // and then its own text.
  const id = useId()
  const { place, fault } = useField(row)
  return (
    <Row place={place} id={`${id}label`} label={row.label} {...{ required, align, fault }}>
      {slots.map(({ text, hint }, index) => (
        <Fragment key={hint}>
          {index > 0 && <Iconfont icon="range-separator" size={12} color="var(--text-3)" />}
          <button
            type="button"
            id={id + index}
            className={classes(styles.slot, !text && rowStyles.hint)}
            aria-labelledby={`${id}label ${id}${index}`}
            disabled={!isEditing || disabled}
            onClick={() => onOpen(index)}
          >
            {text || hint}
          </button>
        </Fragment>
      ))}
      {isEditing && <Arrow />}
    </Row>
  )
}
