import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './SideTabs.module.css'

interface SideTabListProps {
  tabs: readonly string[]
  tab: number
  onTab?: (index: number) => void
  /** How much is chosen under each tab. */
  counts?: readonly number[]
}

/** The tabs alone, beside content that its page scrolls. */
export const SideTabList = ({ tabs, tab, onTab, counts }: SideTabListProps) => (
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
        {!!counts?.[index] && <span className={styles.count}>{counts[index]}</span>}
      </button>
    ))}
  </div>
)

/** Tabs at the left and, as `children`, the options of the current one. It fills a `halfPopup` that does not scroll itself. */
export const SideTabs = ({ children, ...list }: SideTabListProps & { children: ReactNode }) => (
  <div className={styles.content}>
    <SideTabList {...list} />
    {/* A new tab begins at its top. */}
    <div key={list.tab} role="tabpanel" className={styles.options}>
      {children}
    </div>
  </div>
)
