import { useId, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './Segmented.module.css'
import unseen from './unseen.module.css'

interface Option<T> {
  label: string
  value: T
  icon?: IconSource
}

interface SegmentedProps<T> {
  options: readonly Option<T>[]
  /** A number and its text are equal. Without it the switch keeps the choice by itself, beginning with `defaultValue` or the first option. */
  value?: T
  defaultValue?: T
  onChange?: (value: T) => void
}

/** A switch of two or three choices. */
export function Segmented<T extends string | number>({ options, value, defaultValue, onChange }: SegmentedProps<T>) {
  const name = useId()
  const [kept, setKept] = useState(defaultValue ?? options[0]?.value)
  const isChosen = (option: Option<T>) => String(option.value) === String(value ?? kept)
  return (
    <div role="radiogroup" className={styles.strip}>
      {options.map((option) => (
        <label key={option.value} className={classes(styles.option, isChosen(option) && styles.chosen)}>
          <input
            className={unseen.input}
            type="radio"
            name={name}
            checked={isChosen(option)}
            onChange={() => {
              setKept(option.value)
              onChange?.(option.value)
            }}
          />
          {option.icon && <Iconfont icon={option.icon} />}
          {option.label}
        </label>
      ))}
    </div>
  )
}
