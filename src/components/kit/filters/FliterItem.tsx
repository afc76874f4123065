/*
 * Shows a button with the current sort order and another for the filter, each opening its own
 * popup. The component keeps only which popup is open; the sort order and the confirmed choice
 * belong to the owner, who passes them in and is told of changes through `onSort` and `onChange`.
 * Both popups close through the same function.
 */
import { useState } from 'react'
import { classes } from '~/components/kit/classes'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { FilterChoice, FilterGroup } from './FilterSelection'
import styles from './FliterItem.module.css'
import { FliterPopup } from './FliterPopup'

interface SortEntry {
  /**
   * Also the React key of the row, so no two entries may share one.
   */
  title: string
  icon: IconSource
  active: boolean
}

interface FliterItemProps<Key extends string> {
  sorts: readonly SortEntry[]
  /** The index of the chosen entry; missing while there is nothing to sort. */
  onSort?: (index: number) => void
  condition: readonly FilterGroup<Key>[]
  chosen?: FilterChoice<Key>
  onChange: (chosen: FilterChoice<Key>) => void
  className?: string
}

/** Sorts and filters one column of a list of two. Both columns have their own. */
export function FliterItem<Key extends string>(props: FliterItemProps<Key>) {
  const { sorts, onSort, condition, chosen, onChange, className } = props
  // One value for both popups, so they can't be open together; undefined means neither is.
  const [open, setOpen] = useState<'sorts' | 'filter'>()
  const close = () => setOpen(undefined)
  // The first active entry wins. With none, the button shows the ascending price icon and no text.
  const active = sorts.find((entry) => entry.active)
  return (
    <div className={classes(styles.bar, className)}>
      <button type="button" className={styles.sort} disabled={!onSort} onClick={() => setOpen('sorts')}>
        <Iconfont icon={active?.icon ?? 'price-ascending'} size={16} />
        {active?.title}
      </button>
      <IconButton icon="filter" size={18} label="筛选" className={styles.filter} onClick={() => setOpen('filter')} />
      {open === 'sorts' && (
        <FloatLayout defaultPopup title="更多排序" onClose={close}>
          {sorts.map((entry, index) => (
            <BlockItem
              key={entry.title}
              label={entry.title}
              icon={entry.icon}
              isSelected={entry.active}
              onSelect={() => {
                close()
                // The index is the position in `sorts`, so the owner must look it up in a list of
                // the same order.
                onSort?.(index)
              }}
            />
          ))}
        </FloatLayout>
      )}
      {open === 'filter' && <FliterPopup {...{ condition, chosen, onChange }} onClose={close} />}
    </div>
  )
}
