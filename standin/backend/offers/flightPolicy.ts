import type { BreachPolicyItem } from '~/services/methods/flights'
import type { AirPolicyRules, CabinType } from '~/services/methods/policy'
import { DAY, dayStart, MINUTE } from '../values/clock'
import { cabinNames, type Fare, lowestPrice } from './fares'
import { type Journey, lastOf } from './journeys'
import { localClock } from './places'
import { hasFlights } from './schedule'

type RuleName = keyof AirPolicyRules

const rules: Partial<Record<RuleName, (value: string) => string>> = {
  HighestCabin: (value) => `最高舱位限制${cabinNames[value as CabinType] ?? value}`,
  TicketDiscountUpperLimit: (value) => `机票价格在${value}折以内`,
  LatestBooking: (value) => `最晚提前预订时间${value}天`,
  TimeLowTicket: (value) => `航班价格前后${value}分钟内是最低价`,
  CurrentDayLowestTicket: () => '全天最低价',
  FlightLowestPrice: () => '航司最低舱位价',
  DepartureTime: (value) => `起飞时间 ${value} 内最低航班`,
  ArriveTime: (value) => `抵达时间 ${value} 内最低航班`,
  DepartureLowestCount: (value) => `起飞时间最低票价的${value}个航班`,
  OnlyDirectFlight: () => '仅限直飞',
}

/** A rule as breaches name it; a flag that is set has the value "1". */
function breach(name: RuleName, value: unknown): BreachPolicyItem {
  const text = value === true ? '1' : String(value)
  return { Id: Object.keys(rules).indexOf(name) + 1, SysKey: name, Value: text, Name: rules[name]?.(text) ?? name }
}

/** The rules that a choice in the list can break, whatever the fare. */
export const listRules = (policy: AirPolicyRules): BreachPolicyItem[] =>
  (['TimeLowTicket', 'CurrentDayLowestTicket', 'OnlyDirectFlight'] as const).flatMap((name) =>
    policy[name] ? breach(name, policy[name]) : [],
  )

/** Whether a flight of a time window is among its cheapest; flights outside the window are free of the rule. */
function isCheapIn(
  journey: Journey,
  rivals: readonly Journey[],
  count: number,
  isIn: (one: Journey) => boolean,
  now: number,
) {
  if (!isIn(journey)) return true
  const price = lowestPrice(journey, now)
  return rivals.filter((rival) => isIn(rival) && lowestPrice(rival, now) < price).length < count
}

/** What a fare breaks; `rivals` are the flights that could be taken in place of the last one of the trip. */
export function breachesOf(
  policy: AirPolicyRules,
  fare: Fare,
  rivals: readonly Journey[],
  now: number,
): BreachPolicyItem[] {
  const journey = fare.trip.at(-1)
  if (!journey) return []
  const found: BreachPolicyItem[] = []
  const check = (name: RuleName, isKept: boolean, value: unknown = policy[name]) => {
    if (value && !isKept) found.push(breach(name, value))
  }
  const { HighestCabin, DepartureTimeStart, DepartureTimeEnd, ArriveTimeStart, ArriveTimeEnd } = policy
  check('HighestCabin', 'YPCF'.indexOf(fare.cabin) <= 'YPCF'.indexOf(HighestCabin ?? 'F'))
  check('TicketDiscountUpperLimit', fare.share * 10 <= Number(policy.TicketDiscountUpperLimit))
  check('LatestBooking', (dayStart(journey[0].off) - dayStart(now)) / DAY >= Number(policy.LatestBooking))
  check('FlightLowestPrice', fare.cabin !== 'Y' || fare.option === 'A' || fare.option === '0')
  if (DepartureTimeStart && DepartureTimeEnd) {
    const isIn = ([first]: Journey) => {
      const time = localClock(first.off, first.from.city)
      return time >= DepartureTimeStart && time <= DepartureTimeEnd
    }
    const count = policy.DepartureLowestCount
    const isKept = isCheapIn(journey, rivals, count || 1, isIn, now)
    if (count) check('DepartureLowestCount', isKept)
    else check('DepartureTime', isKept, `${DepartureTimeStart}-${DepartureTimeEnd}`)
  }
  if (ArriveTimeStart && ArriveTimeEnd) {
    const isIn = (one: Journey) => {
      const time = localClock(lastOf(one).on, lastOf(one).to.city)
      return time >= ArriveTimeStart && time <= ArriveTimeEnd
    }
    check('ArriveTime', isCheapIn(journey, rivals, 1, isIn, now), `${ArriveTimeStart}-${ArriveTimeEnd}`)
  }
  const isDirect = (one: Journey) => one.length === 1 || !hasFlights(one[0].from.city, lastOf(one).to.city)
  check('OnlyDirectFlight', fare.trip.every(isDirect))
  return found
}

/**
 * The flights that keep the lowest-price rules where a choice at a price breaks them: each is the cheapest of its own
 * time, so that who takes one is not asked again. Empty when the choice keeps the rules.
 */
export function cheaperFlights(
  policy: AirPolicyRules,
  chosen: Journey,
  price: number,
  rivals: readonly Journey[],
  now: number,
): { flights: Journey[]; breaches: BreachPolicyItem[] } {
  const window = policy.CurrentDayLowestTicket ? DAY : Number(policy.TimeLowTicket || 0) * MINUTE
  const open = rivals.filter(([{ fate }]) => !fate).map((journey) => ({ journey, price: lowestPrice(journey, now) }))
  const cheaperAround = ([{ off }]: Journey, limit: number) =>
    open.filter((rival) => rival.price < limit && Math.abs(rival.journey[0].off - off) <= window)
  if (window === 0 || cheaperAround(chosen, price).length === 0) return { flights: [], breaches: [] }
  const distance = ([{ off }]: Journey) => Math.abs(off - chosen[0].off)
  const flights = open
    .filter((rival) => rival.price < price && cheaperAround(rival.journey, rival.price).length === 0)
    .map(({ journey }) => journey)
    .sort((a, b) => distance(a) - distance(b))
  return { flights: flights.slice(0, 3), breaches: listRules({ ...policy, OnlyDirectFlight: false }) }
}
