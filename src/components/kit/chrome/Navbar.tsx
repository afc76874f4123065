import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { BackBar, HomeBar } from './BackBar'
import styles from './Navbar.module.css'

interface NavbarProps {
  showBack?: boolean
  /** The left button leads home: there is no page to go back to. */
  isFirst?: boolean
  /** A button at the right that leads home. */
  showHome?: boolean
  homeBtnClick?: () => void
  /** Called instead of closing the page. */
  onBack?: () => void
  /** A tap anywhere at the left end, after what a button there does by itself. */
  leftClick?: () => void
  rightContent?: ReactNode
  /** False: white on navy. */
  isDefault?: boolean
  /** White and without ground, for a bar over a picture; it scrolls with the page. */
  transparent?: boolean
  /** Lies over the content and takes no room of its own. */
  fixed?: boolean
  showBorder?: boolean
  className?: string
  /** The title. */
  children?: ReactNode
}

/** The title bar of a page. It stays in sight while the page scrolls. */
export function Navbar({
  showBack = true,
  isFirst,
  showHome,
  homeBtnClick,
  onBack,
  leftClick,
  rightContent,
  isDefault = true,
  transparent,
  fixed,
  showBorder,
  className,
  children,
}: NavbarProps) {
  const home = <HomeBar className={styles.glyph} homeBtnClick={homeBtnClick} />
  return (
    <header
      className={classes(
        styles.bar,
        !isDefault && styles.navy,
        transparent && styles.transparent,
        fixed && styles.fixed,
        showBorder && styles.bordered,
        className,
      )}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: for the keyboard there is the button in it. */}
      <div className={styles.side} role="presentation" onClick={leftClick}>
        {showBack && (isFirst ? home : <BackBar className={styles.glyph} onBack={onBack} />)}
      </div>
      <h1 className={styles.title}>{children}</h1>
      <div className={classes(styles.side, styles.right)}>
        {showHome && home}
        {rightContent}
      </div>
    </header>
  )
}
