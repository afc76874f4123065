/*
 * Books train seats from the search to the ticket and checks that the form, the confirmation page
 * and the stored order agree on the amount. `searchTrains` and `openForm` lead to the form,
 * `confirm` gives the amount shown there, and `submitTrain` gives the order, whose `costOf` must
 * equal it. After that `backend('step')` moves the order to another status, and the open page has
 * to follow. Where a test needs an earlier order, it places that order itself and opens a second
 * phone beside the first.
 */
import { expect, test } from 'vitest'
import { amount, confirm, costOf } from '~tests/book'
import { openForm, submitTrain } from '~tests/bookTrains'
import { openPhone } from '~tests/phone'
import { chooseTrainDay, searchTrains, trainRows, trainSearch } from '~tests/searchTrains'
import { answer, arrives, button } from '~tests/steps'
import { today } from '~tests/today'

test('a seat paid by the company: each page and the order have the same amount, up to the ticket', async () => {
  const phone = await openPhone({ as: '13800000003', at: trainSearch })
  const { top } = phone
  await searchTrains(top)
  await openForm(top, /二等座: 有/)
  expect(await top.getByLabel('联系号码').inputValue()).toBe('13800000003')
  // As phones paste a number, and as their keyboards end a word.
  await top.getByLabel('联系号码').fill('+86 １38 0000 0004')
  await top.getByLabel('电子邮箱').fill('su@danchuan.example ')
  await button(top, '1排 A').click()
  // Fares are not fixed here: the amount is read before the insurance is added, and only the
  // difference of 10 is checked.
  const bare = await amount(top)
  await top.getByRole('checkbox', { name: /火车意外险/ }).click()
  await expect.poll(() => amount(top)).toBe(bare + 10)
  const shown = await confirm(top)
  // Being attached is enough here; the default would also demand that the checkbox be visible.
  await top.getByRole('checkbox', { name: /^月结/, checked: true }).waitFor({ state: 'attached' })
  await top.getByText(/^身份证：\d{5}\*{8}\w{4}$/).waitFor()
  const order = await submitTrain(phone, 'ticket-issue')
  expect(costOf(order)).toBe(shown)
  // The country code, the spaces and the full-width 1 are gone: "+86 １38 0000 0004" is stored as
  // 13800000004, and the address has lost its last space.
  expect(order.contact).toMatchObject({ mobile: '13800000004', email: 'su@danchuan.example' })
  // The insurance is a line of its own beside the train, and the seat tapped as 1排 A is posted as
  // 1A.
  expect(order.lines).toMatchObject([
    { category: 3, payment: { method: 5 }, posted: { Train: { TrainDetails: [{ Seat: '1A' }] } } },
    { category: 4 },
  ])

  await top.getByText(new RegExp(`^总计\\s*¥${shown}$`)).waitFor()
  // The page is not reloaded: it must notice the new status by itself and show the timer with
  // 立即出票.
  await phone.backend('step', { number: order.number, status: 23 })
  await top.getByRole('timer').waitFor()
  await button(top, '立即出票').click()
  await top.getByText('申请出票成功,请等待出票').waitFor()
  await phone.backend('step', { number: order.number, status: 11 })
  await button(top, '重新预订').waitFor()
})

test('before the sale opens other days, trains and classes are named, and the dearest is what is ordered', async () => {
  const phone = await openPhone({ as: '13800000003', at: trainSearch })
  const { top } = phone
  const popup = top.getByRole('dialog')
  // Far enough ahead that the trains are still marked 起售, which the next search relies on.
  await chooseTrainDay(top, today.add(20, 'day'))
  await searchTrains(top)
  await openForm(top, /G\d.*起售/)
  const before = await amount(top)
  await button(top, /^备选日期/).click()
  await popup.getByRole('button', { name: today.add(21, 'day').format('YYYY年M月D日') }).click()
  await button(top, '确定').click()
  await button(top, /^备选车次/).click()
  // Takes a train that is not checked yet, as a click on a checked one would remove it.
  await popup.getByRole('checkbox', { name: /G\d/, checked: false }).first().click()
  await button(top, '确定').click()
  await button(top, /^备选座席/).click()
  await popup.getByRole('checkbox', { name: /一等座/ }).click()
  await button(top, '确定').click()
  await button(top, '发车前2个小时').click()
  const shown = await confirm(top)
  // First class as an alternate is dearer than the seat chosen at first, so the amount has to
  // rise. The order must cost the same, not the lower amount from before.
  expect(shown).toBeGreaterThan(before)
  await top.getByText(today.add(21, 'day').format('MM月DD日'), { exact: true }).waitFor()
  const order = await submitTrain(phone, 'success')
  expect(costOf(order)).toBe(shown)
  // The alternates are kept as JSON text. If they are absent, the empty string cannot be parsed
  // and the test fails here.
  expect(JSON.parse(order.lines[0]?.train?.grabbing ?? '')).toMatchObject([{ CabinClass: '一等座' }])
})

