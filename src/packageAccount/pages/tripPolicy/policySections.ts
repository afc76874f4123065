/*
 * Turns the structured limits of a travel policy into Chinese sentences grouped by product. For
 * each rule set, policySections gives section a heading and a view; the view lists candidate
 * lines, and section drops the empty ones and wraps plain strings as rules. Views can therefore
 * write a condition and its text side by side without filtering. Nothing is kept between calls.
 */
import type { PolicyRule } from '~/components/policies/Rules'
import { getCabinClassName } from '~/services/codes/cabins'
import { RideHours } from '~/services/codes/policies'
import { trainMapping } from '~/services/codes/trainSeats'
import type {
  AirPolicyRules,
  CarPolicyRules,
  CarTimeWindow,
  HotelPolicyRules,
  HotelSeasonPolicyRules,
  PolicyContent,
  TrainPolicyRules,
} from '~/services/methods/policy'
import { hotelMapping } from '~/services/policies/policyTexts'

/** A line of the policy. A rule that is not set gives an empty value, and no line. */
type Line = PolicyRule | string | 0 | false | null | undefined
/**
 * Partial makes every look-up possibly undefined, so callers must supply a fallback, let say blank
 * it, or let listed drop it.
 */
type Names = Partial<Record<string, string>>

/** Builds a line; a missing value leaves its place empty. */
const say = (texts: TemplateStringsArray, ...values: (string | number | null | undefined)[]): string =>
  texts.map((text, index) => text + (values[index] ?? '')).join('')

/**
 * An empty value passes through unwrapped; wrapped in an object it would be truthy, and section
 * would keep it as a blank line.
 */
const detail = (text: Exclude<Line, PolicyRule>): Line => text && { text, isDetail: true }

/**
 * The start time alone decides whether a time line appears. Those lines use say because their
 * other values may be missing, where a plain template would print "undefined".
 */
const policyTicketView = (rules: AirPolicyRules): Line[] => [
  rules.LatestBooking && `最晚提前预订时间：${rules.LatestBooking}天`,
  rules.TimeLowTicket && `航班价格前后${rules.TimeLowTicket}分钟内是最低`,
  rules.TicketDiscountUpperLimit && `机票价格在${rules.TicketDiscountUpperLimit}折以内`,
  rules.HighestCabin && `最高舱位限制:${getCabinClassName(rules.HighestCabin)}`,
  rules.BookingYcabin && '预订Y舱填写原因',
  rules.AgreementAirline && '协议航空公司优先',
  rules.FlightLowestPrice && '选择航班最低价格',
  rules.DepartureTimeStart &&
    say`起飞时间 ${rules.DepartureTimeStart}-${rules.DepartureTimeEnd}内价格最低的${rules.DepartureLowestCount}个航班`,
  rules.ArriveTimeStart && say`抵达时间 ${rules.ArriveTimeStart}-${rules.ArriveTimeEnd}内价格最低航班`,
  rules.OnlyDirectFlight && '仅直飞',
]

/**
 * The raw code decides whether a line appears, not its translation: a code without a known name
 * still gives the label, with nothing after it.
 */
const policyTrainView = ({ ExpreeTrainClassLimit, OtherClassLimit, BerthClassLimit }: TrainPolicyRules): Line[] => [
  ExpreeTrainClassLimit && say`快车等座最高限制：${trainMapping(ExpreeTrainClassLimit)}`,
  OtherClassLimit && say`普通/其他等座最高限制：${trainMapping(OtherClassLimit)}`,
  BerthClassLimit && say`卧铺最高限制：${trainMapping(BerthClassLimit)}`,
]

/**
 * Each replace changes only the first hyphen left, so the order gives year, then month:
 * '2024-07-01T00:00' is cut to ten characters and becomes '2024年07月01'. The caller adds the
 * closing 日.
 */
const dayInWords = (date?: string) => date?.slice(0, 10).replace('-', '年').replace('-', '月')

/**
 * Each area gives its own run of lines, with the cities as headline and the limits as details
 * below. For the area marked IsOtherPriceLimit the price itself is the headline. The standard
 * price line appears even without a price, with the amount left blank.
 */
const policyHotelV2View = ({ DistrictAreas }: HotelSeasonPolicyRules): Line[] =>
  (DistrictAreas ?? []).flatMap(({ DistrictAreaNr, IsOtherPriceLimit, PriceLimit, HotDateLimit, ...area }) => {
    const peaks = HotDateLimit?.HotDate ?? []
    // Each month brings its own trailing space, so 7 and 8 give '7月份 8月份 '. Without months the
    // text is empty and its line is dropped.
    const months = (HotDateLimit?.HotMonth ?? []).map((month) => `${month}月份 `).join('')
    const seasons = peaks.map(({ StartDate, EndDate }) => say`${dayInWords(StartDate)}日至${dayInWords(EndDate)}日`)
    const stars = area.Stars?.map(hotelMapping)
    return [
      DistrictAreaNr?.[0] && `适用城市:${DistrictAreaNr.map(({ Name }) => Name).join('、')}`,
      IsOtherPriceLimit
        ? say`其他城市标准房费管控:${PriceLimit}元/间/夜`
        : detail(say`标准房费管控:${PriceLimit}元/间/夜`),
      detail(listed('旺季房费管控日期:', seasons, '、')),
      detail(months && `旺季房费管控月份:${months}`),
      detail(HotDateLimit?.PriceLimit && `旺季房费管控:${HotDateLimit.PriceLimit}元/间/夜`),
      detail(listed('酒店星级限制:', stars, '、')),
      detail(area.AgreementHotel && '协议酒店优先'),
    ]
  })

