/*
 * Drives the train search in a browser as a user would, and checks what the search hands over when
 * a seat is taken. Most of the tests end by reading the search record that the app keeps in local
 * storage, since the booking page works from it. They reach that point by different ways: a direct
 * train, a journey with a change, an approved application, a ticket change, a reservation before
 * the sale. Failures, delays and the clock are set through the backend handle that comes with the
 * phone. A fault must be in place before the tap that sends its request.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import type { SalesOrder } from '~/services/methods/orders'
import type { Trade } from '~/services/methods/trade'
import type { TrainSearchFilter } from '~/services/trains/trainBooking'
import { confirm, costOf } from '~tests/book'
import { submitTrain } from '~tests/bookTrains'
import { openPhone, type Phone } from '~tests/phone'
import { buySeat, chooseTrainDay, searchTrains, trainRows, trainSearch } from '~tests/searchTrains'
import { address, button, home } from '~tests/steps'
import { today } from '~tests/today'

/**
 * Role names match as substrings by default. With `exact`, a region whose name merely contains the
 * class or the way of buying is not taken for it.
 */
const seat = (top: FrameLocator, name: string) => top.getByRole('region', { name, exact: true })
/**
 * The calendar has to be open already, as the search is limited to the dialog. The name matches as
 * a substring, so a day whose button carries more text, such as 预约, is found as well.
 */
const calendarDay = (top: FrameLocator, days: number) =>
  top.getByRole('dialog').getByRole('button', { name: today.add(days, 'day').format('YYYY年M月D日') })
/**
 * Days in the strip are written like 03.07, without a year, and stand in the navigation bar, so no
 * dialog has to be open.
 */
const stripDay = (top: FrameLocator, days: number) =>
  top.getByRole('navigation').getByRole('button', { name: today.add(days, 'day').format('MM.DD') })
/**
 * The format in which a day stands both on the search button and in the record handed over.
 */
const day = (days: number) => today.add(days, 'day').format('YYYY-MM-DD')

/** What the page of this name is given, once it has opened. */
async function handedTo(top: FrameLocator, page = 'train-booking'): Promise<TrainSearchFilter> {
  // The address is awaited first: read any earlier, the storage could still hold what a previous
  // page left there.
  await expect.poll(() => address(top)).toContain(page)
  const text = await top.locator('body').evaluate(() => JSON.parse(localStorage['cacheStore/_SEARCHPARAMRS']))
  // The text is JSON within JSON. The first parse, in the browser, yields a string; this second
  // one yields the wrapper whose `value` is the filter.
  return JSON.parse(text).value
}

