/*
 * Books flights from the home page to the stored order and compares the two: amounts, travellers,
 * approvals, shared costs and changes. A trip is searched, flights and fares are chosen, the form
 * is filled in, and the amount shown there is handed on to the submission, whose order is then
 * examined. Pages speak in yuan and orders in cents, hence the factor of 100. Some expectations
 * are worked out with the functions of the backend itself, so the tests need no fixed flights. The
 * later tests hold up or drop requests on their way, to see that an order is made once.
 */
import type { Dayjs } from 'dayjs'
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { amount, confirm, readOrder } from '~tests/book'
import { agreeToTerms, beginChange, submitFlights } from '~tests/bookFlights'
import { endPatience, loseAnswer, openPhone, type Phone } from '~tests/phone'
import { chooseCity, searchEnds } from '~tests/searchFlights'
import { home, popup, reads, tap } from '~tests/steps'
import { today } from '~tests/today'
import { momentOf } from '../../src/services/core/values/dates'
import { lowestPrice } from '../../standin/backend/offers/fares'
import { cheaperFlights } from '../../standin/backend/offers/flightPolicy'
import { directJourneys } from '../../standin/backend/offers/journeys'
import { type City, findCity } from '../../standin/backend/offers/places'

/**
 * The 15th exists in every month, and the ways back three or five days later still fall into the
 * same month.
 */
const inTwoMonths = today.add(2, 'month').date(15)

/**
 * One day makes a single trip, two make a return. Without a search it is a business trip, and
 * without colleagues the user travels alone.
 */
interface Trip {
  from: string
  to: string
  /** The day of the flight there, and maybe that of the flight back. */
  days: Dayjs[]
  search?: '因公出行' | '因私出行'
  /** Who travels in the user's place. */
  colleagues?: string[]
}

/** From the home page to the flights. */
async function findFlights(
  top: FrameLocator,
  { from, to, days, search = '因公出行', colleagues }: Trip,
): Promise<void> {
  await top.getByRole('button', { name: '机票', exact: true }).click()
  // Comes before the days are chosen, because the tab decides whether the calendar asks for one
  // day or two.
  if (days.length > 1) await top.getByRole('tab', { name: '往返' }).click()
  await chooseCity(top, '出发城市', from)
  await chooseCity(top, '抵达城市', to)
  await top
    .getByRole('button', { name: /^\d{4}-\d\d-\d\d/ })
    .first()
    .click()
  // The days are clicked in the order of travel. The name has no leading zeros, as in 2026年9月5日,
  // and matches although the calendar adds the weekday or a holiday behind it.
  for (const day of days)
    await top
      .getByRole('dialog')
      .getByRole('button', { name: day.format('YYYY年M月D日') })
      .click()
  // Colleagues take precedence over booking for oneself. On a private trip nobody is chosen here;
  // the booking form asks for the travellers later.
  if (colleagues) {
    await top.getByText('选择员工').click()
    const people = top.getByRole('dialog', { name: '选择员工' })
    for (const name of colleagues) await people.getByRole('checkbox', { name: new RegExp(name) }).click()
    await people.getByRole('button', { name: '确定' }).click()
  } else if (search === '因公出行') await top.getByText('为自己预订').click()
  await top.getByRole('button', { name: search }).click()
  await top.getByRole('heading', { name: new RegExp(`${from}.*${to}`) }).waitFor()
  // Callers may pick from the list at once, as it no longer grows.
  await searchEnds(top)
}

/** The number of the cheapest flight of a day that is dearer than another which leaves at about the same time. */
function dearFlight(from: string, to: string, day: Dayjs): string {
  // Prices are asked for the present moment, the same for each flight, so that sorting and
  // comparing rest on the same values.
  const now = momentOf(today.format('YYYY-MM-DD HH:mm'))
  const flights = directJourneys(findCity(from) as City, findCity(to) as City, day.format('YYYY-MM-DD'))
  // Takes the cheapest journey that breaks the rule of 120 minutes. With 500 at 9:00, 520 at 15:00
  // and 560 at 10:00, the first two have nothing cheaper near them, so the third is found. The
  // brackets take the first flight of that journey, or nothing if no journey breaks the rule.
  const [found] =
    flights
      .toSorted((one, other) => lowestPrice(one, now) - lowestPrice(other, now))
      .find((one) => cheaperFlights({ TimeLowTicket: 120 }, one, lowestPrice(one, now), flights, now).breaches[0]) ?? []
  // If nothing was found this becomes a name that no flight has, and the test fails when it looks
  // for it in the list.
  return `${found?.airline}${found?.number}`
}

