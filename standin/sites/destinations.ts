/*
 * Serves lookups for city lists, search suggestions, approval rules and mini-program codes. The
 * handler puts the path and the parameter names in small letters, picks the answer by path and,
 * for lists and suggestions, by `scheme` in one of two maps whose keys come from the settings.
 * Paths it does not name itself go to `carMap`. An answer is sent as JSON; without one the request
 * passes to the next handler.
 */
import type { IncomingMessage } from 'node:http'
import { readSettings } from '../../settings.config'
import { type City, destinationCode } from '../backend/offers/places'
import {
  hotCities,
  suggestAirlines,
  suggestForFlights,
  suggestForHotels,
  suggestForTrains,
} from '../backend/offers/suggestions'
import { toRule } from '../backend/views/company'
import { worldOf } from '../backend/worlds'
import { type Handler, send } from '../files'
import { readBody } from '../readBody'
import { carMap } from './carMap'

const settings = readSettings(process.env)
/**
 * Position decides the meaning: the setting must keep the order mainland, mainland in English,
 * elsewhere, elsewhere in English.
 */
const [domesticFlights, domesticFlightsEn, foreignFlights, foreignFlightsEn] = settings.hotFlightCitySchemes
const [domesticHotels, foreignHotels] = settings.hotHotelCitySchemes
const [domesticTrains, foreignTrains] = settings.hotTrainCitySchemes

const hot = (cities: City[], code: (city: City) => string, name: (city: City) => string) => [
  {},
  { value: cities.map((city) => ({ value: code(city), text: name(city) })) },
]
/**
 * Flights are keyed by the city's own `code`, the other kinds by `destinationCode`.
 */
const flightHot = (isMainland: boolean, name: (city: City) => string) =>
  hot(hotCities('flight', isMainland), ({ code }) => code, name)
const otherHot = (kind: 'hotel' | 'train', isMainland: boolean) =>
  hot(hotCities(kind, isMainland), destinationCode, ({ name }) => name)

/**
 * Each list is built on request. When a scheme is missing from the settings its key is undefined,
 * which no request can match, as the handler looks up text.
 */
const lists = new Map<string | undefined, () => unknown>([
  [domesticFlights, () => flightHot(true, ({ name }) => name)],
  [domesticFlightsEn, () => flightHot(true, ({ nameEn }) => nameEn)],
  [foreignFlights, () => flightHot(false, ({ name }) => name)],
  [foreignFlightsEn, () => flightHot(false, ({ nameEn }) => nameEn)],
  [domesticHotels, () => otherHot('hotel', true)],
  [foreignHotels, () => otherHot('hotel', false)],
  [domesticTrains, () => otherHot('train', true)],
  [foreignTrains, () => otherHot('train', false)],
])

/**
 * Trains have no suggestion scheme of their own here: they share the mainland train list's, and
 * the path decides which map is asked.
 */
const suggestions = new Map<string | undefined, (keyword: string) => unknown>([
  [settings.suggestionScheme, suggestAirlines],
  [settings.flightSuggestionScheme, suggestForFlights],
  [settings.hotelSuggestionScheme, suggestForHotels],
  [domesticTrains, suggestForTrains],
])

/** The approval rules of a company, which this service knows as well. */
async function approvalRules(request: IncomingMessage) {
  const world = worldOf(request)
  const { companyCode } = JSON.parse((await readBody(request)).toString()) as { companyCode: string }
  const rules = [...world.approvalRules.values()].filter(({ company }) => company === companyCode)
  return { code: 0, msg: '', result: { ApproveRules: rules.map((rule) => toRule(world, rule)) } }
}

/** What a printed mini-program code stands for: an order's itinerary, else an adviser's invitation to register. */
const miniAppCode = (id: string) => ({
  data: {
    jsonText: JSON.stringify(
      /^\d+$/.test(id)
        ? { type: 'itinerary', orderID: id, page: '', sharaCode: '' }
        : { type: 'register', orderID: '', page: 'registered', sharaCode: id || 'A01' },
    ),
  },
})

/** The destination service: cities, airports and airlines, each list named by a scheme. */
export const destinations: Handler = async (request, response, next) => {
  // `request.url` normally holds only path and query, so `URL` needs a base; its host plays no
  // part.
  const { pathname, searchParams } = new URL(request.url ?? '/', 'http://destinations')
  // Callers spell paths and names in different cases.
  const values = new Map([...searchParams].map(([name, value]) => [name.toLowerCase(), value]))
  const scheme = values.get('scheme') ?? ''
  // Every path compared below, here and in `carMap`, must be written in small letters to match.
  const path = pathname.toLowerCase()
  const answer =
    path === '/service/fastdatasource'
      ? lists.get(scheme)?.()
      : path === '/service/suggest'
        ? suggestions.get(scheme)?.(values.get('keywords') ?? '')
        : path === '/destn/customerapprovebycondition'
          ? await approvalRules(request)
          : path === '/miniapputil/getwxminiappcodejson'
            ? miniAppCode(values.get('id') ?? '')
            : carMap(path, values, worldOf(request).now)
  // Also taken for an unknown scheme on a known path.
  if (!answer) return next()
  send(response, 'application/json; charset=utf-8', JSON.stringify(answer))
}
