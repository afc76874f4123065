import { documentKindOf } from '~/services/account/documentKinds'
import { OrderKind } from '~/services/codes/orderKinds'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { type Id, idOf, sameId } from '~/services/core/values/ids'
import { firstOfEach } from '~/services/core/values/lists'
import { sum } from '~/services/core/values/money'
import type { OrderTraveller } from '~/services/methods/orderSections'
import type { SalesOrderDetail } from '~/services/methods/orders'

/** An order's detail in which every list is there. */
export type Order = { [K in keyof SalesOrderDetail]-?: NonNullable<SalesOrderDetail[K]> }

const sections = [
  'TicketTrip',
  'PassengerTicketNumber',
  'LegFee',
  'TransitDetail',
  'TrainTrip',
  'TrainPassenger',
  'TrainFee',
  'HotelRoom',
  'HotelRoomFee',
  'HotelPassenger',
  'HotelDayFee',
  'Rental',
  'RentalFee',
  'Insurance',
  'InsuranceFee',
  'InsuranceTrip',
  'Travle',
  'Passenger',
  'ExtraFeeItem',
  'CostCenter',
  'CashCouponInfo',
  'RefundRise',
] as const satisfies (keyof Order)[]

/** Takes the backend's answer in: lists may be missing, and a traveller may stand in it twice. */
export function readOrder(reply: Reply<Partial<SalesOrderDetail>>): Reply<Order> {
  if (!reply.ok) return reply
  const { value } = reply
  if (!value.OrderRise) return refused('未找到该订单')
  const lists = sections.map((name) => [name, (value[name] ?? []).filter(Boolean)])
  const order: Order = { ...Object.fromEntries(lists), OrderRise: value.OrderRise }
  return answered({ ...order, Passenger: firstOfEach(order.Passenger, ({ ID }) => idOf(ID)) })
}

/** The traveller to whom a line of a ticket belongs; only the identifier where the order does not name them. */
export const travellerOf = ({ Passenger }: Order, id: string): Partial<OrderTraveller> & { ID: string } =>
  Passenger.find(({ ID }) => sameId(ID, id)) ?? { ID: id }

export const namesOf = (travellers: readonly { PassengerName?: string }[], separator = '、'): string =>
  travellers.flatMap(({ PassengerName }) => PassengerName || []).join(separator)

/** The number of a change or a refund is that of its ticket, a "." and a count. */
export const isFollowUpNumber = (number: Id): boolean => idOf(number).indexOf('.') > 0

export const isFollowUp = ({ PSOTypeID }: { PSOTypeID: number }): boolean =>
  PSOTypeID === OrderKind.Change || PSOTypeID === OrderKind.Refund

export const isOneOf = (status: number | undefined, ...statuses: number[]): boolean =>
  statuses.some((each) => each === status)

/** A sum for the screen; nothing where one of its parts is missing. */
export const totalOf = (...amounts: (number | null | undefined)[]): number | undefined =>
  amounts.every((amount): amount is number => Number.isFinite(amount)) ? sum(amounts) : undefined

/** The name of a type of document. The railway's supplier is sent these names, too. */
export const proofIDToName = (code = ''): string => documentKindOf(code).label
