/*
 * Plays car rides through the phone's pages and checks what they show against the order that the
 * backend holds. A test opens a phone as one user, chooses a destination and calls a car; the ride
 * then moves on because the test steps it or puts the backend's clock forward. Two keys come back
 * from the call: the order is read by its id, while the driver's steps go by the pnr. Pages are
 * awaited by their visible texts before the order is read, so that both sides speak of the same
 * moment.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { readOrder } from '~tests/book'
import { callCar, chooseDestination, openOlderPage, typePlace } from '~tests/callCar'
import { openPhone, type Phone } from '~tests/phone'
import { address, button, home, queryOf, tap } from '~tests/steps'

/**
 * The token test compares the whole address with this, so it has to stay without a query.
 */
const at = '/packageCar/pages/index/index'
/** The company pays this employee's rides up to 100 yuan a day; one ride is still to be paid. */
const employee = '13800000001'
/** The company pays up to 200 yuan for a ride of this manager, and no ride may cost more. */
const manager = '13800000002'

/**
 * The name filter keeps other checkboxes of the region out. The locator is looked up anew at each
 * use, so first() can mean another offer after the list has changed.
 */
const offers = (top: FrameLocator, name: string) =>
  top.getByRole('region', { name }).getByRole('checkbox', { name: /预估/ })

/**
 * The steps are awaited one by one, so that each finds the ride as the one before left it. The
 * ride is named by its pnr, not by the order's id.
 */
async function step({ backend }: Phone, ride: string, count = 1): Promise<void> {
  for (let done = 0; done < count; done++) await backend('step', { number: ride })
}

/**
 * Takes the amount as the page writes it, without a currency sign, and returns once the order's
 * details are open, so a caller may read the paid order right afterwards.
 */
async function payAtTheCentre(top: FrameLocator, amount: string): Promise<void> {
  await top.getByRole('dialog').getByRole('button', { name: '立即支付' }).click()
  // Exact, because ¥10 would otherwise be found in ¥100 as well.
  await top.getByText(`¥${amount}`, { exact: true }).waitFor()
  await tap(top, '确认支付')
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
}

test('from the home page to a called car: the order holds the two offers that were ticked', async () => {
  const phone = await openPhone({ as: manager, at: home })
  const { top } = phone
  await tap(top, '用车')
  // The start, the traveller and the way to pay are filled in before the test has touched any of
  // them.
  await button(top, /^在\s*人民广场.+上车/).waitFor()
  await button(top, '林疏桐').waitFor()
  await button(top, '月结').waitFor()
  await chooseDestination(top, '虹桥国际机场')
  await top.getByText(/全程[\d.]+公里，预计需要\d+分钟/).waitFor()
  // Playwright takes an element with an empty box for hidden, which a drawn line can have, so
  // being in the page is enough here.
  await top.locator('polyline').waitFor({ state: 'attached' })
  await top.getByText('已选择1种车型').waitFor()
  expect(await offers(top, '优选出行').first().isChecked()).toBe(true)

  await offers(top, '优选出行').nth(1).click()
  // The offer that was ticked first stands once more under its own class.
  await offers(top, '经济型').first().click()
  // The count is of offers, not of ticks: one was ticked beforehand and two more boxes are
  // clicked, yet it says 2, since one offer is met twice.
  await top.getByText('已选择2种车型').waitFor()
  // The prices stay strings, to be compared as they are written: "31.5 ~ 48" gives "31.5" and
  // "48". Without a match both are undefined, and the next wait for them fails.
  const [, lowest, highest] = /([\d.]+) ~ ([\d.]+)/.exec(await top.getByText(/ ~ /).innerText()) ?? []

  const { id } = await callCar(top)
  await top.getByText(`预估${lowest}~${highest}元`).waitFor()
  const [line] = (await readOrder(phone, id)).lines
  // The order of the list counts too: the cheaper offer comes first.
  expect(line?.car?.offers.map(({ UnitPrice }) => String(UnitPrice))).toEqual([lowest, highest])
  // This limit is in whole yuan, unlike the amounts of the order's lines, which are in cents.
  expect(line?.posted).toMatchObject({ PaymentMethodID: 5, PublicAmount: 200 })

  // Back on the car home page the ride is offered again.
  await tap(top, '返回')
  await tap(top, '立即前往')
  await button(top, '取消订单').waitFor()
  // The same id shows that the page has gone back to the ride already called and has not started
  // another.
  expect((await queryOf(top)).id).toBe(id)
})

