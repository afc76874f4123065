import { table } from '../data/tables'
import { MINUTE, readTime } from '../values/clock'

export interface Position {
  lat: number
  lon: number
}

export interface City extends Position {
  code: string
  name: string
  nameEn: string
  pinyin: string
  initials: string
  province: string
  country: string
  countryCode: string
  continent: string
  /** On the mainland: what counts as domestic. */
  isMainland: boolean
  isPopular: boolean
  zone: string
}

export interface Airport extends Position {
  code: string
  name: string
  shortName: string
  nameEn: string
  terminals: string[]
  city: City
}

const zones = new Map(table('zones').map((row) => [row.city_code, row]))

export const cities: City[] = table('cities').map((row) => ({
  code: row.code,
  name: row.name,
  nameEn: row.name_en,
  pinyin: row.pinyin,
  initials: row.initials,
  province: row.province,
  country: row.country,
  countryCode: row.country_code,
  continent: zones.get(row.code)?.continent ?? 'AS',
  lat: Number(row.lat),
  lon: Number(row.lon),
  isMainland: row.domestic === 'yes',
  isPopular: row.popular === 'yes',
  zone: zones.get(row.code)?.zone ?? 'Asia/Shanghai',
}))
const byCode = new Map(cities.map((city) => [city.code, city]))

export const airports: Airport[] = table('airports').flatMap((row) => {
  const city = byCode.get(row.city_code)
  return city
    ? {
        code: row.code,
        name: row.name,
        shortName: row.short_name,
        nameEn: row.name_en,
        terminals: row.terminals.split(',').filter(Boolean),
        lat: Number(row.lat),
        lon: Number(row.lon),
        city,
      }
    : []
})
const airportByCode = new Map(airports.map((airport) => [airport.code, airport]))

/** The code by which hotels, trains and applications name a city: its country's goes before it. */
export const destinationCode = ({ code, countryCode }: City): string =>
  (['HK', 'MO', 'TW'].includes(countryCode) ? 'CN' : countryCode) + code

const byDestinationCode = new Map(cities.map((city) => [destinationCode(city), city]))

/** An airport as flights name it: the city stands beside it. */
export const nameInCity = (airport: string, city: City): string => airport.replace(city.name, '')

/** By either of its codes. */
export const findCity = (code: string | null | undefined): City | undefined =>
  byCode.get(code ?? '') ?? byDestinationCode.get(code ?? '')

export const findCityByName = (name: string | null | undefined): City | undefined => {
  const plain = name?.replace(/市$/, '')
  return cities.find((city) => city.name === plain)
}

export const findAirport = (code: string): Airport | undefined => airportByCode.get(code)

const airportsByCity = new Map<string, Airport[]>()
for (const airport of airports) {
  airportsByCity.set(airport.city.code, [...(airportsByCity.get(airport.city.code) ?? []), airport])
}

/** A city's own airports, else the nearest one within an hour's drive. */
export function airportsOf(city: City): Airport[] {
  const own = airportsByCity.get(city.code)
  if (own) return own
  const nearest = nearestTo(city, airports)
  return nearest && kilometres(city, nearest) <= 130 ? [nearest] : []
}

export function kilometres(from: Position, to: Position): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const across = Math.sin(radians(to.lat - from.lat) / 2) ** 2
  const along = Math.cos(radians(from.lat)) * Math.cos(radians(to.lat)) * Math.sin(radians(to.lon - from.lon) / 2) ** 2
  return 12742 * Math.asin(Math.sqrt(across + along))
}

export function nearestTo<T extends Position>(position: Position, places: readonly T[]): T | undefined {
  let nearest: T | undefined
  for (const place of places) {
    if (!nearest || kilometres(position, place) < kilometres(position, nearest)) nearest = place
  }
  return nearest
}

const formats = new Map<string, Intl.DateTimeFormat>()
const offsets = new Map<string, number>()

/** How far a city's clocks are from UTC at a time, in minutes. */
export function offsetOf({ zone }: City, time: number): number {
  if (zone === 'Asia/Shanghai') return 480
  // Clocks change at most once in a few hours.
  const key = `${zone}${Math.floor(time / (60 * MINUTE))}`
  let offset = offsets.get(key)
  if (offset === undefined) {
    let format = formats.get(zone)
    if (!format) {
      format = new Intl.DateTimeFormat('en', { timeZone: zone, timeZoneName: 'longOffset' })
      formats.set(zone, format)
    }
    const [, sign, hours = 0, minutes = 0] = /GMT(?:([+-])(\d\d):(\d\d))?$/.exec(format.format(time)) ?? []
    offset = (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes))
    if (offsets.size > 20_000) offsets.clear()
    offsets.set(key, offset)
  }
  return offset
}

/** "YYYY-MM-DD HH:mm:ss" by the clocks of a city. */
export const localTime = (time: number, city: City): string =>
  new Date(time + offsetOf(city, time) * MINUTE).toISOString().slice(0, 19).replace('T', ' ')

/** "HH:mm" by the clocks of a city. */
export const localClock = (time: number, city: City): string => localTime(time, city).slice(11, 16)

/** The time when a city's clocks show so many minutes after midnight of a day. */
export function timeAt(city: City, day: string, minutes: number): number {
  const asUtc = readTime(`${day}T00:00:00Z`) + minutes * MINUTE
  return asUtc - offsetOf(city, asUtc - offsetOf(city, asUtc) * MINUTE) * MINUTE
}