/** From the page of a new order, whose tickets are issued meanwhile, to the search for other flights. */
async function changeNewOrder({ top, backend }: Phone, number: string): Promise<void> {
  // The backend moves first, so that the details already know the issued tickets when they open
  // and can offer the change.
  await backend('step', { number, status: 11 })
  await tap(top, '查看订单详情')
  await beginChange(top)
}

test('a domestic flight on business: each page and the order have the same amount, and so has its change', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top } = phone
  await findFlights(top, { from: '上海', to: '北京', days: [inTwoMonths] })
  await top.getByRole('listitem').first().click()
  await top.getByRole('tab', { name: /经济舱/ }).waitFor()
  await top.getByRole('tab', { name: /公务\/头等舱/ }).waitFor()
  await top.getByRole('button', { name: '预订' }).first().click()

  await top.getByRole('heading', { name: '填写资料' }).waitFor()
  // The cover adds to the amount and becomes a second line of the order, behind the flight.
  await top.getByRole('button', { name: /^标准保障/ }).click()
  const shown = await confirm(top)
  await top.getByRole('button', { name: '提交' }).click()
  // The first press comes before the terms were agreed to, so it is answered by this dialog.
  await top.getByRole('dialog', { name: '请阅读并同意条款' }).getByRole('button', { name: '确定' }).click()
  const order = await submitFlights(phone, shown)
  expect(order.lines.map(({ category }) => category)).toEqual([8, 4])

  await changeNewOrder(phone, order.number)
  await top.getByRole('button', { name: '因公出行' }).click()
  await top.getByRole('listitem').nth(1).click()
  // The button has one of two names here; the pattern is anchored so that longer names do not
  // match.
  await top
    .getByRole('button', { name: /^(预订|改签)$/ })
    .first()
    .click()
  const charge = await amount(top, '改签费用')
  await top.getByText('旧', { exact: true }).waitFor()
  await agreeToTerms(top)
  await top.getByRole('button', { name: '提交' }).click()
  await top.getByRole('heading', { name: '改签申请提交成功' }).waitFor()
  const { lines } = await readOrder(phone, order.number)
  expect(charge).toBeGreaterThan(0)
  // The first two lines are those of the original order. What is left has to be the change alone:
  // a charge of 320 on the form is 32000 in the line, and it refers back to the flight it
  // replaces.
  expect(lines.slice(2)).toMatchObject([{ kind: 2, amount: charge * 100, follows: order.lines[0]?.guid }])
})

