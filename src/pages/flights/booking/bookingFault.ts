import type { Booking } from '~/components/flights/booking/Booking'
import { settings } from '~/platform/settings'
import { setPassengers } from '~/services/booking/setPassengers'
import { ageOf } from '~/services/core/values/dates'
import { sum } from '~/services/core/values/money'
import { readBirthday, readSex } from '~/services/travellers/travellers'
import { needSupplement, numberOf, validateCertificate } from '~/services/travellers/tripCertificate'

/** Why the booking cannot be ordered as it stands, beyond what the rows of the form check; nothing when it can. */
export function bookingFault(booking: Booking): string | undefined {
  const { employeeList, passengers, PSOCostCenters, ages, proofTypes, serviceFeeConfig } = booking.entries
  if (booking.isDomestic && booking.travellerTypes.includes('INF'))
    return `2岁以下婴儿暂不支持在线预订，请致电客服${settings.serviceHotline}`
  if (!booking.props.toChange && !serviceFeeConfig) return '未能取得服务费，请稍后重试'
  if (Number.isNaN(booking.getTotalPrice)) return '未能取得费用，请返回重新选择'
  // The travellers of a change come from its order, and were checked with it.
  if (booking.props.toChange) return booking.travellerTypes.some((type) => type !== 'INF') ? undefined : '请选择乘机人'

  const travellers = [...employeeList, ...passengers]
  if (travellers.length === 0) return '请选择乘机人'

  if (PSOCostCenters.length > 0 && sum(PSOCostCenters.map(({ Amount }) => Amount ?? 0)) !== booking.getTotalPrice)
    return '订单应付金额与分摊金额不一致'

  if (travellers.some(({ defaultCertificate }) => !defaultCertificate || !numberOf(defaultCertificate)))
    return '请完善证件信息'

  const home = booking.flightList.at(-1)?.ArrivalDate.slice(0, 10) ?? ''
  const isExpiring = ({ defaultCertificate: document }: (typeof travellers)[number]) =>
    document?.EndDate && document.EndDate.slice(0, 10) < home
  if (!booking.isDomestic && travellers.some(isExpiring)) return '乘机人的证件在行程结束前过期，请更新证件信息'

  const ordered = setPassengers(employeeList, passengers)
  // Travellers without a birthday have no age that could be out of range.
  const years = ordered.flatMap(({ Birthday }) => (readBirthday(Birthday) ? ageOf(Birthday) : []))
  const { lowest, highest } = ages ?? {}
  if (years.some((age) => age < (lowest || 0) || age > (highest || Number.POSITIVE_INFINITY))) {
    const range = highest ? `${lowest || 0}-${highest}岁` : `${lowest}岁及以上`
    return `抱歉，贵公司允许预订的年龄段为：${range}，您所选乘机人年龄不在规定范围内。`
  }

  const englishNames = [
    ...employeeList.map(({ PersonLastNameEN, PersonFirstNameEN }) => [PersonLastNameEN, PersonFirstNameEN]),
    ...passengers.map(({ LastNameEn, FirstNameEn }) => [LastNameEn, FirstNameEn]),
  ]
  if (
    ordered.some(
      ({ PassengerName, CertTypeCode = '', Index }) =>
        !PassengerName ||
        needSupplement(englishNames[Index] ?? [], CertTypeCode) ||
        !validateCertificate(CertTypeCode, booking.ticketType, proofTypes),
    )
  )
    return '请完善乘机人信息'
  const isUnknown = ({ Sex, Birthday }: (typeof ordered)[number]) =>
    readSex(Sex) === undefined || !readBirthday(Birthday)
  if (!booking.isDomestic && ordered.some(isUnknown)) return '请补充乘机人的性别和出生日期'

  // Two travellers without a phone number count as having the same: the airline reaches neither.
  const mobiles = ordered.flatMap(({ PassengerTypeCode, ContactMobile }) =>
    PassengerTypeCode === 'ADT' ? (ContactMobile ?? '') : [],
  )
  if (new Set(mobiles).size < mobiles.length) return '乘机人的手机号码出现重复，请检查修改后再提交订单'
  return undefined
}
