import { lazyPopup } from '~/components/kit/popups/lazyPopup'

/** Chooses colleagues to book for, all under one travel policy. Draw it while it is open. */
export const EmployeePicker = lazyPopup('选择员工', () => import('./Staff'))
