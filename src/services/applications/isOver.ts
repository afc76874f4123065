import { daysBetween, firstDay } from '~/services/core/values/dates'
import type { RequestNote } from '~/services/methods/applications'

/** Whether the trip is over. The whole last day belongs to it, also where it ends later than in China. */
export const isOver = ({ EndDate }: Pick<RequestNote, 'EndDate'>, isAbroad = true): boolean =>
  daysBetween(EndDate, firstDay(isAbroad)) > 0