test('a direct train, from typed stations to the record of its booking', async () => {
  const { top, page } = await openPhone({ as: '13800000001', at: home })
  // The back and reload keys belong to the phone around the app, so they are sought in the outer
  // page and not in the frame `top`.
  const phone = page.locator('body')
  await top.getByRole('button', { name: '火车票' }).first().click()
  const picker = top.getByRole('dialog')
  await button(top, /^出发城市/).click()
  await picker.getByRole('textbox').fill('bj')
  await picker.getByRole('button', { name: '北京南', exact: true }).click()
  await button(top, /^到达城市/).click()
  // The station chosen a moment ago for the departure must already stand in the history when the
  // picker opens for the arrival.
  await picker.getByRole('region', { name: '历史记录' }).getByText('北京南').waitFor()
  await picker.getByRole('textbox').fill('南京市')
  await picker.getByRole('button', { name: '南京南', exact: true }).click()
  await chooseTrainDay(top, today.add(9, 'day'))
  await button(top, '搜索').click()
  // The first search goes nowhere, because no traveller is chosen yet. The same button is pressed
  // again once one is.
  await top.getByText('请选择员工').waitFor()
  await button(top, '选择员工').click()
  await picker
    .getByRole('checkbox', { name: /周砚青/ })
    .first()
    .click()
  await picker.getByRole('button', { name: /^确定/ }).click()
  await button(top, '搜索').click()

  await top.getByRole('tab', { name: '火车直达', selected: true }).waitFor()
  await trainRows(top).first().waitFor()
  await button(top, '筛选').click()
  await top.getByRole('region', { name: '出发时间' }).getByRole('checkbox', { name: '上午 (06:00-12:00)' }).click()
  await button(top, '确定').click()
  await button(top, '从低到高').click()
  // `allInnerTexts` does not wait, so the rows may be read only after the sort button shows as
  // pressed.
  await top.getByRole('button', { name: '从低到高', pressed: true }).waitFor()
  const rows = await trainRows(top).allInnerTexts()
  const prices = rows.map((row) => Number(/¥\s*([\d.]+)/.exec(row)?.[1] ?? 0))
  // The two checks below would pass on an empty list, so a minimum of rows is required first.
  expect(rows.length).toBeGreaterThan(3)
  // A row's text begins with its departure as HH:MM. Padded times sort as text just as they do by
  // the clock: '05:59' and '12:01' are caught, while '06:00' and '12:00' stay.
  expect(rows.filter((row) => row.slice(0, 5) < '06:00' || row.slice(0, 5) > '12:00')).toEqual([])
  expect(prices).toEqual(prices.toSorted((a, b) => a - b))

  const train = trainRows(top).filter({ hasText: '二等座: 有' }).first()
  // Read before the click, since the list gives way to the train's page. The greedy middle part
  // runs to the last ¥ in the row, and its amount is kept as text to be compared with the seat
  // page as it is written.
  const [, code, price] = /([GD]\d+)[\s\S]*¥\s*([\d.]+)/.exec(await train.innerText()) ?? []
  await train.click()
  await seat(top, '二等座').getByRole('button', { name: '预订' }).click()
  // The service fee stands behind the plus sign: 5 for this way of buying and 0 for the other. The
  // same 5 must come back as `ServicePrice` in the record below.
  await seat(top, '免核验购票').getByText(`￥${price}+5`).waitFor()
  await seat(top, '12306购票').getByText(`￥${price}+0`).waitFor()
  await buySeat(top, '二等座')
  // `toMatchObject` allows further fields in objects, but arrays must have the same length, so
  // `employees` holds this one traveller and nobody else. Without a third argument `buySeat` buys
  // without the railway account, which gives 908 and flag 1.
  expect(await handedTo(top)).toMatchObject({
    form_city: '北京',
    arrivel_city: '南京',
    travel_time: day(9),
    employees: [{ PersonName: '周砚青', Type: 2 }],
    items: { type: '二等座', code: 'rz2', price: Number(price), flag: 1, contentStatus: false },
    datas: { train_data: { train_code: code, from_date: day(9), train_pro1: 'VNP' } },
    preData: false,
    subProductCategoryID: 908,
    serviceFeeV2: expect.arrayContaining([expect.objectContaining({ BuyWay: 908, ServicePrice: 5 })]),
  })

  // The phone may load a page again that has lain under others.
  await button(phone, '返回键').click()
  // After a reload the page has nothing left in memory. The seats, and then the list one step
  // further back, must come up again from what was stored.
  await button(phone, '重新加载').click()
  await seat(top, '二等座').waitFor()
  await button(phone, '返回键').click()
  await button(phone, '重新加载').click()
  await trainRows(top).first().waitFor()
})

