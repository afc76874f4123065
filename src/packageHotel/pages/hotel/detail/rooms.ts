import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { readRows } from '~/services/core/backend/reply'
import { groupBy } from '~/services/core/values/lists'
import type { RoomRate } from '~/services/hotels/handOffs'
import { cancelText, paymentText } from '~/services/hotels/rateTexts'
import { arrivesAfter } from '~/services/hotels/search/stay'
import type { HotelRoomType } from '~/services/methods/hotels'

/**
 * A rate as it holds for a guest who arrives in the small hours: it cannot be cancelled if they arrive after the last
 * moment for that.
 */
export const setCancelableByArrivalDate = (rate: RoomRate, stay: HotelSearchCondition): RoomRate =>
  arrivesAfter(stay, rate.CancelPolicy?.FreeCancelDate)
    ? {
        ...rate,
        CancelPolicy: {
          Cancelable: false,
          FreeCancelDate: '',
          PolicyIntro: '不可取消',
          PolicyDetails: ['不可取消，不可修改'],
        },
      }
    : rate

const withoutBreach = (rate: RoomRate): RoomRate => ({
  ...rate,
  IsPolicyViolated: false,
  PolicyViolations: [],
  NightlyRateList: rate.NightlyRateList.map((night) => ({ ...night, IsViolated: false })),
})

/** The rates that can be booked for a stay, the cheapest first. No policy binds a private stay or a leader's companion. */
export function ratesOf(types: readonly HotelRoomType[], stay: HotelSearchCondition, isPrivate: boolean): RoomRate[] {
  const isFree = isPrivate || stay.BTANr?.IsAccompanyingLeader
  return types
    .flatMap(({ RoomInfo, Rates }) =>
      readRows(Rates, (given) => {
        const isPriced = given.RateCode && Number.isFinite(given.AveragePrice) && Number.isFinite(given.TotalAmount)
        if (!isPriced || (stay.isSmallhours && !given.EarlyMorningRoom)) return undefined
        const rate = {
          ...given,
          RoomInfo,
          RoomName: given.RoomName || RoomInfo?.Name || '',
          NightlyRateList: given.NightlyRateList ?? [],
        }
        return setCancelableByArrivalDate(isFree ? withoutBreach(rate) : rate, stay)
      }),
    )
    .sort((one, other) => one.AveragePrice - other.AveragePrice)
}

/** All rates of one room name. */
export interface RoomGroup {
  /** The rate that stands for the room: the cheapest one with a picture. */
  room: RoomRate
  AveragePrice: number
  IsProtocol: boolean
  /** The room's rates. Those of a company agreement come first. */
  RoomList: RoomRate[]
}

/**
 * Groups rates by the name of their room. They must be sorted by price: then the groups are sorted by their lowest
 * price.
 */
export function getGroupRoomInfoList(rates: readonly RoomRate[]): RoomGroup[] {
  return groupBy(rates, ({ RoomName }) => RoomName).map((own) => ({
    room: own.find(({ RoomInfo }) => RoomInfo?.RoomImage?.length) ?? own[0],
    AveragePrice: own[0].AveragePrice,
    IsProtocol: own.some(({ IsProtocol }) => IsProtocol),
    RoomList: [...own.filter(({ IsProtocol }) => IsProtocol), ...own.filter(({ IsProtocol }) => !IsProtocol)],
  }))
}

/** The tabs of the room filter, each with the option under which it lists a rate. */
const optionOf = {
  房型: ({ RoomName }) => RoomName,
  床型: ({ BedList }) => BedList?.[0]?.Des || BedList?.[0]?.Name,
  早餐: ({ BreakFast }) => BreakFast && (BreakFast.BreakFast ? '含早' : '不含早'),
  支付方式: (rate) => rate.PayType && paymentText(rate),
  取消方式: cancelText,
  协议价: ({ IsProtocol }) => (IsProtocol ? '协议价' : '非协议价'),
} satisfies Record<string, (rate: RoomRate) => string | undefined>

export type RoomFilterTab = keyof typeof optionOf
export const filterTabs = Object.keys(optionOf) as RoomFilterTab[]

/** The chosen option under each tab: one at the most. */
export type RoomChoice = Partial<Record<RoomFilterTab, string>>

export const quickTags: [RoomFilterTab, string][] = [
  ['床型', '大床'],
  ['早餐', '含早'],
  ['协议价', '协议价'],
]

export const optionsOf = (rates: readonly RoomRate[], tab: RoomFilterTab): string[] => [
  ...new Set(rates.flatMap((rate) => optionOf[tab](rate) || [])),
]

/** Whether a rate passes the filter. The quick tag for a bed also finds beds that are described in more words. */
export const matches = (rate: RoomRate, choice: RoomChoice, isQuick: boolean): boolean =>
  filterTabs.every((tab) => {
    const [marked, own] = [choice[tab], optionOf[tab](rate)]
    return !marked || (isQuick && tab === '床型' ? own?.includes(marked) : own === marked)
  })

/** Names the nights of the high season that break the policy. */
export function getPolicyViolationsByHotDate({ PolicyViolations }: RoomRate): string {
  const texts = (PolicyViolations ?? []).flatMap(({ InRange, ViolationReason }) => {
    const runs = (InRange ?? []).flatMap((run) => (run && run.length > 1 ? `${run[0]}~${run.at(-1)}` : (run ?? [])))
    return runs.length > 0 ? `入住日期${runs.join('，')}违背差旅政策${ViolationReason ?? ''}` : []
  })
  return texts.length > 0 ? `您的${texts.join('；')}` : ''
}
