/*
 * Registers the measurements of the app's pages as tests while the module loads. `measure` takes
 * an address and a text to look for; `measureWay` takes a start address and a function that drives
 * the page through the search and booking helpers, and most of these functions call `keep` with a
 * text of each stage they reach. The steps of a way build on each other, so their order matters.
 * One way counts calls instead and sets a limit on them, and one entry measures scrolling through
 * a long list.
 */
import { expect, test } from 'vitest'
import { callCar, chooseDestination } from './callCar'
import { countCalls, measure, measureScrolling, measureStartFiles, measureWay } from './measure'
import { searchEnds, searchFlights } from './searchFlights'
import { bookRate, fillSearch, findHotels, openHotel, unfold } from './searchHotels'
import { buySeat, searchTrains, trainRows, trainSearch } from './searchTrains'
import { seededOrder } from './seededOrder'
import { today } from './today'

test('the code that every page loads is small', measureStartFiles)

// The main pages of each area: address, a piece of what the user came for, and who opens it (else 13800000001).

// Signing in and home
measure('/pages/login/index', /一键登录/, { as: 'nobody' })
measure('/packageRegiste/pages/enterpriseQes/index', /您的手机号码/, { as: 'nobody' })
measure('/pages/QELindex/QELindex', /剩余：/)

// Applications
measure('/packageA/pages/business/edit/edit', /出差行程|添加行程/)
measure('/packageA/pages/business/detail/detail?id=61012', /审批记录/)

// Flights
measure('/pages/flights/index/index', /因公出行/)
// Keeps three stages: the list of flights, the cabins of the first flight and the booking form.
// The last two are kept only once a tab or button of theirs has appeared.
measureWay('a domestic flight', '/pages/flights/index/index', async ({ top }, keep) => {
  await searchFlights(top, '上海', '北京')
  await searchEnds(top)
  await keep(/机型/)
  await top.getByRole('listitem').first().click()
  await top.getByRole('tab', { name: /经济舱/ }).waitFor()
  await keep(/预订/)
  await top.getByRole('button', { name: '预订' }).first().click()
  await top.getByRole('button', { name: '下一步' }).waitFor()
  await keep(/身份证/)
})
measureWay('from the submit button to the order', '/pages/flights/index/index', async ({ page, top }) => {
  await searchFlights(top, '上海', '北京')
  await searchEnds(top)
  await top.getByRole('listitem').first().click()
  await top.getByRole('button', { name: '预订' }).first().click()
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByText('1级审批').waitFor()
  await top.getByRole('checkbox', { name: /我已阅读并同意/ }).click()
  // Counting starts here, after the search, the form and the checkbox, so that their calls do not
  // weigh on the limit below.
  const calls = await countCalls(page)
  // What the result page then asks for itself is no part of the way to it.
  const waitedFor = page.waitForEvent('frameattached').then(calls)
  // The wait for the new frame is set up before this click; set up after it, the event could
  // already have passed.
  await top.getByRole('button', { name: '提交' }).click()
  await top.getByRole('heading', { name: '订单提交成功' }).waitFor()
  console.log(`From "提交" to an order with its approvers: calls in a row ${await waitedFor}`)
  // Awaiting the same promise again gives the number just printed. Four calls in a row pass, five
  // fail.
  expect(await waitedFor).toBeLessThanOrEqual(4)
})
measureWay('a flight abroad', '/pages/flights/index/index', async ({ top }, keep) => {
  await searchFlights(top, '上海', '巴黎')
  await searchEnds(top)
  await keep(/机型/)
})

// Hotels
measure('/packageHotel/pages/hotel/index/index', /因公出行/)
measureWay('a hotel', '/packageHotel/pages/hotel/index/index', async ({ top }, keep) => {
  await fillSearch(top, '上海')
  await top.getByText('为自己预订').click()
  await findHotels(top)
  await keep(/\d+\+预订/)
  await openHotel(top)
  await keep(/高级大床房/)
  // `unfold` has to finish first: what it resolves to is what `bookRate` works on.
  await bookRate(await unfold(top, '高级大床房'))
  await top.getByRole('button', { name: '下一步' }).waitFor()
  await keep(/入住信息/)
})

// Trains
measure(trainSearch, /高铁\/动车/)
measureWay('a train', trainSearch, async ({ top }, keep) => {
  await searchTrains(top)
  await keep(/硬座|二等座: /)
  // Picks the first train that shows second-class seats as available, since the first row of the
  // list may have none.
  await trainRows(top).filter({ hasText: '二等座: 有' }).first().click()
  await top.getByRole('region', { name: '二等座' }).waitFor()
  await keep(/充足|有票/)
  await buySeat(top, '二等座')
  await top.getByRole('heading', { name: '填写资料' }).waitFor()
  await keep(/身份证/)
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('heading', { name: '确认资料' }).waitFor()
  await keep(/月结/)
})

// Cars
measure('/packageCar/pages/index/index', /已用\d+元/)
measureWay(
  'a ride',
  '/packageCar/pages/index/index',
  async ({ top }, keep) => {
    await chooseDestination(top, '虹桥国际机场')
    await callCar(top)
    await keep(/取消订单/)
  },
  { as: '13800000002' },
)

// Tours
measure('/packageTravelProduct/pages/index/index', /去秒杀/)
measure('/packageTravelProduct/pages/list/list?productType=4', /推荐等级/)
measure('/packageTravelProduct/pages/detail/detail?id=1002&productType=4', /退订须知/)
measureWay('a tour', '/packageTravelProduct/pages/detail/detail?id=1002&productType=4', async ({ top }, keep) => {
  await top.getByText('退订须知').first().waitFor()
  await top.getByRole('button', { name: '立即预订' }).click()
  await top.getByRole('button', { name: '下一步' }).waitFor()
  await keep(/-¥40/)
})

// Orders and trips
measure('/packageAccount/pages/myOrder/myOrder?orderType=0', /订单编号/)
measure('/packageAccount/pages/itineraryOrder/index', /取票号/)
measure(seededOrder('13800000001', '深圳-杭州').address, /票号/)
measure('/packageAccount/pages/invoiceList/index', /产品单号/, { as: '13800000003' })
measure('/packageAccount/pages/serviceList/index', /TT9001/, { as: '13800000003' })
measureScrolling('300 orders', '/packageAccount/pages/myOrder/myOrder', async ({ top, backend }) => {
  // The orders have to exist before the filter is applied, or the list would be loaded without
  // them.
  await backend('more', { phone: '13800000001', count: 300 })
  await top.getByRole('button', { name: '筛选' }).click()
  await top.getByRole('button', { name: /^开始时间/ }).click()
  await top.getByRole('combobox', { name: '年' }).selectOption(String(today.year() - 1))
  // Two buttons named 确定 are pressed in turn: this one is looked up inside the date dialog, the
  // next one confirms the filter itself.
  await top.getByRole('dialog', { name: '开始时间' }).getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '确定' }).click()
  // Presses 29 times, for pages 2 to 30, as the first page needs no press. 300 rows over 30 pages
  // come to ten a page.
  for (let page = 2; page <= 30; page++) await top.getByText('点击加载更多').click()
  // `nth` counts from 0, so 299 is the 300th item; the way ends only when the whole list is there.
  await top.locator('li').nth(299).waitFor()
})

// Approvals
measure('/packageAccount/pages/approvalOrder2/approvalOrder2?tabIndex=1', /区域销售会议/, { as: '13800000002' })

// Account and messages
measure('/packageAccount/pages/index/index', /\d+\s*张/)
measure('/packageMessage/pages/index/index', /您的订单/)
