/*
 * Refunds one flight ticket in two steps: it asks the shopping proxy what the airline would
 * return, then sends a sales order with the amounts negated. `requestOf` builds that order and
 * makes the fee out of the difference between paid and returned. If the first step fails or names
 * no amount, no sales order is sent. `IssuedTickets` hands this over as the way to send each
 * ticket.
 */
import { flightOf, NO_FEE, type PricedTicket, refundOf } from '~/services/afterSales/changes/flightRefund'
import type { TicketedFlight } from '~/services/afterSales/order/flightView'
import type { Order } from '~/services/afterSales/orderRecord'
import { explained, type Reply, refused } from '~/services/core/backend/reply'
import { xServer } from '~/services/core/backend/xServer'
import { subtract, sum } from '~/services/core/values/money'
import type { SalesOrderUpdateRequest } from '~/services/methods/salesOrderRequest'
import type { Trade } from '~/services/methods/trade'
import { OrderInfo } from '~/services/orders/orders'

interface PricedRefund extends PricedTicket {
  order: Order
  trade: Trade
  leg: TicketedFlight
  reason: string
  isVoluntary: boolean
}

/** The fare comes back as it was paid; what the airline does not return of it is the fee. */
function requestOf(refund: PricedRefund, AirlineRefund: number): SalesOrderUpdateRequest {
  const { order, trade, product, fare, leg } = refund
  const { PassengerTypeCode, PassengerQty, ExtraFee = 0, CurrencyID } = fare
  // These amounts go into both the quote and the ticket's expenses. For a price of 1000, a tax of
  // 50 and 800 returned they are -1000, -50 and a fee of 1050 - 800 = 250. Subtracting from 0
  // keeps a zero amount at 0, where a bare minus would give -0.
  const back = {
    Action: 1,
    TicketPrice: 0 - fare.TicketPrice,
    Tax: 0 - fare.Tax,
    CurrencyID,
    RefundTicketFee: subtract([sum([fare.TicketPrice, fare.Tax]), AirlineRefund]),
  } as const
  // The whole fare as paid, negated. The order's own total below differs from it: that one is what
  // the airline returns.
  const TotalAmount = 0 - fare.TotalAmount
  return {
    IsAsynch: false,
    IsBook: false,
    OriginalPSOShortNr: product.OrderID,
    ProductSalesOrders: [
      {
        ...refundOf(refund, trade, refund.isVoluntary),
        TotalAmount: 0 - AirlineRefund,
        CreateDate: order.OrderRise.OrderDate,
        TravelPurpose: refund.reason,
        PSOTicket: { EI: leg.EI },
        PSOQuotePrices: [{ ...back, DisplayType: PassengerTypeCode, FullTickPrice: TotalAmount }],
        AirTicket: {
          TicketExpenses: [
            { ...back, PassengerTypeCode, OtherFee: 0 - fare.OtherFee, TotalAmount, ExtraFee, PassengerQty },
          ],
          TicketDetails: [
            {
              ...flightOf(leg),
              SegmentNr: leg.SegmentNr,
              SegmentQty: leg.SegmentQty,
              MarketingAirline: leg.CarrierAirline,
              Direction: 1,
              FlightTypeID: 1,
              ElapsedMimutes: leg.ElapsedTime,
              CurrencyID,
            },
          ],
        },
      },
    ],
  }
}

/** Gives a ticket back for the amount that the airline returns, as the shopping proxy names it. */
export async function returnAtAirlinePrice(refund: PricedRefund): Promise<Reply<unknown>> {
  const { product, lines } = refund
  // The price is asked for by the number of the first line alone, so `lines` must not be empty.
  const asked = { Agency: product.GDSCode, PCC: product.PCCNr, TicketNumber: lines[0].TicketNrDisplay }
  const price = await xServer.execute('Quillop.Shopping2.Server.AirRefundPrice', asked)
  // Only a refusal is explained with `NO_FEE`; other failures go back unchanged.
  if (!price.ok) return price.failure === 'refused' ? explained(price, NO_FEE) : price
  const { AirlineRefund } = price.value
  // Stops a missing or non-numeric amount before it can enter the sums. Zero passes, and then the
  // whole fare and tax become the fee.
  if (!Number.isFinite(AirlineRefund)) return refused(NO_FEE)
  return OrderInfo.updateSalesOrder(requestOf(refund, AirlineRefund))
}
