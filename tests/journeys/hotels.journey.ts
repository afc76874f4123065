/*
 * Books hotel rooms from the search to the stored order and compares what the pages show with what
 * the backend received. Most journeys fill in the search, open a hotel, unfold a room and take a
 * rate; confirm then gives the amount due and submit the order to check. Others stop earlier, at
 * the list, the map or a refusal. The calendar of full hotels is read from the backend's own
 * offers, so a test can pick a day that suits it.
 */
import type { FrameLocator, Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { amount, confirm, submit } from '~tests/book'
import { openPhone, type Phone } from '~tests/phone'
import { travelDay } from '~tests/searchFlights'
import {
  bookRate,
  chooseCity,
  chooseStay,
  fillSearch,
  findHotels,
  hotelCards,
  listEnds,
  openHotel,
  unfold,
} from '~tests/searchHotels'
import { answer, button, home } from '~tests/steps'
import { today } from '~tests/today'
import { hotelsOf, isFull } from '../../standin/backend/offers/hotels'
import { type City, findCity, kilometres } from '../../standin/backend/offers/places'

const search = '/packageHotel/pages/hotel/index/index'
const LIST = 'QelApi.OpenAPI.Hotel.ListSearch'
const ROOMS = 'QelApi.OpenAPI.Hotel.RoomPriceAvail'

/**
 * Reads what is there at this moment, without waiting. A row in which the pattern finds nothing
 * gives NaN.
 */
const figures = async (rows: Locator, pattern: RegExp) =>
  (await rows.allTextContents()).map((text) => Number(pattern.exec(text)?.[1]))

/**
 * Fewer than two numbers prove no order and count as failed. So does NaN, since no comparison with
 * it holds. Equal neighbours are fine: 280, 280, 300 passes and 300, 280 does not.
 */
const isAscending = (numbers: number[]) =>
  numbers.length > 1 && numbers.every((number, place) => number >= (numbers[place - 1] ?? 0))

/** From the search page to a hotel in Shanghai, for the signed-in user. */
async function ownHotel(as: string): Promise<Phone> {
  // The user books for themselves, which saves choosing an employee. The hotel is opened by name,
  // so the place it has in the list does not matter.
  const phone = await openPhone({ as, at: search })
  await fillSearch(phone.top, '上海')
  await phone.top.getByText('为自己预订').click()
  await findHotels(phone.top)
  await openHotel(phone.top, '岑舟')
  return phone
}

async function typeKeyword(top: FrameLocator, text: string): Promise<Locator> {
  await top.getByRole('button', { name: /^关键词/ }).click()
  const picker = top.getByRole('dialog', { name: '关键字' })
  await picker.getByRole('textbox').fill(text)
  // The text is typed but nothing is chosen yet: callers go on with a suggestion or with Enter.
  return picker
}

test('a room for a colleague: the cheapest hotel, and an order over exactly the amount that was confirmed', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top } = phone
  await button(top, '酒店').click()
  await button(top, '因公出行').click()
  // Searching for a business trip without a traveller is refused first, and the employee is chosen
  // after that.
  await answer(top, '请选择1位员工')
  await fillSearch(top, '上海')
  await top.getByText('请选择员工').click()
  const people = top.getByRole('dialog', { name: '选择员工' })
  await people.getByRole('textbox').fill('周砚青')
  await people.getByRole('checkbox', { name: /周砚青/ }).click()
  await button(people, '确定').click()
  await findHotels(top)

  // The list must not be in order of price to begin with, or sorting it would prove nothing.
  expect(isAscending(await figures(hotelCards(top), /¥(\d+)起/))).toBe(false)
  await button(top, '智能排序').click()
  await top.getByRole('checkbox', { name: '低价优先' }).click()
  await expect.poll(async () => isAscending(await figures(hotelCards(top), /¥(\d+)起/))).toBe(true)
  await listEnds(top)
  // Kept from the sorted list, to be found again in the order and on its page.
  const name = await hotelCards(top).first().locator('strong').textContent()
  await openHotel(top)
  // The price check is slowed down by a second so that its message can be seen.
  await phone.backend('fault', { method: 'QelApi.OpenAPI.Hotel.VerifyRoomPrice', kind: 'slow', milliseconds: 1000 })
  await bookRate(await unfold(top, '高级大床房'))
  await top.getByText('验价中...').waitFor()

  expect(await top.getByRole('region', { name: '房间1' }).getByLabel('姓名').inputValue()).toBe('周砚青')
  // confirm gives the amount that the user has agreed to, and submit is handed it for the order.
  const order = await submit(phone, await confirm(top))
  expect(order.travellers).toMatchObject([{ code: 'P1001', name: '周砚青' }])
  expect(order.lines[0]?.hotel).toMatchObject({ name, rooms: [{ type: '高级大床房', nights: { length: 2 } }] })

  await button(top, '查看订单详情').click()
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
  await top.getByText(String(name)).first().waitFor()
})

