/*
 * Puts the rules of a travel policy into Chinese sentences. `getPolicyDetail` picks the describing
 * function by product; that function returns one slot per possible rule, in display order, and
 * `said` throws out the slots that stayed empty. `brokenRule` skips the choice by product and
 * sends a single rule through `flightLines`, so a breach reads exactly like the policy itself.
 */
import { getCabinName } from '~/services/codes/cabins'
import { PolicyProduct } from '~/services/codes/policies'
import { trainMapping } from '~/services/codes/trainSeats'
import type { BreachPolicyItem } from '~/services/methods/flights'
import type { AirPolicyRules, HotelPolicyRules, TrainPolicyRules } from '~/services/methods/policy'
import { commonTexts } from '~/services/texts/commonTexts'
import { flightTexts } from '~/services/texts/flightTexts'
import { generalTexts } from '~/services/texts/generalTexts'

/** A rule that is not in force, or that nobody can put into words, gives no line. */
type Line = string | 0 | false | null | undefined

const stars: Record<string, string> = {
  0: generalTexts.noRestrictonStar,
  1: commonTexts.oneStar,
  2: commonTexts.twoStar,
  3: commonTexts.threeStar,
  4: commonTexts.fourStar,
  5: commonTexts.fiveStar,
}

export const hotelMapping = (star: number | string): string | undefined => stars[star]

/**
 * Gives the title only together with a name, so a code that cannot be translated drops the whole
 * line.
 */
const named = (title: string, name?: string) => name && title + name

/**
 * `Value` matters only for the rule on the lowest-priced departures, where it goes before the
 * rule's own number. In a whole rule set it may be absent.
 */
function flightLines(rules: AirPolicyRules & { Value?: number | string }, isInternational: boolean): Line[] {
  const {
    TravelPolicyDesc_txt1: highestCabin,
    TravelPolicyDesc_txt2: priceWithin,
    TravelPolicyDesc_txt3: departure,
    TravelPolicyDesc_txt4: lowestFlight,
    TravelPolicyDesc_txt5: arrival,
    TravelPolicyDesc_txt6: latestBooking,
    TravelPolicyDesc_txt7: agreementFirst,
    TravelPolicyDesc_txt8: aroundFlight,
    TravelPolicyDesc_txt9: minutesLowest,
    TravelPolicyDesc_txt10: ofFullFare,
    TravelPolicyDesc_txt11: lowestCabin,
  } = flightTexts
  // Both ends are needed: 08:00 and 10:00 give "起飞时间 08:00-10:00 内最低航班", while one end alone gives
  // no line.
  const window = (title: string, start?: string, end?: string) =>
    start && end && `${title} ${start}-${end} ${lowestFlight}`
  // The order here is the order on the page. Each slot is a condition followed by its text, so an
  // unset rule leaves undefined, 0, false or an empty string behind, which `said` removes later.
  // The sums begin with a string, so numbers are appended and not added: a discount limit of 8
  // reads "机票价格在8折以内".
  return [
    rules.HighestCabin && named(highestCabin, getCabinName(rules.HighestCabin)),
    rules.TicketDiscountUpperLimit && priceWithin + rules.TicketDiscountUpperLimit + ofFullFare,
    window(departure, rules.DepartureTimeStart, rules.DepartureTimeEnd),
    window(arrival, rules.ArriveTimeStart, rules.ArriveTimeEnd),
    rules.LatestBooking && latestBooking + rules.LatestBooking + commonTexts.day,
    rules.AgreementAirline && agreementFirst,
    rules.TimeLowTicket && aroundFlight + rules.TimeLowTicket + minutesLowest,
    rules.DepartureTime && `${departure} ${rules.DepartureTime} ${lowestFlight}`,
    rules.ArriveTime && `${arrival} ${rules.ArriveTime} ${lowestFlight}`,
    isInternational && rules.OnlyDirectFlight && flightTexts.OnlyDirectFlight,
    rules.FlightLowestPrice && lowestCabin,
    rules.DepartureLowestCount && `起飞时间最低票价的${rules.Value || rules.DepartureLowestCount}个航班`,
    rules.CurrentDayLowestTicket && '全天最低价',
  ]
}