test('an unpaid ride stops the next; a ride is followed to its end, and the traveller pays the own part', async () => {
  const phone = await openPhone({ as: employee, at })
  const { top } = phone
  await chooseDestination(top, '浦东国际机场')
  // The reminder comes as soon as a destination is chosen, so the old ride has to be paid before a
  // new one can be estimated.
  await top.getByText('系统检测到您有未支付的订单').waitFor()
  await tap(top, '确定')
  // The parent holds the sign and the number together; cutting off the first character turns ￥68.5
  // into 68.5, which is what the payment helper expects.
  await payAtTheCentre(top, (await top.getByText('￥').locator('..').innerText()).slice(1))

  // Runs inside the frame and changes nothing but the hash, so the app moves to the car page
  // without being loaded again. The first argument is the body element, which is not needed.
  await top.locator('body').evaluate((_, address) => location.replace(`#${address}`), at)
  await chooseDestination(top, '浦东国际机场')
  await top.getByText('还剩100.00元 超标开启混付').first().waitFor()
  const { id, pnr } = await callCar(top)
  await step(phone, pnr)
  await top.getByText('司机正在赶来').waitFor()
  await top.getByText(/^粤B\d+$/).waitFor()
  await button(top, '联系司机').waitFor()
  await top.getByText(/距离起点 [\d.]+公里/).waitFor()
  // A handle keeps this very element, where a locator would search again and also accept a marker
  // that was drawn anew.
  const car = await top.locator('img[src$="redcar.png"]').elementHandle()

  // The clock counts in seconds and brings the driver to the start without a step.
  await phone.backend('clock', { forward: 35 })
  await top.getByText('司机已经到达您的出发地').waitFor()
  await step(phone, pnr)
  await top.getByText('车辆行驶中').waitFor()
  await top.getByText(/全程[\d.]+公里，预计到达时间 \d\d:\d\d/).waitFor()
  // count() does not wait, so it has to follow the texts that show the ride under way.
  expect(await button(top, '取消订单').count()).toBe(0)
  // The marker seen before the driver arrived is still in the page: it was moved, not replaced.
  // Had there been none, the result would be undefined and fail.
  expect(await car?.evaluate((marker) => marker.isConnected)).toBe(true)

  await phone.backend('clock', { forward: 70 })
  await top.getByText('行程已结束').waitFor()
  await tap(top, '费用明细')
  await top.getByText('起步价').waitFor()
  await tap(top, '立即支付')
  const fare = (await readOrder(phone, id)).lines[0]?.amount ?? 0
  const sheet = top.getByRole('dialog', { name: '选择支付方式' })
  // The fare is in cents and the company bears 100 yuan of it: a fare of 13650 leaves 36.5 for the
  // traveller. The ride has to cost more than 100 yuan for this to make sense.
  const ownPart = String((fare - 100_00) / 100)
  await sheet.getByText(`￥${ownPart}`).waitFor()
  // Taking the company's tick away puts the whole fare on the traveller, 136.5 in the same
  // example, and the order must then show no share of the company.
  await sheet.getByRole('checkbox', { name: /企业支付/ }).click()
  await sheet.getByText(`￥${fare / 100}`).waitFor()
  await payAtTheCentre(top, String(fare / 100))
  expect(await address(top)).toContain(`/packageAccount/pages/orderDetail/orderDetail?orderID=${id}`)
  expect((await readOrder(phone, id)).lines[0]).toMatchObject({ paid: fare, companyShare: 0 })
}, 120_000)

