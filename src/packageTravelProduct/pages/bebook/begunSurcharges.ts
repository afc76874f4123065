import { storage } from '~/platform/storage'
import { isGone } from '~/services/codes/orderStates'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import type { Day } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { OrderInfo } from '~/services/orders/orders'
import { ownCode } from '~/services/tours/tours'
import type { Reservation } from './reservation'

/** A surcharge that was written for a reservation which has not come about yet. */
export interface Surcharge {
  /** The `ID` of its product order. */
  ID: string
  psoid: string
  date: Day
  qty: number
  /** The pieces for which no day was reserved then. With fewer left the reservation has come about all the same. */
  left: number
}

interface Begun {
  /** The surcharge of the wanted day and number of people, and whether it is still due or paid, or has lapsed. */
  own?: Surcharge & { state: 'standing' | 'lapsed' | 'missing' }
  /** Another one that stands. */
  other?: Surcharge
}

const KEY = 'begunSurcharges'

const readAll = () => storage.getList<Surcharge>(KEY, { ID: '', psoid: '', date: '', qty: 0, left: 0 })

const isFor =
  ({ psoid, date, qty }: Reservation) =>
  (begun: Surcharge): boolean =>
    begun.psoid === psoid && begun.date === date && begun.qty === qty

/** Surcharges without their reservation, kept on the phone: a form that is opened anew goes on there. */
export const begunSurcharges = {
  /** What the purchase has of them. Its order is asked only where there is one. */
  async read(wanted: Reservation): Promise<Reply<Begun>> {
    const begun = readAll().filter(({ psoid, left }) => psoid === wanted.psoid && left === wanted.unit.BalanceQty)
    if (begun.length === 0) return answered({})
    const reply = await OrderInfo.getSimTrade({ BookerID: ownCode(), TradeID: wanted.shortNr })
    return mapReply(reply, ({ Trade }) => {
      const known = begun.map((surcharge) => {
        const order = Trade.Orders.find(({ InnerID }) => sameId(InnerID?.ID, surcharge.ID))
        if (!order) return { ...surcharge, state: 'missing' as const }
        return { ...surcharge, state: isGone(order.StatusID) ? ('lapsed' as const) : ('standing' as const) }
      })
      return {
        own: known.find(isFor(wanted)),
        other: known.find((each) => each.state === 'standing' && !isFor(wanted)(each)),
      }
    })
  },

  add(wanted: Reservation, ID: string): void {
    const { psoid, date, qty, unit } = wanted
    const others = readAll().filter((each) => !isFor(wanted)(each))
    storage.keep(KEY, [...others, { ID, psoid, date, qty, left: unit.BalanceQty }])
  },

  /** The surcharge was refused, or its day is reserved now: then so many pieces fewer are left to the others. */
  remove(wanted: Reservation, reserved = 0): void {
    const others = readAll().filter((each) => !isFor(wanted)(each))
    storage.keep(
      KEY,
      others.map((each) => (each.psoid === wanted.psoid ? { ...each, left: each.left - reserved } : each)),
    )
  },
}
