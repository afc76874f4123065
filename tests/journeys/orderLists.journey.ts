/*
 * Follows orders and trips from their lists to the single order and back: paging, filtering,
 * paying, cancelling, and what the travel desk may do with a colleague's order. The helpers find
 * the cards, read their order numbers and fill in the filter. They do not wait for a new list, so
 * the tests wait for a row or poll before they count. The back key of the simulated phone is part
 * of several journeys, since a list has to be right again after a detail page has changed an
 * order.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { inStatus, seededOrder } from '~tests/seededOrder'
import { button, home } from '~tests/steps'
import { today } from '~tests/today'

const myOrders = '/packageAccount/pages/myOrder/myOrder'
const orderQuery = 'QelApi.Tundral.QelSalesOrderByConditionGet'

/**
 * Other list items can share the page, so an order's card is known by its button for viewing the
 * order.
 */
const cardsOf = (top: FrameLocator) => top.getByRole('listitem').filter({ hasText: '查看订单' })
/**
 * Takes what follows the full-width colon: "订单号：A17" gives "A17". The numbers come in the order of
 * the cards, which lets a position in one list be used in the other.
 */
const numbersOf = async (top: FrameLocator) =>
  (await top.getByRole('button', { name: /^订单编?号：/ }).allTextContents()).map((text) => text.split('：')[1] ?? '')

/**
 * Returns once the filter is confirmed, not once the list has changed, so callers have to poll for
 * the result.
 */
async function filterBy(top: FrameLocator, label: string, text: string) {
  await top.getByRole('button', { name: /^筛选/ }).click()
  await top.getByRole('textbox', { name: label }).fill(text)
  await top.getByRole('button', { name: '确定' }).click()
}

test('employees page through their orders, find an unpaid one by its number, read what it costs and pay', async () => {
  const { page, top, backend } = await openPhone({ as: '13800000001', at: home })
  await top.getByRole('navigation').last().getByRole('button', { name: '订单' }).click()
  await top.getByRole('heading', { name: '我的订单' }).waitFor()
  const cards = cardsOf(top)
  // Positions count from 0, so this waits for the tenth card, the end of the first page.
  await cards.nth(9).waitFor()

  // A page that fails takes no row away, and is not skipped.
  await backend('fault', { method: orderQuery, times: 1, message: '订单服务维护中' })
  await top.getByRole('button', { name: '点击加载更多' }).click()
  await top.getByText('订单服务维护中').waitFor()
  expect(await cards.count()).toBe(10)
  await top.getByRole('button', { name: '重试' }).click()
  await cards.nth(19).waitFor()
  const numbers = await numbersOf(top)
  // Twenty different numbers show that the retry brought the second page. Had it brought the first
  // page again, the set would hold only 10.
  expect(new Set(numbers).size).toBe(20)

  // The position of the unpaid card among the texts picks its number. With no such card findIndex
  // gives -1, `numbers[-1]` is undefined, and the comparison after the filter fails.
  const unpaid = numbers[(await cards.allTextContents()).findIndex((text) => /机票待付款/.test(text))] ?? ''
  await filterBy(top, '订单号', unpaid)
  await expect.poll(() => numbersOf(top)).toEqual([unpaid])
  expect(await top.getByRole('button', { name: '点击加载更多' }).count()).toBe(0)

  await button(top, '查看订单').click()
  await top.getByRole('heading', { name: '待付款', exact: true }).waitFor()
  await top.getByText(/请在\d+分钟内完成支付/).waitFor()
  // Accepts 20:00 to 29:59 minutes left, so the test does not depend on how fast it got here.
  expect(await top.getByRole('timer').textContent()).toMatch(/^00:2\d:\d\d$/)

  // Seeded amounts are in hundredths: 123400 becomes 1234, the figure that the bill and the pay
  // button show.
  const total = (seededOrder('13800000001', '北京-深圳', inStatus(3)).lines[0]?.amount ?? 0) / 100
  await button(top, '订单金额明细').click()
  const sheet = top.getByRole('dialog', { name: '订单金额明细' })
  await sheet.getByText('机建/燃油').waitFor()
  const amounts = await sheet.getByRole('definition').allTextContents()
  // Drops the currency sign and splits off the first amount, the adult's total. From ￥1200, ￥1150
  // and ￥50 come adult 1200 and parts [1150, 50].
  const [adult, ...parts] = amounts.map((text) => Number.parseFloat(text.slice(1)))
  // Both the stated total and the sum of its parts must equal the seeded amount. Without a start
  // value `reduce` throws on an empty list, so a bill without parts fails as well.
  expect([adult, parts.reduce((sum, part) => sum + part)]).toEqual([total, total])
  await sheet.getByRole('button', { name: '关闭' }).click()

  await button(top, `立即支付 ￥${total}`).click()
  await button(top, '确认支付').click()
  await top.getByText('正在为您出票，请稍候。').waitFor()
  // Waiting for the new status first gives the two counts of 0 below their meaning; read earlier,
  // they would describe the page before the payment.
  await top.getByRole('heading', { name: /^(已付款|出票中)$/ }).waitFor()
  expect(await top.getByRole('timer').count()).toBe(0)
  expect(await top.getByRole('button', { name: /支付/ }).count()).toBe(0)
  // The ticket is not issued at once. Moving the backend's clock ahead brings that within the
  // longer wait on the next line.
  await backend('clock', { forward: 60 })
  await top.getByRole('heading', { name: '已出票' }).waitFor({ timeout: 25_000 })
  await top.getByText(/^票号: \d+-\d+$/).waitFor()

  // The back key does not lead to the bill.
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('heading', { name: '我的订单' }).waitFor()
}, 90_000)