test('a journey with one change needs a class on both trains', async () => {
  const { top, backend } = await openPhone({ as: '13800000001', at: trainSearch })
  await searchTrains(top)
  await top.getByRole('tab', { name: '智能中转' }).click()
  await button(top, '点击加载更多').click()
  // `count` answers at once, so it is polled until the further rows have been added.
  await expect.poll(() => trainRows(top).count()).toBe(20)

  // The numbers of the two trains lie closer than two thumbs.
  const numbers = trainRows(top)
    .first()
    .getByRole('button', { name: /^[A-Z]\d/ })
  // Tapping a number must open the dialog of that train, not the page of the journey. Closing it
  // brings back the list for the next steps.
  await numbers.first().click()
  await button(top.getByRole('dialog'), '关闭').click()

  // `times: 1` spends the fault on the first request, so that 重新加载 then succeeds.
  await backend('fault', { method: 'QelApi.Train.QueryLeftTicketByTrainCode', kind: 'refuse', times: 1 })
  // Both trains need free second-class seats here, because a seat is chosen on either leg below.
  await trainRows(top)
    .filter({ hasText: /二等座: 有.*二等座: 有/ })
    .first()
    .getByRole('button', { name: /经/ })
    .click()
  await top.getByText('车次查询失败，请重试').waitFor()
  await button(top, '重新加载').click()
  const second = (leg: number) => top.getByRole('list', { name: `第${leg}程` }).getByRole('button', { name: /^二等座/ })
  await second(1).click()
  // Pressed with a seat on the first leg only: the page must stay and name the leg that still
  // lacks one.
  await button(top, '下一步').click()
  await top.getByText('请选择第2程的车票再试').waitFor()
  await second(2).click()
  // If no price is found this gives NaN, and the wait for the total then fails instead of passing
  // on a wrong sum.
  const priceOf = async (leg: number) => Number(/￥([\d.]+)/.exec(await second(leg).innerText())?.[1])
  const total = (await priceOf(1)) + (await priceOf(2))
  await top.getByText(`车票总价：¥${total}`).waitFor()
  await button(top, '下一步').click()
  await top.getByRole('dialog', { name: '选择购票方式' }).getByRole('button', { name: '预订' }).click()
  // One pattern serves for both legs, as they run on the same day and take the same class. The
  // query key differs from run to run, so only its type is checked.
  const leg = { travel_time: day(10), queryKey: expect.any(String), seat: { code: 'rz2' } }
  expect(await handedTo(top)).toMatchObject({
    items: { price: total, flag: 1, contentStatus: false, contentPolicy: '' },
    transferDatas: { datas: [leg, leg] },
    subProductCategoryID: 908,
  })
})

test('the first class is within the policy only while the second is sold out, and nothing is sold unjudged', async () => {
  const { top, backend } = await openPhone({ as: '13800000001', at: trainSearch })
  await searchTrains(top)
  await top.getByText('周砚青:1.快车等座最高限制:二等座').waitFor()
  // Set before the train is opened, so that its seats come up without a policy to judge them by.
  await backend('fault', { method: 'QelApi.CRM.PolicyByIDGet', kind: 'refuse', times: 1 })
  await trainRows(top)
    .filter({ hasText: /二等座: 有一等座: 有商务座/ })
    .first()
    .click()
  await top.getByText('差旅政策获取失败，请重试').waitFor()
  // The message has appeared by now, so a count of zero means that booking is withheld, not that
  // the page is still loading.
  expect(await button(top, '预订').count()).toBe(0)
  await button(top, '重新加载').click()
  // The two classes break different rules: first class is barred because second class can still be
  // had, business class by the general limit.
  for (const [name, rule] of [
    ['一等座', '根据差标政策，二等座有票时不可预订一等座'],
    ['商务座', '快车等座最高限制:二等座'],
  ] as const) {
    await seat(top, name).getByText('[违反差旅政策]').click()
    await top.getByRole('dialog', { name: '违反差旅政策' }).getByText(rule).waitFor()
    // The dialog must be closed before the loop turns to the next class.
    await button(top, '确定').click()
  }
  await button(top, '返回').click()
  // The opposite case: second class is on the waiting list or gone, while first class is free,
  // shown as 有 or as a number of seats.
  await trainRows(top)
    .filter({ hasText: /二等座: (候补|无)一等座: (有|\d)/ })
    .first()
    .click()
  await buySeat(top, '一等座')
  // The class that was marked as a breach above now goes through with `contentStatus` false.
  expect((await handedTo(top)).items).toMatchObject({ code: 'rz1', contentStatus: false })
})

/** The search for the train journey of an approved application. */
const forApplication = (as: string, id: number) =>
  openPhone({ as, at: `/packageA/pages/selectTrip/index?requestNoteID=${id}&code=Train` }).then(async (phone) => {
    await phone.top.getByRole('button', { name: '预订' }).first().click()
    return phone
  })