/**
 * A city's own price wins over that of its limit: 7 under a limit of 6 shows 7. A missing or zero
 * city price falls back to the limit's.
 */
const policyHotelView = (rules: HotelPolicyRules): Line[] => [
  ...(rules.ConfigCityPriceLimits ?? []).flatMap(({ Cities, Price }) =>
    (Cities ?? []).map((city) => say`指定城市酒店价格限制:${city.Name},价格最高:${city.Price || Price}元/间/夜`),
  ),
  rules.OtherCityPriceLimit && `其他城市酒店价格最高限制:${rules.OtherCityPriceLimit}元/间/夜`,
  rules.StarLimit && say`酒店星级限制:${hotelMapping(rules.StarLimit)}`,
  rules.AgreementHotel && '协议酒店优先',
]

const scenes: Names = { S: '商务出行', E: '加班打车', W: '办公出勤', M: '会议用车' }
const excesses: Names = {
  MixedPay: '超标开启混付',
  PersonPay: '只用个人支付',
  Reasons: '选择超标原因',
  ExceedNoPay: '超标不可预订',
}
const grades: Names = { Economic: '经济型', Comfortable: '舒适型', Business: '商务型', Luxury: '豪华型' }
const crossings: Names = { Allow: '允许跨域', NOAllow: '不允许跨域' }
const settlements: Names = { A: '仅限申请单城市', M: '仅限月结用车', R: '仅限预充值用车', P: '仅限自费用车' }

function timeText({ TimeType, StartDate, StartTime, EndDate, EndTime }: CarTimeWindow): string | undefined {
  // Object keys are strings, so a TimeType of 1 and one of '1' find the same text.
  const texts: Names = {
    [RideHours.Weekday]: say`工作日：${StartTime}--${EndTime}`,
    [RideHours.Weekend]: say`周末：${StartTime}--${EndTime}`,
    [RideHours.Custom]: say`自定义：${StartDate} ${StartTime}--${EndDate} ${EndTime}`,
  }
  // An unknown type gives undefined, which listed filters out.
  return texts[TimeType]
}

/**
 * Each city name ends in a comma, which also parts the last one from the crossing rule: A and B
 * with 'Allow' read '限定城市：A,B,允许跨域'. A code that crossings lacks adds no text.
 */
function placeText(place: NonNullable<CarPolicyRules['Place']>['Detail']): string {
  const { IsRestrictedCity, Cities, RestrictedCity = '', IsApplyCity, ApplyCity = '' } = place ?? {}
  const cities = IsRestrictedCity
    ? `限定城市：${(Cities ?? []).map(({ Name }) => say`${Name},`).join('')}`
    : '不限定城市：'
  return say`${cities}${crossings[RestrictedCity]}${IsApplyCity ? say`出差申请城市：${crossings[ApplyCity]}` : ''}`
}

function listed(label: string, names: (string | undefined)[] = [], separator = ','): string {
  // Filtering before joining keeps unknown names from leaving stray separators: 'A', undefined,
  // 'B' becomes 'A,B'. If no name remains, the label is withheld too, and so is the line.
  const text = names.filter(Boolean).join(separator)
  return text && label + text
}

/**
 * Serves both car rule sets. Most groups need their IsUseful flag before their details count. For
 * the cost, a missing flag becomes NaN, which is not above 0, so no line appears. Unknown scenes
 * and excess codes get a general wording, while unknown grades and settlements are left out.
 */
const policyCarView = ({ Scene, Exceeding, Grade, Cost, Time, Place, Settlement }: CarPolicyRules): Line[] => [
  Scene && `用车场景:${scenes[Scene] ?? '其他用车'}`,
  Exceeding && `超标管控:${excesses[Exceeding] ?? '屏蔽'}`,
  Grade?.IsUseful &&
    listed(
      '用车等级:',
      Grade.CarType?.map(({ CarTypeCode }) => grades[CarTypeCode]),
    ),
  Number(Cost?.IsUseful) > 0 &&
    say`用车费用:${Cost?.Detail?.UpperLimitType === 'T' ? '每日' : '每次'}用车上限为 ${Cost?.Detail?.UpperLimit} 元`,
  Time?.IsUseful && listed('用车时间:', Time.Detail?.UseCarTimeTypes?.map(timeText), '；'),
  Place?.IsUseful && `用车地址:${placeText(Place.Detail)}`,
  Settlement?.IsUseful &&
    listed(
      '用车结算:',
      Settlement.SetmentDetail?.map(({ Code }) => settlements[Code]),
    ),
]

/**
 * Gives a list of one section or none, so that policySections can spread the result and absent
 * products leave no gap.
 */
function section<Set>(heading: string, set: Set | null | undefined, view: (rules: Set) => Line[]) {
  const rules = (set ? view(set) : []).flatMap((line) =>
    line ? [typeof line === 'string' ? { text: line } : line] : [],
  )
  return rules.length > 0 ? [{ heading, rules }] : []
}

/** Every rule of a policy in words, product by product. A product without rules is left out. */
export const policySections = (policy: PolicyContent): { heading: string; rules: PolicyRule[] }[] => [
  ...section('国内机票差旅政策', policy.PolicyDomestic, policyTicketView),
  ...section('国际机票差旅政策', policy.PolicyInternational, policyTicketView),
  ...section('火车票差旅政策', policy.PolicyDomesticTrain, policyTrainView),
  ...section('淡旺季酒店政策', policy.PolicyHotelV2, policyHotelV2View),
  ...section('酒店差旅政策', policy.PolicyHotel, policyHotelView),
  ...section('用车差旅政策', policy.PolicyCar, policyCarView),
  ...section('用车差旅政策', policy.PolicyCarV2, policyCarView),
]
