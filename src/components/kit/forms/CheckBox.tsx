import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './CheckBox.module.css'
import { Tick } from './Tick'
import unseen from './unseen.module.css'

interface CheckBoxProps {
  checked: boolean
  disabled?: boolean
  /** A text; what is more than that are the children. */
  label?: string
  className?: string
  /** Tapped: the owner flips its value. */
  onChange: () => void
  children?: ReactNode
}

/** A tick with a text, in running text or beside others. A whole row to tick is a `CheckItem`. */
export const CheckBox = ({ checked, disabled, label, className, onChange, children }: CheckBoxProps) => (
  <label className={classes(styles.box, className)}>
    <input
      className={unseen.input}
      type="checkbox"
      checked={checked}
      disabled={disabled}
      onChange={({ currentTarget }) => {
        // The owner may refuse: what is shown follows its value alone.
        currentTarget.checked = checked
        onChange()
      }}
    />
    <Tick checked={checked} disabled={disabled} />
    {children ?? label}
  </label>
)
