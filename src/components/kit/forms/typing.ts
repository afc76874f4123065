import type { InputHTMLAttributes, TargetedEvent, TargetedInputEvent } from 'preact'
import { useRef } from 'react'
import { loginName } from '~/services/core/values/checks'

/** What is typed: decides which keyboard opens. */
export type TextKind = 'text' | 'number' | 'digit' | 'phone' | 'email' | 'idcard' | 'password'

const keyboards: Record<TextKind, InputHTMLAttributes> = {
  text: { type: 'text' },
  // The browser's own number fields swallow leading zeros and wrong signs without a word.
  number: { type: 'text', inputMode: 'numeric' },
  digit: { type: 'text', inputMode: 'decimal' },
  phone: { type: 'tel' },
  email: { type: 'text', inputMode: 'email', autoCapitalize: 'none' },
  idcard: { type: 'text', autoCapitalize: 'characters' },
  password: { type: 'password', autoCapitalize: 'none' },
}

export const keyboard = (kind: TextKind): InputHTMLAttributes => ({
  autoComplete: 'off',
  spellcheck: false,
  ...keyboards[kind],
})

/**
 * A typed text without what came in unasked: a telephone number is pasted with spaces, and the keyboard puts one behind
 * each word that it suggests.
 */
export function tidy(text: string, kind: TextKind): string {
  if (kind === 'password') return text
  return kind === 'phone' ? loginName(text).normalize('NFKC') : text.trim()
}

type TextControl = HTMLInputElement | HTMLTextAreaElement

/** A field that shows its owner's value, also when the owner refuses what was typed and so draws nothing new. */
export function useTyping(value: string | undefined, onChange?: (text: string) => void) {
  const owned = useRef(value)
  owned.current = value
  // Chinese characters are put together from letters: until that is done the letters belong to the keyboard.
  const composed = useRef<string>(undefined)

  function showOwned(control: TextControl): void {
    setTimeout(() => {
      const shown = composed.current ?? owned.current
      if (shown !== undefined && control.value !== shown) control.value = shown
    })
  }

  return {
    value: composed.current ?? value,
    onInput(event: TargetedInputEvent<TextControl>) {
      const control = event.currentTarget
      composed.current = event.isComposing ? control.value : undefined
      onChange?.(control.value)
      showOwned(control)
    },
    onCompositionEnd({ currentTarget }: TargetedEvent<TextControl>) {
      composed.current = undefined
      showOwned(currentTarget)
    },
  }
}

/**
 * The keyboard's enter key. It ends here: a field that closes its popup gives the focus to the button that has opened
 * it, and the same key would press that.
 */
export const onEnter =
  (confirm: (() => void) | undefined) =>
  (event: Pick<KeyboardEvent, 'key' | 'isComposing' | 'preventDefault'>): void => {
    if (!confirm || event.key !== 'Enter' || event.isComposing) return
    event.preventDefault()
    confirm()
  }
