import type { ReactNode } from 'react'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './TextField.module.css'
import { keyboard, onEnter, type TextKind, useTyping } from './typing'

interface TextFieldProps {
  icon?: IconSource
  /** Before the text: a calling code. */
  prefix?: ReactNode
  /** Also names the field for those who cannot see it. */
  placeholder: string
  value: string
  /** Which keyboard opens. */
  type?: TextKind
  /** What the phone may fill in by itself: "one-time-code", "current-password" … */
  autoComplete?: string
  maxLength?: number
  disabled?: boolean
  /** Behind the text, set off by a line: a link that sends a code. */
  suffix?: ReactNode
  onChange: (text: string) => void
  /** The keyboard's enter key. */
  onConfirm?: () => void
}

/** A field that stands by itself, as on the login page. In forms use an `InputItem`. */
export function TextField({
  icon,
  prefix,
  placeholder,
  value,
  type = 'text',
  autoComplete = 'off',
  maxLength,
  disabled,
  suffix,
  onChange,
  onConfirm,
}: TextFieldProps) {
  const typing = useTyping(value, onChange)
  return (
    <div className={styles.field}>
      {icon && <Iconfont icon={icon} size={20} color="var(--text-2)" />}
      {prefix}
      <input
        className={styles.input}
        placeholder={placeholder}
        aria-label={placeholder}
        maxLength={maxLength}
        disabled={disabled}
        {...keyboard(type)}
        autoComplete={autoComplete}
        {...typing}
        onKeyDown={onEnter(onConfirm)}
      />
      {suffix && <span className={styles.suffix}>{suffix}</span>}
    </div>
  )
}
