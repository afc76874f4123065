import { classes } from '~/components/kit/classes'
import { Iconfont, type IconProps } from './Iconfont'
import styles from './Iconfont.module.css'

interface IconButtonProps extends IconProps {
  /** What a tap does, for those who cannot see the icon. */
  label: string
  disabled?: boolean
  onClick: () => void
}

/** An icon to tap, with room for a thumb around it. */
export function IconButton({ label, disabled, onClick, className, size = 20, ...icon }: IconButtonProps) {
  return (
    <button
      type="button"
      className={classes(styles.button, className)}
      aria-label={label}
      disabled={disabled}
      onClick={onClick}
    >
      <Iconfont size={size} {...icon} />
    </button>
  )
}
