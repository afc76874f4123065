import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './FixedBtn.module.css'

interface FixedBtnProps {
  icon?: IconSource
  label?: string
  /** Small and navy, beside a main button. */
  quiet?: boolean
  onClick: () => void
}

/** A round button that floats above the lower right corner of the page. */
export function FixedBtn({ icon = 'ai-assistant', label = '智能助手', quiet, onClick }: FixedBtnProps) {
  return (
    <button
      type="button"
      aria-label={label}
      className={classes(styles.button, quiet && styles.quiet)}
      onClick={onClick}
    >
      <Iconfont icon={icon} size={quiet ? 20 : 30} />
    </button>
  )
}
