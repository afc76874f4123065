import { expect, test } from 'vitest'
import { settings } from '~/platform/settings'
import { backend, signedIn } from '~tests/session'
import { CarInfo } from './cars'

test('only the rides of test accounts are marked, and without a user nothing is asked', async () => {
  settings.carTestAccounts = ['UP1']
  const calls = backend(({ token }) => ({ body: token ? { Code: 0 } : { Code: -2, Msg: '请登录' } }))
  const asked = { ContactPhone: '13800000001' }
  expect(await CarInfo.queryCityList(asked)).toMatchObject({ ok: false })
  signedIn()
  await CarInfo.queryCityList(asked)
  await CarInfo.CarGetAddress({ location: '23.1,113.3' })
  expect(calls.map(({ param }) => param.IsEnv)).toEqual([true, undefined])
  expect(asked).toEqual({ ContactPhone: '13800000001' })
})