test('a return trip against the policy asks for a reason, and waits for those who approve it', async () => {
  const phone = await openPhone({ as: '13800000001', at: home })
  const { top } = phone
  const stay = top.getByRole('button', { name: '任性，继续预订' })
  await findFlights(top, { from: '上海', to: '北京', days: [inTwoMonths, inTwoMonths.add(3, 'day')] })
  // The keys are the headings of the two legs, and the values the flights to take there. The
  // backend is asked by city codes, while the search form above takes names.
  const dear = {
    第1程: dearFlight('SHA', 'BJS', inTwoMonths),
    第2程: dearFlight('BJS', 'SHA', inTwoMonths.add(3, 'day')),
  }
  for (const [leg, hasText] of Object.entries(dear)) {
    await top.getByRole('heading', { name: leg }).waitFor()
    await searchEnds(top)
    // A connection could contain the same flight number, so journeys with a change of planes are
    // left out.
    await top.getByRole('listitem').filter({ hasText, hasNotText: '转' }).first().click()
    await top.getByText('您所选的航班已违背：航班价格前后120分钟内是最低价').waitFor()
    await stay.click()
    // The fares of this flight do not ask the user again.
    await top.getByRole('button', { name: '预订' }).nth(1).click()
  }

  await top.getByRole('heading', { name: '填写资料' }).waitFor()
  await top.getByRole('button', { name: '您所选的航班已违背差旅政策' }).waitFor()
  await top.getByRole('button', { name: /违背原因/ }).click()
  // An own reason is opened but left empty, and the form must not go on with it.
  await top.getByRole('button', { name: '自定义' }).click()
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByText('新增原因为必填项').first().waitFor()
  await top.getByRole('button', { name: /违背原因/ }).click()
  await top.getByRole('button', { name: '会议时间紧急', exact: true }).click()
  const shown = await confirm(top)
  // The level of approval is announced on the page before the order exists.
  await top.getByText('1级审批').waitFor()
  // An order that is made without an answer gets its approvers all the same.
  await loseAnswer(phone, 'QelApi.Tundral.SalesOrderAddAutoFlow')
  const order = await submitFlights(phone, shown)
  expect(order.levels.map(({ approvers }) => approvers.length)).toEqual([1, 1])
  // The reason was entered once and has to stand on the lines of both flights.
  expect(order.lines.map(({ breach }) => breach?.reason)).toEqual(['会议时间紧急', '会议时间紧急'])
})

test('under an approved application its cities, days, reason and cost centre are settled', async () => {
  const phone = await openPhone({ as: '13800000005', at: home })
  const { top } = phone
  // Starting from the application, the test chooses neither cities nor days; it merely confirms
  // the search and takes the first flight for each leg.
  await top.getByRole('button', { name: '订机票' }).first().click()
  await top.getByRole('checkbox').first().click()
  await top.getByRole('dialog').getByRole('button', { name: '预订' }).click()
  await top.getByRole('button', { name: '因公出行' }).click()
  for (const leg of ['第1程', '第2程']) {
    await top.getByRole('heading', { name: leg }).waitFor()
    await top.getByRole('listitem').first().click()
    await top.getByRole('button', { name: '预订' }).first().click()
  }
  await top.getByRole('heading', { name: '填写资料' }).waitFor()
  // The reason was typed nowhere in this test; it comes from the application.
  await top.getByText('北京客户项目验收').waitFor()
  const shown = await confirm(top)
  const order = await submitFlights(phone, shown)
  expect(order.application).toMatch(/61001$/)
})

test('a private trip is ordered once, whatever is pressed meanwhile, and paid as it was shown', async () => {
  const phone = await openPhone({ as: '13800000004', at: home })
  const { top } = phone
  await findFlights(top, { from: '上海', to: '北京', days: [inTwoMonths], search: '因私出行' })
  await top.getByRole('listitem').nth(8).click()
  await top.getByRole('button', { name: '预订' }).first().click()
  // Nobody was chosen during the private search, so the form stops here and asks who flies.
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('dialog', { name: '请选择乘机人' }).getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '添加非员工旅客' }).click()
  await top.getByRole('checkbox', { name: /许明澈/ }).click()
  await top.getByRole('button', { name: '确定' }).click()
  const shown = await amount(top)
  expect(shown).toBeGreaterThan(0)
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('heading', { name: '确认资料' }).waitFor()
  // The back key is pressed while the order is on its way.
  await phone.page.route('**/api/v2', async (route) => {
    // The method stands at the front of the body, which is enough to tell the order from other
    // calls.
    if (route.request().postData()?.startsWith('method=QelApi.Tundral.SalesOrderAddAutoFlow'))
      await phone.page.getByRole('button', { name: '返回键' }).click()
    await route.continue()
  })
  const order = await submitFlights(phone, shown)
  // One line proves that pressing back did not lead to a second order, and the trip is marked as
  // private.
  expect(order.lines.map(({ payment, isPublic }) => [payment.settlement, isPublic])).toEqual([[11, false]])

  // Twenty seconds pass, for the backend and for the page.
  await phone.backend('clock', { forward: 20 })
  await endPatience(phone)
  await top.getByRole('button', { name: '去支付' }).click()
  await top.getByRole('button', { name: '确认支付' }).click()
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
  // The amount first shown in yuan is what was paid in cents.
  expect(await phone.backend('read', { number: order.number })).toMatchObject({ lines: [{ paid: shown * 100 }] })
  // Nothing leads back to the button that orders.
  await phone.page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('heading', { name: '我的订单' }).waitFor()
})

