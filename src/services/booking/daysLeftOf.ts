import { type Day, laterDay, toDay } from '~/services/core/values/dates'
import type { RequestNote } from '~/services/methods/applications'

/** The days that are left of an application, as a calendar takes its limits; none without one. */
export function daysLeftOf(
  application?: Pick<RequestNote, 'StartDate' | 'EndDate'>,
  today = toDay(),
): { minDate?: Day; maxDate?: string } {
  const { StartDate, EndDate } = application ?? {}
  return StartDate && EndDate ? { minDate: laterDay(toDay(StartDate), today), maxDate: EndDate } : {}
}
