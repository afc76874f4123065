/*
 * Drives the booking of tour products through the phone's pages, then compares what the pages
 * showed with the order that the backend keeps. A test opens a phone, walks the form and the
 * confirmation page with `tap`, `reads` and `arrives`, and mostly turns the number on the result
 * page into the stored order with `shownOrder`. Failures, sold-out days and balances are set up
 * through `backend`, at the very step where the page must cope with them. `count` sees only later
 * requests, so it is called before the taps that it has to watch.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { endPatience, openPhone, type Phone } from '~tests/phone'
import { answer, arrives, home, reads, tap } from '~tests/steps'
import { today } from '~tests/today'
import type { Order } from '../../standin/backend/world/orders'

const [employee, secretary] = ['13800000001', '13800000003']
const detail = '/packageTravelProduct/pages/detail/detail'
const stay = `${detail}?id=1002&productType=4`
const group = `${detail}?id=1003&productId=TB1003&productType=2`
const myOrders = '/packageAccount/pages/myOrder/myOrder?orderType=0'
/**
 * Orders are recognised by this name in the request body, both where they are counted and where
 * the last test breaks their connection.
 */
const ordering = 'QelApi.Tundral.SalesOrderAddAutoFlow'

/**
 * The amount has to end where the number ends: for 308 the text "¥3080" does not match. The page's
 * text can run a group size straight on, as in "¥3083人", so 3人 and 5人 are let through although
 * they begin with a digit.
 */
const costs = (top: FrameLocator, amount: number) => reads(top, new RegExp(`应付金额：¥${amount}(\\D|3人|5人|$)`))

/** Counts the calls of a backend method from now on. */
function count({ page }: Phone, method: string): () => number {
  let calls = 0
  page.on('request', (request) => {
    // The body is form-encoded. A request without one is read as an empty string, has no method
    // and is not counted. Requests count when they are sent, whether or not an answer comes.
    if (new URLSearchParams(request.postData() ?? '').get('method') === method) calls += 1
  })
  return () => calls
}

/**
 * Returns once 现付 is on the page, so that the caller can choose an account or tap 提交 at once.
 */
async function confirm(top: FrameLocator): Promise<void> {
  await tap(top, '下一步')
  await top.getByRole('checkbox', { name: /现付/ }).waitFor()
}

/** The order that the result page shows. */
async function shownOrder({ top, backend }: Phone): Promise<Order> {
  // The title comes first, so that the number is read from the result page and not from the page
  // before. The pattern takes only a text that is seven digits as a whole.
  await arrives(top, '订单结果')
  const number = await top.getByText(/^\d{7}$/).innerText()
  return (await backend('read', { number })) as Order
}

async function chooseDay(top: FrameLocator, day: typeof today): Promise<void> {
  await reads(top, /￥\d+起/)
  await tap(top, '选择日期')
  // Only the dialog is searched, so a day offered on the page itself is not tapped instead. Names
  // match by part, but the year in front and 日 behind keep 1月1日 apart from 1月11日 and 11月1日.
  await top
    .getByRole('dialog')
    .getByRole('button', { name: day.format('YYYY年M月D日') })
    .click()
}

