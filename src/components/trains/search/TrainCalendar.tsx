import { lazySheet } from '~/components/kit/popups/lazySheet'

/** Chooses the day of a train, or other days that would do; drawn while it is open. */
export const TrainCalendar = lazySheet(() => import('./TrainMonths'))
