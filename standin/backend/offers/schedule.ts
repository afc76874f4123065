import { table } from '../data/tables'
import { MINUTE } from '../values/clock'
import { hash, hashBetween, hashPick } from '../values/hash'
import { type Airport, airportsOf, type City, cities, kilometres, timeAt } from './places'

/**
 * What happens to whoever wants a certain flight: its last fare is gone when the price is verified, it has become
 * dearer, no seat is found for the order, or it is full. Readers tell the first three by the number's last digit.
 */
type Fate = 'gone' | 'dearer' | 'noSeat' | 'full'
const lastDigits: Partial<Record<Fate, number>> = { gone: 7, dearer: 8, noSeat: 9 }

export interface Flight {
  /** "CA" and "1831". */
  airline: string
  number: string
  from: Airport
  to: Airport
  fromTerminal: string
  toTerminal: string
  off: number
  on: number
  aircraft: string
  /** Where it lands on the way. */
  stop: Airport | undefined
  fate: Fate | undefined
}

/** A flight that leaves at the same minute of every day. */
interface Slot extends Omit<Flight, 'off' | 'on'> {
  minute: number
  duration: number
}

const metropolises = ['BJS', 'SHA', 'CAN', 'SZX', 'CTU']
const isMetropolis = ({ code }: City) => metropolises.includes(code)

function flightsADay(from: City, to: City): number {
  const distance = kilometres(from, to)
  if (distance < 300 || distance > 14_500) return 0
  // As many one way as the other.
  const route = [from.code, to.code].sort().join('')
  const popular = [from, to].filter(({ isPopular }) => isPopular)
  if (popular.length === 0) return 0
  const mainland = [from, to].filter(({ isMainland }) => isMainland)
  if (mainland.length === 2) {
    if (popular.length === 1) return hashBetween(2, 8, route)
    return mainland.every(isMetropolis) ? hashBetween(24, 42, route) : hashBetween(12, 30, route)
  }
  const isNear = distance < 5000
  const [home] = mainland
  if (home && !home.isPopular) return 0
  if (home && !isMetropolis(home)) {
    return isNear && popular.length === 2 ? hashBetween(1, 4, route) : Math.round(hash(route) * (isNear ? 1.2 : 0.55))
  }
  if (popular.length === 2) return isNear ? hashBetween(6, 14, route) : hashBetween(2, 6, route)
  return distance < (home ? 12_500 : 9000) ? hashBetween(1, 3, route) : 0
}

const bases = new Map(table('airline-bases').map((row) => [row.airline, row.city_codes.split(',')]))
const airlines = table('airlines')
const airlineNames = new Map(airlines.map(({ code, name }) => [code, name]))
export const airlineName = (code: string): string => airlineNames.get(code) ?? code
const large = ['CA', 'MU', 'CZ']
const middle = ['HU', 'ZH', 'MF', 'SC', '3U', 'HO', '9C', 'FM']
const flyAbroad = ['CA', 'MU', 'CZ', 'HU', 'MF', 'ZH', '3U', 'HO']

/** Who flies between two cities; the larger an airline, and the more it is at home there, the more often it stands here. */
function carriers(from: City, to: City): string[] {
  const isDomestic = from.isMainland && to.isMainland
  return airlines.flatMap(({ code, country, flies }) => {
    if (flies !== 'domestic') {
      const isHome = !isDomestic && [from, to].some((city) => city.country === country)
      return isHome ? Array<string>(8).fill(code) : []
    }
    if (!isDomestic && !flyAbroad.includes(code)) return []
    const size = large.includes(code) ? 5 : middle.includes(code) ? 2 : 1
    const home = Math.max(
      ...[from, to].map((city) => {
        const place = bases.get(code)?.indexOf(city.code) ?? -1
        return place < 0 ? 0 : place === 0 ? 3 : 2
      }),
    )
    return Array<string>(home * size || Number(isDomestic && large.includes(code))).fill(code)
  })
}

const fates: Fate[] = ['gone', 'full', 'dearer', 'noSeat']

/** Busy routes have one flight of each fate, smaller ones a single such flight; never the first or the last of a day. */
function fateOf(slot: number, count: number, route: string): Fate | undefined {
  if (count < 4) return undefined
  if (count < 10) return slot === 2 ? hashPick(fates, 'fate', route) : undefined
  const place = slot - 1 - hashBetween(0, count - 9, 'fate', route)
  return place % 2 === 0 ? fates[place / 2] : undefined
}

const aircraft = table('aircraft')
const aircraftLabels = new Map(aircraft.map(({ code, size }) => [code, `${size}型机`]))
export const aircraftLabel = (code: string): string => aircraftLabels.get(code) ?? code
const hubs = cities.filter((city) => city.isPopular && airportsOf(city)[0]?.city === city)

