/*
 * Starts bookings from an approved application, once from its detail page and once from the
 * journey picker, and checks what the search pages are given. The application, the journey and the
 * travellers travel as parameters of the address, which is read back together with the path. The
 * detail page passes on only the travellers who are ticked, while the picker passes on everybody.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { address, queryOf } from '~tests/steps'

/** The page that is shown, and what it was told. */
const shownPage = async (top: FrameLocator) => ({ path: (await address(top)).split('?')[0], ...(await queryOf(top)) })

/** The flight search for the application's journey there and back. */
async function isSearchFilledIn(top: FrameLocator, personCodes: string): Promise<void> {
  await top.getByRole('heading', { name: '机票' }).waitFor()
  await top.getByRole('tab', { name: '往返', selected: true }).waitFor()
  await top.getByText('深圳', { exact: true }).waitFor()
  await top.getByText('北京', { exact: true }).waitFor()
  // Other parameters are allowed here; only these must be present with these values.
  expect(await shownPage(top)).toMatchObject({
    path: '/pages/flights/index/index',
    requestNoteID: '61001',
    personCodes,
  })
}

test('an approved application opens the searches of its journeys for those who are ticked', async () => {
  const { page, top } = await openPhone({ as: '13800000005', at: '/packageA/pages/business/detail/detail?id=61001' })
  const sheet = top.getByRole('dialog')
  await top.getByRole('button', { name: '订机票' }).click()
  await sheet.getByText('行程1：深圳-北京(往返)').waitFor()
  // Nobody is ticked yet, so this first attempt has to end in the reminder.
  await sheet.getByRole('button', { name: '预订' }).click()
  await top.getByText('请选择出差人').waitFor()
  await top.getByRole('button', { name: '确定' }).click()

  const travellers = sheet.getByRole('checkbox')
  expect(await travellers.count()).toBe(2)
  // Only the second of the two is ticked, so the search must be given P1010 and not P1005.
  await travellers.last().click()
  await sheet.getByRole('button', { name: '预订' }).click()
  await isSearchFilledIn(top, 'P1010')

  // Back on the application: cars have a search of their own.
  await page.getByRole('button', { name: '返回键' }).click()
  await sheet.getByRole('button', { name: '用车' }).first().click()
  await sheet.getByText('用车城市:').waitFor()
  await travellers.first().click()
  await sheet.getByRole('listitem').getByRole('button', { name: '用车' }).click()
  await top.getByText(/已选择出差申请单：\S+/).waitFor()
  // The ticked traveller is already on the car page, as a button that cannot be pressed.
  await top.getByRole('button', { name: '陈若溪', exact: true, disabled: true }).waitFor()
})

test('the journey picker books for all who make the trip, and puts no token into an address', async () => {
  const picker = '/packageA/pages/selectTrip/index?requestNoteID=61001&code='
  const flights = await openPhone({ as: '13800000005', at: `${picker}Air` })
  await flights.top.getByText('回程：北京-深圳').waitFor()
  await flights.top.getByRole('button', { name: '预订' }).first().click()
  // The picker has no ticks: both travellers are passed on, separated by a comma.
  await isSearchFilledIn(flights.top, 'P1005,P1010')
  // The way home can be searched by itself.
  await flights.top.getByRole('tab', { name: '单程' }).click()
  await flights.top.getByRole('button', { name: '互换出发和抵达城市' }).click()
  await flights.top.getByRole('button', { name: '出发城市 北京' }).waitFor()

  const { top } = await openPhone({ as: '13800000005', at: `${picker}Train` })
  await top.getByRole('button', { name: '预订' }).click()
  // Compared as a whole, unlike the flight search: any further parameter, such as a token, makes
  // it fail. The journey's number may be any text. Polling is needed because the page changes some
  // time after the tap.
  await expect
    .poll(() => shownPage(top))
    .toEqual({
      path: '/moduleTrain/pages/train/index/index',
      requestNoteID: '61001',
      journeyID: expect.any(String),
      personCodes: 'P1005,P1010',
    })
})
