import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Card.module.css'

interface CardProps {
  /** Without it the card has no head. */
  title?: ReactNode
  /** Small and grey behind the title. */
  text?: ReactNode
  /** A "*" behind the title. */
  required?: boolean
  rightContent?: ReactNode
  /** The coral accent before the title. */
  showLine?: boolean
  /** Without accent the title is bold only when this is set. */
  boldWeight?: boolean
  /** The hairline under the head. */
  showBorder?: boolean
  /** The children are rows that bring their own height: no padding above and below, a hairline between them. */
  rows?: boolean
  /** A tap on the head. */
  onClick?: () => void
  /** A tap anywhere in the card does the same; controls in it keep their own taps. */
  whole?: boolean
  className?: string
  children?: ReactNode
}

export function Card({
  title,
  text,
  required,
  rightContent,
  showLine = true,
  boldWeight = true,
  showBorder = true,
  rows,
  onClick,
  whole,
  className,
  children,
}: CardProps) {
  const hasHead = title !== undefined && title !== null
  return (
    <section className={classes(styles.card, whole && styles.whole, className)}>
      {hasHead && (
        <div className={classes(styles.head, showLine && styles.accent, showBorder && children && styles.line)}>
          <h2 className={classes(styles.title, !showLine && !boldWeight && styles.plain, required && styles.required)}>
            {onClick ? (
              <button type="button" className={styles.action} onClick={onClick}>
                {title}
              </button>
            ) : (
              title
            )}
          </h2>
          {text && <span className={styles.text}>{text}</span>}
          {rightContent && <span className={styles.right}>{rightContent}</span>}
        </div>
      )}
      {children && <div className={classes(styles.body, rows && styles.rows)}>{children}</div>}
    </section>
  )
}
