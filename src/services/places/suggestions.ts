/*
 * Asks the destination service what a half-typed text can mean, for cities and for airlines.
 * `suggestCities` chooses path, scheme and mapper by what the city is for, turns the raw entries
 * into `DestinationCity` records and drops those without a code or a name. `suggestAirlines` takes
 * the same way through `suggest` but hands the entries on as they came.
 */
import { settings } from '~/platform/settings'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { joined } from '~/services/core/values/wording'
import type { DestinationService } from '~/services/methods/places'
import { askDestinations } from './askDestinations'
import type { DestinationCity } from './DestinationCity'
import type { DestinationType } from './hotCities'

// The service spells path and keyword with capitals for hotels and trains, and without for flights and airlines.
const suggest = <Entry>(path: 'service/suggest' | 'Service/Suggest', query: Record<string, string>) =>
  askDestinations<Entry>(settings.destinationUrl + path, query)

/**
 * An entry is either one airport or a city with all its airports, and `isAirport` decides which.
 * `cityCode` is the city's code in both cases; the airport's own code goes to `airportCode`, which
 * is undefined when the entry has an empty one.
 */
function toFlightCity(entry: DestinationService['flight'][number]): DestinationCity {
  // Chinese and English name hang on the same flag and must stay in step: `row1` shows the one and
  // `row2` the other.
  const airportName = entry.isAirport ? entry.nAirport : '所有机场'
  const airportNameEn = entry.isAirport ? entry.neAirport : 'ALL AIRPORT'
  return {
    cityCode: entry.cCity,
    cityName: entry.nCity,
    cityNameEn: entry.neCity,
    isAirport: entry.isAirport,
    // The service may say it by 1 and 0.
    isDomestic: Boolean(entry.isDomestic),
    airportName,
    airportNameEn,
    airportCode: entry.cAirport || undefined,
    countryCode: entry.cCountry,
    countryName: entry.nCountry,
    row1: `(${entry.cCity}) ${joined(',', airportName, entry.nCity, entry.nCountry)}`,
    row2: joined(' ', airportNameEn, joined(',', entry.neCity, entry.cCity, entry.cCountry)),
  }
}

type PlaceEntry = DestinationService['place'][number]

const toCity = ({ c, n, ne, cne, cn }: PlaceEntry): DestinationCity => ({
  cityCode: c,
  cityName: n,
  cityNameEn: ne,
  countryCode: cne,
  countryName: cn,
  row1: `(${c}) ${joined(',', n, cn)}`,
  row2: joined(',', ne, c, cne),
})

/**
 * Differs from `toCity` in that the English name is taken from `py`, and both rows leave the
 * country out.
 */
const toTrainCity = ({ c, n, py, cne, cn }: PlaceEntry): DestinationCity => ({
  cityCode: c,
  cityName: n,
  cityNameEn: py,
  countryCode: cne,
  countryName: cn,
  row1: `(${c}) ${n}`,
  row2: joined(',', py, c),
})

/**
 * Looks at the finished record, so it has to run after the mapper. It serves all three mappers,
 * whose raw entries name these fields differently.
 */
const isNamed = ({ cityCode, cityName }: DestinationCity) => Boolean(cityCode && cityName)

/** Cities that a typed code, name or its beginning can mean. */
export async function suggestCities(type: DestinationType, keywords: string): Promise<Reply<DestinationCity[]>> {
  if (type === 'flight') {
    const query = { scheme: settings.flightSuggestionScheme, 'extras[site]': '53', keywords }
    return mapReply(await suggest<DestinationService['flight'][number]>('service/suggest', query), (found) =>
      found.map(toFlightCity).filter(isNamed),
    )
  }
  // The first train scheme is also the one that `hotCities` uses for domestic trains. The default
  // keeps `scheme` a string when the setting is an empty list.
  const [trains = ''] = settings.hotTrainCitySchemes
  // Scheme and mapper are chosen as a pair, because trains need both of their own. Every other
  // type that gets here, "travelProduct" included, is searched like a hotel city.
  const [scheme, toRecord] = type === 'train' ? [trains, toTrainCity] : [settings.hotelSuggestionScheme, toCity]
  return mapReply(await suggest<PlaceEntry>('Service/Suggest', { scheme, Keywords: keywords }), (found) =>
    found.map(toRecord).filter(isNamed),
  )
}

export type SuggestedAirline = DestinationService['airline'][number]

/**
 * `Entry` is inferred from the declared return type. No filter runs here, so callers must expect
 * entries with missing fields.
 */
export const suggestAirlines = (keywords: string): Promise<Reply<SuggestedAirline[]>> =>
  suggest('service/suggest', { scheme: settings.suggestionScheme, keywords })