test('a room above the limit is refused, or booked by who agrees to pay the excess', async () => {
  // This user comes from an application. The suite is marked as above the limit, and taking it
  // ends with a refusal and no way to pay the rest.
  const barred = await openPhone({
    as: '13800000005',
    at: '/packageA/pages/selectTrip/index?requestNoteID=61001&code=Hotel',
  })
  await button(barred.top, '预订').click()
  await findHotels(barred.top)
  await openHotel(barred.top)
  const suites = await unfold(barred.top, '行政套房')
  await suites.getByText('超标').waitFor()
  await bookRate(suites)
  await answer(barred.top, '很抱歉，该房型超出差标，不可预订！')

  const phone = await ownHotel('13800000002')
  const { top } = phone
  const rates = await unfold(top, '行政套房')
  await bookRate(rates)
  // Saying no leaves the user on the hotel page, where the same rate can be taken again and the
  // question returns.
  await answer(top, /是否愿意支付超标部分/, '取消')
  await bookRate(rates)
  await answer(top, /是否愿意支付超标部分/)
  // Having agreed, the user finds the switch on and locked. It is waited for because reading the
  // figures does not wait by itself.
  const [excess = 0] = await top
    .getByRole('switch', { checked: true, disabled: true })
    .waitFor()
    .then(() => figures(top.getByText('超出差旅政策限制的金额：'), /(\d+)元现付/))
  const due = await confirm(top)
  const { lines } = await submit(phone, due)
  // The two parts must add up to the amount due: with 1500 due and an excess of 300, the company
  // pays 1200.
  expect(lines[0]?.posted).toMatchObject({ PrivateAmount: excess, PublicAmount: due - excess })
})

test('with a coupon, the own part and that of the company make the amount due, and the shown approvers get the order', async () => {
  const phone = await ownHotel('13800000001')
  const { top } = phone
  await bookRate(await unfold(top, '行政套房'))
  // For this user the switch starts off, and turning it on accepts paying the excess. The full
  // amount is read after that, so that the coupon is the sole difference.
  await top.getByRole('switch', { checked: false }).click()
  const full = await amount(top)
  await top.getByRole('button', { name: /现金券/ }).click()
  await top.getByRole('checkbox', { name: '50元现金券' }).click()
  await answer(top, '现金券')
  await expect.poll(() => amount(top)).toBe(full - 50)
  // Read again with the coupon in place, as the split in the order is made from the reduced
  // amount.
  const [excess = 0] = await figures(top.getByText('超出差旅政策限制的金额：'), /(\d+)元现付/)

  const due = await confirm(top)
  const approvers = top.locator('section').filter({ hasText: '审批流程' })
  // The end of the pattern matters: nothing, such as a third level, may follow the second
  // approver.
  await expect.poll(() => approvers.textContent()).toMatch(/1级审批1个审批人林疏桐2级审批1个审批人沈知远$/)
  const order = await submit(phone, due)
  // A missing line would give 0, and the split below would then say nothing about an excess.
  expect(excess).toBeGreaterThan(0)
  expect(order.lines[0]?.posted).toMatchObject({ PrivateAmount: excess, PublicAmount: due - excess })
  // Coupons are stored in hundredths, so 50 yuan stand as 5000.
  expect(order).toMatchObject({ approvalStatus: 25, coupons: [{ amount: 5000 }] })
  expect(order.levels).toMatchObject([{ approvers: ['U1002'] }, { approvers: ['U1008'] }])
})

