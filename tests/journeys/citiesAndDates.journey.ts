/*
 * Tries the two pickers of the flight search, cities and dates, by their dialogs and then by what
 * the form shows. Choices are read back from the form's buttons, whose names carry the chosen
 * value. The last test takes the network away from a picker and gives it back, to see that the
 * form survives.
 */
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { chooseCity } from '~tests/searchFlights'

const traveller = { as: '13800000001', at: '/pages/flights/index/index' }

test('a city is found by its initials or its name, offered again the next time, and swapped', async () => {
  const { top } = await openPhone(traveller)
  const cities = top.getByRole('dialog', { name: '城市列表' })
  const recent = cities.getByRole('region', { name: '最近使用' })

  await top.getByRole('button', { name: '出发城市' }).click()
  await cities.getByRole('region', { name: '热门城市' }).getByRole('button', { name: '深圳' }).waitFor()
  await cities.getByRole('textbox').fill('bj')
  const beijing = cities.getByRole('button', { name: '所有机场,北京,中国' })
  // Typing in small letters marks the capitals, in two places of the entry. The list is filtered
  // after the input, hence the polling.
  await expect.poll(() => beijing.locator('mark').allInnerTexts()).toEqual(['BJ', 'BJ'])
  await cities.getByRole('textbox').fill('北京')
  await expect.poll(() => beijing.locator('mark').allInnerTexts()).toEqual(['北京'])
  await beijing.click()
  await chooseCity(top, '抵达城市', '成都')

  await top.getByRole('button', { name: '互换出发和抵达城市' }).click()
  await top.getByRole('button', { name: '抵达城市 北京' }).waitFor()
  await top.getByRole('button', { name: '出发城市 成都' }).click()
  // The latest choice stands first. Swapping the fields is no choice and leaves this order alone.
  await expect.poll(() => recent.getByRole('listitem').allInnerTexts()).toEqual(['成都', '北京'])
})

test('one day, then there and back over the holidays; a range that is given up changes nothing', async () => {
  // The fixed time makes the 21st yesterday, which cannot be chosen, and brings the holidays
  // within reach.
  const { top } = await openPhone({ ...traveller, time: '2026-09-22 10:00:00' })
  // Matches by the shape of a date, so it still finds the button after another day was chosen.
  const dates = top.getByRole('button', { name: /^\d{4}-\d\d-\d\d/ })
  const day = (calendar: string, name: string) =>
    top.getByRole('dialog', { name: calendar }).getByRole('button', { name })

  await dates.click()
  expect(await day('选择日期', '2026年9月21日').isDisabled()).toBe(true)
  await day('选择日期', '2026年9月25日 周五 中秋节').click()
  await dates.getByText('2026-09-25 周五').waitFor()

  await top.getByRole('tab', { name: '往返' }).click()
  await dates.click()
  // The second half of a double tap chooses no way back on the same day.
  await day('请选择去程时间', '2026年10月1日 周四 国庆节').dblclick()
  expect(await day('请选择返程时间', '2026年9月30日').isDisabled()).toBe(true)
  await day('请选择返程时间', '2026年10月10日 周六 班').click()
  const both = /2026-10-01 周四\s*2026-10-10 周六/
  await expect.poll(() => dates.innerText()).toMatch(both)

  // The new day out is given up with the dialog: the form takes both days together, once the way
  // back is chosen.
  await dates.click()
  await day('请选择去程时间', '2026年10月5日').click()
  await day('请选择返程时间', '关闭').click()
  expect(await dates.innerText()).toMatch(both)
})

test('a popup whose code cannot be fetched leaves the form as it is, and comes with the network', async () => {
  const { page, top } = await openPhone(traveller)
  await top.getByRole('tab', { name: '往返' }).click()
  // Blocked after the form has loaded, so it hits the code that the popup fetches when it is
  // opened.
  await page.route('**/*.js', (script) => script.abort())
  await top.getByRole('button', { name: '出发城市' }).click()
  const cities = top.getByRole('dialog', { name: '城市列表' })
  await cities.getByText('网络不给力').waitFor()
  await page.unrouteAll()
  await cities.getByRole('button', { name: '重新加载' }).click()
  await cities.getByRole('button', { name: '深圳', exact: true }).click()
  await top.getByRole('button', { name: '出发城市 深圳' }).waitFor()
  // The tab chosen before the failure is still selected, so trying again did not reset the form.
  await top.getByRole('tab', { name: '往返', selected: true }).waitFor()
})
