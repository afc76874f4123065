import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Layer } from '~/components/kit/popups/Layer'
import styles from './ApproveFilter.module.css'
import { type ApproveFilterGroup, clearGroup, defaultGroups, toggleItem } from './approveFilterGroups'

type Groups = readonly ApproveFilterGroup[]

export const FilterGroups = ({ groups, onChange }: { groups: Groups; onChange?: (groups: Groups) => void }) => (
  <>
    {groups.map((group) => (
      <section key={group.name} className={styles.group}>
        <h3>{group.name}</h3>
        <Chips>
          {group.list.map((item, index) => (
            <Chip
              key={index}
              isChosen={item.checked ?? false}
              onClick={() => onChange?.(groups.map((each) => (each === group ? toggleItem(group, item) : each)))}
            >
              {item.label}
            </Chip>
          ))}
        </Chips>
      </section>
    ))}
  </>
)

interface ApproveFilterProps {
  /** The page's title bar. A popup holds the page still, so it is drawn here once more to stay usable. */
  navbar: ReactNode
  filterData?: Groups
  onConfirm?: (filterData: Groups) => void
  /** Called by the back key. */
  onClose: () => void
}

/** The filter that hangs under the title bar. Its ticks count only after "确认". */
export function ApproveFilter({ navbar, filterData = defaultGroups, onConfirm, onClose }: ApproveFilterProps) {
  const [groups, setGroups] = useState(filterData)
  return (
    <Layer onDismiss={onClose}>
      <dialog open tabIndex={-1} aria-modal="true" aria-label="筛选" className={styles.panel}>
        {navbar}
        <div className={styles.groups}>
          <FilterGroups groups={groups} onChange={setGroups} />
        </div>
        <BottomBar>
          <Button kind="second" onClick={() => setGroups(groups.map(clearGroup))}>
            清空
          </Button>
          <Button onClick={() => onConfirm?.(groups)}>确认</Button>
        </BottomBar>
      </dialog>
    </Layer>
  )
}