test('under an application the search is filled in, keeps to its city, and the order carries it', async () => {
  const phone = await openPhone({
    as: '13800000001',
    at: '/packageA/pages/selectTrip/index?requestNoteID=61012&code=Hotel',
  })
  const { top } = phone
  await button(top, '预订').click()
  await top.getByText('按出差申请单为周砚青预订').waitFor()
  await top.getByText(today.add(2, 'day').format('YYYY/MM/DD')).waitFor()
  // The application is tested against another city in three places: the city field, a city offered
  // as a keyword, and the list of hotels.
  await chooseCity(top, '北京')
  await answer(top, '您所选的目的地与申请单行程不符合')
  await (await typeKeyword(top, '北京')).getByRole('button', { name: /城市$/ }).click()
  await answer(top, /您选择的关键字不在您所选择行程的出差城市范围内/)
  await findHotels(top)
  await button(top, '上海').click()
  await button(top.getByRole('region', { name: '热门城市' }), '北京').click()
  await answer(top, /您选择的城市与您的出差城市不一致/)

  // The map hands the application on as the list does.
  await button(top, '地图').click()
  await top.getByText(/共\d+家酒店/).waitFor()
  await hotelCards(top).locator('strong').click()
  await bookRate(await unfold(top, '高级大床房'))
  await top.getByText('拜访华东客户').waitFor()
  // What the application already settles is shown as text, with no buttons to change or add to it.
  expect(await top.getByRole('button', { name: /出差原因|成本中心|新增|英文名/ }).count()).toBe(0)
  await button(top, '下一步').click()
  await button(top, '提交').waitFor()
  // There is nothing to fill in here, so the steps are tapped one by one and the amount is read
  // from the last page.
  const order = await submit(phone, await amount(top))
  expect(order.application).toMatch(/61012$/)
  expect(order.lines[0]?.purpose).toBe('拜访华东客户')
})

test('around the own position the list and the small map follow each other, and the large one searches where it is moved', async () => {
  const { page, top } = await openPhone({ as: '13800000004', at: search })
  await button(top, '当前位置').click()
  await top.getByRole('button', { name: /^目的地 上海/ }).waitFor()
  await findHotels(top)
  expect(isAscending(await figures(top.getByText('距您当前位置约'), /([\d.]+)公里/))).toBe(true)

  const nameOf = (place: number) => hotelCards(top).nth(place).locator('strong').textContent()
  // A label on the map carries the name of its hotel as its title, which ties it to the card at
  // the same place in the list.
  const label = async (place: number) => top.getByTitle(String(await nameOf(place)))
  // The event is sent straight to the label, so it arrives even where another label lies over it.
  await (await label(4)).dispatchEvent('click')
  await expect.poll(() => hotelCards(top).nth(4).getAttribute('aria-current')).toBe('true')
  await hotelCards(top)
    .nth(2)
    .evaluate((card) => card.scrollIntoView())
  // The other direction: scrolling a card to the top marks its label on the map.
  await expect.poll(async () => (await label(2)).getAttribute('aria-pressed')).toBe('true')

  const nearest = await nameOf(0)
  await button(top, '地图').click()
  await top.getByText(/共\d+家酒店，展示前10家/).waitFor()
  const box = await top.getByRole('dialog', { name: '酒店列表' }).boundingBox()
  // A point on the map, measured from the corner of the dialog, from which the map can be pulled.
  const [x, y] = [(box?.x ?? 0) + 60, (box?.y ?? 0) + 420]
  // The wait begins before the map is moved and is awaited afterwards, or a quick request could
  // slip by unseen.
  const asked = page.waitForRequest((request) => request.postData()?.startsWith(`method=${LIST}&`) ?? false)
  await page.mouse.move(x, y)
  await page.mouse.down()
  // Pulling the map to the right brings the west into view, so the new centre must have a smaller
  // longitude than the starting point.
  await page.mouse.move(x + 280, y, { steps: 5 })
  await page.mouse.up()
  // The body is form-encoded, and its param field holds the search as JSON.
  const { Coordinate } = JSON.parse(new URLSearchParams((await asked).postData() ?? '').get('param') ?? '')
  expect(Coordinate.Longitude).toBeLessThan(121.47)
  await button(top, '查看线路').click()
  for (const app of ['腾讯地图', '百度地图', '高德地图']) await button(top, app).waitFor()
  await button(top, '取消').click()
  await button(top, '回列表').click()
  await button(top, '大地图').waitFor()
  // What was searched on the large map does not replace the list that the user left.
  expect(await nameOf(0)).toBe(nearest)
})

