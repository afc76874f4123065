import type { TargetedEvent } from 'preact'
import { type ReactNode, useId } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import type { FieldCheck } from './Form'
import { InfoItem } from './InfoItem'
import styles from './InputItem.module.css'
import { Row } from './Row'
import { keyboard, type TextKind, tidy, useTyping } from './typing'
import { useField } from './useField'

interface InputItemProps extends FieldCheck<string> {
  label?: string
  /** Draws the "*" only; whether an empty value is refused is said by the form's field. */
  required?: boolean
  /** Without it "请输入" and the label. */
  placeholder?: string
  /** Which keyboard opens. */
  type?: TextKind
  maxLength?: number
  /** Several lines, under the label. */
  textarea?: boolean
  /** Before the text, set off by a line: a currency, a calling code. */
  prefix?: ReactNode
  /** A link behind the text; a tap calls `onClick`. */
  suffix?: string
  /** Behind the text in place of the link. */
  suffixRender?: ReactNode
  /** Under the row. */
  render?: ReactNode
  /** False shows label and value only. */
  isEditing?: boolean
  align?: 'left' | 'right'
  disabled?: boolean
  onChange?: (text: string) => void
  onBlur?: (text: string) => void
  onFocus?: () => void
  onClick?: () => void
}

/** A row to type into. Its text is tidied when the user leaves it. */
export function InputItem(props: InputItemProps) {
  const { label = '', value, required, isEditing = true, align } = props
  if (!isEditing) return <InfoItem required={required} label={label} value={value} align={align} />
  return <Editable {...props} />
}

function Editable(props: InputItemProps) {
  const { label = '', required, placeholder = `请输入${label}`, type = 'text', maxLength, textarea, disabled } = props
  const { prefix, suffix, suffixRender, render, align = textarea ? 'left' : 'right' } = props
  const { onChange, onBlur, onFocus, onClick } = props
  const id = useId()
  const { place, fault } = useField({ ...props, placeholder })
  const typing = useTyping(props.value, onChange)
  const control = {
    id,
    placeholder,
    maxLength,
    disabled,
    'aria-label': label ? undefined : placeholder || '内容',
    'aria-required': required,
    'aria-invalid': fault !== '',
    onFocus: () => onFocus?.(),
    onBlur({ currentTarget }: TargetedEvent<HTMLInputElement | HTMLTextAreaElement>) {
      const text = tidy(currentTarget.value, type)
      if (text !== currentTarget.value) {
        currentTarget.value = text
        onChange?.(text)
      }
      onBlur?.(text)
    },
    className: classes(styles.input, align === 'right' && styles.right),
    ...typing,
  }
  return (
    <Row
      place={place}
      label={label}
      htmlFor={id}
      required={required}
      column={textarea}
      align={align}
      fault={fault}
      below={render}
    >
      {prefix && <span className={styles.prefix}>{prefix}</span>}
      {textarea ? <textarea {...control} rows={2} /> : <input {...control} {...keyboard(type)} />}
      {suffixRender ??
        (suffix && (
          <Button kind="link" onClick={onClick}>
            {suffix}
          </Button>
        ))}
    </Row>
  )
}
