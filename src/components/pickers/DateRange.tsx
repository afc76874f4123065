/*
 * Draws one button per text in value and a single DateSheet for the one that was tapped. The state
 * holds the index of that text, undefined while no sheet is open, and the sheet's title, its value
 * and the place of its answer follow from it. The texts belong to the owner: a choice goes out as
 * a copied list and shows once it comes back as value.
 */
import { Fragment, useId, useState } from 'react'
import { classes } from '~/components/classes'
import type { FieldCheck } from '~/components/forms/Form'
import { Row } from '~/components/forms/Row'
import rowStyles from '~/components/forms/Row.module.css'
import { useField } from '~/components/forms/useField'
import { Icon } from '~/components/icons/Icon'
import styles from './DateRange.module.css'
import { DateSheet } from './DateSheet'
import { readDate } from './dates'

interface DateRangeProps extends FieldCheck<string[]> {
  label?: string
  required?: boolean
  /** One text, or a start and an end: "YYYY-MM-DD", with the mode "time" "HH:mm". An empty one shows a hint. */
  value: string[]
  mode?: 'date' | 'time'
  /** The earliest and the latest date offered. */
  start?: string
  /**
   * Counts only in the mode "date", like start. Without it the sheet has no upper limit, whereas a
   * missing start becomes 1900-01-01.
   */
  end?: string
  /** False only shows the dates. */
  isEditing?: boolean
  align?: 'left' | 'right'
  /** The whole new list. */
  onChange?: (value: string[]) => void
}

/** A row of one date or of two that belong together. */
export function DateRange(props: DateRangeProps) {
  const { label = '', required, value, mode = 'date', start = '1900-01-01', end, isEditing = true, align } = props
  // Prefix of the ids that join the row's label and the button's own text into the name that a
  // screen reader speaks.
  const id = useId()
  const { place, fault } = useField(props)
  const [opened, setOpened] = useState<number>()
  // The hints are also the React keys, so value may hold two texts at most. An empty list draws no
  // button: a date not yet chosen has to be passed as an empty text.
  const hints = value.length > 1 ? ['开始时间', '结束时间'] : [`请选择${label}`]
  return (
    <Row place={place} id={`${id}label`} {...{ label, required, align, fault }}>
      {value.map((text, index) => {
        // A text that cannot be read as a date counts as not set, so its hint is shown in its
        // place.
        const isSet = readDate(text, mode) !== undefined
        return (
          <Fragment key={hints[index]}>
            {index > 0 && <Icon icon="range-separator" size={12} color="var(--text-3)" />}
            <button
              type="button"
              id={id + index}
              className={classes(styles.date, !isSet && rowStyles.hint)}
              aria-labelledby={`${id}label ${id}${index}`}
              disabled={!isEditing}
              onClick={() => setOpened(index)}
            >
              {isSet ? text : hints[index]}
            </button>
          </Fragment>
        )
      })}
      {isEditing && <Icon icon="arrow-right" className={rowStyles.arrow} />}
      {opened !== undefined && (
        <DateSheet
          title={value.length > 1 ? hints[opened] : label}
          mode={mode}
          value={value[opened]}
          min={mode === 'date' ? start : undefined}
          max={mode === 'date' ? end : undefined}
          onChange={(text) => props.onChange?.(value.map((old, index) => (index === opened ? text : old)))}
          onClose={() => setOpened(undefined)}
        />
      )}
    </Row>
  )
}
