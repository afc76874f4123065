import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './NoteRow.module.css'

interface NoteRowProps {
  title?: string
  note: string
  /** An icon in place of the arrow. */
  icon?: IconSource
  onClick: () => void
}

/** A row of two lines that leads to another screen. */
export const NoteRow = ({ title, note, icon, onClick }: NoteRowProps) => (
  <button type="button" className={styles.row} onClick={onClick}>
    <span className={styles.text}>
      {title}
      <small>{note}</small>
    </span>
    {icon ? <Iconfont icon={icon} size={18} color="var(--text-3)" /> : <Arrow />}
  </button>
)
