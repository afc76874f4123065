import { storage } from '~/platform/storage'
import { momentOf } from '~/services/core/values/dates'
import type { SaleOrder } from '~/services/methods/salesOrderRequest'
import { ownCode } from '~/services/tours/tours'
import type { TravelProductBookingItem } from '~/services/tours/travelProduct'

/** What stands for a place: the sale, the package, the day and the group. */
export type Place = Pick<
  TravelProductBookingItem,
  'SaleModeID' | 'Expenses' | 'StartDate' | 'SecondKillID' | 'GroupBuy'
>

/** Pieces of a flash sale, or a place in a group, that were taken for an order which has not been made yet. */
export interface HeldPlace {
  name: string
  Qty: number
  /** What the order says of a place in a group. */
  header: Pick<SaleOrder, 'BookingOrderNr' | 'TeamTicketNr'>
  /** When the sale or the group ends, as text; what is taken counts until then. */
  until?: string
}

const KEY = 'heldTourPlaces'

function nameOf({ SaleModeID, Expenses: [unit], StartDate, SecondKillID, GroupBuy: group }: Place): string {
  const sale = [SaleModeID, SecondKillID, group?.ID, group?.TeamBuyID, group?.BTBID]
  return [ownCode(), unit?.VendorCode, StartDate, ...sale].join()
}

const readAll = () =>
  storage
    .getList<HeldPlace>(KEY, { name: '', Qty: 0, header: {} })
    .filter(({ until }) => !(momentOf(until) < Date.now()))

/** They are kept on the phone: whoever chooses the same again after a refused order goes on with what was taken. */
export const heldPlaces = {
  find: (place: Place): HeldPlace | undefined => readAll().find(({ name }) => name === nameOf(place)),

  keep(place: Place, held: Omit<HeldPlace, 'name'>): void {
    const name = nameOf(place)
    storage.keep(KEY, [...readAll().filter((each) => each.name !== name), { ...held, name }])
  },

  /** An order stands for the place. */
  drop(place: Place): void {
    storage.keep(
      KEY,
      readAll().filter(({ name }) => name !== nameOf(place)),
    )
  },
}
