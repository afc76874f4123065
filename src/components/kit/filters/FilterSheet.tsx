import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import styles from './FilterSheet.module.css'
import { SideTabs } from './SideTabs'

interface FilterSheetProps {
  /** The tabs at the left; the children belong to the current one. */
  tabs: readonly string[]
  tab: number
  onTab: (index: number) => void
  /** What is chosen, over all tabs. */
  selected: readonly { text: string; onRemove: () => void }[]
  onClear: () => void
  onConfirm: () => void
  onClose: () => void
  children: ReactNode
}

/** The frame of a filter: tabs, their options, and what is chosen so far. */
export function FilterSheet({ tabs, tab, onTab, selected, onClear, onConfirm, onClose, children }: FilterSheetProps) {
  const [isListed, setListed] = useState(false)
  // The list of what is chosen goes with its last entry, and does not come back with the next.
  if (isListed && selected.length === 0) setListed(false)
  const count = selected.length > 0 && (
    <button type="button" className={styles.count} aria-expanded={isListed} onClick={() => setListed(!isListed)}>
      筛选项({selected.length}) <Iconfont icon={isListed ? 'arrow-down' : 'arrow-up'} />
    </button>
  )
  return (
    <FloatLayout
      halfPopup
      isOverLay
      title="筛选"
      renderFooter={
        <BottomBar start={count || <span>无筛选</span>}>
          <Button onClick={onConfirm}>确定</Button>
        </BottomBar>
      }
      onClose={onClose}
    >
      <SideTabs tabs={tabs} tab={tab} onTab={onTab}>
        {children}
        {isListed && (
          <div className={styles.cover}>
            <button type="button" className={styles.shade} aria-label="收起" onClick={() => setListed(false)} />
            <section className={styles.selected} aria-label="已筛选">
              <header className={styles.head}>
                <h3>已筛选</h3>
                <Button kind="link" onClick={onClear}>
                  清空
                </Button>
              </header>
              <ul>
                {selected.map(({ text, onRemove }, index) => (
                  <li key={index} className={styles.entry}>
                    {text}
                    <IconButton icon="delete" size={18} label={`删除${text}`} onClick={onRemove} />
                  </li>
                ))}
              </ul>
            </section>
          </div>
        )}
      </SideTabs>
    </FloatLayout>
  )
}
