/*
 * Checks which place the front page's store asks the surroundings for, and in which order and when
 * its sections appear. The phone's position, the district lookup and the backend are replaced, and
 * the second test runs on fake timers.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '~/platform/host'
import { ProductType } from '~/services/codes/productTypes'
import { answered, unreachable } from '~/services/core/backend/reply'
import { commonStore } from '~/services/tours/commonStore'
import { backend, signedIn } from '~tests/session'
import { TravelIndexStore } from './TravelIndexStore'

beforeEach(() => {
  vi.spyOn(host, 'getLocation').mockImplementation(({ success }) => success?.({ latitude: 31.2, longitude: 121.4 }))
})

test('the places around are those of the chosen city, also when they are asked for again', async () => {
  vi.stubGlobal('fetch', async () => new Response('', { status: 500 }))
  // The first lookup yields no places, so the store has no rows when the city is chosen.
  const asked = vi.spyOn(commonStore, 'district').mockResolvedValue(unreachable)
  const store = new TravelIndexStore()
  await store.fetchDistrict()
  await store.onBackCity({ cityCode: 'CNHGH', cityName: '杭州', isDomestic: true })
  asked.mockResolvedValue(answered([{ DistrictCode: 'CNHGH', DistrictName: '杭州' }]))
  await store.fetchDistrict()
  // Only the first request goes by position; both later ones carry the code of the chosen city.
  expect(asked.mock.calls).toEqual([[{ latitude: 31.2, longitude: 121.4 }], ['CNHGH'], ['CNHGH']])
  expect(store.cityName).toBe('杭州')
})

test('a section is drawn when those above it have come, and one that takes too long comes last', async () => {
  vi.useFakeTimers()
  signedIn()
  vi.spyOn(commonStore, 'district').mockResolvedValue(answered([{ DistrictCode: 'CNHGH', DistrictName: '杭州' }]))
  const seconds: Record<string, number> = {
    SecondKillByConditionWS: 2,
    TeamBuyActivityByConditionWS: 1,
    PresaleWSByCondition: 8,
  }
  backend(async ({ method }) => {
    const name = method.split('.').at(-1) ?? ''
    // Methods without an entry wait zero seconds, so their answers come as soon as the timers
    // move.
    await new Promise((resolve) => setTimeout(resolve, (seconds[name] ?? 0) * 1000))
    const rows = [{ ID: '1', ProductID: '1' }]
    // One result carries the rows under every list name, so the same body serves all the methods
    // asked.
    const Result = { SecondKillLists: rows, TeamBuyActivityList: rows, PresaleList: rows, ProductLists: rows }
    return { body: { Code: 0, Result } }
  })
  const store = new TravelIndexStore()
  void store.fetch()
  const { Spike, Group, Advance } = ProductType
  const after = async (milliseconds: number) => {
    await vi.advanceTimersByTimeAsync(milliseconds)
    return [...store.shown, store.isComing]
  }
  // The group buys came after one second, but wait for the flash sales above them, due after two.
  expect(await after(1900)).toEqual([true])
  expect(await after(2000)).toEqual([Spike, Group, true])
  // At 6.9 seconds the wait for the presale has been given up, and the sections below it are
  // drawn.
  expect(await after(3000)).toEqual([Spike, Group, 'cruises', 'products', 'district', true])
  // At 9.9 seconds the presale, which took eight, is appended at the end instead of moving the
  // others down.
  expect(await after(3000)).toEqual([Spike, Group, 'cruises', 'products', 'district', Advance, false])
})
