import { type ReactNode, useId } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './CheckItem.module.css'
import { Tick } from './Tick'

interface CheckItemProps {
  checked?: boolean
  /** Pale, and takes no tap. */
  disabled?: boolean
  /** False only shows what is ticked. */
  isEditing?: boolean
  /** Where the mark stands. */
  position?: 'left' | 'right'
  /** Where the mark stands beside content of several lines. */
  align?: 'start' | 'center'
  /** A ticked row is not highlighted. */
  transparent?: boolean
  /** From edge to edge, as a row of a list that fills the screen. */
  wide?: boolean
  /** Under the content: why the row cannot be ticked, what the tick entails. */
  renderWarn?: ReactNode
  /** At the end of the row: buttons that do something else with it. */
  actions?: ReactNode
  className?: string
  /** Tapped anywhere on the row: the owner flips its value. Buttons and links in the content keep their own taps. */
  onChange?: () => void
  children: ReactNode
}

/** A row with a tick. */
export function CheckItem({
  checked = false,
  disabled,
  isEditing = true,
  position = 'left',
  align = 'center',
  transparent,
  wide,
  renderWarn,
  actions,
  className,
  onChange,
  children,
}: CheckItemProps) {
  const id = useId()
  return (
    <div
      className={classes(
        styles.row,
        checked && !transparent && styles.checked,
        disabled && styles.disabled,
        align === 'start' && styles.start,
        wide && styles.wide,
        position === 'right' && styles.right,
        className,
      )}
    >
      <span className={styles.mark}>
        <Tick checked={checked} disabled={disabled || (checked && !isEditing)} />
      </span>
      <input
        type="checkbox"
        className={styles.control}
        checked={checked}
        aria-labelledby={id}
        disabled={disabled || !isEditing}
        onChange={({ currentTarget }) => {
          // The owner may refuse: what is shown follows its value alone.
          currentTarget.checked = checked
          onChange?.()
        }}
      />
      <div className={styles.content}>
        <div id={id} className={styles.text}>
          {children}
        </div>
        {actions && <div className={styles.actions}>{actions}</div>}
      </div>
      {renderWarn && <div className={styles.warn}>{renderWarn}</div>}
    </div>
  )
}
