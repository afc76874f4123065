/*
 * Drives the flight list as a user would, from a filled-in search to the rows, and checks order,
 * paging, filters, changes of day, failures and prices with tax. The tests open a phone at the
 * search page, search, and then read the rows back as text. Faults are set on the backend between
 * two steps, so their place in the sequence decides which request they meet.
 */
import type { FrameLocator, Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { chooseCity, searchEnds, searchFlights, travelDay } from '~tests/searchFlights'

const at = '/pages/flights/index/index'
const as = '13800000001'

/** What stands at the top of each row, such as the price or the time. */
const column = async (top: FrameLocator, pattern: RegExp): Promise<number[]> =>
  (await top.getByRole('listitem').allInnerTexts()).map((text) => Number(pattern.exec(text)?.[1]?.replace(':', '')))
/**
 * Sorts a copy. Sorting in place would also change the list it is compared with, and the
 * comparison could not fail.
 */
const rising = (values: number[]) => values.toSorted((one, other) => one - other)

test('the flights of a day: by price, by time, filtered, and page by page', async () => {
  const { top, page } = await openPhone({ as, at })
  await searchFlights(top, '上海', '北京')
  await searchEnds(top)
  const rows = top.getByRole('listitem')
  await expect.poll(() => rows.count()).toBe(20)
  const prices = await column(top, /¥(\d+)/)
  expect(prices).toEqual(rising(prices))

  await top.getByRole('button', { name: '从晚到早' }).click()
  await top.getByRole('button', { name: '从早到晚', pressed: true }).waitFor()
  // "07:35" is read as 735, so below 800 means a departure before eight. The poll waits until the
  // new order has replaced that by price.
  await expect.poll(async () => (await column(top, /(\d\d:\d\d)/))[0]).toBeLessThan(800)
  // Users who fling the list to its very end read on where they were, not below the new flights.
  await rows.last().evaluate(() => scrollTo(0, document.body.scrollHeight))
  await expect.poll(() => rows.count()).toBeGreaterThan(20)
  // Row 19 ends the first page. Had the view stayed at the bottom, it would have been pushed up
  // out of sight.
  expect(await rows.nth(19).evaluate((row) => row.getBoundingClientRect().top)).toBeGreaterThan(300)
  const times = await column(top, /(\d\d:\d\d)/)
  expect(times).toEqual(rising(times))

  await top.getByRole('button', { name: '筛选' }).click()
  await top.getByRole('checkbox', { name: /凌晨/ }).first().check()
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByText('没有符合筛选条件的航班').waitFor()
  await top.getByRole('button', { name: '清除筛选' }).click()
  // Clearing the filter starts again with the first page.
  await expect.poll(() => rows.count()).toBe(20)
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('button', { name: '抵达城市 北京' }).waitFor()
})

test('another day while the search runs: every flight is of that day', async () => {
  const { top, backend } = await openPhone({ as, at })
  await searchFlights(top, '上海', '北京')
  // Set once the first search has been sent off, so that the days below are tapped while answers
  // are still held back.
  await backend('fault', {
    method: 'QelApi.AirTickets.SimpleAir.GetSegments',
    kind: 'slow',
    milliseconds: 1500,
    times: 2,
  })
  const next = travelDay.add(1, 'day')
  await top.getByRole('button', { name: next.format('MM.DD') }).click()
  await top.getByRole('button', { name: travelDay.add(2, 'day').format('MM.DD') }).click()
  await top.getByRole('button', { name: next.format('MM.DD') }).click()
  await top.getByRole('listitem').filter({ hasText: '机型' }).first().getByRole('button').click()
  await top.getByText(next.format('MM月-DD日')).waitFor()
})

test('no flight between neighbours, no network', async () => {
  const { top, backend, page } = await openPhone({ as, at })
  await searchFlights(top, '北京', '天津')
  await top.getByText('当前航班暂无数据，请您更换目的地或日期重试').waitFor()
  await top
    .getByText(/服务客户数/)
    .first()
    .waitFor()

  await page.getByRole('button', { name: '返回键' }).click()
  await backend('fault', { method: 'QelApi.AirTickets.SimpleAir.Search', kind: 'offline' })
  await chooseCity(top, '抵达城市', '广州')
  await top.getByRole('button', { name: '因公出行' }).click()
  await top.getByText('网络异常，请稍后重试').waitFor()
  // Without a description the fault is lifted, and the reload can succeed.
  await backend('fault')
  await top.getByRole('button', { name: '重新加载' }).click()
  await top.getByRole('listitem').filter({ hasText: '机型' }).first().waitFor()
})

test('a trip abroad unfolds its flights and changes; the price says whether taxes are in it', async () => {
  const { top } = await openPhone({ as, at })
  await searchFlights(top, '上海', '纽约')
  await searchEnds(top)
  const trip = top.getByRole('listitem').filter({ hasText: '转1次' }).first()
  await trip.getByRole('button').click()
  await trip.getByText(/中间停留\d+h\d+m/).waitFor()
  // One change means two flights, and both name their carrier.
  expect(await trip.getByText('实际承运方').count()).toBe(2)
  // The button that takes the flight comes into sight by itself, clear of the bar.
  const topOf = async (box: Locator) => (await box.boundingBox())?.y ?? Number.NaN
  const bar = await topOf(top.getByRole('button', { name: '筛选' }))
  // A box that is not there gives NaN, which is below nothing, so the poll goes on.
  await expect.poll(() => topOf(trip.getByText(/^选择/))).toBeLessThan(bar - 30)

  const read = async (flight: Locator) => (await flight.innerText()).replaceAll(/\s/g, '')
  // "¥3200税费¥450…XY583机型" gives 3200, 450 and XY583; with tax, the row of XY583 must then show
  // ¥3650.
  const [, price, tax, number = '?'] =
    /¥(\d+)税费¥(\d+).*?([A-Z\d]{2}\d+)机型/.exec(await read(top.getByRole('listitem').first())) ?? []
  await top.getByRole('button', { name: '不含税价' }).click()
  // Without the exact match, the old label 不含税价 would do as well, since it contains the new one.
  await top.getByRole('button', { name: '含税价', exact: true }).waitFor()
  const taxed = top.getByRole('listitem').filter({ hasText: number })
  await expect.poll(() => read(taxed)).toContain(`¥${Number(price) + Number(tax)}`)
})