function hotelLines({ ConfigCityPriceLimits, OtherCityPriceLimit, AgreementHotel, StarLimit }: HotelPolicyRules) {
  // Flattens the limits to one entry per city. A city's own price goes first; if it is missing or
  // 0, the price of the limit holds. Where both are empty, the city gets no line below.
  const cities = (ConfigCityPriceLimits ?? []).flatMap((limit) =>
    (limit?.Cities ?? []).map((city) => ({ name: city.Name, price: city.Price || limit.Price })),
  )
  const { appointHotelPriceRestriction, highestPrice, hotelPriority, starRestriction } = generalTexts
  return [
    ...cities.map(
      ({ name, price }): Line => price && `${appointHotelPriceRestriction}:${name},${highestPrice}:${price}元/间/夜`,
    ),
    OtherCityPriceLimit && `其他城市价格限制:${OtherCityPriceLimit}元/间/夜`,
    AgreementHotel && hotelPriority,
    Number(StarLimit) > 0 && named(`${starRestriction}:`, hotelMapping(StarLimit ?? 0)),
  ]
}

/**
 * Two things can leave this empty: no code in the rule, or a code for which `trainMapping` has no
 * name.
 */
const seatLine = (title: string, code?: string): Line => code && named(`${title}:`, trainMapping(code))

const trainLines = (rules: TrainPolicyRules): Line[] => [
  seatLine(generalTexts.expressSeatRestriction, rules.ExpreeTrainClassLimit),
  seatLine(generalTexts.sleepingBerthRestriction, rules.BerthClassLimit),
  seatLine(generalTexts.ordinarySeatRestriction, rules.OtherClassLimit),
]

/**
 * Ties each product to the form of its rules. `getPolicyDetail` takes its parameter types from
 * here, so hotel rules cannot be passed for a train.
 */
interface RuleSets {
  /** The whole set, or one rule that a fare breaks, with its `Value`. */
  [PolicyProduct.DomesticFlight]: AirPolicyRules & { Value?: number | string }
  [PolicyProduct.InternationalFlight]: AirPolicyRules & { Value?: number | string }
  [PolicyProduct.Hotel]: HotelPolicyRules
  [PolicyProduct.Train]: TrainPolicyRules
}

/**
 * The mapped type demands an entry for each key of `RuleSets`: a product added there does not
 * compile until it is described here. It also lets `describe[type](rules)` type-check for a
 * generic `Type`.
 */
const describe: { [Type in keyof RuleSets]: (rules: RuleSets[Type]) => Line[] } = {
  [PolicyProduct.DomesticFlight]: (rules) => flightLines(rules, false),
  [PolicyProduct.InternationalFlight]: (rules) => flightLines(rules, true),
  [PolicyProduct.Hotel]: hotelLines,
  [PolicyProduct.Train]: trainLines,
}

/**
 * Tests for a string and not just for truth, so that the result is typed `string[]`; a rule set to
 * 0 vanishes here instead of being shown as "0".
 */
const said = (lines: Line[]) => lines.filter((line): line is string => typeof line === 'string' && line !== '')

/** A rule set of a travel policy in words, a line for each rule; one line says when there is none. */
export function getPolicyDetail<Type extends keyof RuleSets>(type: Type, rules: RuleSets[Type] | undefined): string[] {
  // Missing rules and a set in which nothing is in force end alike, so callers get at least one
  // line.
  const lines = rules ? said(describe[type](rules)) : []
  return lines.length > 0 ? lines : [commonTexts.noBusinessTripPolicy]
}

/** A rule that a flight breaks, in the words of the policy; in the backend's where the policy has none. */
export const brokenRule = ({ SysKey, Value, Name }: BreachPolicyItem, isAbroad: boolean): string =>
  said(flightLines({ [SysKey]: Value, Value }, isAbroad)).join('\n') || Name