test('who travels only under an application books from it, and cannot buy above the policy', async () => {
  const phone = await openPhone({ as: '13800000005', at: home })
  const { top } = phone
  await button(top, '火车票').first().click()
  await button(top, '搜索').click()
  await top.getByRole('dialog', { name: '请选择您的出差申请单' }).getByRole('button', { name: '确定' }).click()
  await button(top, /^出差申请单/).click()
  await top.getByRole('dialog').getByRole('button', { name: '61001' }).click()
  await button(top, '确定').click()
  await top.getByRole('checkbox', { name: /陈若溪/ }).click()
  await button(top, '预订').click()
  await top.getByText('按出差申请单为陈若溪预订').waitFor()
  await chooseTrainDay(top, today.add(5, 'day'))
  await button(top, '搜索').click()
  // The second pattern drops trains whose number has a final 9. Its lookahead spares a 9 that runs
  // on to an h: 'G109' is dropped, 'G129h' is not.
  await trainRows(top)
    .filter({ hasText: /二等座: 有一等座: 有/, hasNotText: /[A-Z]\d*9(?!\d*h)/ })
    .first()
    .click()
  await buySeat(top, '一等座')
  // For this user a breach is no mere mark: the purchase is refused and the page stays, so that
  // second class can be bought next.
  await top.getByText('很抱歉，该座位超出差标，不可预订！').waitFor()
  await buySeat(top, '二等座')
  await top.getByRole('heading', { name: '填写资料' }).waitFor()
  const shown = await confirm(top)
  const order = await submitTrain(phone, 'ticket-issue')
  expect(costOf(order)).toBe(shown)
  expect(order).toMatchObject({ application: expect.stringMatching(/61001$/), travellers: [{ name: '陈若溪' }] })
})

test('an application fills in the search and bounds its days and cities', async () => {
  const { top } = await forApplication('13800000001', 61012)
  await top.getByText('按出差申请单为周砚青预订').waitFor()
  await button(top, '出发城市 上海').waitFor()
  await button(top, new RegExp(day(4))).click()
  // Looks at both edges of the permitted span: days 2 and 6 are open, their neighbours 1 and 7 are
  // closed.
  const closed = await Promise.all([1, 2, 6, 7].map((days) => calendarDay(top, days).isDisabled()))
  expect(closed).toEqual([true, false, false, true])
  await calendarDay(top, 5).click()
  await button(top, '到达城市 杭州').click()
  await seat(top, '出差目的地').getByRole('button', { name: '杭州', pressed: true }).waitFor()
  // There is no text field, so no city outside the application can be typed.
  expect(await top.getByRole('textbox').count()).toBe(0)
  await button(top, '杭州东').click()
  await button(top, '搜索').click()
  // The list page is given the same record as the booking page, so it can be read before a train
  // is chosen.
  expect(await handedTo(top, 'train-list')).toMatchObject({
    arrive_station: '杭州东',
    travel_time: day(5),
    recordID: expect.stringMatching(/^\w+\.\d+$/),
    businessPurpose: '拜访华东客户',
    employees: [{ PersonName: '周砚青' }],
  })

  const later = await forApplication('13800000001', 61013)
  await later.top.getByRole('dialog', { name: '出差日期火车票未开售' }).waitFor()
})

/** Asks the backend as the signed-in user. */
const ask = <T>({ page }: Phone, method: string, param: object): Promise<T> =>
  page.evaluate(
    async (fields) => {
      const headers = { Authorization: `Bearer ${JSON.parse(localStorage.getItem('QELACCOUNTTOKEN') ?? '')}` }
      // The backend takes a form with two fields, the method's name and its parameters as JSON
      // text.
      const answer = await fetch('/backend/api/v2', { method: 'POST', headers, body: new URLSearchParams(fields) })
      return (await answer.json()).Result
    },
    { method, param: JSON.stringify(param) },
  )

