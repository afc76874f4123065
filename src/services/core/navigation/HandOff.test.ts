/*
 * Plays several pages within one document: HandOff stores a record, the stubbed navigator merely
 * collects the address, and a test visits that page by putting the address into location.hash.
 * What a read finds then depends on the id in that hash and on the signed-in person.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { installHostNavigation } from '~/platform/host'
import { installNavigator, view } from '~/platform/navigation'
import { storage } from '~/platform/storage'
import { signOut } from '~/services/core/session/endSession'
import { person, signedIn } from '~tests/session'
import { HandOff } from './HandOff'

const booking = new HandOff<{ price: number }>('Booking')
const next = '/pages/flights/booking/booking'

let opened: string[] = []
beforeEach(() => {
  opened = []
  installNavigator({ ...view, navigateTo: ({ url }) => opened.push(url), reLaunch: () => {} })
  vi.stubGlobal('prompt', () => '')
  // With no Booking id in the address, read accepts whichever record was left last.
  location.hash = '#/'
  signedIn()
})

test('the next page finds a copy of just what its address names', async () => {
  const value = { price: 100 }
  await booking.open(next, value, { from: 'list' })
  // The record was turned into text during open, so this change cannot reach it.
  value.price = 200
  location.hash = `#${opened[0]}`
  expect(opened[0]).toMatch(/^\/pages\/flights\/booking\/booking\?from=list&Booking=[\da-f-]{36}$/)
  expect(await booking.read()).toEqual({ price: 100 })
  // Overwrites the stored record under a new id, while the address still names the first one.
  await booking.leave(value)
  expect(await booking.read()).toBeUndefined()
})

test('a page that is loaded again finds its own record, whatever was opened from it', async () => {
  const show = (page = 0) => {
    location.hash = `#${opened[page]}`
    return booking.read()
  }
  for (const price of [1, 2, 3]) {
    await booking.open(next, { price })
    expect(await show(price - 1)).toEqual({ price })
  }
  // The records below are written without open waiting for them, hence the retries. Page 0 is
  // visited last so that the next open starts from it.
  await vi.waitFor(async () =>
    expect([await show(2), await show(1), await show(0)]).toMatchObject([{ price: 3 }, { price: 2 }, { price: 1 }]),
  )
  // Back on the first page, another one is opened: the pages between are closed.
  await booking.open(next, { price: 4 })
  // Page 0 has no opener, so its record alone is kept below and that of page 1 falls away.
  await vi.waitFor(async () =>
    expect([await show(3), await show(1), await show(0)]).toEqual([{ price: 4 }, undefined, { price: 1 }]),
  )
  await booking.drop()
  expect(await show(0)).toBeUndefined()
})

test('a double tap opens one page, which finds what was left for it', async () => {
  // Only the date is frozen, which puts both taps at the same instant.
  vi.useFakeTimers({ now: 10_000, toFake: ['Date'] })
  vi.stubGlobal('prompt', (_: string, text: string) => opened.push(JSON.parse(text).url))
  installHostNavigation()
  await booking.open(next, { price: 100 })
  await booking.open(next, { price: 100 })
  expect(opened).toHaveLength(1)
  location.hash = `#${opened[0]}`
  expect(await booking.read()).toEqual({ price: 100 })
})

test('nobody else finds it, and it is gone at sign-out', async () => {
  await booking.leave({ price: 100 })
  signedIn(person({ code: 'P2' }))
  // A read by somebody else returns nothing but leaves the record in place for its owner.
  expect(await booking.read()).toBeUndefined()
  signedIn()
  expect(await booking.read()).toEqual({ price: 100 })
  await signOut()
  signedIn()
  expect(await booking.read()).toBeUndefined()
})

test('no page opens on what could not be stored, and an older value does not come back', async () => {
  await booking.leave({ price: 100 })
  vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  expect(await booking.open(next, { price: 200 })).toBe(false)
  expect(opened).toEqual([])
  expect(document.querySelector('[role=status]')?.textContent).toBe('数据保存失败，请重试')
  // The text that failed to be stored is held in memory and read before storage, so 200 wins over
  // 100.
  expect(await booking.read()).toEqual({ price: 200 })
})