test('a change of mind while the driver waits costs a fee, which is named first', async () => {
  const phone = await openPhone({ as: manager, at })
  const { top } = phone
  await chooseDestination(top, '虹桥国际机场')
  const { id, pnr } = await callCar(top)
  await step(phone, pnr)
  await phone.backend('clock', { forward: 35 })
  await top.getByText('司机已经到达您的出发地').waitFor()
  // The first round declines at the last question, the second agrees. The status read at the head
  // of the second round proves that declining left the ride as it was.
  for (const choice of ['不取消', '确认取消']) {
    expect((await readOrder(phone, id)).lines[0]?.status).toBe(23)
    await tap(top, '取消订单')
    await tap(top, '确定')
    await top.getByText('订单取消手续费用为10元,是否确认取消').waitFor()
    await tap(top, choice)
  }
  await top.getByText('取消成功').waitFor()
  await tap(top, '再来一单')
  await button(top, '选择目的地').waitFor()
  // The fee of 10 yuan takes the place of the fare as the amount of the line, in cents.
  expect((await readOrder(phone, id)).lines[0]?.amount).toBe(10_00)
})

// The first column only completes the title; the supplier decides how the call fails, and the last
// column is the button offered then.
test.each([
  ['no driver takes the ride', '青禾快车', '重新呼叫'],
  ['the price has changed', '云栈用车', '重新叫车'],
])('where %s, the same ride is estimated again', async (_, supplier, again) => {
  const { top, backend } = await openPhone({ as: manager, at })
  await chooseDestination(top, '虹桥国际机场')
  // Takes away the tick that was set beforehand, so that the supplier of this row is the one that
  // is called.
  await offers(top, '优选出行').first().click()
  await top.getByRole('checkbox', { name: supplier }).first().click()
  await tap(top, '立即呼叫')
  // The clock may move only after the call has led on, or the ten seconds could pass before there
  // is a ride.
  await top.getByRole('main', { name: '用车' }).waitFor({ state: 'attached' })
  await backend('clock', { forward: 10 })
  await tap(top, again)
  await top.getByText('已选择1种车型').waitFor()
  await button(top, /人民广场.*已选择合适上车点/).waitFor()
  await button(top, /虹桥国际机场.*全程/).waitFor()
})

test('an offer above a final limit is marked and refused, whoever pays', async () => {
  const { page, top } = await openPhone({ as: manager, at })
  await chooseDestination(top, '浦东国际机场')
  await top.getByRole('tab', { name: '舒适型' }).click()
  expect(await top.getByRole('tab', { name: '商务型' }).count()).toBe(0)
  // Found by its mark, so this locator has no match once the marks are gone; after the change of
  // payment the offer is looked up by its class instead.
  const dear = top.getByRole('checkbox', { name: /\[超标\]/ }).last()
  await dear.click()
  await top.getByText('费用超标不能预订').waitFor()
  expect(await dear.isChecked()).toBe(false)

  // Paying oneself removes the marks and lets the offer be ticked, but the limit of 200 yuan for
  // one ride still holds and is enforced at the call.
  await tap(top, '月结')
  await tap(top, '现付')
  await tap(top, '确定')
  await offers(top, '舒适型').last().click()
  await top.getByText('已选择2种车型').waitFor()
  expect(await top.getByText('[超标]').count()).toBe(0)
  await tap(top, '立即呼叫')
  await top.getByText('单次打车上限为200元,请取消超过上限的车型').waitFor()

  // The back key leads to the search, which goes no further without a traveller.
  await page.getByRole('button', { name: '返回键' }).click()
  await button(top, '查看车型和价格').waitFor()
  await tap(top, '林疏桐')
  await top.getByRole('dialog').getByRole('checkbox').first().waitFor()
  // Confirmed without a box being ticked, which leaves the search without a traveller.
  await top.getByRole('dialog').getByRole('button', { name: /^确/ }).click()
  await tap(top, /浦东国际机场/)
  await top.getByText('请先选择员工').waitFor()
})

