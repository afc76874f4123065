import { hideLoading, showLoading } from '~/platform/overlay'
import type { Orderable } from '~/services/booking/Confirmation'
import { findOrders } from '~/services/booking/findOrders'
import { ProductCategory } from '~/services/codes/productCategory'
import { ProductType } from '~/services/codes/productTypes'
import { aside } from '~/services/core/async/aside'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { salesOrderAddServer } from '~/services/orders/orders'
import { heldPlaces } from '~/services/tours/booking/heldPlaces'
import { openOrderResult } from '~/services/tours/booking/openOrderResult'
import { TourInfo } from '~/services/tours/tours'
import { travelProduct } from '~/services/tours/travelProduct'
import type { TravelBookingStore } from './TravelBookingStore'
import { groupBookingOrder, saleOrder } from './tourOrders'

const sending = '订单提交中...'
const groupFailed = '拼团下单失败'

/**
 * Takes a place in a group. Whatever goes wrong here, the order itself has not gone out: even a lost answer is told as
 * a refusal.
 */
async function submitGroup(store: TravelBookingStore, Qty: number): Promise<Reply<unknown>> {
  const { GroupBuy } = store.item
  if (!GroupBuy?.Duration || !GroupBuy.DurationUMID) return refused(groupFailed)
  const BookingOrder = groupBookingOrder(store, GroupBuy, Qty)
  const reply = await TourInfo.submitGroup({ BookingOrder })
  if (!reply.ok) return reply.failure === 'signed-out' ? reply : refused(`${groupFailed}\n${reply.message}`)
  if (!reply.value.BONr) return refused(groupFailed)
  const { BONr: BookingOrderNr, BTBNr: TeamTicketNr } = reply.value
  store.hold({ BookingOrderNr, TeamTicketNr }, BookingOrder.BookingTeamBuy?.EndDate)
  return reply
}

async function minusStock(store: TravelBookingStore, Qty: number): Promise<void> {
  const { SecondKillID = '', UnitCode, StartDate } = store.item
  const UserCode = store.user.MyInfo.Result.Account.AccountNo
  const asked = { SecondKillID, PPSalesUnitCode: UnitCode, Qty, UserCode, TravelDate: StartDate }
  if ((await TourInfo.minusStock({ ...asked, StatusID: 3 })).ok) store.hold({})
}

/**
 * Takes stock or a place in a group before the order, where the way of sale asks for it: only once, however often the
 * order is tried.
 */
async function takePlace(store: TravelBookingStore): Promise<Reply<unknown>> {
  const mode = store.held ? undefined : store.item.SaleModeID
  const Qty = store.expenses[0]?.Qty ?? 1
  if (mode === ProductType.Group) return submitGroup(store, Qty)
  // The order goes out even when its stock could not be taken: the order system decides.
  if (mode === ProductType.Spike) await minusStock(store, Qty)
  return answered(null)
}

/** Ends the reminder of a presale once the user has bought. The order stands whatever the answer is, or without one. */
async function endReminder({ item: { OwnerID = '' }, user }: TravelBookingStore): Promise<void> {
  const asked = { OwnerID, SaleModeID: ProductType.Advance, StatusID: 3, UserCode: user.Account, Qty: 1 } as const
  showLoading({ title: sending })
  await aside(TourInfo.setRemind(asked))
  hideLoading()
}

/** A travel product on its way to the order. */
export function orderableTour(store: TravelBookingStore): Orderable {
  const { Code, Name, SaleModeID, StartDate, Expenses } = store.item
  return {
    subject: [Code, SaleModeID, StartDate, Expenses.map(({ VendorCode }) => VendorCode)].join(),
    sending,
    approval: store.awaitApproval,
    posts(approval) {
      if (!store.paymentMethod) return []
      const order = saleOrder(store, store.paymentMethod, approval)
      return [
        async () => {
          const taken = await takePlace(store)
          if (!taken.ok) return taken
          const SaleOrder = { ...order, ...store.held }
          const reply = await salesOrderAddServer({ SaleOrder, IsBook: true, IsAsynch: false })
          return mapReply(reply, ({ ID, SOShortNr }) => ({ ID, SOShortNr }))
        },
      ]
    },
    // Not by the travellers: a form that is loaded again has forgotten them.
    find: () => findOrders({ category: ProductCategory.Tour, departures: [StartDate], product: Name }),
    dropRecords: () => [travelProduct.drop()],
    async finish({ made: [{ SOShortNr }] }) {
      heldPlaces.drop(store.item)
      if (SaleModeID === ProductType.Advance) await endReminder(store)
      openOrderResult(SOShortNr)
    },
  }
}