test('the day, the package and the price that were chosen are ordered, and wait for the approvers shown', async () => {
  const phone = await openPhone({ as: employee, at: stay })
  const { top, page, backend } = phone
  const day = today.add(7, 'day')
  await chooseDay(top, day)
  await top.getByText('景观大床房 含双早').first().click()
  await tap(top, '立即预订')

  await arrives(top, '填写资料页')
  await reads(top, '套餐名称：景观大床房 含双早')
  await reads(top, day.format('YYYY-MM-DD'))
  await tap(top, '增加')
  // Two packages make 2 × 1179 = 2358, and 50 and 40 off leave 2268. The coupon of 60 below lowers
  // that to 2248, by 20 only: 2358 - 50 - 60, so it stands in for the 40 and is not added to it.
  await costs(top, 2 * 1179 - 50 - 40)
  await tap(top, /^优惠券/)
  await top.getByPlaceholder('请输入方案号激活优惠券').fill('TOUR246810')
  await tap(top, '激活优惠劵')
  await top.getByRole('checkbox', { name: /旅游立减60元/ }).click()
  await tap(top, '确定')
  await costs(top, 2248)
  // The name is emptied to see that the form holds back, and filled in only after the complaint
  // has been read.
  await top.getByLabel('姓名').fill('')
  await tap(top, '下一步')
  await reads(top, '请输入联系人姓名')
  await top.getByLabel('姓名').fill('周小青')
  await confirm(top)
  // Goes back to the form and on again without entering anything. The amount and the contact
  // checked further down therefore also show that the form has kept its entries.
  await page.getByRole('button', { name: '返回键' }).click()
  await arrives(top, '填写资料页')
  await confirm(top)

  await arrives(top, '确认资料页')
  await top.getByRole('checkbox', { name: /月结.*企业额度剩余：￥\d+/, checked: true }).waitFor()
  await reads(top, '2级审批')
  // The approvers are read before 提交, while their section is still on the page, to be compared
  // with the levels of the stored order.
  const shown = await top.locator('section', { hasText: '审批流程' }).innerText()
  await costs(top, 2248)
  await tap(top, '提交')

  const order = await shownOrder(phone)
  await reads(top, '¥2248')
  // Fields not named here may differ, but the arrays must have this length: one unit, with one
  // expense for both packages.
  expect(order.lines[0]?.travel?.units).toMatchObject([
    { PPSalesUnitCode: 'TP1002-2', StartDate: day.format('YYYY-MM-DD'), TravelProductExpenses: [{ Qty: 2 }] },
  ])
  expect([order.contact.name, order.lines[0]?.status, order.levels.length]).toEqual(['周小青', 2, 2])
  expect(shown).toMatch(/1级审批\s+1个审批人\s+林疏桐\s+2级审批\s+1个审批人\s+沈知远/)
  expect(order.levels.map(({ approvers }) => approvers)).toEqual([['U1002'], ['U1008']])
  expect(await backend('suspicions')).toEqual([])
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('button', { name: '机票', exact: true }).waitFor()

  const approver = await openPhone({ as: '13800000002', beside: phone, at: home })
  await approver.top
    .getByRole('button', { name: /^待我审批/ })
    .first()
    .click()
  const card = approver.top.locator('section').filter({ hasText: '杭州西湖' })
  await card.getByRole('button', { name: '同意' }).waitFor()
  // `[^]*` also crosses line breaks, which a dot would not, since the day and the amount can stand
  // on different lines of the card.
  expect(await card.innerText()).toMatch(new RegExp(`使用日期：${day.format('YYYY-MM-DD')}[^]*2248`))
})

test('a flash sale that is sold out meanwhile is booked at the ordinary price', async () => {
  const phone = await openPhone({ as: secretary, at: `${detail}?id=1005&productId=SK1005&skpid=SK1005&productType=1` })
  const { top, backend } = phone
  await top.getByRole('button', { name: '立即秒杀' }).waitFor()
  // Sold out after the page has offered the sale and before the tap, so the page still acts on
  // what it loaded earlier.
  await backend('sellOut', { product: 'TP1005' })
  await tap(top, '立即秒杀')
  await reads(top, '亲，您要秒杀的产品已抢完,如需继续预订需按原价提交订单哦~')
  await reads(top, '原价：¥1680')
  await tap(top, '确定')
  await costs(top, 1680 - 90)
  await confirm(top)
  await tap(top, '提交')
  const order = await shownOrder(phone)
  // Orders keep amounts in hundredths: 1680 - 90 = 1590 on the page is 1590_00 here.
  expect([order.saleMode, order.lines[0]?.amount]).toEqual([1, 1590_00])
})

