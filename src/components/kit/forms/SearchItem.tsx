/*
 * Draws a box for typing a search text, or a button of the same look that only reports a tap. The
 * text shown is the owner's `value` or else the state kept here, and the same text goes to the
 * enter key and the link behind the box. Typing and clearing share one path, which stores the text
 * first and then tells the owner.
 */
import { useEffect, useRef, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './TextField.module.css'
import { onEnter, useTyping } from './typing'

interface SearchItemProps {
  placeholder?: string
  /** Without it the box keeps the typed text itself. */
  value?: string
  /** False: the box only opens a search elsewhere; a tap calls `onFocus`. */
  isEditing?: boolean
  autoFocus?: boolean
  /** The search icon. */
  showPrefix?: boolean
  /** A link behind the box, such as "搜索". */
  buttonTxt?: string
  /** Every change of the text, also when it is cleared. */
  onInput?: (text: string) => void
  /** The keyboard's enter key. */
  onConfirm?: (text: string) => void
  /**
   * Besides a tap on the button form, this runs whenever the input gains focus, so also through
   * `autoFocus` and after clearing.
   */
  onFocus?: () => void
  onActionClick?: (text: string) => void
}

/** A search box. */
export function SearchItem({
  placeholder = '请输入关键字搜索',
  value,
  isEditing = true,
  autoFocus,
  showPrefix = true,
  buttonTxt,
  onInput,
  onConfirm,
  onFocus,
  onActionClick,
}: SearchItemProps) {
  const [typed, setText] = useState('')
  // Only undefined or null falls back to the kept text: with `value` "" and "ab" typed, the box
  // shows "".
  const text = value ?? typed
  const input = useRef<HTMLInputElement>(null)
  useEffect(() => {
    if (autoFocus) input.current?.focus()
  }, [autoFocus])

  function type(next: string): void {
    setText(next)
    onInput?.(next)
  }

  // Called before the early return below, because hooks must run in the same order when
  // `isEditing` changes.
  const typing = useTyping(text, type)
  const icon = showPrefix && <Iconfont icon="search" size={18} color="var(--text-2)" />
  if (!isEditing)
    return (
      <button type="button" className={classes(styles.field, styles.search, styles.tapped)} onClick={onFocus}>
        {icon}
        <span className={styles.hint}>{placeholder}</span>
      </button>
    )
  return (
    <search className={styles.box}>
      <div className={classes(styles.field, styles.search)}>
        {icon}
        <input
          ref={input}
          className={styles.input}
          type="text"
          enterKeyHint="search"
          autoComplete="off"
          placeholder={placeholder}
          aria-label={placeholder}
          {...typing}
          onFocus={() => onFocus?.()}
          onKeyDown={onEnter(onConfirm && (() => onConfirm(text)))}
        />
        {text && (
          <IconButton
            className={styles.clear}
            icon="clear"
            label="清空"
            size={16}
            onClick={() => {
              type('')
              // The clear button vanishes once the text is empty; focusing the input lets the user
              // type on at once.
              input.current?.focus()
            }}
          />
        )}
      </div>
      {buttonTxt && (
        <Button kind="link" onClick={() => onActionClick?.(text)}>
          {buttonTxt}
        </Button>
      )}
    </search>
  )
}
