/*
 * Runs the refunds of `IssuedTickets` and `TrainRebooking` on sample orders. `loaded` supplies the
 * store, the platform calls in `use`, and `asked`, which gives the requests sent to a method. Each
 * test calls one class in the order its buttons and steps would, then compares the requests and
 * the platform calls.
 */
import { expect, test, vi } from 'vitest'
import type { TicketedTrain } from '~/services/afterSales/order/trainView'
import { answered } from '~/services/core/backend/reply'
import { xServer } from '~/services/core/backend/xServer'
import { fee, loaded, product, seat, ticket, train, traveller, trip } from '~tests/orderSamples'
import { IssuedTickets } from './IssuedTickets'
import { TrainRebooking } from './TrainRebooking'

const UPDATE = 'SalesOrderUpdateByPSOShortNr'

test("the toolbar's refund takes the fee from what the airline returns", async () => {
  const { store, use, asked } = await loaded(
    {
      Passenger: [traveller('a')],
      TicketTrip: [trip()],
      PassengerTicketNumber: [ticket({ PSOShortNr: 'A', PassengerInfoID: 'a', TicketNrDisplay: 'a' })],
      LegFee: [fee()],
    },
    { products: [product({ OrderID: 'A', InnerID: { ID: 'idA' } })], answers: { [UPDATE]: () => answered({}) } },
  )
  // The airline returns 800. The expected fee of 250 is what remains of 1050, the ticket price of
  // 1000 and a tax of 50, while the order's total is the returned amount, -800.
  vi.spyOn(xServer, 'execute').mockResolvedValue(answered({ AirlineRefund: 800 }) as never)
  const tickets = new IssuedTickets(store, use)
  tickets.begin(2)
  tickets.form?.showLegs()
  tickets.choose(tickets.form?.leg?.Passenger ?? [])
  // The request and the way back both happen inside this call, so it has to be awaited before they
  // are checked.
  await tickets.sureEvent()
  expect(asked(UPDATE)).toMatchObject([
    {
      IsBook: false,
      ProductSalesOrders: [{ TotalAmount: -800, PSOQuotePrices: [{ TicketPrice: -1000, RefundTicketFee: 250 }] }],
    },
  ])
  expect(use.navigateBack).toHaveBeenCalledOnce()
})

test("a train's own buttons send one traveller's share, again if the supplier declines, and open the search without a token", async () => {
  const sample = { TrainTrip: [train({ SegmentNr: 2 })], TrainPassenger: [seat()] }
  // Holds a single decline: the first call shifts it out, and later calls find the list empty and
  // get '000'.
  const replies = [{ return_code: '001', message: '已取票' }]
  const { store, use, asked } = await loaded(sample, {
    answers: { RefundTicketV2: () => answered(replies.shift() ?? { return_code: '000' }) },
  })
  const rebooking = new TrainRebooking(store, use)
  const leg = store.trainInfo[0] as TicketedTrain
  await rebooking.getOldOrderInfo()
  // Declined by the first reply. The order stays loaded, so the same call can be made again
  // without another `getOldOrderInfo`.
  expect(await rebooking.toReturnTrain(leg, leg.Passenger)).toBe(false)
  expect(use.showNotice.mock.lastCall?.[0]).toMatch('已取票')
  expect(await rebooking.toReturnTrain(leg, leg.Passenger)).toBe(true)
  // Leaves out the declined request and compares what was sent after it.
  expect(asked('RefundTicketV2').slice(1)).toMatchObject([
    { order_id: null, ExpenseInfos: [{ TicketPrice: 100, TotalAmount: 105 }] },
  ])
  // The accepted refund has closed the choice but kept the trade, so the change page can still be
  // opened from it.
  rebooking.toChangeTrain(leg, leg.Passenger)
  expect(use.navigateTo).toHaveBeenCalledWith({
    url: '/moduleTrain/pages/train/index/index?id=S1&index=a&reason=&passengercode=&trainnumber=1',
  })
})
