import type { RidePlace, RideStatus } from '~/services/methods/cars'
import type { Time } from '../values/clock'
import type { Fen } from '../values/money'

/** What the suppliers would ask for a way; the order is made under it. */
export interface Estimate {
  id: string
  isLater: boolean
  useTime: Time
  from: RidePlace
  to: RidePlace
  metres: number
  minutes: number
  offers: RideOffer[]
}

export interface RideOffer {
  /** By which the order names it. */
  mark: string
  supplier: string
  supplierName: string
  vehicle: string
  price: Fen
}

export interface Ride {
  id: string
  estimate: Estimate
  order: string
  /** The offers that were called; a driver takes one. */
  called: RideOffer[]
  taken: RideOffer | null
  driver: { name: string; phone: string; plate: string; color: string; model: string; score: string } | null
  status: RideStatus
  /** When it came into its statuses. */
  times: Partial<Record<RideStatus, Time>>
  due: { status: RideStatus; time: Time } | null
  fees: { name: string; amount: Fen }[]
}
