/*
 * Checks the hot cities and the suggestions of the destination service against a stubbed `fetch`.
 * `service` sets what is answered and notes each address in `asked`, from which the tests count
 * requests and read their parameters. The clock is faked, so that the age of a kept list can be
 * set to the minute.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '~/platform/settings'
import { hotCities } from './hotCities'
import { suggestCities } from './suggestions'

const asked: URL[] = []
/** The destination service answers what `answer` says to a scheme, and nothing at all where that says nothing. */
function service(answer: (scheme: string) => unknown): void {
  // The address is noted before the answer is chosen, so failed requests count too. An undefined
  // answer throws, as `fetch` does when the network fails.
  vi.stubGlobal('fetch', async (address: string) => {
    const url = new URL(address, 'http://client')
    asked.push(url)
    const body = answer(url.searchParams.get('scheme') ?? '')
    if (body === undefined) throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify(body))
  })
}
/**
 * The cities sit in the second group, behind an empty one, so a reader that looks only at the
 * first finds nothing.
 */
const list = (...cities: [code: string, name: string][]) => [
  { value: [] },
  { value: cities.map(([value, text]) => ({ value, text })) },
]
const [chinese, english] = settings.hotFlightCitySchemes

beforeEach(() => {
  // `asked` is shared by the tests; left uncleared, both the counts and `asked[0]` would come from
  // an earlier one.
  asked.length = 0
  vi.useFakeTimers({ now: new Date('2026-03-18T08:00') })
})

test('hot cities for flights have both names and are asked for once a day', async () => {
  service((scheme) =>
    scheme === chinese ? list(['BJS', '北京'], ['XXX', '无英文名']) : scheme === english && list(['BJS', 'Beijing']),
  )
  // `XXX` has no entry in the English list and has to be dropped: `toMatchObject` also compares
  // the length of an array.
  const cities = [{ cityCode: 'BJS', cityName: '北京', cityNameEn: 'Beijing', isDomestic: true }]
  expect(await hotCities('flight', true)).toMatchObject({ ok: true, value: cities })
  // One request for each spelling. At 07:59 the next day, a minute short of 24 hours, the count is
  // still 2; at 08:00 both lists are fetched again, which makes 4.
  expect(asked).toHaveLength(2)
  vi.setSystemTime(new Date('2026-03-19T07:59'))
  expect(await hotCities('flight', true)).toMatchObject({ ok: true, value: cities })
  expect(asked).toHaveLength(2)
  vi.setSystemTime(new Date('2026-03-19T08:00'))
  await hotCities('flight', true)
  expect(asked).toHaveLength(4)
})

// None of these answers may be kept, not even the empty list that counts as a success: the second
// call has to reach the service and find the new city.
test.each([
  ['an empty answer', [], true],
  ['no answer', undefined, false],
  ['a page in place of a list', { error: 'maintenance' }, false],
])('%s is forgotten at once', async (_, answer, ok) => {
  service(() => answer)
  expect((await hotCities('hotel', true)).ok).toBe(ok)
  service(() => list(['CNBJS', '北京']))
  expect(await hotCities('hotel', true)).toMatchObject({ value: [{ cityCode: 'CNBJS' }] })
})

test('a suggestion for flights says whether one airport is meant, and whether it lies at home', async () => {
  const city = { cCity: 'CAN', nCity: '广州', neCity: 'GUANGZHOU', isDomestic: true, cCountry: 'CN', nCountry: '中国' }
  const airport = { cAirport: 'CAN', nAirport: '白云国际机场', neAirport: 'BAIYUN' }
  service(() => [
    { ...city, isAirport: false, cAirport: '' },
    { ...city, ...airport, isAirport: true },
    // It may also say so by numbers.
    { ...city, isDomestic: 1 },
    { cCity: 'TYO', nCity: '东京', isDomestic: 0 },
  ])
  const reply = await suggestCities('flight', 'a b&c')
  const found = reply.ok ? reply.value : []
  // Both entries carry the city code CAN; only `isAirport` decides between the line for all
  // airports, without an `airportCode`, and the one for a single airport.
  expect(found.slice(0, 2).map(({ row1, row2, airportCode }) => [row1, row2, airportCode])).toEqual([
    ['(CAN) 所有机场,广州,中国', 'ALL AIRPORT GUANGZHOU,CAN,CN', undefined],
    ['(CAN) 白云国际机场,广州,中国', 'BAIYUN GUANGZHOU,CAN,CN', 'CAN'],
  ])
  // The numbers 1 and 0 have to come out as real booleans, since `toEqual` does not take 1 for
  // true.
  expect(found.map(({ isDomestic }) => isDomestic)).toEqual([true, true, true, false])
  expect([asked[0]?.searchParams.get('keywords'), asked[0]?.searchParams.get('extras[site]')]).toEqual(['a b&c', '53'])
})

// One entry serves both cases: `travelProduct` shows the English name `ne` and the country,
// `train` the pinyin `py` and no country.
test.each([
  ['travelProduct', '(CNSZ) 苏州,中国', 'Suzhou City,CNSZ,CN'],
  ['train', '(CNSZ) 苏州', 'suzhou,CNSZ'],
] as const)('cities for %s are asked for in the spelling of their list', async (type, row1, row2) => {
  service(() => [{ c: 'CNSZ', n: '苏州', ne: 'Suzhou City', py: 'suzhou', cne: 'CN', cn: '中国' }])
  expect(await suggestCities(type, 'sz')).toMatchObject({ value: [{ cityCode: 'CNSZ', row1, row2 }] })
  // Parameter names are case-sensitive: this path takes `Keywords`, the one for flights
  // `keywords`.
  expect([asked[0]?.pathname.endsWith('/Service/Suggest'), asked[0]?.searchParams.get('Keywords')]).toEqual([
    true,
    'sz',
  ])
})