test('somebody from outside the company comes along, a child may not', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top } = phone
  await findFlights(top, { from: '上海', to: '北京', days: [inTwoMonths] })
  await top.getByRole('listitem').first().click()
  await top.getByRole('button', { name: '预订' }).first().click()
  await top.getByRole('button', { name: '添加非员工旅客' }).click()
  for (const name of [/孟小满/, /方以宁/]) await top.getByRole('checkbox', { name }).click()
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '下一步' }).click()
  // The message names the permitted ages and comes when the user tries to go on, not when the
  // traveller is added.
  await top
    .getByRole('dialog', { name: /贵公司允许预订的年龄段为：16-70岁/ })
    .getByRole('button')
    .click()
  await top.getByRole('button', { name: '移除' }).first().click()
  const shown = await confirm(top)
  const order = await submitFlights(phone, shown)
  // The user is still the first traveller, followed by the one guest who was not removed.
  expect(order.travellers.map(({ name }) => name)).toEqual(['苏晚晴', '方以宁'])
})

test('documents, shared costs and coupons: what was entered is what is ordered', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top } = phone
  await findFlights(top, { from: '上海', to: '北京', days: [inTwoMonths] })
  await top.getByRole('listitem').first().click()
  await top.getByRole('button', { name: '预订' }).first().click()

  await top.getByRole('button', { name: '添加非员工旅客' }).click()
  const list = popup(top, '选择乘机人')
  // People without a fitting document are listed all the same, with a note on what is missing.
  await list.getByRole('checkbox', { name: /海阔.*没有符合行程的证件信息，请添加/ }).waitFor()
  await list.getByRole('checkbox', { name: /方以宁/ }).click()
  await list.getByRole('button', { name: '新增乘机人' }).click()
  const form = popup(top, '编辑旅客')
  await form.getByLabel('姓名').fill('王小雨')
  await form.getByLabel('手机号码').fill('13812345678')
  // This number has 17 digits, one too few, and is refused with the length that is needed.
  await form.getByLabel('证件号码').fill('11010519900310002')
  await form.getByRole('button', { name: '提交' }).click()
  await form.getByText('身份证号码位数要求在18位').waitFor()
  await form.getByLabel('证件号码').fill('110105199003100028')
  // The birthday is not typed: the form takes it from the seventh to the fourteenth digit of the
  // number, 19900310.
  await form.getByRole('button', { name: /出生日期.*1990-03-10/ }).waitFor()
  await form.getByRole('button', { name: '提交' }).click()
  // The search narrows the list, but the traveller ticked before it stays chosen, as the order
  // shows in the end.
  await list.getByPlaceholder('请输入关键字进行搜索').fill('小雨')
  await list.getByRole('checkbox', { name: /王小雨/ }).click()
  await list.getByRole('button', { name: '确定' }).click()
  // The page shows the first six and the last four digits and hides those between them.
  await top.getByText('身份证：110105********0028').waitFor()

  const full = await amount(top)
  await top.getByRole('button', { name: /现金券/ }).click()
  const coupons = popup(top, '现金券')
  await coupons.getByRole('checkbox', { name: '50元现金券' }).click()
  // The code brings the second coupon, which can be ticked only after it was activated.
  await coupons.getByPlaceholder('输入10位数券码激活现金券').fill('CASH246810')
  await coupons.getByRole('button', { name: '激活现金券' }).click()
  await popup(top, '激活成功').getByRole('button', { name: '确定' }).click()
  await coupons.getByRole('checkbox', { name: '88元现金券' }).click()
  await coupons.getByRole('button', { name: '确定' }).click()
  // The two coupons take off 50 + 88 = 138. The form reckons anew after the dialog closes, hence
  // the polling.
  await expect.poll(() => amount(top)).toBe(full - 138)

  await top.getByRole('button', { name: '分摊到多个成本中心' }).click()
  const share = popup(top, '分摊')
  await share.getByLabel('承担比例').first().fill('33.33')
  // The last share takes what the first leaves: 66.67 percent beside 33.33.
  await share.getByRole('button', { name: '填充余额' }).last().click()
  await share
    .getByRole('button', { name: /成本中心/ })
    .last()
    .click()
  await popup(top, '成本中心').getByPlaceholder('查找成本中心').fill('华东')
  await popup(top, '成本中心').getByRole('button', { name: '华东销售费用' }).click()
  await share.getByRole('button', { name: '确定' }).click()

  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('heading', { name: '确认资料' }).waitFor()
  const order = await submitFlights(phone, full - 138)
  expect(order.travellers.map(({ name }) => name)).toEqual(['苏晚晴', '方以宁', '王小雨'])
  expect(order.coupons.map((coupon) => coupon.amount)).toEqual([50_00, 88_00])
  expect(order.costShares.map(({ centre }) => centre)).toContain('华东销售费用')
  // Not a cent may be lost to rounding. If 1500 yuan remain after the coupons, 33.33 percent is
  // 499.95, the rest is 1000.05, and together they are 150000 cents again.
  expect(order.costShares.reduce((sum, each) => sum + each.amount, 0)).toBe((full - 138) * 100)
})

