/*
 * Draws the same choice twice, as touch wheels hidden from screen readers and as native selects.
 * Both read `value` and report a whole new array through `onChange`, so they agree once the owner
 * passes it back. Nothing is clamped here: choosing 7 in the second select turns [2024, 3, 5] into
 * [2024, 7, 5].
 */
import '~/components/kit/controls.css'
import PickerView from 'antd-mobile/es/components/picker-view'
import type { WheelEntry } from './dates'
import styles from './Wheels.module.css'

interface WheelsProps {
  /** What each wheel turns, such as "年". */
  names: string[]
  wheels: WheelEntry[][]
  /**
   * One number per wheel, in the order of `wheels` and `names`.
   */
  value: number[]
  onChange: (value: number[]) => void
}

/** Wheels to turn by thumb or mouse. For keyboards and screen readers each is an ordinary selection. */
export default function Wheels({ names, wheels, value, onChange }: WheelsProps) {
  return (
    <div className={styles.wheels}>
      <div aria-hidden="true">
        <PickerView mouseWheel columns={wheels} value={value} onChange={(next) => onChange(next.map(Number))} />
      </div>
      <div className={styles.selections}>
        {wheels.map((entries, index) => (
          <select
            key={names[index]}
            aria-label={names[index]}
            value={value[index]}
            onChange={({ currentTarget }) =>
              onChange(value.map((part, at) => (at === index ? Number(currentTarget.value) : part)))
            }
          >
            {entries.map((entry) => (
              <option key={entry.value} value={entry.value}>
                {entry.label}
              </option>
            ))}
          </select>
        ))}
      </div>
    </div>
  )
}
