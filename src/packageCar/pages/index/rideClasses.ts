import type { CarPriceRow } from '~/services/cars/booking/carBooking'
import { costLimit } from '~/services/cars/booking/carLimits'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import type { CarClassOffers, CarOffer } from '~/services/methods/cars'
import type { CarPolicyRules } from '~/services/methods/policy'

/** A section of the estimate. */
export interface RideClass {
  MVehicleId: number
  VehicleName: string
  PriceList: CarPriceRow[]
}

type ClassOffer = CarOffer & Pick<CarPriceRow, 'VehicleId'>

/** The `MVehicleId` of the class that gathers the cheapest offers of the preferred suppliers. */
export const PREFERRED = 0
const preferredSuppliers = ['1', '11', '3', '16']

/** The cheapest offer of each supplier, the cheapest first. */
function getLowestPrices(offers: ClassOffer[]): ClassOffer[] {
  const rising = [...offers].sort((a, b) => a.TotalFee - b.TotalFee || a.SupplierId.localeCompare(b.SupplierId))
  return rising.filter((offer) => offer === rising.find(({ SupplierId }) => SupplierId === offer.SupplierId))
}

/** Whether the grade rule leaves a class. The preferred one stays as long as any class is allowed. */
function filterExceeding({ MVehicleId }: RideClass, grade: CarPolicyRules['Grade']): boolean {
  if (!grade?.IsUseful) return true
  const code = QlpCarApi.CarTypeConvertName(MVehicleId)
  return (grade.CarType ?? []).some(({ CarTypeCode }) => MVehicleId === PREFERRED || CarTypeCode === code)
}

/** How an offer is marked by the policy's cost rule. */
function costMarks({ TotalFee }: CarOffer, policy: CarPolicyRules | undefined, used: number) {
  const limit = costLimit(policy, used)
  if (!limit || TotalFee <= limit.left) return { IsFeeExceeding: false, FeeExceedingTitle: '', CarFeeIsReserve: true }
  const mode = QlpCarApi.exceedingTypeName(policy?.Exceeding)
  return {
    IsFeeExceeding: true,
    FeeExceedingTitle: limit.isDaily
      ? `用车费用每天上限${limit.amount}元\n还剩${limit.leftText}元 ${mode}`
      : `用车费用上限${limit.amount}元 ${mode}`,
    CarFeeIsReserve: policy?.Exceeding !== 'ExceedNoPay',
  }
}

/** The id of a class; -1 for one without, which must not be taken for the preferred class. */
const classId = ({ VehicleId }: CarClassOffers): number => Number(VehicleId) || -1

/** The offers of a class. One without a fare or a `PriceMark` cannot be ordered and is left out. */
const readOffers = (rideClass: CarClassOffers): ClassOffer[] =>
  (rideClass.PriceList ?? [])
    .map((offer) => ({
      ...offer,
      VehicleId: classId(rideClass),
      SupplierId: String(offer?.SupplierId),
      TotalFee: Number(offer?.TotalFee),
    }))
    .filter(({ TotalFee, PriceMark }) => TotalFee > 0 && PriceMark)

/** The classes of an estimate that have offers and that the policy allows, headed by the preferred one. */
export function recastCarData(
  classes: readonly CarClassOffers[],
  policy: CarPolicyRules | undefined,
  used: number,
): RideClass[] {
  const toClass = (MVehicleId: number, VehicleName: string, offers: ClassOffer[]): RideClass => ({
    MVehicleId,
    VehicleName,
    PriceList: offers.map((offer) => ({ ...offer, MVehicleId, ...costMarks(offer, policy, used) })),
  })
  const preferred = classes.flatMap(readOffers).filter(({ SupplierId }) => preferredSuppliers.includes(SupplierId))
  return [
    toClass(PREFERRED, '优选出行', getLowestPrices(preferred)),
    ...classes.map((each) => toClass(classId(each), each.VehicleName, readOffers(each))),
  ].filter((each) => each.PriceList.length > 0 && filterExceeding(each, policy?.Grade))
}