test('two colleagues abroad and back: one fare, a missing passport, luggage and a seat, one order; its change', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top } = phone
  const days = [inTwoMonths, inTwoMonths.add(5, 'day')]
  // The user books but does not fly, so the travellers of the order are the two colleagues alone.
  await findFlights(top, { from: '上海', to: '东京', days, colleagues: ['林疏桐', '陈屹川'] })
  for (const leg of ['去程', '回程']) {
    await top.getByRole('heading', { name: leg }).waitFor()
    await searchEnds(top)
    // The locator is looked up again for the second click, after the first has opened the entry
    // with its choices.
    const flight = top.getByRole('listitem').filter({ hasText: '税费' }).first()
    await flight.getByRole('button').click()
    await flight.getByRole('button', { name: /选择/ }).click()
  }
  await top.getByRole('button', { name: '预订', exact: true }).first().click()

  await top.getByText('没有符合行程的证件信息，请添加').waitFor()
  // The missing passport does not keep the form from opening, but it stops the user from going on.
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('dialog', { name: '请完善乘机人信息' }).getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '编辑旅客' }).last().click()
  await top.getByLabel('证件号码').fill('E12345678')
  await top.getByRole('button', { name: /有效期/ }).click()
  // Three years after the year of the flights, so the passport is valid throughout the trip.
  await top.getByLabel('年', { exact: true }).selectOption(String(inTwoMonths.year() + 3))
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '提交' }).click()
  // Read after the passport is complete, so that a difference from the later amount comes from the
  // extras alone.
  const before = await amount(top)

  await top.getByRole('button', { name: /附加服务/ }).click()
  const extras = top.getByRole('dialog', { name: '附加服务' })
  await extras.getByRole('checkbox').first().click()
  const legs = top.getByRole('dialog', { name: '选择飞行航段' })
  await legs.getByRole('checkbox', { name: '全选' }).click()
  await legs.getByRole('button', { name: '确定选择' }).click()
  await extras.getByRole('button', { name: '去选座' }).first().click()
  const seats = top.getByRole('dialog', { name: '选座服务' })
  // Seats that are taken have another name; the pattern accepts one such as "C12 可选".
  await seats
    .getByRole('button', { name: /^[A-Z]\d+ 可选$/ })
    .first()
    .click()
  // The dialogs lie on top of each other: the seats are confirmed first, and then the extras as a
  // whole.
  await seats.getByRole('button', { name: '确定' }).click()
  await extras.getByRole('button', { name: '确定' }).click()
  const shown = await amount(top)
  expect(shown).toBeGreaterThan(before)
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('heading', { name: '确认资料' }).waitFor()
  const order = await submitFlights(phone, shown)
  // One line for both travellers, who are named by their places in the order's list: 0 and 1.
  expect(order.lines.map(({ travellers }) => travellers)).toEqual([[0, 1]])
  expect(order.travellers.map(({ name }) => name)).toEqual(['LIN/SHUTONG', 'CHEN/YICHUAN'])

  // Their tickets are changed leg by leg, at the charge that the fare names.
  await changeNewOrder(phone, order.number)
  await top.getByText('为LIN/SHUTONG、CHEN/YICHUAN改签').waitFor()
  await top.getByRole('button', { name: '因公出行' }).click()
  // Without "as const" the heading and the pattern would share one type, and neither could be used
  // where a string is needed. The airports are swapped on the way back, which tells the flights of
  // the two legs apart.
  for (const [leg, airport] of [
    ['去程', /浦东.*实际承运方.*成田/],
    ['回程', /成田.*实际承运方.*浦东/],
  ] as const) {
    await top.getByRole('heading', { name: leg }).waitFor()
    const flight = top.getByRole('listitem').filter({ hasText: '机型' }).first()
    await flight.getByRole('button').click()
    await flight.getByRole('button', { name: airport }).waitFor()
    await flight.getByRole('button', { name: /选择/ }).click()
  }
  const fare = top.getByRole('listitem').filter({ hasText: '改签费' }).last()
  // The number may stand apart from its sign. If there is none, the charge is NaN and fails the
  // comparison below.
  const charge = Number(/¥\s*(\d+)/.exec(await fare.innerText())?.[1])
  await fare.getByRole('button', { name: '预订', exact: true }).click()
  expect(charge).toBeGreaterThan(0)
  // The form has to name the same charge as the fare did, for both travellers and both legs.
  expect(await amount(top, '改签费用')).toBe(charge)
})

