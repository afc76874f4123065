import styles from './ToggleSwitch.module.css'

interface ToggleSwitchProps {
  checked: boolean
  disabled?: boolean
  /** What it switches, when no text beside it says so. */
  label?: string
  /** Tapped: the page flips its own value. */
  onChange: () => void
}

export function ToggleSwitch({ checked, disabled, label, onChange }: ToggleSwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={checked}
      aria-label={label}
      disabled={disabled}
      className={styles.switch}
      onClick={onChange}
    />
  )
}
