import { useState } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './ButtonBar.module.css'

interface Tab {
  title: string
  /** A second line, shown with `showText`. */
  text?: string
}

interface ButtonBarProps<T extends Tab> {
  tabs: readonly T[]
  activeTab?: number
  onTabClick?: (index: number, tab: T) => void
  /** Bold over a coral line, for tabs under a title bar or inside a card; else the strip is the upper edge of a card. */
  plain?: boolean
  /** Dark glass for a strip over a picture, with white tabs. */
  transparent?: boolean
  /** With `transparent`: light glass, and the chosen title is red. */
  primary?: boolean
  showText?: boolean
  /** The tabs keep their width and the strip scrolls sideways. */
  scroll?: boolean
  /** Stays in sight under the title bar. */
  sticky?: boolean
  className?: string
}

/** A tab strip. A tap chooses at once; a new `activeTab` is followed. */
export function ButtonBar<T extends Tab>({
  tabs,
  activeTab = 0,
  onTabClick,
  plain,
  transparent,
  primary,
  showText,
  scroll,
  sticky,
  className,
}: ButtonBarProps<T>) {
  const [wanted, setWanted] = useState(activeTab)
  const [chosen, setChosen] = useState(activeTab)
  if (activeTab !== wanted) {
    setWanted(activeTab)
    setChosen(activeTab)
  }
  if (tabs.length === 0) return null
  return (
    <div
      role="tablist"
      className={classes(
        styles.strip,
        plain ? styles.plain : transparent ? styles.transparent : styles.raised,
        transparent && primary && styles.primary,
        scroll && styles.scroll,
        sticky && styles.sticky,
        className,
      )}
    >
      {tabs.map((tab, index) => (
        <button
          key={tab.title}
          type="button"
          role="tab"
          aria-selected={index === chosen}
          className={classes(styles.tab, index === chosen && styles.chosen)}
          onClick={(event) => {
            event.currentTarget.scrollIntoView({ block: 'nearest', inline: 'center', behavior: 'smooth' })
            setChosen(index)
            onTabClick?.(index, tab)
          }}
        >
          {tab.title}
          {showText && <span className={styles.text}>{tab.text}</span>}
        </button>
      ))}
    </div>
  )
}
