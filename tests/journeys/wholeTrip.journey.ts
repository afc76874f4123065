/*
 * Plays one business trip from end to end, with a single backend behind the traveller's phone and
 * those of the approvers. Each booking starts from the application's card on the home page and
 * ends there again, so the helpers can follow one another. They answer `Booked` records, and the
 * amounts shown to the traveller at booking are the measure for the order list, the messages and
 * the budget at the end. The backend's clock is moved forward where a ride, a change or a refund
 * needs time.
 */
import type { Dayjs } from 'dayjs'
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { choose, chooseDay } from '~tests/apply'
import { amount, confirm, submit } from '~tests/book'
import { agreeToTerms, beginChange, submitFlights } from '~tests/bookFlights'
import { openForm, submitTrain } from '~tests/bookTrains'
import { callCar, chooseDestination, typePlace } from '~tests/callCar'
import { openPhone, type Phone } from '~tests/phone'
import { searchEnds } from '~tests/searchFlights'
import { bookRate, findHotels, openHotel, unfold } from '~tests/searchHotels'
import { chooseTrainDay } from '~tests/searchTrains'
import { answer, arrives, button, home, popup, reads, tap } from '~tests/steps'
import { today } from '~tests/today'
import { sum } from '../../src/services/core/values/money'

const traveller = '13800000005'
/**
 * The order counts: the approvals are given one after the other, in this sequence.
 */
const approvers = ['13800000010', '13800000009']
const purpose = '华东客户现场支持'
const budget = 8000

/** An order, with the amount that the traveller was shown and the words by which it stands among the trips. */
interface Booked {
  number: string
  shown: number
  name: string
}

const rows = (top: FrameLocator, hasText: string | RegExp) => top.getByRole('listitem').filter({ hasText })
/**
 * Gives NaN when the pattern finds nothing, so a comparison with an amount then fails.
 */
const figure = (text: string, pattern: RegExp) => Number(pattern.exec(text)?.[1])

/** Airlines, hotels, railway and drivers do their part meanwhile. */
const timePasses = ({ backend }: Phone, seconds: number) => backend('clock', { forward: seconds })

/** Answers the number of the application. */
async function apply({ top }: Phone): Promise<string> {
  // The first journey, the flight, is there from the start; the others are added. Each one's
  // fields are filled before the next is added, since names such as 出发城市 occur in more than one.
  async function addJourney(type: string) {
    await tap(top, '添加行程')
    await choose(top, '申请类型', type)
  }
  await tap(top, '出差申请')
  await top.getByLabel('出差事由').fill(purpose)
  await chooseDay(top, '开始时间', today)
  // Three days cover the whole plan: the flight today, its change to tomorrow and the train on the
  // day after.
  await chooseDay(top, '结束时间', today.add(2, 'day'))
  await choose(top, '成本中心', '华东销售费用')
  await top.getByLabel('预算金额').fill(String(budget))
  await choose(top, '出发城市', '深圳')
  await choose(top, '到达城市', '上海')
  await addJourney('酒店')
  await choose(top, '入住城市', '上海')
  await addJourney('火车票')
  await choose(top, '出发城市', '上海')
  await choose(top, '到达城市', '杭州')
  await addJourney('用车')
  await tap(top, /出发地/)
  await typePlace(top, '人民广场地铁站')
  await tap(top, /目的地/)
  await typePlace(top, '虹桥国际机场')
  await tap(top, '提交')
  await reads(top, '审核(审核中)')
  const [number = ''] = /RN\d+/.exec(await top.getByText('出差申请单：').innerText()) ?? []
  return number
}

/** An older application waits for the approver too: the home page tells of the new one. */
async function approve(as: string, beside: Phone, application: string): Promise<void> {
  const { top } = await openPhone({ as, beside, at: home })
  await reads(top, '出差申请单待您审批，旅客：陈若溪')
  await tap(top, '待我审批')
  // Makes sure that the application opened is the new one before it is approved.
  expect(await top.getByText('出差申请单：').innerText()).toContain(application)
  await tap(top, '通过')
  await answer(top, '审批通过')
  await reads(top, '我 审核通过')
}

