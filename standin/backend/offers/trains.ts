/*
 * Turns timetable rides into offers for a given day, with seats, prices, clock times and the start
 * of sale. Direct searches, the lookup by train code and journeys with one change all check the
 * day against the same window and then build their results through the same offer step. Prices
 * follow from distance and seat class, seat counts from a hash scaled by the days left, so no
 * stock is kept here. Stops count minutes from the midnight of the train's first day, while offers
 * carry absolute times.
 */
import { chinaDay, DAY, dayStart, HOUR, MINUTE, readTime } from '../values/clock'
import { hash } from '../values/hash'
import { cityOfStation, findTrain, type Ride, ridesBetween, ridesFrom, ridesTo, stationsNamed } from './timetable'

/** The seat classes by the codes that the railway gives them. */
export const seatNames = {
  rz2: '二等座',
  rz1: '一等座',
  tdz: '特等座',
  swz: '商务座',
  dw2: '二等卧',
  dw1: '一等卧',
  yz: '硬座',
  yw: '硬卧',
  rw: '软卧',
  gw: '高级软卧',
  wz: '无座',
} as const
type SeatCode = keyof typeof seatNames

export interface SeatOffer {
  code: SeatCode
  /** In yuan; for a berth the lower one. */
  price: number
  /** Middle and upper berths cost less. */
  middle?: number
  upper?: number
  /** 21 stands for plenty. */
  count: number
  canWait: boolean
}

export interface TrainOffer extends Ride {
  /**
   * Boarding and arrival on the same clock as `now`, unlike the minutes inside `from` and `to`.
   */
  off: number
  on: number
  seats: SeatOffer[]
  /** When its tickets are sold: 15 days ahead; until then they can be reserved. */
  saleFrom: number
}

/**
 * Counts the travel day itself, so the sale opens 14 days before it.
 */
const DAYS_ON_SALE = 15
const DAYS_RESERVABLE = 90

const factors: Record<SeatCode, number> = {
  rz2: 1,
  rz1: 1.6,
  tdz: 2.4,
  swz: 3.2,
  dw2: 1.5,
  dw1: 2.1,
  yz: 1,
  yw: 1.75,
  rw: 2.9,
  gw: 5,
  wz: 1,
}

function classesOf({ train, from, to }: Ride): SeatCode[] {
  const kind = train.code.slice(0, 1)
  // Measured over the train's whole run, not the ride: a D train has berths only if it runs over
  // eight hours and the ride exceeds 800 km.
  const isLong = (train.stops.at(-1)?.arrives ?? 0) - (train.stops[0]?.leaves ?? 0) > 480
  if (kind === 'G') return hash('tdz', train.code) < 0.15 ? ['rz2', 'rz1', 'tdz'] : ['rz2', 'rz1', 'swz']
  if (kind === 'D') return isLong && to.km - from.km > 800 ? ['rz2', 'dw2', 'dw1', 'wz'] : ['rz2', 'rz1', 'wz']
  if (kind === 'C') return ['rz2', 'rz1', 'wz']
  return ['yz', 'yw', 'rw', ...(kind === 'Z' ? (['gw'] as const) : []), 'wz']
}

function priceOf(code: SeatCode, kind: string, km: number): number {
  // Slower trains charge less per kilometre beyond 1500: 2000 km make 195 + 55 = 250 yuan, and a
  // factor of 1.75 gives 437.5.
  const base = 'GDC'.includes(kind)
    ? km * (kind === 'G' ? 0.46 : 0.31)
    : Math.min(km, 1500) * 0.13 + Math.max(0, km - 1500) * 0.11
  const price = Math.max(2, base * factors[code])
  // Fares end in half a yuan.
  return Math.round(price * 2) / 2
}

const isBerth = (code: SeatCode) => ['yw', 'rw', 'gw', 'dw1', 'dw2'].includes(code)

function seatOf(ride: Ride, code: SeatCode, day: string, daysAhead: number): SeatOffer {
  const kind = ride.train.code.slice(0, 1)
  const price = priceOf(code, kind, ride.to.km - ride.from.km)
  // Fewer towards the day; on some trains a class is sold out whatever the day.
  const chance = hash('seats', ride.train.code, code, day)
  // With a chance of 0.5, the travel day leaves floor(10.5) - 5 = 5 seats; from six days ahead the
  // scale is capped at 1, leaving 25, which is shown as 21.
  const left = Math.floor(chance * 60 * Math.min(1, 0.35 + daysAhead / 8)) - (code === 'swz' ? 14 : 5)
  const count = Math.min(21, Math.max(0, left))
  const berth = isBerth(code) && { middle: Math.round(price * 1.94) / 2, upper: Math.round(price * 1.88) / 2 }
  // Sold-out seats can be waited for, except wz and the rare trains whose chance is 0.03 or less.
  return { code, price, ...berth, count, canWait: count === 0 && code !== 'wz' && chance > 0.03 }
}

