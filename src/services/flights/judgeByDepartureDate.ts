import { showModal, showNotice } from '~/platform/dialog'
import { momentOf } from '~/services/core/values/dates'
import type { FlightSelection } from './flightSelection'

const HOUR = 3_600_000

/**
 * Warns users who choose a domestic flight that leaves within the hour, or has left. A flight that leaves before that
 * of the previous leg has landed cannot be chosen at all. Answers false when the user has to choose again.
 */
export async function judgeByDepartureDate(
  { DepartureDate }: Pick<FlightSelection, 'DepartureDate'>,
  before?: Pick<FlightSelection, 'ArrivalDate'>,
): Promise<boolean> {
  const departure = momentOf(DepartureDate)
  if (before && departure <= momentOf(before.ArrivalDate)) {
    const arrival = before.ArrivalDate.slice(5, 16).replace('-', '月').replace(/[ T]/, '日 ')
    await showNotice(`上一程${arrival}才抵达，请选择在此之后起飞的航班`)
    return false
  }
  if (departure - Date.now() >= HOUR) return true
  return showModal({
    content: '温馨提示：航班临近起飞时间，请先到值机柜台确认仍可值机后再预订，因误机产生的损失需自行承担。',
    confirmText: '同意预定',
  })
}
