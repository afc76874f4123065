import { availabilityText } from '~/services/trains/results/seatCounts'
import type { TrainSeatFare } from '~/services/trains/trainBooking'

/** A seat class as the page offers it. */
export interface SeatRow {
  fare: TrainSeatFare
  /** How many seats are left, or that one can queue for them. */
  label?: { text: string; tone: 'some' | 'none' | 'waiting' }
  action: '预订' | '抢票' | '无票'
  /** "active": can be bought now; "reservable": can be waited for; "closed": neither. */
  look: 'active' | 'reservable' | 'closed'
  canBuy: boolean
}

function labelOf({ canBook, canHb, num }: TrainSeatFare, isChange: boolean): SeatRow['label'] {
  if (canBook !== '1') return undefined
  if (canHb === 1 && !isChange) return { text: '候补', tone: 'waiting' }
  if (canHb === 1 && num) return undefined
  return { text: availabilityText(num, '仅剩'), tone: num ? 'some' : 'none' }
}

function actionOf({ canBook, canHb, num }: TrainSeatFare, isPresale: boolean, isChange: boolean): SeatRow['action'] {
  if (isChange || canBook !== '1') return isPresale ? '抢票' : '预订'
  if (canHb === 1) return '抢票'
  return num ? '预订' : '无票'
}

/** The row of a seat class. Nobody can queue for a seat when changing a ticket. */
export function seatRow(fare: TrainSeatFare, isPresale: boolean, isChange: boolean): SeatRow {
  const { canBook, canHb, num } = fare
  const waiting = canHb === 1 || isPresale ? 'reservable' : 'closed'
  return {
    fare,
    label: labelOf(fare, isChange),
    action: actionOf(fare, isPresale, isChange),
    look: canBook === '1' && num ? 'active' : waiting,
    canBuy: Boolean(num) || (canHb === 1 && !isChange) || isPresale,
  }
}
