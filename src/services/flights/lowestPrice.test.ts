/*
 * Checks how cheaper fares near a chosen flight are picked from a list held in memory, and how
 * long a price check can keep its caller waiting. The first part needs only flights built here;
 * the second runs fake time against a backend that never answers.
 */
import { expect, test, vi } from 'vitest'
import { backend, person, signedIn } from '~tests/session'
import type { FlightSelection } from './flightSelection'
import { cheaperAround, getTimeLowTicket } from './lowestPrice'

const flight = (time: string, ...prices: number[]) =>
  ({ DepartureDate: `2026-05-01 ${time}:00`, BerthList: prices.map((Price) => ({ Price })) }) as FlightSelection

test.each([
  ['the window includes both ends', '60', ['09:00 700', '11:00 700']],
  ['a smaller window', '59', ['10:00 750']],
  ['a rule without a number', '', []],
])('cheaper flights around a choice: %s', (_, Value, expected) => {
  const chosen = flight('10:00', 800, 750)
  // Fares must stay below 800. With 60 minutes, 09:00 and 11:00 lie exactly on the edge and tie at
  // 700, while 11:01 is out despite its 500. With 59 only the chosen flight's own 750 is left. An
  // empty value parses to NaN, with which no comparison holds.
  const others = [flight('09:00', 790, 700), chosen, flight('11:00', 700), flight('11:01', 500)]
  const found = cheaperAround(others, chosen, 800, { Id: 1, SysKey: 'TimeLowTicket', Value, Name: '' })
  expect(found.map(({ DepartureDate, Price }) => `${DepartureDate.slice(11, 16)} ${Price}`)).toEqual(expected)
})

test('a price check that does not answer holds a flight up for as long as the list waits, a fare until it does', async () => {
  vi.useFakeTimers()
  // Without a lowest-price rule in the policy, `getTimeLowTicket` returns before it asks, and both
  // calls would finish at once.
  const PolicyDetail = { PolicyContent: { PolicyDomestic: { TimeLowTicket: 60 } } }
  signedIn({ ...person(), PolicyDetail } as ReturnType<typeof person>)
  backend(() => new Promise(() => {}))
  const gone: string[] = []
  void getTimeLowTicket({ JobId: 'J' }, 10_000).then(() => gone.push('flight'))
  void getTimeLowTicket({ JobId: 'J' }).then(() => gone.push('fare'))
  await vi.advanceTimersByTimeAsync(10_000)
  expect(gone).toEqual(['flight'])
})