/** From the application's card on the home page to the search for its journey of that kind. */
async function searchUnderApplication(top: FrameLocator, kind: string): Promise<void> {
  await tap(top.locator('section').filter({ hasText: purpose }), kind)
  // The button inside the popup reads 用车 for a car and 预订 for the other kinds.
  await tap(popup(top, kind).getByRole('listitem'), /^(预订|用车)$/)
}

/** From the search: takes the cheapest flight of a day, and answers its number. */
async function takeFlight(top: FrameLocator, day: Dayjs): Promise<string> {
  await tap(top, /^\d{4}-\d\d-\d\d/)
  await top
    .getByRole('dialog')
    .getByRole('button', { name: day.format('YYYY年M月D日') })
    .click()
  await tap(top, '因公出行')
  // The first row may be read only when the search has ended, as later results could still take
  // its place.
  await searchEnds(top)
  const flight = rows(top, '机型').first()
  // Two characters for the airline, the second a letter, then three or four digits: both MU5101
  // and 9C8888 fit.
  const [number = ''] = /[A-Z\d][A-Z]\d{3,4}/.exec(await flight.innerText()) ?? []
  await flight.click()
  await button(top, '预订').first().click()
  return number
}

async function bookFlight(phone: Phone): Promise<Booked> {
  const { top } = phone
  await searchUnderApplication(top, '订机票')
  const name = await takeFlight(top, today)
  const shown = await confirm(top)
  const { number } = await submitFlights(phone, shown)
  // The next booking looks for the application's card, which stands on the home page.
  await tap(top, '返回首页')
  return { number, shown, name }
}

async function bookHotel(phone: Phone): Promise<Booked> {
  const { top } = phone
  const name = '路筱精选酒店（上海徐家汇店）'
  await searchUnderApplication(top, '订酒店')
  await findHotels(top)
  await openHotel(top, name)
  await bookRate(await unfold(top, '高级大床房'))
  const shown = await confirm(top)
  const { number } = await submit(phone, shown)
  await tap(top, '返回首页')
  return { number, shown, name }
}

async function bookTrain(phone: Phone): Promise<Booked> {
  const { top } = phone
  await searchUnderApplication(top, '订火车票')
  await chooseTrainDay(top, today.add(2, 'day'))
  await tap(top, '搜索')
  await openForm(top, /二等座: 有/)
  const shown = await confirm(top)
  const { number } = await submitTrain(phone, 'ticket-issue')
  // The order alone does not issue the ticket; it has to be asked for before leaving.
  await tap(top, '立即出票')
  await arrives(top, '出票中')
  await tap(top, '返回')
  await tap(top, '主页')
  // The train is found among the trips by its station of arrival.
  return { number, shown, name: '杭州东' }
}

/** A ride is called at an estimate; what it costs is shown when it ends. */
async function takeCar(phone: Phone): Promise<Booked> {
  const { top } = phone
  await searchUnderApplication(top, '用车')
  await chooseDestination(top, '虹桥国际机场')
  const { id } = await callCar(top)
  // Five minutes on the backend's clock are enough for the ride to end.
  await timePasses(phone, 300)
  await arrives(top, '行程已结束')
  // The sign and the figure are separate elements, so the text is read from their parent.
  const shown = figure(await top.getByText('￥').locator('..').innerText(), /([\d.]+)/)
  await tap(top, '返回')
  await reads(top, '已选择出差申请单')
  // The way home leads back through the search, and the popup opened at the start has to be closed
  // on it.
  await tap(top, '返回')
  await tap(popup(top, '用车'), '关闭')
  await tap(top, '返回')
  return { number: id, shown, name: '人民广场地铁站' }
}

/** Each order stands in the shown list with its amount. */
async function areListed(top: FrameLocator, orders: Booked[]): Promise<void> {
  // The order's number is passed as the message, so a failure tells which order is wrong.
  for (const { number, shown } of orders)
    expect(figure(await rows(top, `订单编号：${number}`).innerText(), /合计：\s*¥\s*([\d.]+)/), number).toBe(shown)
}

