import { lazyPopup } from '~/components/kit/popups/lazyPopup'

export type { CityListProps } from './CityPicker'

/** Chooses a destination on a screen of its own; drawn while it is open. */
export const CityList = lazyPopup('城市列表', () => import('./CityPicker'))
