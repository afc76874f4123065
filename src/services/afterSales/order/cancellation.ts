import { AfterSales } from '~/services/afterSales/afterSales'
import type { TicketLine } from '~/services/afterSales/order/flightView'
import { isOneOf, namesOf, type Order } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { OrderKind } from '~/services/codes/orderKinds'
import { isChangeGone } from '~/services/codes/orderStates'
import { ProductCategory } from '~/services/codes/productCategory'
import { sendChange } from '~/services/core/async/sendChange'
import { type Reply, refused } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { joined } from '~/services/core/values/wording'

/** A change or a refund of flights or trains, with the travellers of one product order. */
export interface FollowUp {
  PSOID: string
  PSOTypeID: number
  ParentID: string
  CustomerDocStatusID: number
  IsAllowClose: boolean
  /** When it was asked for. */
  CreateDate: string
  TrainNr?: string
  DepartureCityName?: string
  ArrivalCityName?: string
  Passenger: readonly (Pick<TicketLine, 'PSOID' | 'PSOShortNr' | 'PNR' | 'PassengerInfoID' | 'PassengerName'> &
    Partial<Pick<TicketLine, 'StatusID' | 'TotalAmount'>>)[]
}

export interface Cancellation {
  order: Order
  SOShortNr: string
  OperatorUserCode: string
  /** The change or refund to cancel; without it the whole order. */
  followUp?: FollowUp
  /** The order as it is now. */
  read: () => Promise<Reply<Order>>
}

/** "订单", or what is pending in it. */
export function cancelledThing(followUp: FollowUp | undefined): '订单' | '改签' | '退票' {
  if (!followUp) return '订单'
  return followUp.PSOTypeID === OrderKind.Change ? '改签' : '退票'
}

/** Whose ticket a change or refund is about: "张伟、李雷G1580次车票". */
export const ticketOf = ({ Passenger, TrainNr, DepartureCityName, ArrivalCityName }: FollowUp): string =>
  namesOf(Passenger) + (TrainNr ? `${TrainNr}次车票` : `${joined('-', DepartureCityName, ArrivalCityName)}机票`)

const { Cancelled, Cancelling, CancellationRequested } = OrderStatus
const { RefundOrChangeRequested, RefundingMoney, MoneyRefunded, Refunded, Refunding } = OrderStatus

/**
 * Whether the order shows that it was cancelled, or that one of its product orders was. A confirmed room counts when it
 * is given back.
 */
function isWithdrawn(order: Order, PSOShortNr?: string): boolean {
  const { ProductCategoryID, CustomerDocStatusID } = order.OrderRise
  const lines = [...order.PassengerTicketNumber, ...order.TrainPassenger]
  const own = lines.find((line) => sameId(line.PSOShortNr, PSOShortNr))
  const trip = [...order.TicketTrip, ...order.TrainTrip].find(({ PSOID }) => sameId(PSOID, own?.PSOID))
  const status = PSOShortNr ? trip?.CustomerDocStatusID : CustomerDocStatusID
  return (
    isOneOf(status, Cancelled, Cancelling, CancellationRequested) ||
    (ProductCategoryID === ProductCategory.Hotel &&
      isOneOf(status, RefundOrChangeRequested, RefundingMoney, MoneyRefunded, Refunded, Refunding))
  )
}

export async function sendCancellation({
  order,
  SOShortNr,
  OperatorUserCode,
  followUp,
  read,
}: Cancellation): Promise<Reply<unknown>> {
  const tappedAt = Date.now()
  const { ProductCategoryID, CustomerDocStatusPSOShortNr: OrderNo } = order.OrderRise
  const post = (cancel: () => Promise<Reply<unknown>>, PSOShortNr?: string) =>
    sendChange(
      cancel,
      async () => {
        const now = await read()
        return now.ok && isWithdrawn(now.value, PSOShortNr)
      },
      tappedAt,
    )
  if (ProductCategoryID === ProductCategory.Hotel)
    return post(() => AfterSales.cancelStay({ OrderNo, OperatorUserCode }))
  if (!followUp) return post(() => AfterSales.cancel({ OperatorUserCode, SOShortNr, IsCancelTPBooking: true }))
  const tickets = [...order.PassengerTicketNumber, ...order.TrainPassenger]
  const [line] = followUp.Passenger
  if (!line) return refused('订单取消失败，请稍后重试!')
  const { PSOShortNr, PNR } = line
  const ticket = sameId(line.PSOID, followUp.PSOID)
    ? tickets.find(({ PSOID }) => sameId(PSOID, followUp.ParentID))
    : tickets.find((each) => sameId(each.PSOShortNr, PSOShortNr.split('.')[0]))
  const isNeeded =
    Boolean(PNR) &&
    tickets.some(
      (each) =>
        each.PNR === PNR &&
        !sameId(each.PSOShortNr, PSOShortNr) &&
        !isChangeGone('StatusID' in each ? each.StatusID : each.CustomerDocStatusID),
    )
  // A reservation on which the ticket itself stands, or a colleague's, must not be cancelled.
  const IsCancelTPBooking = (PNR ?? '') !== (ticket?.PNR ?? '') && !isNeeded
  const request = { OperatorUserCode, PSOShortNr, IsCancelTdOrder: true, IsCancelTPBooking }
  return post(() => AfterSales.cancel(request), PSOShortNr)
}