test('goods need an address, and an account that holds enough', async () => {
  const phone = await openPhone({ as: secretary, at: `${detail}?id=1015&productType=4` })
  const { top, backend } = phone
  const sent = count(phone, ordering)
  await backend('balance', { company: 'C01', cash: 210.5 })
  // One read of the addresses fails before the form opens, so the form has none and must ask for
  // it. Later reads are answered, which the list opened below needs.
  await backend('fault', { method: 'QelApi.CRM.DeliveryAddress.DeliveryAddressGet', times: 1 })
  await reads(top, /￥\d+起/)
  await tap(top, '立即预订')
  await reads(top, '快递(12元)')
  await tap(top, '下一步')
  await reads(top, '请填写配送地址')

  await tap(top, /^配送地址/)
  await tap(top, /^编辑.*的地址$/)
  await top.getByLabel('收件人邮编').fill('12345')
  await tap(top, '确定')
  await reads(top, '请输入正确的邮编')
  await top.getByLabel('收件人邮编').fill('518000')
  await top.getByLabel('收件人姓名').fill('前台小何')
  await tap(top, '确定')
  await top.getByRole('checkbox', { name: /前台小何/ }).click()
  // Two clicks in quick succession must still lead to one usable confirmation page with the new
  // address.
  await top.getByRole('button', { name: '下一步' }).dblclick()
  await reads(top, '前台小何')

  await top.getByRole('checkbox', { name: /现金账户.*210\.5/ }).click()
  await tap(top, '提交')
  await reads(top, '现金账户不足')
  // The shortage has to be noticed before anything is sent: `sent` has been counting since the
  // product page and is still 0.
  expect(sent()).toBe(0)
  await top.getByRole('checkbox', { name: /现付/ }).click()
  await tap(top, '提交')
  await shownOrder(phone)
  await arrives(top, '待付款')
  // Accepts 20 to 29 minutes left, for instance 29′58″, so the time the test itself takes does not
  // matter.
  await reads(top, /2\d′\d\d″/)
  await tap(top, '去支付')
  await reads(top, /121/)
})

test('a group is opened once although its order is refused at first, and a colleague joins by its link', async () => {
  const head = await openPhone({ as: employee, at: group })
  const { top, page, backend } = head
  const opened = count(head, 'QelApi.ProductCatalog.BookingOrderCreate')
  // Without these permissions the link could not be read back from the clipboard further down.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await tap(top, /^发起拼团/)
  await reads(top, '3人拼团价')
  await costs(top, 398 - 90)
  await confirm(top)
  await backend('fault', { method: ordering, times: 1, message: '系统繁忙' })
  await tap(top, '提交')
  await reads(top, '系统繁忙')
  await top.getByRole('alertdialog').or(top.getByRole('dialog')).getByRole('button').click()
  await tap(top, '提交')
  await reads(top, '分享邀请参团')
  await reads(top, '还差2人')
  // 提交 was tapped twice, as the first order was refused, yet the group must have been opened once:
  // the second attempt goes on with the same group.
  expect(opened()).toBe(1)
  await tap(top, '复制链接')
  await reads(top, '复制成功')
  const link = await page.evaluate(() => navigator.clipboard.readText())

  // What follows the # is the path inside the app, in the form that `at` has elsewhere. The second
  // phone must see the first one's group, where 还差2人 then becomes 还差1人.
  const member = await openPhone({ as: secretary, beside: head, at: link.split('#')[1] })
  await reads(member.top, '拼团价：¥428')
  await tap(member.top, '参与拼团')
  await costs(member.top, 428 - 90)
  await confirm(member.top)
  await member.top.getByRole('checkbox', { name: /现付/ }).click()
  await tap(member.top, '提交')
  await arrives(member.top, '参团预定已确认')
  await reads(member.top, '还差1人')
})

test('an order leads to its group, to invite others and not to join it twice', async () => {
  const { top } = await openPhone({ as: secretary, at: myOrders })
  await tap(top, '喊人参团')
  await reads(top, '分享邀请参团')
  await tap(top, '参与拼团')
  await reads(top, '您已经在拼团中')
})

