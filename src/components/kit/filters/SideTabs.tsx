import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './SideTabs.module.css'

interface SideTabsProps {
  tabs: readonly string[]
  tab: number
  onTab?: (index: number) => void
  /** What belongs to the current tab. */
  children: ReactNode
}

/** Tabs at the left and their options at the right. It fills a `halfPopup` that does not scroll itself. */
export const SideTabs = ({ tabs, tab, onTab, children }: SideTabsProps) => (
  <div className={styles.content}>
    <div role="tablist" aria-orientation="vertical" className={styles.tabs}>
      {tabs.map((label, index) => (
        <button
          key={label}
          type="button"
          role="tab"
          aria-selected={index === tab}
          className={classes(styles.tab, index === tab && styles.current)}
          onClick={() => onTab?.(index)}
        >
          {label}
        </button>
      ))}
    </div>
    {/* A new tab begins at its top. */}
    <div key={tab} role="tabpanel" className={styles.options}>
      {children}
    </div>
  </div>
)
