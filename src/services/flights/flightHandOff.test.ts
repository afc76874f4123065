/*
 * Runs the hand-off of flight bookings and ticket changes through a stubbed navigator that keeps
 * the last address in `opened`. Reading depends on the shown page, so the tests copy an address
 * into `location.hash` before they read, amend or look for a record. Setup signs a user in before
 * each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { installNavigator, view } from '~/platform/navigation'
import { signedIn } from '~tests/session'
import {
  dropFlightBooking,
  type FlightBookingHandoff,
  keepSearchedDates,
  openFlightPage,
  openTicketChange,
  readFlightBooking,
  readTicketChange,
  type TicketChange,
} from './flightHandOff'

const record = (sequence: number, jobID: string) => ({ sequence, jobID }) as FlightBookingHandoff

let opened = ''
beforeEach(() => {
  vi.stubGlobal('prompt', () => '')
  installNavigator({
    ...view,
    reLaunch: () => {},
    navigateTo({ url }) {
      opened = url
    },
  })
  signedIn()
})

test('every page of the road finds its own record, also after going back', async () => {
  const pages = ['domesticList', 'domesticFares', 'domesticList', 'domesticFares', 'booking'] as const
  const visited: string[] = []
  for (const [step, page] of pages.entries()) {
    // Steps 0 to 4 give legs 0, 0, 1, 1 and 2, so a list and the fares after it share a leg but
    // not a record. The booking page's address carries no leg, and its record is found without
    // one.
    await openFlightPage(page, record(Math.floor(step / 2), `${step}`))
    visited.push(opened)
  }
  const read = async () => {
    const found: (string | undefined)[] = []
    for (const address of visited) {
      location.hash = `#${address}`
      found.push((await readFlightBooking())?.jobID)
    }
    return found
  }
  expect(await read()).toEqual(['0', '1', '2', '3', '4'])
  await dropFlightBooking()
  expect(await read()).toEqual(Array(5).fill(undefined))
})

test('a page that is loaded again searches the day that was chosen on it, and nothing else has changed', async () => {
  const param = { isPrivate: true, departureDates: ['2026-05-01'] } as FlightBookingHandoff['param']
  await openFlightPage('domesticList', { ...record(0, '0'), param })
  location.hash = `#${opened}`
  const found = await readFlightBooking()
  // The amendment goes to the record of the page in `location.hash`, so the address must be set
  // before this call.
  if (found) await keepSearchedDates(found, ['2026-05-02'])
  expect(await readFlightBooking()).toEqual({ ...found, param: { isPrivate: true, departureDates: ['2026-05-02'] } })
})

// The values go into the JSON unquoted, so `"0"` arrives as a string. `null` does not trigger the
// default of 0, which only a missing sequence does. A record for leg 0 is stored first, so an
// empty result comes from the check of the sequence.
test.each(['-1', '0.5', '"0"', 'null'])('no record for leg %s', async (sequence) => {
  await openFlightPage('domesticList', record(0, '0'))
  const request = encodeURIComponent(`{"sequence":${sequence}}`)
  location.hash = `#/pages/flights/domestic/domestic?request=${request}`
  expect(await readFlightBooking()).toBeUndefined()
})

test('only a search that is opened for it reads the change of a ticket', async () => {
  const change = { reason: '会议改期', orderDetail: { Trade: { Orders: [{ OrderID: '1' }] } } } as TicketChange
  await openTicketChange(change)
  location.hash = '#/pages/flights/index/index'
  expect(await readTicketChange()).toBeUndefined()
  location.hash = `#${opened}`
  expect(await readTicketChange()).toEqual(change)
})