test('a class that is sold out is queued for, also without alternates, and the order is taken back', async () => {
  const phone = await openPhone({ as: '13800000003', at: trainSearch })
  const { top } = phone
  await searchTrains(top)
  await openForm(top, /二等座: 候补/)
  await top.getByText('抢票截至时间').waitFor()
  const shown = await confirm(top)
  const order = await submitTrain(phone, 'success')
  expect(costOf(order)).toBe(shown)
  expect(order.lines[0]?.posted).toMatchObject({ BusinessModeID: 5 })
  await top.getByText(`¥${shown}`, { exact: true }).waitFor()

  // In this status the order can still be taken back. The test leaves the page and returns through
  // the order's number, so 取消订单 is used from 抢票任务.
  await phone.backend('step', { number: order.number, status: 22 })
  await arrives(top, '座位后补')
  await button(top, '取消订单').waitFor()
  await phone.page.getByRole('button', { name: '返回键' }).click()
  await button(top, `订单编号：${order.number}`).click()
  await arrives(top, '抢票任务')
  await button(top, '取消订单').click()
  await answer(top, '确定是否取消订单？')
  await arrives(top, '已取消')
})

test('an order that needs approval waits for those whom the page has shown', async () => {
  const phone = await openPhone({ as: '13800000001', at: trainSearch })
  const { top } = phone
  await searchTrains(top)
  await openForm(top, /二等座: 有/)
  await confirm(top)
  const flow = top.locator('section').filter({ hasText: '审批流程' })
  await flow.getByText('1级审批').waitFor()
  // The outer list items are the levels, the inner ones their approvers, so this gives the people
  // in the order of the levels.
  expect(await flow.getByRole('listitem').getByRole('listitem').allTextContents()).toEqual(['林疏桐', '沈知远'])
  await top.getByRole('checkbox', { name: '现付' }).click()
  // Paying oneself needs no approval, so the section must go. Waiting for that makes sure the
  // first switch has taken effect before 月结 is chosen again.
  await flow.waitFor({ state: 'detached' })
  await top.getByRole('checkbox', { name: /^月结/ }).click()
  const order = await submitTrain(phone, 'success')
  // The two approvers shown on the page, level by level, are those the order now waits for.
  expect(order).toMatchObject({ lines: [{ status: 2 }], levels: [{ approvers: ['U1002'] }, { approvers: ['U1008'] }] })
  await top.getByText('该订单需要审批，已经发送给对应的审批人审批').waitFor()

  // The way back never leads to the form again.
  await button(top, '查看订单详情').click()
  await arrives(top, '订单详情')
  // Within half a second after a tap no other page opens.
  await new Promise((resolve) => setTimeout(resolve, 500))
  for (const title of ['订单状态', '我的订单']) {
    await phone.page.getByRole('button', { name: '返回键' }).click()
    await arrives(top, title)
  }
})

test('a journey with one change is one order', async () => {
  const phone = await openPhone({ as: '13800000003', at: trainSearch })
  const { top } = phone
  await searchTrains(top)
  await top.getByRole('tab', { name: '智能中转' }).click()
  await trainRows(top)
    .filter({ hasText: /二等座: 有.*二等座: 有/ })
    .first()
    .getByRole('button', { name: /经/ })
    .click()
  for (const name of ['第1程', '第2程'])
    await top
      .getByRole('list', { name })
      .getByRole('button', { name: /^二等座/ })
      .click()
  await button(top, '下一步').click()
  await top.getByRole('dialog', { name: '选择购票方式' }).getByRole('button', { name: '预订' }).first().click()
  await button(top, '详情').click()
  await top.getByText(/换乘·换乘时长\d+分/).waitFor()
  // The seat is chosen within the second train's group, as the first train can offer a seat of the
  // same name.
  await top.getByRole('group', { name: /第2程/ }).getByRole('button', { name: '1排 F' }).click()
  const shown = await confirm(top)
  await top.getByText(/^第2程 \w+：1F$/).waitFor()
  const order = await submitTrain(phone, 'ticket-issue')
  expect(costOf(order)).toBe(shown)
  // One line with two legs, the first from 北京 and the second to 上海, instead of two orders.
  expect(order.lines).toMatchObject([{ train: { legs: [{ fromCity: '北京' }, { toCity: '上海' }] } }])
  await phone.backend('step', { number: order.number, status: 23 })
  await top.getByText('01F号').waitFor()
})

