import { AfterSales } from '~/services/afterSales/afterSales'
import { namesOf, type Order } from '~/services/afterSales/orderRecord'
import { isSome, sendEach } from '~/services/afterSales/sendEach'
import { OrderKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { explained, type Reply, refused } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { firstOfEach } from '~/services/core/values/lists'

/** A change or a refund, of flights or of one traveller's train. */
export interface FollowUp {
  PSOTypeID: number
  ParentID: string
  CustomerDocStatusID: number
  IsAllowClose: boolean
  Passenger: readonly { PSOShortNr: string; PNR: string; PassengerInfoID: string; PassengerName?: string }[]
}

export interface Cancellation {
  order: Order
  SOShortNr: string
  OperatorUserCode: string
  /** What is cancelled; without it the whole order. */
  followUp?: FollowUp
}

/** "订单", or what is pending in it. */
export function cancelledThing(followUp: FollowUp | undefined): '订单' | '改签' | '退票' {
  if (!followUp) return '订单'
  return followUp.PSOTypeID === OrderKind.Change ? '改签' : '退票'
}

function send({ order, SOShortNr, OperatorUserCode, followUp }: Cancellation, onDone: () => void) {
  const { ProductCategoryID, CustomerDocStatusPSOShortNr: OrderNo } = order.OrderRise
  if (ProductCategoryID === ProductCategory.Hotel) return AfterSales.cancelStay({ OrderNo, OperatorUserCode })
  if (!followUp) return AfterSales.cancel({ OperatorUserCode, SOShortNr, IsCancelTPBooking: true })
  const tickets = [...order.PassengerTicketNumber, ...order.TrainPassenger]
  // Travellers who change together may have a product order each.
  const lines = firstOfEach(followUp.Passenger, ({ PSOShortNr }) => PSOShortNr)
  if (!isSome(lines)) return undefined
  return sendEach(lines, {
    send(line) {
      const ticket =
        line === lines[0]
          ? tickets.find(({ PSOID }) => sameId(PSOID, followUp.ParentID))
          : tickets.find(({ PSOShortNr }) => sameId(PSOShortNr, line.PSOShortNr.split('.')[0]))
      // A reservation that the ticket itself stands on must stay.
      const IsCancelTPBooking = line.PNR !== (ticket?.PNR ?? '')
      return AfterSales.cancel({
        OperatorUserCode,
        PSOShortNr: line.PSOShortNr,
        IsCancelTdOrder: true,
        IsCancelTPBooking,
      })
    },
    nameOf: (line) => (lines.length > 1 ? namesOf([line]) : ''),
    onDone,
  })
}

const failed = refused('订单取消失败，请稍后重试!')

/** `onDone`: one of several product orders is cancelled, whatever becomes of the others. */
export async function sendCancellation(cancellation: Cancellation, onDone: () => void): Promise<Reply<unknown>> {
  const reply = (await send(cancellation, onDone)) ?? failed
  return reply.ok || reply.failure === 'refused' ? reply : explained(reply, failed.message)
}
