import { type ReactNode, useId } from 'react'
import { classes } from '~/components/kit/classes'
import { Arrow } from '~/components/kit/icons/Arrow'
import { IconButton } from '~/components/kit/icons/IconButton'
import type { FieldCheck } from './Form'
import { Row } from './Row'
import styles from './Row.module.css'
import { useField } from './useField'

interface InfoItemProps extends FieldCheck<string | number | null> {
  label?: string
  /** Small under the label. */
  note?: string
  required?: boolean
  /** What the user reads, where the value itself is a code. */
  text?: string
  /** Takes the place of the value: a switch, a stepper, a few tags. */
  children?: ReactNode
  /** The row is a button with an arrow, and shows a hint while there is no value. Its children then hold no controls. */
  isEditing?: boolean
  /** Only the arrow is the button: the children may hold controls. */
  isMuliti?: boolean
  disabled?: boolean
  /** Without it "请选择" and the label. */
  placeholder?: string
  /** An arrow also when the row cannot be tapped. */
  showArrow?: boolean
  /** The value is cut after so many lines: a row that can be tapped after two, another not at all. */
  numberOfLines?: number
  /** The label stands above the value. */
  column?: boolean
  align?: 'left' | 'right'
  /** Under the row, with a tap of its own: another way to answer. */
  below?: ReactNode
  /** Explains the label: an information mark behind it. */
  onShowTip?: () => void
  onClick?: () => void
}

/** A labelled value; with `isEditing` the row opens whatever chooses it. */
export function InfoItem(props: InfoItemProps) {
  const { label = '', required, value, children, isEditing, disabled, placeholder = `请选择${label}` } = props
  const { note, isMuliti, showArrow, numberOfLines, column, align, below, onShowTip, onClick } = props
  const id = useId()
  const { place, fault } = useField({ ...props, placeholder })
  const { text = value } = props
  const isEmpty = text === undefined || text === null || text === ''
  const content = children ?? (
    <span
      className={classes(styles.text, isEditing && isEmpty && styles.hint)}
      style={{ WebkitLineClamp: numberOfLines ?? (isEditing ? 2 : 'none') }}
    >
      {isEmpty ? isEditing && placeholder : text}
    </span>
  )
  const tip = (
    <>
      {onShowTip && (
        <IconButton className={styles.tip} icon="info" size={14} label={`${label}说明`} onClick={onShowTip} />
      )}
      {note && <small className={styles.note}>{note}</small>}
    </>
  )
  return (
    <Row place={place} id={`${id}label`} {...{ label, required, column, align, fault, tip, below }}>
      {isEditing && !isMuliti ? (
        <button
          type="button"
          id={`${id}value`}
          className={styles.action}
          aria-labelledby={`${id}label ${id}value`}
          disabled={disabled}
          onClick={onClick}
        >
          {content}
        </button>
      ) : (
        content
      )}
      {isEditing && isMuliti ? (
        <IconButton
          className={styles.only}
          icon="arrow-right"
          size={18}
          label={placeholder}
          disabled={disabled}
          onClick={() => onClick?.()}
        />
      ) : (
        (isEditing || showArrow) && <Arrow />
      )}
    </Row>
  )
}
