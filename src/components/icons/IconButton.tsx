import { classes } from '~/components/classes'
import { Icon, type IconProps } from './Icon'
import styles from './Icon.module.css'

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
      <Icon size={size} {...icon} />
    </button>
  )
}
