import { chinaTime, type Day, formatTime, momentOf } from '~/services/core/values/dates'
import type { TradeTrain } from '~/services/methods/trade'
import type { TrainData } from '~/services/methods/trains'
import type { TrainChoice, TrainSearchFilter, TrainSeatFare } from '~/services/trains/trainBooking'

/** A booking whose seat has been chosen. */
export type ChosenTrain = TrainSearchFilter & TrainChoice

/** One train of a booking, on its day and with its class. */
export interface TrainLeg extends TrainData {
  day: Day
  queryKey?: string
  seat: TrainSeatFare
}

/** The trains of a booking: one, or two for a journey with a transfer. */
export function legsOf({ datas, transferDatas, items, travel_time }: ChosenTrain): TrainLeg[] {
  if (transferDatas) return transferDatas.datas.map((leg) => ({ ...leg, day: leg.from_date }))
  return datas
    ? [{ ...datas.train_data, day: travel_time, queryKey: datas.queryKey, seat: items as TrainSeatFare }]
    : []
}

type Timed = Pick<TrainLeg, 'day' | 'from_time' | 'cost_time'>

export const departureOf = ({ day, from_time }: Timed): string => `${day}T${from_time}`

export function arrivalOf(leg: Timed, pattern?: string): string {
  const time = chinaTime(momentOf(departureOf(leg)) + Number(leg.cost_time) * 60_000)
  return pattern ? formatTime(time, pattern) : time.slice(0, 16)
}

/** The trains of the order whose ticket is changed. */
export const heldTrains = ({ changeOrder }: TrainSearchFilter): TradeTrain[] =>
  changeOrder?.order.EurailP2P?.Segments?.[0]?.Trains ?? []

/** The ticket that a change gives up. */
export const oldTicketOf = (booking: TrainSearchFilter): TradeTrain | undefined =>
  booking.isChange
    ? heldTrains(booking).find(({ TrainNumber }) => TrainNumber === booking.changeTrainNumber)
    : undefined
