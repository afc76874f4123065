import { table } from '../data/tables'
import { hash, hashPick } from '../values/hash'

/** A stop of a train: minutes after midnight of the day on which it sets out, kilometres from its start. */
export interface Stop {
  station: string
  arrives: number
  leaves: number
  km: number
}

export interface Train {
  code: string
  stops: Stop[]
}

interface LineStop {
  station: string
  km: number
  minutes: number
}

const stations = table('stations')
const cityByStation = new Map(stations.map(({ name, city }) => [name, city]))
const stationsByCity = new Map<string, string[]>()
for (const { name, city } of stations) stationsByCity.set(city, [...(stationsByCity.get(city) ?? []), name])
const important = new Set(stations.filter(({ popular }) => popular === 'yes').map(({ name }) => name))

export const cityOfStation = (station: string): string => cityByStation.get(station) ?? station

const codeByStation = new Map(stations.map(({ name, code }) => [name, code]))
export const codeOfStation = (station: string): string => codeByStation.get(station) ?? ''

const inOneCity = (first: string, second: string) => cityOfStation(first) === cityOfStation(second)

/** A city's name means all its stations, except that a station of the same name is meant as well. */
export const stationsNamed = (name: string): string[] =>
  stationsByCity.get(name.replace(/[市站]$/, '')) ?? (cityByStation.has(name) ? [name] : [])

interface Line {
  name: string
  kinds: string[]
  stops: LineStop[]
}

function readLines(): Line[] {
  const lines = new Map<string, Line>()
  for (const row of table('train-lines')) {
    const line = lines.get(row.line) ?? { name: row.line, kinds: row.train_kinds.split(','), stops: [] }
    line.stops.push({ station: row.station, km: Number(row.km), minutes: Number(row.minutes) })
    lines.set(row.line, line)
  }
  return [...lines.values()]
}

/** The same line the other way. */
function backwards({ name, kinds, stops }: Line): Line {
  const [km, minutes] = [stops.at(-1)?.km ?? 0, stops.at(-1)?.minutes ?? 0]
  const turned = stops.toReversed().map((stop) => ({
    station: stop.station,
    km: km - stop.km,
    minutes: minutes - stop.minutes,
  }))
  return { name: `${name}R`, kinds, stops: turned }
}

/** Fast lines go on into each other where they meet, so that big cities far apart have trains without a change. */
function joined(lines: Line[]): Line[] {
  const fast = lines.filter(({ kinds }) => kinds.includes('G'))
  return fast.flatMap((first) =>
    fast.flatMap((second) => {
      if (first.name.replace('R', '') === second.name.replace('R', '')) return []
      const meeting = first.stops.findIndex(
        ({ station }, place) =>
          place > 0 && important.has(station) && second.stops.some((stop) => inOneCity(stop.station, station)),
      )
      const junction = first.stops[meeting]
      const from = second.stops.findIndex(({ station }) => junction && inOneCity(station, junction.station))
      const rest = second.stops.slice(from + 1)
      const start = second.stops[from]
      const before = first.stops.slice(0, meeting + 1)
      const isRoundabout = rest.some(({ station }) =>
        before.slice(0, -1).some((stop) => inOneCity(stop.station, station)),
      )
      if (!junction || !start || rest.length === 0 || isRoundabout) return []
      const stops = [
        ...before,
        ...rest.map((stop) => ({
          station: stop.station,
          km: junction.km + stop.km - start.km,
          minutes: junction.minutes + stop.minutes - start.minutes + 4,
        })),
      ]
      const length = stops.at(-1)?.km ?? 0
      return length > 700 && length < 2600 ? [{ name: `${first.name}${second.name}`, kinds: ['G'], stops }] : []
    }),
  )
}

const wait: Record<string, number> = { G: 2, D: 2, C: 2, Z: 4, T: 6, K: 8 }
const slowness: Record<string, number> = { T: 1.1, K: 1.25 }

