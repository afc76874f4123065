/*
 * Turns an order's detail into the lines an approver reads. Flight and train legs are first spread
 * out into one entry for each traveller, then gathered again by product order number, which adds
 * up the amounts and joins the routes. Hotel rooms follow as lines under the number of the whole
 * order, and an order with none of these still gets one line.
 */
import { setPlaneInfo, shareOf } from '~/services/afterSales/order/flightView'
import { setTrainInfo } from '~/services/afterSales/order/trainView'
import { type Order, totalOf } from '~/services/afterSales/orderRecord'
import { productCategory } from '~/services/codes/productCategory'
import { formatTime } from '~/services/core/values/dates'
import { distinct, groupBy } from '~/services/core/values/lists'
import { roundToCent } from '~/services/core/values/money'
import { joined } from '~/services/core/values/wording'
import type { TradeOrder } from '~/services/methods/trade'

/** One product order, as an approver sees it. */
export type ApprovalLine = Pick<TradeOrder, 'OrderID' | 'OrderType' | 'Intro' | 'CreateTime'> & { TotalAmount?: number }

const route = (from?: string, to?: string, time?: string) =>
  joined(' ', `${from ?? ''}-${to ?? ''}`, formatTime(time, 'MM-DD HH:mm'))

/** The lines of an order from its detail: only the booker gets the trade record that lists them. */
export function linesOf(order: Order): ApprovalLine[] {
  const { SOShortNr, ProductCategoryID: OrderType, OrderDate } = order.OrderRise
  // A leg that may not be shown is dropped before the amounts are added, so its share is missing
  // from the total as well.
  const flights = setPlaneInfo(order)
    .flat()
    .filter(({ canShowTrip }) => canShowTrip)
    .flatMap((leg) =>
      leg.Passenger.map((line) => ({
        PSOShortNr: line.PSOShortNr,
        CreateDate: leg.CreateDate,
        TotalAmount: shareOf(line, leg),
        way: route(leg.DepartureCityName, leg.ArrivalCityName, leg.TakeOffDate),
      })),
    )
  const trains = setTrainInfo(order).flatMap((leg) =>
    leg.Passenger.map(({ PSOShortNr, TotalAmount }) => ({
      PSOShortNr,
      CreateDate: leg.CreateDate,
      TotalAmount,
      way: route(leg.DepartureTrainStationName, leg.ArrivalTrainStationName, leg.DepartureDate),
    })),
  )
  // Two travellers on the same trip under one number make one line: distinct keeps their route
  // once. A group has at least one entry, so parts[0] exists.
  const tickets = groupBy([...flights, ...trains], ({ PSOShortNr }) => PSOShortNr).map((parts) => {
    // Rounding waits for the sum: two thirds of 100 give 66.67, while shares rounded first would
    // add up to 66.66.
    const total = totalOf(...parts.map(({ TotalAmount }) => TotalAmount))
    return {
      OrderID: parts[0].PSOShortNr,
      OrderType,
      Intro: distinct(parts.map(({ way }) => way)).join('，'),
      CreateTime: parts[0].CreateDate,
      TotalAmount: total && roundToCent(total),
    }
  })
  // These lines carry no amount of their own.
  const whole = (Intro: string) => ({ OrderID: SOShortNr, OrderType, Intro, CreateTime: OrderDate })
  const stays = order.HotelRoom.map(({ HotelCName, CheckInDate, CheckOutDate }) =>
    whole(joined(' ', HotelCName, `${formatTime(CheckInDate, 'MM-DD')}至${formatTime(CheckOutDate, 'MM-DD')}`)),
  )
  const lines = [...tickets, ...stays]
  return lines.length > 0 ? lines : [whole(`${productCategory[OrderType]?.name ?? ''}订单`)]
}
