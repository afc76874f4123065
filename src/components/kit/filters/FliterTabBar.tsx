/*
 * Draws a bar of buttons, the filter first and the page's own tabs after it, and the filter popup
 * when it is wanted. Two sources can open the popup: the bar's own state, set by the filter
 * button, and the page's `showFilter`. The confirmed choice stays with the page and comes back as
 * `chosen`, which also decides whether the filter button looks active.
 */
import { useState } from 'react'
import { bottomEdge } from '~/components/kit/chrome/Page'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { type FilterChoice, type FilterGroup, hasTicks } from './FilterSelection'
import { FliterPopup } from './FliterPopup'
import styles from './FliterTabBar.module.css'

export interface FilterTab {
  /**
   * Also the React key of the button, so it must differ from the other tabs and from "筛选".
   */
  title: string
  icon: IconSource
  active?: boolean
  disabled?: boolean
  onClick: () => void
}

interface FliterTabBarProps<Key extends string> {
  /** The page's own, mostly ways to sort. */
  tabs?: readonly FilterTab[]
  condition: readonly FilterGroup<Key>[]
  chosen?: FilterChoice<Key>
  /** Opens the popup from elsewhere on the page; the page clears it in `onClose`. */
  showFilter?: boolean
  onChange: (chosen: FilterChoice<Key>) => void
  onClose?: () => void
}

/** The bar under a list: filter it, sort it. */
export function FliterTabBar<Key extends string>(props: FliterTabBarProps<Key>) {
  const { tabs = [], condition, chosen = {}, showFilter, onChange, onClose } = props
  const [isOpen, setOpen] = useState(false)
  // Sets left empty don't count: `{ airline: [] }` leaves the button inactive, `{ airline: ['国航']
  // }` makes it active.
  const filter: FilterTab = { title: '筛选', icon: 'filter', active: hasTicks(chosen), onClick: () => setOpen(true) }
  return (
    <>
      <footer className={classes(bottomEdge, styles.bar, tabs.length > 3 && styles.narrow)}>
        {[filter, ...tabs].map(({ title, icon, active, disabled, onClick }) => (
          <button
            key={title}
            type="button"
            aria-pressed={active ?? false}
            className={classes(styles.tab, active && styles.active)}
            disabled={disabled}
            onClick={onClick}
          >
            <Iconfont icon={icon} size={18} />
            {title}
          </button>
        ))}
      </footer>
      {(isOpen || showFilter) && (
        <FliterPopup
          condition={condition}
          chosen={chosen}
          onChange={onChange}
          onClose={() => {
            // Both steps are needed: this ends an opening by the button, while one through
            // `showFilter` lasts until the page clears that prop in `onClose`.
            setOpen(false)
            onClose?.()
          }}
        />
      )}
    </>
  )
}
