import { Arrow } from '~/components/kit/icons/Arrow'
import styles from './EntryBar.module.css'

interface EntryBarProps {
  label: string
  /** Small and grey before the arrow. */
  rightText?: string
  onClick?: () => void
}

/** A row that leads to another screen. */
export const EntryBar = ({ label, rightText, onClick }: EntryBarProps) => (
  <button type="button" className={styles.bar} onClick={onClick}>
    <span className={styles.label}>{label}</span>
    {rightText && <span className={styles.text}>{rightText}</span>}
    <Arrow />
  </button>
)
