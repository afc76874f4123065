import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SiftSheet } from '~/components/hotels/SiftSheet'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { SideTabs } from '~/components/kit/filters/SideTabs'
import type { Detail } from './Detail'
import { filterTabs, optionsOf } from './rooms'

interface FilterProps {
  store: Detail
  tab: number
  onTab: (index: number) => void
  onClose: () => void
}

/** Narrows the rooms by one option under each tab. The choice counts only after "完成". */
export default observer(function Filter({ store, tab, onTab, onClose }: FilterProps) {
  const [choice, setChoice] = useState(store.filter)
  const current = filterTabs[tab] ?? '房型'
  const marked = choice[current]
  // The chosen option is listed too: a quick tag may name a bed that no room has in just these words.
  const labels = new Set([...optionsOf(store.rateList, current), store.filter[current] ?? []].flat())
  return (
    <SiftSheet
      title="筛选"
      hasTabs
      onReset={() => setChoice({})}
      onDone={() => {
        onClose()
        store.execSifteData(choice, !optionsOf(store.rateList, '床型').includes(choice.床型 ?? ''))
      }}
      onClose={onClose}
    >
      <SideTabs tabs={filterTabs} tab={tab} onTab={onTab}>
        <Chips>
          {[...labels].map((label) => (
            <Chip
              key={label}
              isChosen={label === marked}
              onClick={() => setChoice({ ...choice, [current]: label === marked ? undefined : label })}
            >
              {label}
            </Chip>
          ))}
        </Chips>
      </SideTabs>
    </SiftSheet>
  )
})
