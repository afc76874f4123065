import type { ReactNode } from 'react'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import type { FliterPopupProps } from './FilterOptions'

/** Chooses what a list is limited to; drawn while it is open. */
export const FliterPopup = lazySheet(() => import('./FilterOptions')) as <Key extends string>(
  props: FliterPopupProps<Key>,
) => ReactNode