test('a ticket is changed for the named passengers, and never bought a second time', async () => {
  const first = await openPhone({ as: '13800000005', at: trainSearch })
  const { SalesOrders } = await ask<{ SalesOrders: SalesOrder[] }>(
    first,
    'QelApi.Tundral.QelSalesOrderByConditionGet',
    {
      BookerID: 'U1005',
      ProductCategoryID: 3,
      PageCount: 1,
      PageSize: 10,
    },
  )
  const id = SalesOrders[0]?.SOShortNr
  const { Trade } = await ask<{ Trade: Trade }>(first, 'QelApi.Tundral.SimTradeGet', { TradeID: id, BookerID: 'U1005' })
  // The second passenger is taken, so a page that simply used the first one would be found out.
  const companion = Trade.Orders?.[0]?.Passengers?.[1]
  // Without `times` the fault lasts until `backend('fault')` is called with no arguments. Set
  // through the first phone, it meets the requests of the second.
  await first.backend('fault', { method: 'QelApi.Tundral.SimTradeGet', kind: 'offline' })

  const at = `${trainSearch}?id=${id}&index=${companion?.ID.toLowerCase()}&trainnumber=0`
  const { top, backend } = await openPhone({ as: '13800000005', beside: first, at })
  await top.getByText('是否改签?获取订单失败').waitFor()
  // While the order is unknown there must be no search button, or the change could turn into an
  // ordinary purchase.
  expect(await button(top, '搜索').count()).toBe(0)
  await backend('fault')
  await button(top, '重新加载').click()
  await top.getByText(`为${companion?.Name}改签`).waitFor()
  await button(top, '到达城市 天津').waitFor()
  expect(await button(top, '互换出发和抵达城市').isDisabled()).toBe(true)
  await button(top, /^出发日期/).click()
  expect(await calendarDay(top, 15).isDisabled()).toBe(true)
  await calendarDay(top, 5).click()
  await button(top, '搜索').click()
  await trainRows(top).filter({ hasText: '二等座: 有' }).first().click()
  await seat(top, '二等座').getByRole('button', { name: '预订' }).click()
  // A change carries no service fee, and one way of buying is left instead of two.
  await top.getByText(/\+0$/).waitFor()
  expect(await top.getByRole('region', { name: /购票$/ }).count()).toBe(1)
  await buySeat(top, '二等座')
  expect(await handedTo(top)).toMatchObject({ isChange: true, employees: [{ PersonName: companion?.Name }] })
})

test('before its sale a train is reserved, and just before it leaves only the own account buys', async () => {
  const { top, backend } = await openPhone({ as: '13800000001', at: trainSearch })
  await button(top, /^出发日期/).click()
  await calendarDay(top, 20).getByText('预约').click()
  await searchTrains(top)
  expect(await top.getByRole('tab').count()).toBe(0)
  await trainRows(top)
    .filter({ hasText: /G\d.*起售，可预约抢票/ })
    .first()
    .click()
  await seat(top, '二等座').getByRole('button', { name: '抢票' }).waitFor()
  await button(top, '返回').click()

  // The answer for the day that was tapped first comes last.
  await trainRows(top).first().waitFor()
  // Only the next query is held back for two seconds. Day 19 is tapped first and answered last,
  // and its trains must not replace those of day 0.
  await backend('fault', { method: 'QelApi.Train.QueryLeftTicket', kind: 'slow', milliseconds: 2000, times: 1 })
  await stripDay(top, 19).click()
  await top.getByRole('status', { name: '加载中' }).first().waitFor()
  // The rows of the previous day must be gone while the new day loads.
  expect(await trainRows(top).count()).toBe(0)
  await stripDay(top, 0).click()
  const train = trainRows(top)
    .filter({ hasText: /二等座: (有|\d)/ })
    .first()
  // The locator is evaluated anew at each use, so the departure is read right before the click,
  // while the list stands still.
  const leaves = (await train.innerText()).slice(0, 5)
  await train.click()

  await seat(top, '二等座').waitFor()
  const [hour = 0, minute = 0] = leaves.split(':').map(Number)
  // Sets the clock to 15 minutes before departure, inside the limit of 20. Negative minutes roll
  // over: for a train at 08:10, hour 8 and minute -5 give 07:55.
  await backend('clock', {
    set: today
      .hour(hour)
      .minute(minute - 15)
      .format('YYYY-MM-DD HH:mm:ss'),
  })
  await stripDay(top, 0).click()
  await buySeat(top, '二等座')
  await top.getByText('距离发车时间不足20分钟，免核验购票已停止预订。您可以选择12306购票方式。').waitFor()
  await button(top, '知道了').click()
  await buySeat(top, '二等座', '12306购票')
  await top.getByRole('dialog', { name: '温馨提示' }).getByRole('button', { name: '确定' }).click()
  // Buying by the railway account is told apart by flag 3 and 907, against 1 and 908 for the other
  // way.
  expect(await handedTo(top)).toMatchObject({ items: { flag: 3 }, subProductCategoryID: 907 })
})