function offer(ride: Ride, day: string, now: number): TrainOffer {
  const midnight = readTime(day)
  const daysAhead = Math.round((midnight - dayStart(now)) / DAY)
  // The day is that of boarding, not of the train's start: a stop left at minute 1500 departs at
  // 01:00 on this day.
  const off = midnight + (ride.from.leaves % 1440) * MINUTE
  return {
    ...ride,
    off,
    on: off + (ride.to.arrives - ride.from.leaves) * MINUTE,
    seats: classesOf(ride).map((code) => seatOf(ride, code, day, daysAhead)),
    // Stations open their sale at different hours.
    saleFrom: midnight - (DAYS_ON_SALE - 1) * DAY + (8 + Math.floor(hash('sale', ride.from.station) * 10)) * HOUR,
  }
}

const isOffered = (day: string, now: number) => {
  const ahead = (readTime(day) - dayStart(now)) / DAY
  return ahead >= 0 && ahead <= DAYS_RESERVABLE
}

/** The trains of a day between two stations or cities, in order of departure. */
export function trainsBetween(from: string, to: string, day: string, now: number): TrainOffer[] {
  if (!isOffered(day, now)) return []
  return ridesBetween(stationsNamed(from), stationsNamed(to))
    .map((ride) => offer(ride, day, now))
    .filter(({ off }) => off > now + 20 * MINUTE)
    .sort((a, b) => a.off - b.off)
}

export function trainNamed(code: string, from: string, to: string, day: string, now: number): TrainOffer | undefined {
  const train = findTrain(code)
  // The exact station wins over others that the name covers; comparing kilometres below rejects a
  // ride that would run backwards.
  const start = train?.stops.find(({ station }) => station === from) ?? train?.stops.find(isIn(from))
  const end = train?.stops.findLast(({ station }) => station === to) ?? train?.stops.findLast(isIn(to))
  if (!train || !start || !end || start.km >= end.km || !isOffered(day, now)) return undefined
  return offer({ train, from: start, to: end }, day, now)
}

const isIn =
  (name: string) =>
  ({ station }: { station: string }) =>
    stationsNamed(name).includes(station)

export interface Transfer {
  first: TrainOffer
  second: TrainOffer
}

/** Minutes between two trains: more to cross a city from one station to another. */
const waitBetween = (arrival: Ride, next: Ride): number => {
  const landed = arrival.from.leaves + (arrival.to.arrives - arrival.from.leaves)
  // Wraps past midnight: landing at minute 1400 and leaving at 30 gives -1370, hence a wait of 70.
  const wait = (((next.from.leaves - landed) % 1440) + 1440) % 1440
  // An infinite wait makes the journey's length infinite, so the search for the shortest one never
  // picks that pair.
  return wait >= (arrival.to.station === next.from.station ? 15 : 50) && wait <= 240 ? wait : Number.POSITIVE_INFINITY
}

const duration = ({ from, to }: Ride) => to.arrives - from.leaves

function byCity(rides: Ride[], end: (ride: Ride) => string): Map<string, Ride[]> {
  const cities = new Map<string, Ride[]>()
  for (const ride of rides) {
    const city = cityOfStation(end(ride))
    const known = cities.get(city)
    if (known) known.push(ride)
    else cities.set(city, [ride])
  }
  return cities
}

/** Journeys with one change in a city where both trains call, the quickest first. */
export function transfersBetween(from: string, to: string, day: string, now: number): Transfer[] {
  if (!isOffered(day, now)) return []
  const [starts, ends] = [stationsNamed(from), stationsNamed(to)]
  const leaving = byCity(ridesFrom(starts), (ride) => ride.to.station)
  const arriving = byCity(ridesTo(ends), (ride) => ride.from.station)
  // Changing within the city of departure or of arrival is ruled out.
  for (const end of [...starts, ...ends]) leaving.delete(cityOfStation(end))

  // Two trains may meet in several cities: the change that arrives first counts.
  const found = new Map<string, { first: Ride; second: Ride; length: number; wait: number }>()
  for (const [city, firsts] of leaving) {
    for (const first of firsts) {
      for (const second of arriving.get(city) ?? []) {
        const wait = waitBetween(first, second)
        const length = duration(first) + wait + duration(second)
        // Keyed by the first train, so each one appears with its quickest connection only.
        const key = first.train.code
        if (length < (found.get(key)?.length ?? Number.POSITIVE_INFINITY))
          found.set(key, { first, second, length, wait })
      }
    }
  }
  return [...found.values()]
    .sort((a, b) => a.length - b.length)
    .slice(0, 45)
    .map(({ first, second, wait }) => {
      const leg = offer(first, day, now)
      // The second train's day comes from its own departure, which may fall after midnight.
      return { first: leg, second: offer(second, chinaDay(leg.on + wait * MINUTE), now) }
    })
    .filter(({ first }) => first.off > now + 20 * MINUTE)
}
