/*
 * Reports on orders for the booking client: what the caller's rides cost the company today, which
 * ride still waits for payment, and the number, status and contents of an order. The first method
 * gathers the caller's own orders directly; the others fetch one order through ownOrder or
 * readableOrder. Amounts are converted with yuan on their way out.
 */
import { ownOrder, readableOrder } from '../rules/access'
import { isPayable, owed } from '../rules/lines'
import { chinaDay } from '../values/clock'
import { yuan } from '../values/money'
import { canBePaid, statusOf } from '../views/salesOrder'
import { answer } from './answer'

/** What the company bears for the booker's rides today, and the booker's oldest ride that waits for payment. */
answer('QelApi.Tundral.CheckPendingPayedCarRental', ({ SOShortNr }, { world, caller, ok }) => {
  // Each ride is kept together with its order, because the reply needs numbers from both and a
  // search by SOShortNr looks at the order's.
  const rides = [...world.orders.values()]
    .filter(({ booker }) => booker === caller.userCode)
    .flatMap((order) => order.lines.filter(({ car }) => car).map((line) => ({ order, line })))
  // Days are compared by the calendar of China, so a ride made shortly after midnight there counts
  // for the new day whatever the server's time zone. Company shares of 3000 and 1500 fen today
  // give 45 yuan.
  const today = chinaDay(world.now)
  const spent = rides
    .filter(({ line }) => chinaDay(line.made) === today)
    .reduce((sum, { line }) => sum + line.companyShare, 0)
  // A Map keeps the order of insertion, so the first match is the oldest. SOShortNr narrows this
  // search but leaves the day's sum untouched.
  const open = rides.find(({ order, line }) => isPayable(line) && (!SOShortNr || order.number === SOShortNr))
  // With no ride open the spread adds nothing, and the reply holds the day's amount alone.
  return ok({
    CurrentDatePublicAmount: yuan(spent),
    ...(open && {
      SOShortNr: open.order.number,
      PSOShortNr: open.line.number,
      TotalAmount: yuan(open.line.amount),
      PublicAmount: yuan(open.line.companyShare),
      PrivateAmount: yuan(owed(open.line)),
      PaymentMethodID: open.line.payment.method,
    }),
  })
})

answer('QelApi.Tundral.OrderNrByNrGet', ({ Nr }, { world, caller, ok }) => {
  const order = ownOrder(world.findOrder(Nr), caller)
  return ok({ SOShortNr: order.number })
})

answer('QelApi.Tundral.SimOrderGet', ({ OrderID }, { world, caller, ok }) => {
  const order = readableOrder(world, caller, OrderID)
  // OrderID may name a line or a whole order. A matching line answers with its own status,
  // otherwise the status is worked out for the order.
  const line = order.lines.find(({ number }) => number === OrderID)
  return ok({ Order: { StatusID: line?.status ?? statusOf(order) } })
})

answer('QelApi.Tundral.SalesOrderByUserCodeGet', ({ SOShortNr }, { world, caller, ok }) => {
  const order = readableOrder(world, caller, SOShortNr)
  // Lines without a car still give an entry with an empty list, so the entries keep the positions
  // of the order's lines.
  return ok({
    SalesOrder: {
      SOShortNr: order.number,
      CustomerDocStatusID: statusOf(order),
      IsPayable: canBePaid(order),
      ProductSalesOrders: order.lines.map(({ car }) => ({ PSOCarRentals: car?.offers ?? [] })),
      SalesOrderMessages: order.messages.map(({ type, text }) => ({ MessageTypeID: type, Content: text })),
    },
  })
})
