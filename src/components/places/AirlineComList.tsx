import { lazyPopup } from '~/components/kit/popups/lazyPopup'

/** Finds an airline by code or name; drawn while it is open. */
export const AirlineComList = lazyPopup('航空公司列表', () => import('./AirlinePicker'))