test('an order is paid from its card', async () => {
  // The test above pays the same seeded order, so both can pass only if a newly opened phone
  // starts from unchanged data.
  const { page, top } = await openPhone({ as: '13800000001', at: `${myOrders}?orderType=3` })
  // The button is sought within the unpaid card, so that no other card's button is pressed.
  await button(cardsOf(top).filter({ hasText: /机票待付款/ }), '现在支付').click()
  await button(top, '确认支付').click()
  await top.getByText(`订单号：${seededOrder('13800000001', '北京-深圳', inStatus(3)).number}`).waitFor()
  await top.getByRole('heading', { name: /^(已付款|出票中|已出票)$/ }).waitFor()
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('heading', { name: '我的订单' }).waitFor()
})

test('an order that is cancelled on its own page is grey in the list that led there', async () => {
  const { page, top } = await openPhone({ as: '13800000001', at: `${myOrders}?orderType=2` })
  // A locator is looked up anew at each use. After the return this is again whatever card stands
  // first, so the cancelled order must have kept its place.
  const card = cardsOf(top).first()
  await card.getByText('待审批').waitFor()
  await button(card, '查看订单').click()
  await button(top, '取消订单').click()
  await button(top.getByRole('dialog'), '确定').click()
  await top.getByRole('heading', { name: '已取消' }).waitFor()
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('heading', { name: '我的订单' }).waitFor()
  const status = card.getByText('已取消')
  // Computed colours come back in the rgb() form, so the expected grey is written that way and not
  // as a hex value.
  expect(await status.evaluate((text) => getComputedStyle(text).color)).toBe('rgb(97, 110, 126)')
})

test('travellers read their trips on a time line, look at the stops of a train and open a past trip', async () => {
  const { page, top } = await openPhone({ as: '13800000001', at: home })
  await top.getByRole('navigation').last().getByRole('button', { name: '行程' }).click()
  await top.getByRole('heading', { name: '我的行程', level: 1 }).waitFor()
  const cards = top.getByRole('listitem')
  await cards.nth(9).waitFor()
  const days = await top.getByRole('heading', { name: /^\d\d月\d\d日$/ }).allTextContents()
  // The time line of coming trips begins with tomorrow, reckoned from the same `today` as the
  // tests use elsewhere.
  expect(days[0]).toBe(today.add(1, 'day').format('MM月DD日'))
  // No day has two headings, and having fewer days than cards means that at least one day groups
  // several trips.
  expect(new Set(days).size).toBe(days.length)
  expect(days.length).toBeLessThan(await cards.count())
  // There is no car trip ahead. The button for it appears later, under the past trips, which shows
  // that the kinds offered follow the tab.
  expect(await top.getByRole('button', { name: '用车' }).count()).toBe(0)

  await top.getByRole('button', { name: '火车票' }).click()
  await expect.poll(() => cards.count()).toBe(1)
  await top.getByRole('button', { name: '经停信息' }).click()
  await top.getByRole('dialog').getByText('广州南').first().waitFor()
  // The button for the stops lies on a card that itself opens the order. Its click must not reach
  // the card as well.
  expect(await top.getByText('订单详情').count()).toBe(0)
  await page.getByRole('button', { name: '返回键' }).click()

  await top.getByRole('tab', { name: '已出行' }).click()
  await top.getByRole('button', { name: '用车' }).waitFor()
  await top.getByRole('button', { name: '选择时间' }).click()
  await top.getByRole('combobox', { name: '季度' }).selectOption('本年到现在')
  await top.getByRole('button', { name: '确定' }).click()
  // The quick choice has to become real dates: the first of January of this year up to today.
  await top.getByText(`${today.format('YYYY')}-01-01 至 ${today.format('YYYY-MM-DD')}`).waitFor()
  // The whole card answers, also where the large dates stand.
  await top.getByText('离店').click({ force: true })
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
})

test("the travel desk reads the orders of its departments, but cannot pay or cancel a colleague's", async () => {
  const { top } = await openPhone({ as: '13800000003', at: home })
  await top.getByRole('navigation').last().getByRole('button', { name: '我的' }).click()
  await top.getByRole('button', { name: '公司订单' }).click()
  await cardsOf(top).nth(9).waitFor()
  await top.getByRole('button', { name: '筛选' }).click()
  await top.getByRole('button', { name: '部门名称 全部部门' }).click()
  const departments = top.getByRole('dialog', { name: '部门名称' })
  await departments.getByText('华南销售部').click()
  await top.getByRole('textbox', { name: '下单人' }).fill('周砚青')
  await top.getByRole('button', { name: '支付类型 全部' }).click()
  await top.getByText('现付').click()
  await top.getByRole('button', { name: '确定' }).click()
  // This text marks the end of the list, so the filtered result is complete before cards and
  // buttons are counted.
  await top.getByText('数据已加载完').waitFor()

  const unpaid = cardsOf(top).filter({ hasText: /机票待付款/ })
  await unpaid.waitFor()
  // The unpaid card is already drawn, so a count of 0 means that payment is not offered, not that
  // the list is still empty.
  expect(await top.getByRole('button', { name: '现在支付' }).count()).toBe(0)
  await unpaid.getByRole('button', { name: '查看订单' }).click()
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
  // The status has to be there before the buttons are counted, or the check would pass on a page
  // still loading.
  await top.getByRole('heading', { name: '待付款' }).waitFor()
  expect(await top.getByRole('button', { name: /支付|取消/ }).count()).toBe(0)
})