test('a ride under an application carries it, also the next one after a cancellation', async () => {
  const phone = await openPhone({ as: '13800000005', at: '/packageA/pages/business/detail/detail?id=61001' })
  const { top } = phone
  const sheet = top.getByRole('dialog')
  await top.getByRole('button', { name: '用车' }).first().click()
  // all() returns what is there at once, without waiting. Unless the first box is awaited, the
  // list could be empty and nobody would be ticked.
  for (const traveller of await sheet
    .getByRole('checkbox')
    .first()
    .waitFor()
    .then(() => sheet.getByRole('checkbox').all()))
    await traveller.click()
  await sheet.getByRole('listitem').getByRole('button', { name: '用车' }).click()
  const chosen = await top.getByText(/已选择出差申请单：/).innerText()
  // Two names joined by a comma are the two travellers; the button is disabled because the
  // application settles who rides.
  expect(await button(top, /^[^,\s]+,[^,\s]+$/).isDisabled()).toBe(true)

  await chooseDestination(top, '虹桥国际机场')
  const { id } = await callCar(top)
  const order = await readOrder(phone, id)
  expect(order.travellers.map(({ code }) => code)).toEqual(['P1005', 'P1010'])
  expect(order).toMatchObject({ application: chosen.split('：')[1], payingCompany: 'C01' })

  // No driver has been sent on yet, so one confirmation is enough and no fee is named.
  await tap(top, '取消订单')
  await tap(top, '确定')
  await tap(top, '再来一单')
  await top.getByText(chosen).waitFor()
  expect(await queryOf(top)).toMatchObject({ requestNoteID: '61001', personCodes: 'P1005,P1010' })
})

test('without a position and without a map the start is typed, and the ride is called and followed', async () => {
  const phone = await openPhone({ as: manager, at: home })
  const { page, top } = phone
  // Has to be in place before the car page is opened, or the map could already have been loaded.
  await page.route('**/sites/map/**', (route) => route.abort())
  await page.getByLabel('位置').selectOption('无法定位')
  await tap(top, '用车')
  await top.getByText('实时定位失败,获取定位可能不太准').waitFor()
  await tap(top, /附近上车点/)
  await tap(top, '切换城市')
  await top.getByPlaceholder('请输入城市进行搜索').fill('上海')
  await top.getByRole('dialog', { name: '选择城市' }).getByRole('button', { name: '上海' }).click()
  await typePlace(top, '人民广场地铁站')
  await chooseDestination(top, '虹桥国际机场')
  const { pnr } = await callCar(top)
  await top.getByText('上海-人民广场地铁站').waitFor()
  await step(phone, pnr)
  await top.getByText('司机正在赶来').waitFor()
})

test('another application hands its user over with a token; a refused one leaves whoever was signed in', async () => {
  const entry = '/packageCar/pages/middle/index?token='
  const refused = await openPhone({ as: manager, at: `${entry}nobody` })
  await button(refused.top, '林疏桐').waitFor()
  const token = await refused.page.evaluate(() => JSON.parse(localStorage.getItem('QELACCOUNTTOKEN') ?? ''))
  // Opened without a user of its own, so whoever is shown must have come with the token.
  const { top } = await openPhone({ at: entry + token, beside: refused })
  await button(top, '林疏桐').waitFor()
  // The address has lost the entry page and its token.
  expect(await address(top)).toBe(at)
})

test('the older pages hand a saved ride on from the wait to its bill, which has to be paid', async () => {
  const phone = await openPhone({ as: manager, at })
  const { top } = phone
  // With this payment the ride ends in a bill for the traveller, which the last steps wait for.
  await tap(top, '月结')
  await tap(top, '现付')
  await tap(top, '确定')
  await chooseDestination(top, '虹桥国际机场')
  const { id, pnr } = await callCar(top)
  await openOlderPage(phone, 'waitCar', { id, pnr })
  await top.getByText('正在预约1种车型').waitFor()
  await step(phone, pnr)
  await top.getByText(/距离你约[\d.]+(公里|米)/).waitFor()
  await phone.backend('clock', { forward: 80 })
  await top.getByText(/距离终点.+预计行驶\d+分钟/).waitFor()
  await phone.backend('clock', { forward: 70 })
  await tap(top, '马上支付')
  await top.getByRole('dialog', { name: '选择支付方式' }).waitFor()
}, 120_000)