function stopOnTheWay(from: City, to: City, name: string): Airport | undefined {
  const distance = kilometres(from, to)
  if (!to.isMainland || !from.isMainland || distance < 1300 || hash('stop', name) > 0.1) return undefined
  const between = hubs.filter((hub) => {
    const [there, onwards] = [kilometres(from, hub), kilometres(hub, to)]
    return hub.isMainland && there > 350 && onwards > 350 && there + onwards < distance * 1.15
  })
  return between.length > 0 ? airportsOf(hashPick(between, name))[0] : undefined
}

const gateways = 'PVG PEK TFU NRT KIX ICN BKK IST LHR CDG MXP SVO JFK ORD IAD TPE'.split(' ')

const inFives = (minutes: number) => Math.round(minutes / 5) * 5

function makeSlots(from: City, to: City): Slot[] {
  const count = flightsADay(from, to)
  const airlineList = count > 0 ? carriers(from, to) : []
  if (airlineList.length === 0) return []
  const route = from.code + to.code
  const distance = kilometres(from, to)
  const isDomestic = from.isMainland && to.isMainland
  const [firstMinute, lastMinute] = distance < 4000 ? [390, 1350] : [15, 1435]
  const firstNumber = isDomestic ? hashBetween(100, 940, route) : hashBetween(10, 80, route)
  return Array.from({ length: count }, (_, slot) => {
    const airline = hashPick(airlineList, 'airline', route, slot)
    const fate = fateOf(slot, count, route)
    const digits = from.code < to.code ? [1, 3, 5] : [0, 2, 4, 6]
    const number = `${firstNumber + slot}${(fate && lastDigits[fate]) ?? hashPick(digits, 'digit', route, slot)}`
    // An airline keeps its airport and its terminal; flights abroad use one airport of a city.
    const airports = [from, to].map((city) => {
      const all = airportsOf(city)
      const gateway = isDomestic ? undefined : all.find(({ code }) => gateways.includes(code))
      return gateway ?? hashPick(all, 'airport', airline, city.code)
    })
    const [start, end] = airports as [Airport, Airport]
    const terminal = ({ code, terminals }: Airport) => (terminals.length ? hashPick(terminals, airline, code) : '')
    const isBusy = from.isPopular && to.isPopular && flyAbroad.includes(airline)
    const size =
      distance > 4500
        ? '大'
        : hashPick([...(isBusy ? '中中中大' : isDomestic && distance < 2500 ? '中中小' : '中')], route, slot)
    const stop = fate ? undefined : stopOnTheWay(from, to, route + slot)
    const way = stop ? kilometres(from, stop) + kilometres(stop, to) : distance
    // The wind blows from the west.
    const wind = to.lon > from.lon ? 0.97 : 1.03
    return {
      airline,
      number,
      from: start,
      to: end,
      fromTerminal: terminal(start),
      toTerminal: terminal(end),
      aircraft: hashPick(
        aircraft.filter((type) => type.size === size),
        'aircraft',
        airline,
        route,
        slot,
      ).code,
      stop,
      fate,
      minute: inFives(
        firstMinute + ((slot + 0.25 + hash('minute', route, slot) / 2) * (lastMinute - firstMinute)) / count,
      ),
      duration: inFives(35 + (way / 13) * wind + (stop ? 70 : 0)),
    }
  })
}

const slots = new Map<string, Slot[]>()

function slotsOf(from: City, to: City): Slot[] {
  const [start, end] = [airportsOf(from)[0]?.city, airportsOf(to)[0]?.city]
  if (!start || !end) return []
  const route = start.code + end.code
  let daily = slots.get(route)
  if (!daily) {
    daily = makeSlots(start, end)
    slots.set(route, daily)
  }
  return daily
}

export const hasFlights = (from: City, to: City): boolean => slotsOf(from, to).length > 0

/** The direct flights of a day, in order of departure; the day is the one that the clocks at the start show. */
export const flightsOn = (from: City, to: City, day: string): Flight[] =>
  slotsOf(from, to).map(({ minute, duration, ...flight }) => {
    const off = timeAt(flight.from.city, day, minute)
    return { ...flight, off, on: off + duration * MINUTE }
  })

/** Where one can change between two cities, the smallest detour first. */
export function hubsBetween(from: City, to: City): City[] {
  const distance = kilometres(from, to)
  const isDomestic = from.isMainland && to.isMainland
  return hubs
    .filter((hub) => hub !== from && hub !== to && (hub.isMainland || !isDomestic))
    .map((hub) => ({ hub, way: kilometres(from, hub) + kilometres(hub, to) }))
    .filter(({ way }) => way < distance * 1.7 + 800)
    .sort((a, b) => a.way - b.way)
    .map(({ hub }) => hub)
}
