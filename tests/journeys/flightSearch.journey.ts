/*
 * Follows a flight search from its start to the list, once as a free business trip and once under
 * an application. The first test leaves and returns to see what the search page has kept; the
 * second lets the application fill in the search and then checks how far it binds the user.
 */
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { searchFlights, travelDay } from '~tests/searchFlights'
import { home } from '~tests/steps'

test('from the home page to the flights of a business trip; the search is there again on the next visit', async () => {
  const { page, top } = await openPhone({ as: '13800000001', at: home })
  await top.getByRole('button', { name: '机票', exact: true }).click()
  // A tap on what is chosen already changes nothing.
  await top.getByRole('tab', { name: '因公出行' }).click()
  await searchFlights(top, '上海', '北京')
  await top
    .getByText(/您正在为周砚青进行差旅预订/)
    .first()
    .waitFor()

  // One step back leaves the list and the next the search page, so the tap below is a new visit.
  await page.getByRole('button', { name: '返回键' }).click()
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('button', { name: '机票', exact: true }).click()
  await top.getByRole('button', { name: `单程 上海-北京 ${travelDay.format('M.D')}` }).waitFor()
  await top.getByRole('button', { name: '出发城市 上海' }).waitFor()
})

test('who travels only under an application is led to its journeys and days', async () => {
  const { top } = await openPhone({ as: '13800000005', at: '/pages/flights/index/index' })
  await top.getByRole('button', { name: '因公出行' }).click()
  await top.getByRole('dialog', { name: '请选择您的出差申请单' }).getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '出差申请单' }).click()
  const notes = top.getByRole('dialog', { name: '请选择出差申请单' })
  await notes.getByRole('button', { name: '61001' }).click()
  await notes.getByRole('button', { name: '确定' }).click()
  await top.getByText('行程1：深圳-北京(往返)').waitFor()
  await top.getByRole('checkbox').last().click()
  await top.getByRole('button', { name: '预订' }).click()

  // The city comes from the journey of the application and cannot be changed.
  expect(await top.getByRole('button', { name: '出发城市 深圳' }).isDisabled()).toBe(true)
  await top.getByRole('button', { name: /^\d{4}-\d\d-\d\d/ }).click()
  const calendar = top.getByRole('dialog', { name: /选择去程/ })
  // Days outside the application are shown but disabled, so few of the buttons can be tapped.
  expect(await calendar.getByRole('button', { disabled: false, name: /年/ }).count()).toBeLessThan(30)
  await calendar.getByRole('button', { name: '关闭' }).click()
  await top.getByRole('button', { name: '因公出行' }).click()
  await top.getByRole('heading', { name: /深圳.*北京/ }).waitFor()
})