/** From "我的订单". Answers the order with its new flight and its new total. */
async function changeFlight(phone: Phone, { number, shown }: Booked): Promise<Booked> {
  const { top } = phone
  await tap(rows(top, number), '查看订单')
  await beginChange(top)
  const name = await takeFlight(top, today.add(1, 'day'))
  const charge = await amount(top, '改签费用')
  await agreeToTerms(top)
  await tap(top, '提交')
  await arrives(top, '改签申请提交成功')
  await tap(top, '返回首页')
  // The number of the order stays, while its total grows by the charge: 800 with a charge of 120
  // becomes 920.
  return { number, shown: sum([shown, charge]), name }
}

/** From "我的订单", and back. */
async function refundTrain({ top }: Phone, { number }: Booked): Promise<void> {
  await tap(rows(top, number), '查看订单')
  await tap(top, '退票')
  await top.getByRole('checkbox', { name: '陈若溪' }).click()
  await tap(top, '立即退票')
  await answer(top, '确定为陈若溪办理')
  await reads(top, '退票申请已提交')
  // Ends on the order list, where `changeFlight` has to begin.
  await tap(top, '返回')
}

test('a whole trip: applied for, approved twice, booked, changed and partly given back', async () => {
  const phone = await openPhone({ as: traveller, at: home })
  const { top, backend } = phone
  const application = await apply(phone)
  for (const approver of approvers) await approve(approver, phone, application)
  await tap(top, '返回')

  const flight = await bookFlight(phone)
  const hotel = await bookHotel(phone)
  const train = await bookTrain(phone)
  const car = await takeCar(phone)

  await tap(top, '行程')
  for (const { name } of [flight, hotel, train]) await rows(top, name).waitFor()
  // The ride is over, so it stands under the past trips and not beside the other three.
  await top.getByRole('tab', { name: '已出行' }).click()
  await rows(top, car.name).waitFor()
  await tap(top, '订单')
  await areListed(top, [flight, hotel, train, car])

  // The refund comes first because it returns to the order list; the change ends on the home page.
  await refundTrain(phone, train)
  const changed = await changeFlight(phone, flight)
  await timePasses(phone, 60)
  await tap(top, '行程')
  await rows(top, changed.name).waitFor()
  // `count` does not wait, so this comes after the changed flight has appeared. By then the old
  // flight and the returned train must both be gone.
  for (const { name } of [flight, train]) expect(await rows(top, name).count(), name).toBe(0)

  await tap(top, /消息$/)
  for (const { number } of [flight, hotel, train, car]) await reads(top, `您的订单${number}已提交`)
  // Two messages share the title 出票成功, so the order's number has to tell them apart.
  for (const [title, { number }] of [
    ['出票成功', flight],
    ['酒店预订成功', hotel],
    ['出票成功', train],
    ['改签成功', flight],
  ] as const)
    await rows(top, title).filter({ hasText: number }).waitFor()
  await reads(top, `本次用车费用${car.shown}元`)
  const refund = figure(await rows(top, `您的订单${train.number}退款`).innerText(), /退款([\d.]+)元/)
  // Something is paid back, but less than the price, as part of it is kept.
  expect(refund).toBeGreaterThan(0)
  expect(refund).toBeLessThan(train.shown)

  await rows(top, `${application}已审批通过`).click()
  const orders = [changed, hotel, train, car]
  // The train counts at its full price and its refund is then taken off. Orders of 1000, 500, 200
  // and 50 with a refund of 150 make 1600 spent and leave 6400 of the budget.
  const spent = sum([...orders.map(({ shown }) => shown), -refund])
  await reads(top, `${budget}元，已使用${spent}元，可用${sum([budget, -spent])}元`)
  await tap(top, '订单')
  // The flight is now listed with its charge, while the train keeps its first amount in spite of
  // the refund.
  await areListed(top, orders)
  // Neither the change nor the refund may add an order of its own.
  expect(await rows(top, '订单编号').count()).toBe(4)
  await reads(rows(top, flight.number), '改签完成')
  await reads(rows(top, train.number), '退款完成')
  expect(await backend('suspicions')).toEqual([])
}, 300_000)
