import type { DestinationService } from '~/services/methods/places'
import { table } from '../data/tables'
import { airports, airportsOf, type City, cities, destinationCode } from './places'

/** How well a keyword names something, 0 best: "bjs", "bj", "beijing" and "北京" all mean the same city. */
function rank(keyword: string, exact: string[], words: string[]): number {
  const plain = (text: string) => text.toLowerCase().replaceAll(/[\s']/g, '')
  const typed = plain(keyword)
  const [first, others] = [exact.map(plain), words.map(plain)]
  if (!typed) return Number.POSITIVE_INFINITY
  if (first.includes(typed) || others.includes(typed)) return 0
  if (first.some((word) => word.startsWith(typed))) return 1
  if (others.some((word) => word.startsWith(typed))) return 2
  // A single letter inside a word means nothing.
  return typed.length > 1 && others.some((word) => word.includes(typed)) ? 3 : Number.POSITIVE_INFINITY
}

/** What a keyword can mean, the best hits first and popular places before others. */
export function search<T>(
  keyword: string,
  all: readonly T[],
  names: (one: T) => { exact: string[]; words: string[]; isPopular?: boolean },
): T[] {
  return all
    .map((one) => {
      const { exact, words, isPopular } = names(one)
      return { one, rank: rank(keyword, exact, words) + (isPopular ? 0 : 0.5) }
    })
    .filter((hit) => Number.isFinite(hit.rank))
    .sort((a, b) => a.rank - b.rank)
    .map(({ one }) => one)
}

const namesOf = ({ code, initials, name, pinyin, nameEn, isPopular }: City) => ({
  exact: [code, initials],
  words: [name, pinyin, nameEn],
  isPopular,
})

export const searchCities = (keyword: string): City[] => search(keyword, cities, namesOf)

type FlightSuggestion = DestinationService['flight'][number]

const ofCity = (city: City): FlightSuggestion => ({
  cCity: city.code,
  nCity: city.name,
  neCity: city.nameEn.toUpperCase(),
  isAirport: false,
  isDomestic: city.isMainland,
  cAirport: '',
  nAirport: '',
  neAirport: '',
  cCountry: city.countryCode,
  nCountry: city.country,
})

/** Cities with an airport, each followed by its airports where it has several; then airports that are named themselves. */
export function suggestForFlights(keyword: string): FlightSuggestion[] {
  const named = search(keyword, airports, ({ code, name, shortName, nameEn, city }) => ({
    exact: [code],
    words: [name, shortName, nameEn],
    isPopular: city.isPopular,
  }))
  const found = searchCities(keyword).filter((city) => airportsOf(city)[0]?.city === city)
  const ofCities = found.flatMap((city) => {
    const own = airportsOf(city)
    return own.length > 1 ? [city, ...own] : [city]
  })
  return [...new Set([...ofCities, ...named])].slice(0, 30).map((place) =>
    'city' in place
      ? {
          ...ofCity(place.city),
          isAirport: true,
          cAirport: place.code,
          nAirport: place.name,
          neAirport: place.nameEn.toUpperCase(),
        }
      : ofCity(place),
  )
}

const toPlace = (city: City): DestinationService['place'][number] => ({
  c: destinationCode(city),
  n: city.name,
  ne: city.nameEn,
  py: city.pinyin,
  cne: city.countryCode,
  cn: city.country,
})

export const suggestForHotels = (keyword: string) => searchCities(keyword).slice(0, 30).map(toPlace)

const citiesWithStations = new Set(table('stations').map(({ city }) => city))
export const suggestForTrains = (keyword: string) =>
  searchCities(keyword)
    .filter((city) => city.isMainland && citiesWithStations.has(city.name))
    .slice(0, 30)
    .map(toPlace)

/** Every airline whose code or name holds the keyword, also a single letter; a code that is meant comes first. */
export function suggestAirlines(keyword: string): DestinationService['airline'] {
  const typed = keyword.trim().toLowerCase()
  return table('airlines')
    .filter(({ code, name, name_en }) => `${code} ${name} ${name_en}`.toLowerCase().includes(typed))
    .sort((a, b) => Number(b.code.toLowerCase() === typed) - Number(a.code.toLowerCase() === typed))
    .map(({ code, name, short_name, name_en }) => ({ c: code, n: name, sn: short_name, ne: name_en }))
}

/** Where people travel to, the popular cities first. */
export const hotCities = (kind: 'flight' | 'hotel' | 'train', isMainland: boolean): City[] =>
  cities
    .filter(
      (city) =>
        city.isMainland === isMainland &&
        (kind !== 'flight' || airportsOf(city)[0]?.city === city) &&
        (kind !== 'train' || citiesWithStations.has(city.name)),
    )
    .sort((a, b) => Number(b.isPopular) - Number(a.isPopular))