test('a couple uses a presale purchase: not on a day that was sold out meanwhile, and on another for its difference', async () => {
  const phone = await openPhone({ as: secretary, at: myOrders })
  const { top, page, backend } = phone
  const added = count(phone, 'QelApi.Tundral.SalesOrderUpdateByPSOShortNr')
  // The Saturday of the current week, counted from Sunday: today itself on a Saturday, never a day
  // that has passed.
  const saturday = today.day(6)
  // Completes the form but leaves the last 确定预约 to the caller, who can first change what the
  // backend has in stock. The difference is 80 for one and 160 after 增加.
  async function fillIn(day: typeof today): Promise<void> {
    await top.getByRole('button', { name: new RegExp(`${day.format('MM-DD')}|${day.format('M月D日')}`) }).click()
    await tap(top, '立即预约')
    await arrives(top, '预约确认')
    await tap(top, '增加')
    await reads(top, '总差价金额：¥160')
    await tap(top, '确定预约')
    await reads(top, '请勾选规则')
    // Clicks near the upper left corner instead of the middle, where a click lands by default.
    await top.getByRole('checkbox').click({ position: { x: 10, y: 10 } })
    // Each round first tries to go on with too few travellers, none and then one, and must be
    // asked for two.
    for (const [list, name] of [
      [/^出行人/, '苏晚晴'],
      ['添加非员工旅客', '秦书白'],
    ] as const) {
      await tap(top, '确定预约')
      await reads(top, '请选择2个出行人')
      await tap(top, list)
      await top
        .getByRole('checkbox', { name: new RegExp(name) })
        .last()
        .click()
      await tap(top, '确定')
    }
  }

  await top.getByText('点击加载更多').click()
  await tap(top, '预约使用')
  await reads(top, '补¥80')
  await fillIn(saturday)
  await backend('sellOut', { product: 'TP1004', day: saturday.format('YYYY-MM-DD') })
  await tap(top, '确定预约')
  await reads(top, '亲，当前日期已无可预约库存，请选择其他日期预约使用～')
  expect(added()).toBe(0)

  await page.getByRole('button', { name: '返回键' }).click()
  await reads(top, '已约满')
  // The same complaints are expected again, so the form has to start empty after the way back.
  await fillIn(saturday.add(1, 'day'))
  await tap(top, '确定预约')
  const order = await shownOrder(phone)
  await arrives(top, '预约成功！')
  // The three purchased at 1299 stay one line, and the difference of 2 × 80 = 160 joins the same
  // order as a second. Two of the three are then used, hence 可约数量：1 at the end.
  expect(order.lines.map(({ amount }) => amount)).toEqual([3 * 1299_00, 160_00])
  await top.getByRole('button', { name: '去支付' }).waitFor()
  await tap(top, '预约使用')
  await reads(top, '补¥80')
  await tap(top, '立即预约')
  await reads(top, '可约数量：1')
})

test('no order goes out while its approvers are not known, and two quick taps make one', async () => {
  const phone = await openPhone({ as: employee, at: stay })
  const { top, backend } = phone
  const sent = count(phone, ordering)
  // No `times` is given, so the approvers cannot be loaded until the bare `fault` call below lifts
  // this.
  await backend('fault', { method: 'QelApi.ApproveMgt.CustomerApproveByCondition' })
  await reads(top, '退订须知')
  await tap(top, '立即预订')
  await confirm(top)
  await reads(top, '审批流程加载失败')
  await tap(top, '提交')
  await reads(top, '订单未提交')
  expect(sent()).toBe(0)

  await backend('fault')
  await top.getByRole('alertdialog').or(top.getByRole('dialog')).getByRole('button').click()
  // Both clicks happen in one call inside the page, so no answer from the backend can come between
  // them. Two separate taps would leave the page time to block the second.
  await top.getByRole('button', { name: '提交' }).evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  expect((await shownOrder(phone)).levels).toHaveLength(2)
  expect(sent()).toBe(1)
})

test('an order that arrives late is found, and is never taken for the next one, which does not arrive', async () => {
  const phone = await openPhone({ as: secretary, at: stay })
  const { top, page } = phone
  // What becomes of each order, in the order of sending: every order request takes one entry off.
  // The empty array at the end shows that both were sent.
  const arrivals = ['late', 'never']
  await page.route('**/api/v2', async (route) => {
    if (!route.request().postData()?.startsWith(`method=${ordering}&`)) return route.fallback()
    // The connection breaks at once, while the backend is still at work.
    await route.abort()
    // The late order reaches the backend five seconds after the page has seen its connection fail;
    // the answer is dropped, so the page must find the order by itself.
    if (arrivals.shift() === 'late') setTimeout(() => void route.fetch(), 5000)
  })
  const order = async () => {
    await chooseDay(top, today.add(7, 'day'))
    await tap(top, '立即预订')
    await confirm(top)
    await tap(top, '提交')
    await reads(top, '正在确认结果...')
  }
  await order()
  const first = await shownOrder(phone)

  // A change behind the # alone would not load the page anew. The blank page between forces a
  // fresh start, in which only stored data can still tell of the first order.
  await page.goto('about:blank')
  await page.goto(`${inject('address')}/#${stay}`)
  await order()
  await endPatience(phone)
  await answer(top, /^未收到提交结果，订单可能已经生成/)
  await tap(top, '提交')
  const doubt = top.getByRole('dialog', { name: '上一次提交可能已经成功' })
  await doubt.getByRole('button', { name: '取消' }).click()
  expect([first.lines.length, arrivals]).toEqual([1, []])
  await arrives(top, '确认资料页')
})
