import type { HotelRate } from '~/services/methods/hotels'

export const paymentText = ({ PayType }: HotelRate): string => (PayType === 'SelfPay' ? '现付' : '预付')

/** The first four characters of the rule for cancelling are its short form. */
export const cancelText = ({ CancelPolicy }: HotelRate): string | undefined => CancelPolicy?.PolicyIntro?.slice(0, 4)

/** What a rate breaks of the travel policy, a line for each breach. */
export const violationText = ({ PolicyViolations }: HotelRate): string =>
  (PolicyViolations ?? [])
    .map(({ ViolationReason }) => ViolationReason)
    .filter(Boolean)
    .join('\n')

/** The lines of a price list for the nights of a stay. */
export const nightLines = ({ NightlyRateList }: HotelRate) =>
  NightlyRateList.map(({ Date: title, Rate: price, IsViolated, ViolationReason }) => ({
    title: title?.slice(0, 10),
    price,
    desc: IsViolated ? { value: `违背${ViolationReason ?? ''}` } : undefined,
  }))
