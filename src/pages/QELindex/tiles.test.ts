/*
 * Signs in users with different rights and compares the tiles shown, the further entries and the
 * tiles that really open. The last two differ from the first because a tile may be visible and
 * still refuse the tap.
 */
import { expect, test, vi } from 'vitest'
import { installNavigator, view } from '~/platform/navigation'
import { person, signedIn } from '~tests/session'
import { mainNavData, onNavClick, otherNavData } from './tiles'

test.each([
  [[], '机票 酒店 火车票 订单 出差申请单', '审批 待我审批', '订单 出差申请单'],
  [
    ['ProductBooking_IntlAir', 'ProductBooking_UseCar', 'BusinessTripOrder_Add'],
    '机票 酒店 火车票 用车 订单 出差申请单',
    '出差申请 审批 待我审批',
    '机票 用车 订单 出差申请单',
  ],
  [
    ['ProductBooking_Train', 'ProductBooking_JDApply'],
    '机票 酒店 火车票 订单 出差申请单',
    '',
    '火车票 订单 出差申请单',
  ],
])('with the rights %j', (rights, tiles, others, opening) => {
  signedIn(person({ rights }))
  const navigateTo = vi.fn()
  installNavigator({ ...view, reLaunch: () => {}, navigateTo })
  const names = (entries: { text: string }[]) => entries.map(({ text }) => text).join(' ')
  expect([names(mainNavData()), names(otherNavData())]).toEqual([tiles, others])

  // Each tile is tapped once. The mock is cleared before each tap, or one opened tile would make
  // all later ones count as opened.
  const opened = mainNavData().filter((tile) => {
    navigateTo.mockClear()
    onNavClick(tile)
    if (navigateTo.mock.calls.length > 0) return true
    expect(document.querySelector('[role=status]')?.textContent).toBe(`您暂无预订${tile.text}的权限！`)
    return false
  })
  expect(names(opened)).toBe(opening)
})