test('an order whose answer never comes is not forgotten by a reload, nor made twice', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { page, top, backend } = phone
  await findFlights(top, { from: '上海', to: '北京', days: [inTwoMonths] })
  await top.getByRole('listitem').first().click()
  await top.getByRole('button', { name: '预订' }).first().click()
  await top.getByRole('button', { name: '下一步' }).click()
  // While this is set, the page cannot learn whether its order exists. It is still off at first,
  // so that the lookups before the submission get through.
  let isCutOff = false
  await page.route('**/api/v2', async (route) => {
    const asked = route.request().postData() ?? ''
    // Looking for the order fails as well, so the page is left in doubt.
    if (isCutOff && asked.startsWith('method=QelApi.Tundral.QelSalesOrderByConditionGet')) return route.abort()
    if (!asked.startsWith('method=QelApi.Tundral.SalesOrderAddAutoFlow')) return route.continue()
    // The request does reach the backend and the order is made; it is the answer that is dropped.
    // The switch is set before that, so the page's first lookup afterwards is already cut off.
    await route.fetch()
    isCutOff = true
    await route.abort()
  })
  // Presses the button without waiting for an order, because here the answer does not come.
  const send = async () => {
    await agreeToTerms(top)
    await top.getByRole('button', { name: '提交' }).click()
  }
  await send()
  await reads(top, '正在确认结果...')
  await endPatience(phone)
  await top.getByRole('dialog', { name: /订单可能已经生成/ }).waitFor()
  // The reload clears what the page had in memory, so the warning that follows must rest on
  // something kept beyond it.
  await top.locator('body').evaluate(() => location.reload())
  const doubt = top.getByRole('dialog', { name: '上一次提交可能已经成功' })
  await doubt.getByRole('button', { name: '确定' }).click()
  // Lookups get through again before the second attempt, which can now find the order that was
  // made and report it without sending another.
  isCutOff = false
  await send()
  await top
    .getByRole('dialog', { name: /^上一次提交已生成订单27\d+，没有重复下单/ })
    .getByRole('button', { name: '确定' })
    .click()
  await top.getByRole('heading', { name: '订单提交成功' }).waitFor()
  // The order was asked for twice, and the backend has nothing to object to.
  expect(await backend('suspicions')).toEqual([])
})
