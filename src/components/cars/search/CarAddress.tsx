import { lazyPopup } from '~/components/kit/popups/lazyPopup'

/** Chooses where a ride begins or ends. Draw it while it is open. */
export const CarAddress = lazyPopup('选择地址', () => import('./CarAddressPicker'))
