import { lazy, Suspense } from 'react'
import type { FilterChoice, FilterGroup } from './FilterSelection'

const FilterOptions = lazy(() => import('./FilterOptions'))

export interface FliterPopupProps<Key extends string> {
  condition: readonly FilterGroup<Key>[]
  chosen?: FilterChoice<Key>
  /** Confirmed; the popup has asked to be closed before. */
  onChange: (chosen: FilterChoice<Key>) => void
  onClose: () => void
}

/** Chooses what a list is limited to; drawn while it is open. */
export const FliterPopup = <Key extends string>(props: FliterPopupProps<Key>) => (
  <Suspense fallback={null}>
    <FilterOptions {...props} />
  </Suspense>
)
