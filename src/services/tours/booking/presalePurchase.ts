import { ProductType } from '~/services/codes/productTypes'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import type { Day } from '~/services/core/values/dates'
import type { PresaleBookingProduct } from '~/services/methods/travel'
import type { CalendarRecord } from '~/services/tours/PriceCalendar'
import { TourInfo } from '~/services/tours/tours'

/**
 * What the page that offers the days hands to the one that reserves. An address can be forged, so prices and codes are
 * read again.
 */
export interface ReservationHandoff {
  /** Id and number of the product order by which the presale was bought, and the number of its order. */
  psoid: string
  orderId: string
  shortNr: string
  /** The documents that travellers need; see `DocumentRule`. */
  passengerInfoOption?: string | number
  date: Day
  qty: number
}

export const DocumentRule = { IdentityCard: 1, Passport: 2 } as const

/**
 * The unit that a product order has bought in a presale. Of several units it is the first of which something is left.
 */
export async function reserveBooking(PSOID: string): Promise<Reply<PresaleBookingProduct>> {
  const reply = await TourInfo.reserveBooking({ PSOID })
  if (!reply.ok) return reply
  const units = reply.value.BookingBuyProducts ?? []
  const unit = units.find(({ BalanceQty }) => BalanceQty > 0) ?? units[0]
  return unit ? answered(unit) : refused('该订单没有可预约的产品')
}

/** Names the days on which a bought unit can be used. */
export const daysOfUse = ({ PUnitCode }: PresaleBookingProduct, StartDate: string | undefined): CalendarRecord => ({
  RecordTypeID: ProductType.Advance,
  RecordCode: PUnitCode,
  StartDate,
})
