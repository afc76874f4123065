/*
 * Calls the global `redirectTo` as the host would and reads the outcome from `currentPage`. The
 * bridge must be installed first, since that puts the function on `window`.
 */
import { expect, test } from 'vitest'
import { currentPage } from '~/platform/navigation'
import { routeConfig } from '~/services/trains/routeConfig'
import { installBridge } from './bridge'

declare const redirectTo: (options: { url: string }) => void

test('the host opens pages of the app and nothing else; station names cannot change an address', () => {
  installBridge()
  redirectTo({ url: routeConfig.routes.TrainDetail('G1', '2026-05-01', '北京&day=9', '上海#虹桥') })
  const opened = currentPage()
  expect(opened.query).toEqual({
    train_code: 'G1',
    travel_time: '2026-05-01',
    from_station: '北京&day=9',
    arrive_station: '上海#虹桥',
  })
  // Neither address is a known route, so the train page stays current.
  redirectTo({ url: 'https://elsewhere.example/' })
  redirectTo({ url: '/pages/nowhere' })
  expect(currentPage()).toEqual(opened)
})
