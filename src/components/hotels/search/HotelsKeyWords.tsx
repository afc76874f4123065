import { lazyPopup } from '~/components/kit/popups/lazyPopup'

/** Chooses the keyword of a hotel search on a screen of its own; drawn while it is open. */
export const HotelsKeyWords = lazyPopup('关键字', () => import('./KeywordPicker'))
