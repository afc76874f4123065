import type { Tour } from '../data/tours'
import type { Time } from '../values/clock'

/** A product is sold more cheaply for a while. */
export interface Sale {
  id: string
  kind: 'flash' | 'group' | 'presale'
  tour: Tour
  from: Time
  until: Time
  /** Of the product's first unit, in yuan; in a group what its head pays. */
  price: number
  quantity: number
  /** Pieces that went to people outside this world. */
  soldElsewhere: number
}

export interface GroupMember {
  /** The number of the member's booking, which the member's order names. */
  booking: string
  userCode: string
  quantity: number
  made: Time
}

export interface Group {
  id: string
  sale: Sale
  size: number
  /** The day of use. */
  day: string
  until: Time
  /** The head comes first. */
  members: GroupMember[]
}

/** Pieces of a presale purchase for which a day's stock is taken. */
export interface Reservation {
  /** The number of the line that bought them. */
  line: string
  unit: string
  day: string
  quantity: number
  /** Their travellers are named. */
  isConfirmed: boolean
}

/** What changes around the catalogue. What ordinary orders have bought follows from them. */
export class TourTrade {
  readonly sales: Sale[] = []
  readonly groups: Group[] = []
  /** Pieces of a flash sale that are kept for somebody. */
  readonly holds: { sale: Sale; userCode: string; quantity: number }[] = []
  readonly reservations: Reservation[] = []
  /** Product code and day, joined by a blank: sold out on command. */
  readonly closedDays = new Set<string>()
  /** User code and sale, joined by a blank. */
  readonly reminders = new Set<string>()
  /** Text messages that are to be sent. */
  readonly memos: { id: string; mobile: string; text: string; time: Time }[] = []
}
