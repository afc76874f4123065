/*
 * Builds the request that moves the tickets of an earlier order to another train or class. The new
 * train is the first leg of the booking, the old ticket comes from the order and the held trains,
 * and the expense is the difference in price, not the full fare. A booking without a leg throws
 * before a request exists.
 */
import { settings } from '~/platform/settings'
import { multiply } from '~/services/core/values/money'
import type { TrainChangeRequest } from '~/services/methods/trains'
import { arrivalOf, departureOf, heldTrains, legsOf, oldTicketOf } from '~/services/trains/booking/trainLegs'
import { getTicketPrice } from '~/services/trains/booking/trainPrices'
import type { TrainChangeOrder } from '~/services/trains/userStore'
import { chosenSeats, type OrderedTrain, policyFields } from './trainOrder'

/**
 * Names must match exactly: `二等座` gives '3', while a name that is not listed, or none, falls back
 * to '10' in `getSeatType`.
 */
const seatTypes: Record<string, string> = {
  商务座: '0',
  特等座: '1',
  一等座: '2',
  二等座: '3',
  高级软卧: '4',
  软卧: '5',
  硬卧: '6',
  软座: '7',
  硬座: '8',
  无座: '9',
  动卧: '20',
}

/** The railway's code for a class. */
const getSeatType = (name = ''): string => seatTypes[name] ?? '10'

/** Moves the tickets of an order to another train or class. */
export function changeRequest(
  { booking, payment, status }: Pick<OrderedTrain, 'booking' | 'payment' | 'status'>,
  { order }: TrainChangeOrder,
): TrainChangeRequest {
  const { employees, items } = booking
  const [leg] = legsOf(booking)
  if (!leg) throw new Error('No train to change to')
  const bill = order.EurailP2P?.OriginalVendorOrderID ?? ''
  // A traveller without a type counts as an adult. The single expense row is named ADT as soon as
  // one adult travels, else after the first traveller.
  const types = employees.map(({ PassengerTypeCode = 'ADT' }) => PassengerTypeCode)
  // The difference for one traveller. From a held ticket of 600 to one of 900.1 it is 300.1, so
  // two travellers make a `TotalAmount` of 600.2; a cheaper ticket gives 0.
  const difference = getTicketPrice(booking)
  return {
    queryKey: leg.queryKey ?? '',
    chooseSeats: chosenSeats(booking, leg) || undefined,
    from_station_code: leg.train_pro1,
    to_station_code: leg.train_pro2,
    order_id: order.PNR,
    merchant_order_id: order.OrderID,
    ...payment,
    from_station_name: leg.from_station,
    to_station_name: leg.arrive_station,
    CustomerApproveStatusID: status,
    isChangeTo: '0',
    out_ticket_billno: bill,
    change_train_no: leg.train_code,
    before_change_train_no: booking.changeTrainNumber,
    change_from_time: departureOf(leg),
    change_to_time: arrivalOf(leg),
    seat_type: getSeatType((oldTicketOf(booking) ?? heldTrains(booking)[0])?.CabinLevel),
    change_seatName: leg.seat.type,
    change_seat_type: getSeatType(leg.seat.type),
    callbackurl: settings.trainChangeCallbackUrl,
    ticketinfo: employees.map(({ PersonName, Proofs }) => ({
      user_name: PersonName,
      user_ids: Proofs[0]?.Value ?? '',
      old_ticket_no: bill,
    })),
    ExpenseInfos: [
      {
        PassengerTypeCode: types.includes('ADT') ? 'ADT' : (types[0] ?? 'ADT'),
        Qty: employees.length,
        TicketPrice: difference,
        FulltickePrice: Number(items.price),
        OtherFee: 0,
        TotalAmount: multiply(difference, employees.length),
        CurrencyID: 4,
      },
    ],
    PSOPolicy: items.contentStatus ? policyFields(booking) : undefined,
  }
}
