/*
 * Shows approvals from both sides: the approver's lists, filter and linked page, and what
 * applicants and bookers see of the outcome. Orders and applications share one list and are told
 * apart by a word on their cards, which the small locator helpers look for. Where two people are
 * involved, the second phone is opened beside the first so that both see the same data. Faults,
 * slow answers and lost answers are set just before the tap that they should hit.
 */
import type { FrameLocator, Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { loseAnswer, openPhone } from '~tests/phone'
import { inStatus, seededOrder } from '~tests/seededOrder'
import { button, home, reads } from '~tests/steps'

const pages = '/packageAccount/pages'
const centre = `${pages}/approvalOrder2/approvalOrder2`
const [employee, approver] = ['13800000001', '13800000002']
const orderQuery = 'QelApi.Tundral.QelSalesOrderByConditionGet'

const tab = (top: FrameLocator, name: string) => top.getByRole('tab', { name })
const cards = (top: FrameLocator, hasText: string | RegExp) => top.locator('section').filter({ hasText })
const orders = (top: FrameLocator) => cards(top, '总价')
const applications = (top: FrameLocator) => cards(top, '出差时间')

/** Scrolls on until the list has so many cards. */
const scrollTo = (list: Locator, count: number) =>
  expect
    .poll(async () => {
      // Bringing the last card into view makes the list fetch more. This is repeated at each poll,
      // because the last card is another one after a page has arrived.
      await list.last().evaluate((card) => card.scrollIntoView())
      return list.count()
    })
    .toBeGreaterThanOrEqual(count)

test('an approver agrees to an order in the list; a refusal of the backend leaves it there', async () => {
  const order = seededOrder(employee, '深圳-北京', inStatus(2))
  const phone = await openPhone({ as: approver, at: home })
  const { top, backend } = phone
  await button(top, /^待我审批/)
    .first()
    .click()
  await top.getByRole('tab', { name: '待我审批', selected: true }).waitFor()
  const card = orders(top).filter({ hasText: '周砚青' })
  await card.waitFor()
  // For two applications followed by orders this gives false, false, true: the first order is at
  // index 2, which equals the number of applications. All applications must therefore stand before
  // the first order.
  const isOrder = (await cards(top, /总价|出差时间/).allTextContents()).map((text) => text.includes('总价'))
  expect(isOrder.indexOf(true)).toBe(await applications(top).count())

  await backend('fault', { method: 'QelApi.Tundral.PSOCustomerActuallyApprovalAdd', times: 1, message: '订单已被锁定' })
  await button(card, '同意').click()
  // The opinion is filled in beforehand, so agreeing needs no typing.
  expect(await top.getByRole('textbox', { name: '审批意见' }).inputValue()).toBe('同意')
  await button(top, '确定').click()
  await button(top.getByRole('dialog', { name: '订单已被锁定' }), '确定').click()

  // Nobody can decide again while the list is read anew.
  await backend('fault', { method: orderQuery, kind: 'slow', milliseconds: 1000, times: 1 })
  await button(card, '同意').click()
  await button(top, '确定').click()
  await reads(top, '订单审批通过')
  // The new list is still a second away at this point, so the card has to be gone without waiting
  // for it.
  expect(await card.count()).toBe(0)
  await orders(top).first().waitFor()
  await tab(top, '审批完成').click()
  await card.filter({ hasText: '深圳-北京' }).first().waitFor()
  expect(await button(top, '同意').count()).toBe(0)

  const booker = await openPhone({ as: employee, at: order.address, beside: phone })
  await reads(booker.top, /^用时：/)
  const status = booker.top.getByRole('heading', { level: 2 }).first()
  // One approval is not enough for this order: it goes on waiting until the second approver below
  // has agreed.
  expect(await status.textContent()).toContain('待审批')

  const second = await openPhone({ as: '13800000008', at: `${centre}?tabIndex=1`, beside: phone })
  const last = second.top
  // The approval arrives but its answer does not; the card has to leave the list all the same.
  await loseAnswer(second, 'QelApi.Tundral.PSOCustomerActuallyApprovalAdd')
  const same = orders(last).filter({ hasText: '周砚青' }).filter({ hasText: '深圳-北京' })
  await button(same, '同意').click()
  await button(last, '确定').click()
  await same.waitFor({ state: 'detached' })
  await button(booker.top, '刷新').click()
  // The order may already have moved on towards its ticket by the time it is read, so later states
  // are accepted too.
  await expect.poll(() => status.textContent()).toMatch(/审批通过|待出票|已出票/)
})

test('the filter holds only once it is confirmed, pages follow, and a late answer reaches no other tab', async () => {
  const { top, backend } = await openPhone({ as: approver, at: `${centre}?tabIndex=1` })
  const filter = top.getByRole('dialog', { name: '筛选' })
  await applications(top).first().waitFor()
  await button(top, '筛选').click()
  await button(filter, '出差申请单').click()
  // Closes the dialog by the button that opened it, without confirming. The choice of applications
  // must then have no effect, so orders still appear.
  await button(filter, '筛选').click()
  await tab(top, '待我审批').click()
  await orders(top).first().waitFor()

  await button(top, '筛选').click()
  await button(filter, '出差订单').click()
  await button(filter, '确认').click()
  await scrollTo(orders(top), 21)
  expect(await applications(top).count()).toBe(0)
  const texts = await orders(top).allTextContents()
  // Compares the cards by their text: if a page were fetched twice, 21 cards with one repeated
  // would leave 20 in the set.
  expect(new Set(texts).size).toBe(texts.length)

  await backend('fault', { method: orderQuery, kind: 'slow', milliseconds: 800, times: 1 })
  // Set up before the tap so that the answer cannot slip by. The delayed query belongs to 待我审批,
  // which is left at once for the other tab.
  const late = filter.page().waitForResponse((answer) => answer.request().postData()?.includes('PSOCARP') === true)
  await tab(top, '待我审批').click()
  await tab(top, '审批完成').click()
  // Only after the late answer is in can the absence of 同意 show that it did not reach the tab now
  // open.
  await late
  await orders(top).first().waitFor()
  expect(await button(top, '同意').count()).toBe(0)

  await backend('fault', { method: orderQuery, times: 1, message: '订单服务维护中' })
  await tab(top, '待我审批').click()
  await reads(top, '订单服务维护中')
  await button(top, '重新加载').click()
  await button(top, '同意').first().waitFor()
})

async function remove(top: FrameLocator, purpose: string) {
  const card = cards(top, purpose)
  // Puts the pointer on the middle of the card, where the swipe begins.
  await card.hover()
  const { x = 0, y = 0, width = 0, height = 0 } = (await card.boundingBox()) ?? {}
  const { mouse } = card.page()
  await mouse.down()
  // Drags 120 pixels to the left at the same height: with x 10 and width 340 the pointer goes from
  // 180 to 60. The eight steps give the page a movement to follow instead of one jump.
  await mouse.move(x + width / 2 - 120, y + height / 2, { steps: 8 })
  await mouse.up()
  // The button is looked for in the whole list item, not in the card that was swiped. What follows
  // the confirmation is left to the caller, as the backend may refuse.
  await button(top.getByRole('listitem').filter({ hasText: purpose }), '移除').click()
  await reads(top, '确定要移除该申请单吗？')
  await button(top, '确定').click()
}

test('an applicant removes an application, but none with orders and none of a colleague', async () => {
  const phone = await openPhone({ as: '13800000005', at: home })
  const { top } = phone
  await button(top, '出差申请单').first().click()
  await top.getByRole('tab', { name: '已完成', selected: true }).waitFor()
  await tab(top, '待预订').click()
  await remove(top, '上海产品发布会')
  await cards(top, '上海产品发布会').waitFor({ state: 'detached' })
  await tab(top, '已取消').click()
  await reads(top, '上海产品发布会')

  await tab(top, '已完成').click()
  await remove(top, '北京客户项目验收')
  // The swipe and the question are the same as before; the refusal comes only after the
  // confirmation.
  await button(top.getByRole('dialog', { name: '该申请单已有订单，不能移除' }), '确定').click()
  await tab(top, '全部').click()
  await reads(top, '年度技术交流')

  const companion = await openPhone({
    as: '13800000010',
    at: `${pages}/requestNoteList/index?tabIndex=1`,
    beside: phone,
  })
  // A fellow traveller sees the application in the list too, but is refused, and the card has to
  // stay.
  await remove(companion.top, '北京客户项目验收')
  await reads(companion.top, '只有申请人可以移除该申请单')
  expect(await cards(companion.top, '北京客户项目验收').count()).toBe(1)
})

test('a link shows an order to its approver, who decides there; its booker sees no bar', async () => {
  const order = seededOrder(employee, '深圳-北京', inStatus(2))
  const at = `${pages}/approvalDetail/index?orderID=${order.number}&bookID=${order.booker}&type=true`
  const booker = await openPhone({ as: employee, at })
  await reads(booker.top, '1级审批')
  await reads(booker.top, /周砚青提交深圳-北京/)
  // The approval level and the summary are awaited first, so the missing button means that the
  // booker has none, not that the page is still loading.
  expect(await button(booker.top, '同意').count()).toBe(0)
  const amount = (top: FrameLocator) => top.getByRole('definition').last().textContent()

  const { top } = await openPhone({ as: approver, at, beside: booker })
  await reads(top, /周砚青提交深圳-北京 \d\d-\d\d/)
  // Both phones open the same address and have to be shown the same amount, taken from the last
  // definition on the page.
  expect(await amount(top)).toBe(await amount(booker.top))
  await button(top, '同意').click()
  await reads(top, '确定审批通过吗？')
  await button(top, '确定').click()
  await reads(top, '订单审批通过')
  expect(await button(top, '同意').count()).toBe(0)
  await reads(top, /^用时：/)
})

test('an approver rejects an application in the list of the expense system, with a reason', async () => {
  const { top } = await openPhone({ as: approver, at: `${pages}/approveNoteList/index` })
  const tasks = cards(top, '申请时间')
  // Kept before rejecting, because the first card is looked up anew each time and will be a
  // different one afterwards. The number tells which card has to disappear.
  const number = (await tasks.first().getByRole('definition').nth(1).textContent()) ?? ''
  await button(tasks.first(), '驳回').click()
  // Confirming without a reason is refused and leaves the box open for one.
  await button(top, '确定').click()
  await reads(top, '请输入审批驳回意见')
  await top.getByRole('textbox', { name: '审批意见' }).fill('预算不足')
  await button(top, '确定').click()
  await reads(top, '保存成功！')
  await cards(top, number).waitFor({ state: 'detached' })
  await tasks.first().waitFor()
})

test('everybody reads the policy and the approval rule that hold for them', async () => {
  const { top } = await openPhone({ as: '13800000009', at: `${pages}/myAccount/index` })
  await button(top, /^差旅政策/).click()
  await reads(top, '用车结算:仅限月结用车')
  // Compares the whole list, so a missing, additional or misplaced heading fails.
  expect(await top.getByRole('heading', { level: 2 }).allTextContents()).toEqual([
    '国内机票差旅政策',
    '国际机票差旅政策',
    '火车票差旅政策',
    '淡旺季酒店政策',
    '酒店差旅政策',
    '用车差旅政策',
  ])

  const { top: other } = await openPhone({ as: employee, at: `${pages}/myAccount/index` })
  await button(other, /^审批规则/).click()
  await reads(other, '部门负责人')
  expect(await other.getByRole('listitem').allTextContents()).toEqual([
    expect.stringContaining('违背差旅政策需要审批'),
    expect.stringContaining('公司月结需要审批'),
  ])
})

test('an older application is found by scrolling, approved by who is awaited, and booked from', async () => {
  const phone = await openPhone({ as: employee, at: `${pages}/myAccount/index` })
  const { top, page } = phone
  await button(top, /^公司/).click()
  await top.getByRole('dialog').getByText('上海朔榆数据科技有限公司').click()
  await button(top, '确定').click()
  await button(top, '切换公司 上海朔榆数据科技有限公司').waitFor()
  await button(top, '我的').click()
  await button(top, /^出差申请审批单/).click()
  const list = cards(top, '的出差申请')
  await scrollTo(list, 12)
  // The tenth card, which is why the list is scrolled first.
  await button(list.nth(9), '查看订单').click()
  await reads(top, 'BTA71010')
  // While the application is undecided, its applicant can neither approve it nor book from it.
  expect(await button(top, /审批通过|订机票/).count()).toBe(0)

  const other = await openPhone({ as: approver, at: `${pages}/travelDetail/index?ID=71010`, beside: phone })
  await button(other.top, '审批通过').click()
  await button(other.top, '确定').click()
  await reads(other.top, '审批已通过')
  await reads(other.top, '审批已同意')
  // After the decision the approver has nothing left to approve, and booking is not offered on
  // this phone either.
  expect(await button(other.top, /审批通过|订机票/).count()).toBe(0)

  // The back key belongs to the page around the app's frame, so it is looked for in the outer
  // body.
  await button(page.locator('body'), '返回键').click()
  await button(list.nth(9), '查看订单').click()
  // The booking buttons are there now that the other phone has approved.
  await button(top, '订酒店').click()
  await button(top, /北京/).first().waitFor()
  await button(page.locator('body'), '返回键').click()
  await button(top, '订机票').click()
  await button(top, /^出发城市 ?上海/).waitFor()
  await button(top, /^抵达城市 ?北京/).waitFor()
  await reads(top, '按出差申请单为周砚青预订')
})