test('a typed landmark narrows the list, and a hotel that is full leads to its neighbours', async () => {
  const hotels = hotelsOf(findCity('SHA') as City)
  // Looks through fourteen days for one on which a hotel is full and another lies less than two
  // kilometres away. Per day just the first full hotel is tried; a day that does not suit gives an
  // empty list, which flatMap drops, and the first that is left is used.
  const [stay] = Array.from({ length: 14 }, (_, later) => travelDay.add(later, 'day')).flatMap((day) => {
    const full = hotels.find((hotel) => isFull(hotel, day.format('YYYY-MM-DD')))
    return full && hotels.some((other) => other !== full && kilometres(other, full) < 2) ? { day, full } : []
  })
  // Without such a day the test would check nothing, so it stops with a plain reason.
  if (!stay) throw new Error('No full hotel has a neighbour')

  const { top } = await openPhone({ as: '13800000004', at: search })
  await chooseCity(top, '上海')
  await chooseStay(top, stay.day)
  await findHotels(top)
  const picker = await typeKeyword(top, '张江')
  await picker.getByRole('button', { name: /地标/ }).waitFor()
  // Enter searches for the typed words themselves instead of a suggestion.
  await picker.getByRole('textbox').press('Enter')
  await expect.poll(() => hotelCards(top).locator('strong').allTextContents()).toEqual(['路筱精选酒店（上海张江店）'])

  await button(top, '清除关键词').click()
  await (await typeKeyword(top, stay.full.name)).getByRole('button', { name: /星级/ }).click()
  await top.getByRole('heading', { name: '附近的酒店' }).waitFor()
  // The full hotel is what was asked for, yet it must not stand among the neighbours offered in
  // its place.
  expect(await hotelCards(top).filter({ hasText: stay.full.name }).count()).toBe(0)
})

test('at three in the night guests name their arrival, and get only a room that is kept for them so long', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top } = phone
  // The clock of the backend is set before the search page is opened, which then offers the night
  // that is still running.
  await phone.backend('clock', { set: today.format('YYYY-MM-DD 03:00:00') })
  await button(top, '酒店').click()
  await top.getByText('今天凌晨入住').waitFor()
  await chooseCity(top, '上海')
  await top.getByText('为自己预订').click()
  await button(top, '因公出行').click()
  // So late at night the arrival time is required, and the search is held back until it is given.
  await answer(top, '请选择预计到店时间')
  await top.getByRole('button', { name: /预计到店/ }).click()
  await top.getByRole('combobox', { name: '点' }).selectOption('5')
  await top.getByRole('combobox', { name: '分' }).selectOption('30')
  await answer(top, '预计到店')
  await findHotels(top)
  await openHotel(top, '路筱')
  expect(await top.getByRole('heading', { level: 3 }).count()).toBe(1)

  // The room that is paid at the hotel is given away at four.
  const rates = await unfold(top, '高级大床房')
  await bookRate(rates.filter({ hasText: '不含早' }))
  await answer(top, /你预计的到店时间晚于该房型的最晚到店时间/)
  await bookRate(rates.filter({ hasText: '2份早餐' }).filter({ hasText: '不可取消' }))
  await top.getByText('05:30').waitFor()
  const { lines } = await submit(phone, await confirm(top))
  // The stay counts from the evening before, while the arrival falls on today. For a night from
  // the 17th to the 18th, check-in is the 17th and arrival the 18th at 05:30.
  expect(lines[0]?.posted.Hotel?.PSOHotel).toMatchObject({
    CheckInDate: today.subtract(1, 'day').format('YYYY-MM-DD'),
    ArriveInDate: today.format('YYYY-MM-DD[T]05:30'),
  })
})

