/*
 * Checks that keywords typed as Chinese names, pinyin, initials or codes bring the expected place
 * or airline to the top of the suggestions.
 */
import { expect, test } from 'vitest'
import { suggestAirlines, suggestForFlights, suggestForHotels, suggestForTrains } from './suggestions'

/**
 * Reduces the first suggestion to one code, the airport's or else the city's; without a match it
 * gives undefined.
 */
const flight = (keyword: string) => {
  const [first] = suggestForFlights(keyword)
  return first && (first.isAirport ? first.cAirport : first.cCity)
}

test.each([
  ['北京', 'BJS'],
  ['bj', 'BJS'],
  ['bjs', 'BJS'],
  ['Bei jing', 'BJS'],
  ['xian', 'SIA'],
  ['浦东', 'PVG'],
  ['HND', 'HND'],
  ['东莞', undefined],
])('a flight for "%s" goes to %s', (keyword, code) => {
  expect(flight(keyword)).toBe(code)
})

test('hotels and trains go where there is no airport, trains only where there is a station', () => {
  expect(suggestForHotels('东莞')[0]).toMatchObject({ c: 'CNGDDG', cn: '中国' })
  expect(suggestForTrains('suzhou')[0]?.n).toBe('苏州')
  expect(suggestForTrains('东京')).toEqual([])
  expect(suggestAirlines('ca')[0]?.n).toContain('国际航空')
})
