import { useState } from 'react'
import { IconButton } from '~/components/kit/icons/IconButton'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import type { OrderFilterProps } from './OrderFilter'
import styles from './OrderFilter.module.css'

const OrderFilter = lazySheet(async () => ({ default: (await import('./OrderFilter')).OrderFilter }))

interface FilterButtonProps extends Omit<OrderFilterProps, 'onClose'> {
  /** The list does not show all its orders. */
  isFiltered: boolean
}

/** The filter in a title bar, with a dot while it narrows the list. */
export const FilterIcon = ({ isFiltered, onClick }: { isFiltered: boolean; onClick: () => void }) => (
  <IconButton
    icon="filter"
    label={isFiltered ? '筛选（已筛选）' : '筛选'}
    className={isFiltered ? styles.filtered : undefined}
    onClick={onClick}
  />
)

/** Opens the `OrderFilter` from a title bar. */
export function FilterButton({ isFiltered, ...filter }: FilterButtonProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <FilterIcon isFiltered={isFiltered} onClick={() => setOpen(true)} />
      {isOpen && <OrderFilter {...filter} onClose={() => setOpen(false)} />}
    </>
  )
}
