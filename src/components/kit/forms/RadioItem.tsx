import { useId, useState } from 'react'
import { classes } from '~/components/kit/classes'
import type { FieldCheck } from './Form'
import styles from './RadioItem.module.css'
import { Row } from './Row'
import { Tick } from './Tick'
import unseen from './unseen.module.css'
import { useField } from './useField'

interface Choice {
  value: string | number | boolean
  label: string
}

interface RadioItemProps<Entry extends Choice> extends FieldCheck<Entry['value'] | null> {
  label?: string
  required?: boolean
  list: Entry[]
  /** False shows the chosen entry only. */
  isEditing?: boolean
  disabled?: boolean
  /** False leaves the radio marks out: the chosen entry is red. */
  isDefault?: boolean
  onChange?: (entry: Entry) => void
}

/** A few choices side by side. While `value` is empty the row keeps the tapped one by itself. */
export function RadioItem<Entry extends Choice>(props: RadioItemProps<Entry>) {
  const { label = '', required, list, value = 0, isEditing = true, disabled, isDefault = true, onChange } = props
  const id = useId()
  const { place, fault } = useField(props)
  const [tapped, setTapped] = useState<Entry>()
  // A value that no entry has stands for the first one.
  const known = list.find((entry) => String(entry.value) === String(value)) ?? list[0]
  const chosen = value === null || value === '' ? tapped : known

  return (
    <Row place={place} id={id} label={label} required={required} fault={fault}>
      {isEditing ? (
        <div role="radiogroup" aria-labelledby={label ? id : undefined} className={styles.group}>
          {list.map((entry) => (
            <label key={String(entry.value)} className={classes(styles.choice, !isDefault && styles.plain)}>
              <input
                className={unseen.input}
                type="radio"
                name={id}
                checked={entry === chosen}
                disabled={disabled}
                onChange={() => {
                  setTapped(entry)
                  onChange?.(entry)
                }}
              />
              {isDefault && <Tick radio checked={entry === chosen} disabled={disabled} />}
              <span>{entry.label}</span>
            </label>
          ))}
        </div>
      ) : (
        chosen?.label
      )}
    </Row>
  )
}