function makeTrain(line: Line, kind: string, place: number, count: number, code: string): Train | undefined {
  const name = `${line.name}${kind}${place}`
  const ends = line.stops.flatMap(({ station }, index) => (important.has(station) ? [index] : []))
  // Every third train runs only a part of the line, between two important stations.
  const isShort = place % 3 === 2 && ends.length > 2
  const first = isShort ? hashPick(ends.slice(0, -1), 'first', name) : 0
  const last = isShort
    ? hashPick(
        ends.filter((end) => end > first),
        'last',
        name,
      )
    : line.stops.length - 1
  const start = line.stops[first]
  if (!start) return undefined
  const isFast = 'GDC'.includes(kind)
  // Fast trains run from six to ten at night and are home by midnight; the others run round the clock.
  const duration = (line.stops[last]?.minutes ?? 0) - start.minutes
  const [earliest, latest] = isFast ? [370, Math.max(420, Math.min(1300, 1430 - duration))] : [0, 1439]
  const leaves = Math.round(earliest + ((place + hash('leaves', name)) * (latest - earliest)) / count)
  const halt = wait[kind] ?? 2
  let saved = 0
  const stops: Stop[] = []
  for (const [index, { station, km, minutes }] of line.stops.slice(first, last + 1).entries()) {
    const isEnd = index === 0 || index === last - first
    if (!isEnd && !important.has(station) && hash('stops', name, station) > 0.5) {
      saved += isFast ? 3 : 2
      continue
    }
    const arrives = leaves + Math.round((minutes - start.minutes) * (slowness[kind] ?? 1)) - saved
    stops.push({ station, km: km - start.km, arrives, leaves: isEnd ? arrives : arrives + halt })
  }
  // Two lines that are joined may lead back to where the first has been.
  const isCircle = new Set(stops.map(({ station }) => station)).size < stops.length
  return stops.length > 1 && !isCircle ? { code, stops } : undefined
}

const counted = new Map<string, number>()

/** Numbers run on from train to train; a last digit of 9 is kept for those on which no ticket is found. */
function nextCode(kind: string, isUnlucky: boolean): string {
  const key = `${kind}${isUnlucky}`
  const count = (counted.get(key) ?? 0) + 1
  counted.set(key, count)
  return `${kind}${isUnlucky ? count * 10 - 1 : Math.floor(count / 9) * 10 + (count % 9)}`
}

function makeTrains(): Train[] {
  const lines = readLines().flatMap((line) => [line, backwards(line)])
  const plans = [
    ...lines.flatMap((line) =>
      line.kinds.map((kind) => ({ line, kind, count: 'GDC'.includes(kind) ? (line.kinds[0] === kind ? 26 : 8) : 4 })),
    ),
    ...joined(lines).map((line) => ({ line, kind: 'G', count: 3 })),
  ]
  return plans.flatMap(({ line, kind, count }) =>
    Array.from({ length: count }, (_, place) =>
      makeTrain(line, kind, place, count, nextCode(kind, place === 5)),
    ).filter((train) => train !== undefined),
  )
}

let trains: Train[] | undefined

function allTrains(): Train[] {
  trains ??= makeTrains()
  return trains
}

/** A ride on a train between two of its stops. */
export interface Ride {
  train: Train
  from: Stop
  to: Stop
}

/** The trains from one of some stations to one of others. */
export function ridesBetween(from: readonly string[], to: readonly string[]): Ride[] {
  return allTrains().flatMap((train) => {
    const end = train.stops.findLastIndex(({ station }) => to.includes(station))
    const start = train.stops.findLastIndex(({ station }, place) => place < end && from.includes(station))
    const [board, leave] = [train.stops[start], train.stops[end]]
    return board && leave ? { train, from: board, to: leave } : []
  })
}

/** All that can be reached from some stations without a change, at important stops. */
export const ridesFrom = (from: readonly string[]): Ride[] =>
  allTrains().flatMap((train) => {
    const start = train.stops.findLastIndex(({ station }) => from.includes(station))
    const board = train.stops[start]
    if (!board) return []
    return train.stops.flatMap((to, place) =>
      place > start && important.has(to.station) ? { train, from: board, to } : [],
    )
  })

/** All from where some stations can be reached without a change. */
export const ridesTo = (to: readonly string[]): Ride[] =>
  allTrains().flatMap((train) => {
    const end = train.stops.findIndex(({ station }) => to.includes(station))
    const leave = train.stops[end]
    if (!leave) return []
    return train.stops.flatMap((from, place) =>
      place < end && important.has(from.station) ? { train, from, to: leave } : [],
    )
  })

export const findTrain = (code: string): Train | undefined => allTrains().find((train) => train.code === code)
