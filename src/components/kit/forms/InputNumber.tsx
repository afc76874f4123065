import { useEffect, useState } from 'react'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './InputNumber.module.css'

interface InputNumberProps {
  value?: number
  min?: number
  max?: number
  step?: number
  /** What is counted, where no label beside the stepper says so. */
  label?: string
  onChange?: (value: number) => void
}

/** A stepper. It keeps what the user chose also when its owner does not hand it back. */
export function InputNumber({ value = 1, min = 1, max = 999, step = 1, label = '数量', onChange }: InputNumberProps) {
  const [current, setCurrent] = useState(value)
  const [typed, setTyped] = useState<string>()
  useEffect(() => setCurrent(value), [value])

  function change(next: number): void {
    const allowed = Math.min(Math.max(next, min), max)
    setTyped(undefined)
    if (allowed === current) return
    setCurrent(allowed)
    onChange?.(allowed)
  }

  const shown = typed ?? String(current)
  return (
    <div className={styles.stepper}>
      <IconButton
        icon="minus-circle"
        label="减少"
        color={current <= min ? 'var(--line-strong)' : 'var(--text-3)'}
        disabled={current <= min}
        size={22}
        onClick={() => change(current - step)}
      />
      <input
        className={styles.number}
        aria-label={label}
        inputMode="numeric"
        style={{ width: `${Math.max(2, shown.length) + 1}ch` }}
        value={shown}
        onInput={({ currentTarget }) => setTyped(currentTarget.value)}
        // Only whole numbers count: half a room that was typed becomes one.
        onBlur={() => change(Math.ceil(Number(shown) || 0))}
      />
      <IconButton
        icon="plus-circle"
        label="增加"
        color={current >= max ? 'var(--line-strong)' : 'var(--coral)'}
        disabled={current >= max}
        size={22}
        onClick={() => change(current + step)}
      />
    </div>
  )
}
