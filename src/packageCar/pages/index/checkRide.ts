import type { CarPriceRow } from '~/services/cars/booking/carBooking'
import { costLimit } from '~/services/cars/booking/carLimits'
import { type CarPayWay, monthly, payNow } from '~/services/cars/booking/carPayWays'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { shortCityName } from '~/services/cars/search/carCities'
import { RideHours } from '~/services/codes/policies'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { addDays } from '~/services/core/values/dates'
import type { CarPolicyRules, CarTimeWindow } from '~/services/methods/policy'

export interface CheckedRide {
  offers: readonly Pick<CarPriceRow, 'TotalFee' | 'CarFeeIsReserve'>[]
  /** When the ride begins, "YYYY-MM-DD HH:mm". */
  time: string
  cities: readonly [from: string, to: string]
  payWay: CarPayWay
  payWays: readonly CarPayWay[]
  /** What the company has paid for the user's rides today. */
  used: number
  /** The cities of the chosen application; nothing without one. */
  applicationCities?: string
}

/** A refusal in words; empty where the rule is kept. */
type Refusal = string

/** Hours without a beginning hold from midnight on, those without an end until the next. */
export const hoursOf = ({ StartTime, EndTime }: CarTimeWindow) =>
  [StartTime?.slice(0, 5) || '00:00', EndTime?.slice(0, 5) || '24:00'] as const

function isWithinHours(time: string, window: CarTimeWindow): boolean {
  const now = time.slice(11)
  const [start, end] = hoursOf(window)
  // Hours that end before they begin run past midnight.
  return start <= end ? start <= now && now <= end : start <= now || now <= end
}

/** Whether hours that began the day before run past midnight until this time. */
function isWithinLateHours(time: string, window: CarTimeWindow): boolean {
  const [start, end] = hoursOf(window)
  return end < start && time.slice(11) <= end
}

function checkCurrentTime(time: string, window: CarTimeWindow): boolean {
  const [start, end] = hoursOf(window)
  const [first, last] = [window.StartDate, window.EndDate].map((date) => date?.slice(0, 10) ?? '')
  return time > `${first} ${start}` && time < `${last} ${end}`
}

function timeRefusal({ Time }: CarPolicyRules, { time }: CheckedRide): Refusal {
  if (!Time?.IsUseful || !Time.Detail) return ''
  const { IsWeekday, IsWeekend, IsCustom, UseCarTimeTypes } = Time.Detail
  const windowsOf = (type: number) => (UseCarTimeTypes ?? []).filter((window) => Number(window.TimeType) === type)
  const misses = (type: number, fits: (time: string, window: CarTimeWindow) => boolean) => {
    const windows = windowsOf(type)
    return windows.length > 0 && !windows.some((window) => fits(time, window))
  }
  if (IsCustom && misses(RideHours.Custom, checkCurrentTime)) return '不在可预订时间段'
  const dayBefore = QlpCarApi.isWeekday(addDays(time, -1)) ? RideHours.Weekday : RideHours.Weekend
  if (IsWeekday && IsWeekend && windowsOf(dayBefore).some((window) => isWithinLateHours(time, window))) return ''
  // Hours that are set for only one kind of day hold on the other days as well.
  if (IsWeekday && (!IsWeekend || QlpCarApi.isWeekday(time)))
    return misses(RideHours.Weekday, isWithinHours) ? '不在工作日可预订时间段' : ''
  return IsWeekend && misses(RideHours.Weekend, isWithinHours) ? '不在周末可预订时间段' : ''
}

function placeRefusal({ Place }: CarPolicyRules, { cities, applicationCities = '' }: CheckedRide): Refusal {
  if (!Place?.IsUseful || !Place.Detail) return ''
  const { IsApplyCity, IsRestrictedCity, Cities, RestrictedCity } = Place.Detail
  const ends = cities.map(shortCityName)
  if (RestrictedCity === 'NOAllow' && ends[0] !== ends[1]) return '不允许跨域(起点与终点须在相同城市)'
  if (IsApplyCity) return ends.every((city) => applicationCities.includes(city)) ? '' : '非出差申请单城市不能叫车'
  const names = (Cities ?? []).map(({ Name }) => Name)
  const isListed = ends.every((city) => names.map(shortCityName).includes(city))
  return IsRestrictedCity && names.length > 0 && !isListed ? `差旅政策限定出发城市 ${names.join(',')}` : ''
}

function settlementRefusal({ Settlement }: CarPolicyRules, { applicationCities }: CheckedRide): Refusal {
  const codes = Settlement?.IsUseful ? (Settlement.SetmentDetail ?? []).map(({ Code }) => Code) : []
  return codes.join() === 'A' && applicationCities === undefined ? '非申请不能叫车' : ''
}

/**
 * Checks a ride against the car rules: answers how it is paid and what the company bears at the most, or why it is
 * refused.
 */
export function checkRide(
  policy: CarPolicyRules | undefined,
  ride: CheckedRide,
): Reply<{ payWay: CarPayWay; publicAmount: number }> {
  let { payWay } = ride
  if (!policy) return answered({ payWay, publicAmount: 0 })
  const limit = costLimit(policy, ride.used)
  const isFinal = policy.Exceeding === 'ExceedNoPay'
  const turnTo = (way: CarPayWay, withoutRight: Refusal): Refusal => {
    payWay = way
    return ride.payWays.includes(way) ? '' : withoutRight
  }

  let refusal = timeRefusal(policy, ride)
  if (isFinal && limit && !limit.isDaily && ride.offers.some(({ TotalFee }) => TotalFee > limit.amount))
    refusal ||= `单次打车上限为${limit.amount}元,请取消超过上限的车型`
  if (refusal && isFinal) return refused(refusal)
  if (refusal && policy.Exceeding === 'MixedPay') refusal = turnTo(monthly, '没有月结权限')
  else if (refusal && policy.Exceeding === 'PersonPay') refusal = turnTo(payNow, '没有现付权限')

  // The user reads only one refusal: a later check takes the place of an earlier one.
  refusal = settlementRefusal(policy, ride) || placeRefusal(policy, ride) || refusal
  if (limit?.isDaily && limit.left === 0)
    refusal = turnTo(payNow, '抱歉，您的企业额度已用完，没有现付的权限，如有疑问，请联系客服！') || refusal
  // An offer above the limit may have been ticked while the user had chosen another way of paying.
  if (payWay === monthly && ride.offers.some(({ CarFeeIsReserve }) => !CarFeeIsReserve)) refusal ||= '费用超标不能预订'
  return refusal ? refused(refusal) : answered({ payWay, publicAmount: limit?.left ?? 0 })
}