test('a ticket is changed on its own day, for the difference that the pages show', async () => {
  const tomorrow = today.add(1, 'day')
  const first = await openPhone({ as: '13800000003', at: trainSearch })
  await chooseTrainDay(first.top, tomorrow)
  await searchTrains(first.top)
  await openForm(first.top, /二等座: 有/)
  await confirm(first.top)
  const { number, travellers } = await submitTrain(first, 'ticket-issue')
  // The first order has to reach this status before the second phone opens the search to change
  // its ticket.
  await first.backend('step', { number, status: 11 })

  const at = `${trainSearch}?id=${number}&index=${travellers[0]?.guid}&trainnumber=0`
  const phone = await openPhone({ as: '13800000003', beside: first, at })
  const { top } = phone
  // The day comes from the order and is not typed in; the search must wait until it is there.
  await button(top, new RegExp(`^出发日期 ?${tomorrow.format('YYYY-MM-DD')}`)).waitFor()
  await button(top, '搜索').click()
  await openForm(top, /一等座: 有/, '一等座')
  await top.getByText('新改行程').waitFor()
  await top.getByText('旧的行程').waitFor()
  // Another one can be chosen: that of the order may be closed by now.
  await button(top, /^成本中心/).waitFor()
  await button(top, '明细').click()
  await top.getByText('改签差价').waitFor()
  await button(top, '关闭').click()
  const shown = await confirm(top, '预估金额')
  const { lines } = await submitTrain(phone, 'success')
  // With a difference of zero the comparison below would prove little.
  expect(shown).toBeGreaterThan(0)
  // The change is added behind the line of the first ticket, which `slice(1)` leaves out. Rounding
  // is needed because a product such as 1.15 * 100 comes out just below 115.
  expect(lines.slice(1)).toMatchObject([{ kind: 2, amount: Math.round(shown * 100) }])
  await top.getByRole('heading', { name: /改签/ }).waitFor()
  await top.getByText(`¥${shown}`, { exact: true }).waitFor()
})

test('accounts that cannot be read, a refusal, and the same journey again', async () => {
  const phone = await openPhone({ as: '13800000003', at: trainSearch })
  const { top, backend } = phone
  await searchTrains(top)
  await openForm(top, /二等座: 有/)
  await backend('fault', { method: 'QelApi.PayCenter.LedgerAccountCashGet', message: '账户服务维护中', times: 1 })
  await button(top, '下一步').click()
  await top.getByText('账户服务维护中').waitFor()
  await button(top, '重新加载').click()
  await top.getByText('月结').waitFor()
  // Refused once: after the dialog is closed, the same page must be able to submit again without a
  // new start.
  await backend('fault', { method: 'QelApi.Tundral.SalesOrderAddAutoFlow', message: '余票不足', times: 1 })
  await button(top, '提交').click()
  await top.getByRole('dialog', { name: '余票不足' }).getByRole('button').click()
  await submitTrain(phone, 'ticket-issue')

  const { top: again } = await openPhone({ as: '13800000003', beside: phone, at: trainSearch })
  await searchTrains(again)
  await openForm(again, /二等座: 有/)
  await confirm(again)
  // The accounts load after the page has opened, so 提交 waits for them.
  await again.getByText('月结').waitFor()
  await button(again, '提交').click()
  // The same traveller books the same journey again, which brings up a warning. 取消 must leave the
  // confirmation page open.
  await again.getByRole('dialog', { name: '重复订单提醒' }).getByRole('button', { name: '取消' }).click()
  await again.getByRole('heading', { name: '确认资料' }).waitFor()
})
