import type { CarPoint } from '~/services/cars/booking/carBooking'
import { CarInfo } from '~/services/cars/cars'
import { locationText } from '~/services/cars/map/geometry'
import { answered, mapReply, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { chinaNow } from '~/services/core/values/dates'
import type { RequestOf, ResultOf } from '~/services/methods'
import type { CarRoute, Ride } from '~/services/methods/cars'
import { type GeoPoint, toGeoPoint } from '~/services/places/GeoPoint'

export const carHomePage = '/packageCar/pages/index/index'
export const tripPage = '/packageCar/pages/car/index'

/** A ride in the suppliers' list. */
export type SupplierRideOrder = NonNullable<ResultOf<'QelApi.RentCar.QueryOrderList'>['Data']>[number]

/** What is still to be paid of a ride. */
export interface CarPendingPayment {
  SOShortNr: string
  TotalAmount: number
  PublicAmount?: number
  PrivateAmount?: number
  CurrentDatePublicAmount: number
  PaymentMethodID?: number
}

export type CarGeocodeResult = ResultOf<'QelApi.RentCar.CarGetAddress'>['data']

/** The place that the map has found at a position; without a name where it has found none. */
export const toCarPoint = (found: CarGeocodeResult | undefined, position: GeoPoint): CarPoint => ({
  ...(toGeoPoint(found?.location?.lat, found?.location?.lng) ?? position),
  address: found?.formatted_addresses?.recommend ?? '',
  city: found?.ad_info?.city ?? '',
})

/** The number of the order that a ride belongs to. */
export async function readOrderNumber(rideId: string): Promise<Reply<string>> {
  const reply = await CarInfo.OrderNrByNrGet({ Nr: rideId, InputIDType: 7, OutputIDType: 2, IsClose: false })
  if (!reply.ok) return reply
  const { SOShortNr } = reply.value
  return SOShortNr ? answered(SOShortNr) : refused('未找到该行程的订单')
}

/** The user's phone number, by which the suppliers know them. */
export const contactPhone = () => ({ ContactPhone: sessionState.record?.Phone ?? '' })

/** A time of the suppliers as text. They send milliseconds, as a number or as its digits. Empty where there is none. */
export const rideTime = (moment: number | string | undefined, pattern: string): string =>
  Number(moment) > 0 ? chinaNow(Number(moment)).format(pattern) : ''

/** The user's rides that were ordered from one day to another. */
export async function readRides(from: string, until: string, Size: number): Promise<Reply<SupplierRideOrder[]>> {
  const { ContactPhone } = contactPhone()
  const asked = { Page: 1, Size, ContactPhone, Phone: ContactPhone }
  const reply = await CarInfo.queryOrderList({ ...asked, CreateTimeStart: from, CreateTimeEnd: `${until} 23:59:59` })
  return mapReply(reply, ({ Data }) => Data ?? [])
}

/** Reads a ride. An answer without one is no refusal: the next may bring it. */
export async function readRide(OrderId: string): Promise<Reply<Ride>> {
  const reply = await CarInfo.queryOrderDetail({ OrderId, ...contactPhone() })
  if (!reply.ok) return reply
  const { OrderDetail } = reply.value
  return OrderDetail ? { ...reply, value: { ...reply.value, OrderDetail } } : unreachable
}

/** The driver's position; nothing while the supplier has none. */
export const readDriverPosition = async (OrderId: string): Promise<Reply<GeoPoint | undefined>> =>
  mapReply(await CarInfo.queryDriverLocation({ OrderId, ...contactPhone() }), ({ DriverLat, DriverLng }) =>
    toGeoPoint(DriverLat, DriverLng),
  )

/** The first route from one point to another; nothing when there is none, for whatever reason. */
export async function readRoute(
  from: GeoPoint,
  to: GeoPoint,
  more?: Partial<RequestOf<'QelApi.RentCar.CarDriving'>>,
): Promise<CarRoute | undefined> {
  const reply = await CarInfo.CarDriving({ startLocation: locationText(from), endLocation: locationText(to), ...more })
  return reply.ok ? reply.value.routes?.[0] : undefined
}

/**
 * What the company has paid for the user's rides today, and a ride that the user still has to pay: that of the given
 * order, or any.
 */
export async function readPending(SOShortNr?: string): Promise<Reply<{ used: number; unpaid?: CarPendingPayment }>> {
  const reply = await CarInfo.checkPendingPayedCarRental({ BookerID: sessionState.account ?? '', SOShortNr })
  if (!reply.ok) return reply
  const { PSOShortNr, SOShortNr: order = SOShortNr, TotalAmount } = reply.value
  const used = Number(reply.value.CurrentDatePublicAmount) || 0
  if (!PSOShortNr && !(SOShortNr && TotalAmount)) return { ...reply, value: { used } }
  if (!order || !TotalAmount) return { ...unreachable, message: '待支付订单获取失败，请稍后重试' }
  const unpaid = { ...reply.value, SOShortNr: order, TotalAmount, CurrentDatePublicAmount: used }
  return { ...reply, value: { used, unpaid } }
}
