import { showModal } from '~/platform/dialog'
import type { FlightSelection } from './flightSelection'

const HOUR = 3_600_000

/** Whoever takes a domestic flight that leaves within the hour, or has left, is warned. False: he does not want it. */
export async function acceptsDeparture({ DepartureDate }: Pick<FlightSelection, 'DepartureDate'>): Promise<boolean> {
  const departure = Date.parse(`${DepartureDate.slice(0, 19).replace(' ', 'T')}+08:00`)
  if (departure - Date.now() >= HOUR) return true
  return showModal({
    content: '温馨提示：航班临近起飞时间，请先到值机柜台确认仍可值机后再预订，因误机产生的损失需自行承担。',
    confirmText: '同意预定',
  })
}
