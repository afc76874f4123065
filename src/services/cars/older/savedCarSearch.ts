import type { CarStaff } from '~/services/cars/booking/carBooking'
import type { CarMapMarker } from '~/services/cars/map/mapPieces'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { CarOffer } from '~/services/methods/cars'

/** The ride that the older booking store has ordered: what the older trip pages read of it. */
export interface SavedCarSearch {
  /** The ride at the supplier, and its product order in our own system. */
  orderId: string
  qlpOrder: string
  staff: readonly Pick<CarStaff, 'PersonName'>[]
  departureDate: string
  priceMarks: readonly CarOffer[]
  /** The start, then the destination. */
  Markers: readonly CarMapMarker[]
  /** `PaymentMethodID`. */
  payWay: number
  /** There once the ride is paid. */
  paid?: { total?: number }
}

export const savedCarSearch = new HandOff<SavedCarSearch>(QlpCarApi.globalData.carSearchMap)
