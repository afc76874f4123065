import { HOUR, MINUTE } from '../values/clock'
import { type City, findAirport, kilometres, localTime } from './places'
import { type Flight, flightsOn, hasFlights, hubsBetween } from './schedule'

/** One flight, or several with changes between them. */
export type Journey = readonly [Flight, ...Flight[]]

export const lastOf = (journey: Journey): Flight => journey.at(-1) ?? journey[0]
export const durationOf = (journey: Journey): number => lastOf(journey).on - journey[0].off

const dayOf = (time: number, city: City) => localTime(time, city).slice(0, 10)

/** Names a journey so that it can be found again: "CA1831.PEK-SHA.20260501", joined by "_" where one changes. */
export const journeyCode = (journey: Journey): string =>
  journey
    .map(({ airline, number, from, to, off }) => {
      const day = dayOf(off, from.city).replaceAll('-', '')
      return `${airline}${number}.${from.code}-${to.code}.${day}`
    })
    .join('_')

function findFlight(name: string, from: string, to: string, day: string): Flight | undefined {
  const [start, end] = [findAirport(from), findAirport(to)]
  if (!start || !end) return undefined
  return flightsOn(start.city, end.city, day).find(
    (flight) => flight.airline + flight.number === name && flight.from === start && flight.to === end,
  )
}

export function readJourney(code: string): Journey | undefined {
  const flights = code.split('_').map((part) => {
    const [, name = '', from = '', to = '', year = '', month = '', day = ''] =
      /^(\w+)\.(\w{3})-(\w{3})\.(\d{4})(\d\d)(\d\d)$/.exec(part) ?? []
    return findFlight(name, from, to, `${year}-${month}-${day}`)
  })
  const [first, ...others] = flights.filter((flight) => flight !== undefined)
  return first && others.length + 1 === flights.length ? [first, ...others] : undefined
}

export const directJourneys = (from: City, to: City, day: string): Journey[] =>
  flightsOn(from, to, day).map((flight) => [flight])

/** The soonest way on from where a flight lands. Flights with a fate of their own are left to those who pick them. */
function onwards(arrival: Flight, next: readonly Journey[], isDomestic: boolean): Journey | undefined {
  const [shortest, longest] = isDomestic ? [HOUR, 8 * HOUR] : [90 * MINUTE, 14 * HOUR]
  return next
    .filter(([{ from, off }]) => from === arrival.to && off >= arrival.on + shortest && off <= arrival.on + longest)
    .sort((a, b) => lastOf(a).on - lastOf(b).on)[0]
}

const isPlain = ([first]: Journey) => !first.fate

function changingAt(hub: City, from: City, to: City, day: string, further: typeof directJourneys): Journey[] {
  const firsts = flightsOn(from, hub, day).filter(({ fate }) => !fate)
  const days = new Set(firsts.flatMap(({ on }) => [on, on + 14 * HOUR].map((time) => dayOf(time, hub))))
  const next = [...days].flatMap((later) => further(hub, to, later)).filter(isPlain)
  const soonest = new Map<string, Journey>()
  for (const first of firsts) {
    const rest = onwards(first, next, from.isMainland && to.isMainland)
    // Of two flights to the same connection the later one is enough.
    if (rest) soonest.set(journeyCode(rest), [first, ...rest])
  }
  return [...soonest.values()]
}

const quickest = (journeys: Journey[], count: number) =>
  journeys.sort((a, b) => durationOf(a) - durationOf(b)).slice(0, count)

/** Nobody flies by way of a third city where a train takes an hour or two. */
const NEIGHBOURS = 300

/** Journeys with a change; with two of them where one is not enough. */
export function connections(from: City, to: City, day: string): Journey[] {
  if (kilometres(from, to) < NEIGHBOURS) return []
  const hubs = hubsBetween(from, to).filter((hub) => hasFlights(from, hub))
  const withOne = hubs
    .filter((hub) => hasFlights(hub, to))
    .slice(0, 6)
    .flatMap((hub) => changingAt(hub, from, to, day, directJourneys))
  if (withOne.length > 0) return quickest(withOne, 40)
  const withTwo = hubs.slice(0, 12).flatMap((hub) =>
    changingAt(hub, from, to, day, (start, end, later) =>
      hubsBetween(start, end)
        .filter((second) => second !== from && hasFlights(start, second) && hasFlights(second, end))
        .slice(0, 2)
        .flatMap((second) => changingAt(second, start, end, later, directJourneys)),
    ),
  )
  return quickest(withTwo, 20)
}
