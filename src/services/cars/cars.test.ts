/*
 * Checks who is asked and what is sent when CarInfo calls a recording backend, and how long the
 * list of open cities is kept.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { backend, signedIn } from '~tests/session'
import { CarInfo } from './cars'
import { readOpenCities } from './search/carCities'

test('only the rides of test accounts are marked, and without a user nothing is asked', async () => {
  settings.carTestAccounts = ['UP1']
  const calls = backend(({ token }) => ({ body: token ? { Code: 0 } : { Code: -2, Msg: '请登录' } }))
  const asked = { ContactPhone: '13800000001' }
  // This call comes before signedIn() on purpose: it is refused before it reaches the backend, so
  // it is missing from the calls counted below.
  expect(await CarInfo.queryCityList(asked)).toMatchObject({ ok: false })
  signedIn()
  await CarInfo.queryCityList(asked)
  await CarInfo.CarGetAddress({ location: '23.1,113.3' })
  // CarGetAddress is not among the wrapped calls, so it carries no mark even for a test account.
  expect(calls.map(({ param }) => param.IsEnv)).toEqual([true, undefined])
  // The mark must go onto a copy, never into the caller's object.
  expect(asked).toEqual({ ContactPhone: '13800000001' })
})

test('a city where cars have come is known a day later, whatever the phone has kept', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  signedIn()
  const CityList = [{ CityName: '广州', CityId: '20' }]
  const calls = backend(() => ({ body: { Code: 0, Result: { Data: [{ CityList }] } } }))
  // An earlier version has kept its list for good.
  storage.set('_CARCITYS', [{ CityName: '北京', CityId: '10' }])
  expect(await readOpenCities()).toMatchObject({ value: CityList })
  // The backend answers with this same array, so a new request would already show the second city.
  CityList.push({ CityName: '珠海', CityId: '21' })
  expect(await readOpenCities()).toMatchObject({ value: [{ CityName: '广州' }] })
  expect(calls).toHaveLength(1)
  vi.setSystemTime(Date.now() + 86_400_000)
  expect(await readOpenCities()).toMatchObject({ value: CityList })
})