test('a private stay with typed guests, past a failed search, a price that is gone and days changed while the rooms load', async () => {
  const phone = await openPhone({ as: '13800000004', at: search })
  const { top, backend } = phone
  await fillSearch(top, '北京')
  // The fault is used up by the first search, so loading again succeeds without lifting it.
  await backend('fault', { method: LIST, message: '酒店服务繁忙', times: 1 })
  await button(top, '因私出行').click()
  await top.getByText('酒店服务繁忙').waitFor()
  await button(top, '重新加载').click()
  await listEnds(top)

  // The answer for the first days comes after that for the second.
  await backend('fault', { method: ROOMS, kind: 'slow', milliseconds: 4000, times: 1 })
  await hotelCards(top).first().click()
  await top.getByRole('heading', { name: '酒店详情' }).waitFor()
  const later = travelDay.add(7, 'day')
  await chooseStay(top, later, 1)
  await bookRate(await unfold(top, '特惠豪华大床房'))
  // The price check finds this rate gone. Refreshing loads the rooms anew, and another one is
  // taken.
  await answer(top, /价格或库存发生变动/, '刷新数据')
  const rates = await unfold(top, '高级大床房')
  await button(rates.first(), '明细').click()
  const nights = top.getByRole('dialog', { name: '价格明细' })
  // Exactly one night, on the later day. Had the late answer for the first days replaced the newer
  // one, another date would stand here.
  expect(await nights.getByRole('listitem').allTextContents()).toEqual([
    expect.stringContaining(later.format('YYYY-MM-DD')),
  ])
  await button(nights, '关闭').click()
  await bookRate(rates)

  const room = top.getByRole('region', { name: '房间1' })
  await button(top, '下一步').click()
  await top.getByRole('status').getByText('姓名为必填项').waitFor()
  await room.getByLabel('姓名').fill('许明澈')
  await room.getByLabel('手机号码').fill('13800000004')
  await button(room, '+新增').click()
  // Both guests have this button, and the last belongs to the one just added.
  await button(room, '英文名').last().click()
  await room.getByPlaceholder('姓:LIU').fill('XU')
  await button(top, '下一步').click()
  // An English name needs both parts, so the surname alone is refused.
  await top.getByRole('status').getByText('名:TOVI为必填项').waitFor()
  await room.getByPlaceholder('名:TOVI').fill('ANNA')
  const due = await confirm(top)
  expect(await top.getByText('支付方式').count()).toBe(0)
  const order = await submit(phone, due)
  // Typed names keep the order of the form, and the English one is joined with a slash.
  expect(order.travellers.map(({ name }) => name)).toEqual(['许明澈', 'XU/ANNA'])
  expect(order.lines[0]).toMatchObject({
    isPublic: false,
    hotel: { rooms: [{ nights: [{ day: later.format('YYYY-MM-DD') }] }] },
  })
})

test('pages that are opened by their address alone show a name as plain text, and lead to the search', async () => {
  const info = { Latitude: 31.23, Longitude: 121.47, HotelName: '<b>汀朔</b>酒店' }
  const map = await openPhone({
    at: `/packageHotel/components/map/index?info=${encodeURIComponent(JSON.stringify(info))}`,
  })
  // The text is looked for with its tags. If they were taken as markup, the page would show the
  // bare name and the wait would fail.
  await map.top.getByText(info.HotelName).waitFor()

  const { top } = await openPhone({ as: '13800000004', at: '/packageHotel/pages/hotel/list/index' })
  // Opened without a search, the list has nothing to ask for and offers the way to the search page
  // instead.
  await button(top, '重新搜索').click()
  await button(top, '因私出行').waitFor()
})
