/*
 * Shows four tabs that open filter sheets, and below them chips for quick sorting and for the
 * filters in force. The open sheet is the bar's own state; order and filters belong to the list's
 * store, so sheets and chips stay in step through it.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import styles from './FilterBar.module.css'
import type { FilterKind } from './FilterSheets'
import type { List } from './List'
import type { OrderType } from './listRequest'

/**
 * FilterKind is imported as a type alone, so the code of the sheets is not pulled in with the bar.
 */
const FilterSheets = lazySheet(() => import('./FilterSheets'))

const tabs: [FilterKind, string][] = [
  ['sort', '智能排序'],
  ['location', '区域位置'],
  ['priceStar', '价格星级'],
  ['brand', '筛选'],
]

/** The bar that sorts and narrows the hotels, above the list and above the map. */
export const FilterBar = observer(({ store }: { store: List }) => {
  // Undefined while no sheet is open.
  const [kind, setKind] = useState<FilterKind>()
  // A tap on the chosen order goes back to the default one: with orderByDistance in force, tapping
  // its chip sorts by orderByDefault.
  const sortChip = (orderType: OrderType, label: string, className?: string) => (
    <Chip
      className={className}
      isChosen={store.orderType === orderType}
      onClick={() => store.sort(store.orderType === orderType ? 'orderByDefault' : orderType)}
    >
      {label}
    </Chip>
  )
  // The chips of chosen filters are ticked by definition, so a tap removes the filter. Their key
  // joins group and label, because two groups may use the same label.
  return (
    <div className={styles.bar}>
      <div className={styles.tabs}>
        {tabs.map(([own, title]) => (
          <button
            key={own}
            type="button"
            className={classes(own === kind && styles.open)}
            aria-expanded={own === kind}
            onClick={() => setKind(own)}
          >
            {title}
            <Iconfont icon={own === kind ? 'arrow-up' : 'arrow-down'} size={12} />
          </button>
        ))}
      </div>
      <Chips scroll className={styles.chips}>
        {sortChip('orderByAgreement', '协议酒店', styles.agreement)}
        {sortChip('orderByDistance', '距离优先')}
        {store.chosen?.map((option) => (
          <Chip key={option.group + option.label} isChosen onClick={() => store.toggleChecked(option)}>
            {option.label}
          </Chip>
        ))}
      </Chips>
      {kind && <FilterSheets store={store} kind={kind} onClose={() => setKind(undefined)} />}
    </div>
  )
})
