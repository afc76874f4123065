/*
 * Plays refunds, flight changes and a ticket kept for later, by tapping through the app as a user
 * does. A journey opens a seeded order, goes through the dialogs for flight and traveller, and
 * submits; it then compares the lines that the backend holds with what the screen says. New
 * refunds and changes are added behind the order's existing lines, so the checks look at positions
 * after those. Faults set on the backend last until they are used up, replaced or lifted, which
 * makes the order of the fault and send steps matter.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { agreeToTerms } from '~tests/bookFlights'
import { endPatience, loseAnswer, openPhone, type Phone } from '~tests/phone'
import { searchEnds } from '~tests/searchFlights'
import { openOrder, seededOrder } from '~tests/seededOrder'
import { button, popup } from '~tests/steps'
import { today } from '~tests/today'

const desk = '13800000003'
/**
 * Refunds and changes are both submitted through this method, so one name is enough to disturb
 * either.
 */
const update = 'QelApi.Tundral.SalesOrderUpdateByPSOShortNr'

/** From the order's button to the travellers; of several flights the first is taken. */
async function begin(top: FrameLocator, word: '退票' | '改签', flights = 2) {
  await button(top, `我要${word}`).click()
  await top.getByText(`${word}订单需要取消登机牌或值机才可以办理`).waitFor()
  await button(top, '确定').click()
  // With several flights, going on without a tick has to bring up the reminder before the outbound
  // flight is ticked. An order with one flight goes on with no tick at all, so its callers pass 1.
  if (flights > 1) {
    await button(top, '下一步').click()
    await top.getByText('请先选择航班！').waitFor()
    await popup(top, `选择${word}航班`).getByRole('checkbox', { name: /^去程/ }).click()
  }
  await popup(top, `选择${word}航班`).getByRole('button', { name: '下一步' }).click()
  const travellers = popup(top, `选择${word}旅客`)
  await travellers.waitFor()
  return travellers
}

/**
 * The last step is refused, then never arrives: each time the user reads what is known, and the form is still there. The
 * next one has to be confirmed, and arrives without an answer.
 */
async function failTwice(phone: Phone, method: string, thing: string, send: () => Promise<void>) {
  const { top, backend } = phone
  // The button is asked for without a name: a click needs exactly one match, so this also fails if
  // the popup offers a second button.
  async function reads(title: string, reason: string) {
    await popup(top, title).getByText(reason).waitFor()
    await popup(top, title).getByRole('button').click()
  }
  await backend('fault', { method, kind: 'refuse', message: '航司系统维护中' })
  await send()
  await reads(`${thing}未完成`, '航司系统维护中')
  await backend('fault', { method, kind: 'offline' })
  await send()
  // The waiting text proves that the request is under way; only then is the patience ended.
  await top.getByText('正在确认结果...').waitFor()
  await endPatience(phone)
  await reads(`${thing}结果未知`, '未收到结果，可能已经成功，请先查看再重试')
  // The offline fault has to be lifted first, or the next request would not arrive and there would
  // be no answer to lose.
  await backend('fault')
  await loseAnswer(phone, method)
  // Handed back instead of run, so that the caller can first check that the form kept its input.
  // The question behind 仍要提交 comes up because the previous result stayed unknown.
  return async () => {
    await send()
    await button(top, '仍要提交').click()
  }
}

test('one of two travellers gives a ticket back at the fee shown, once, however often it has to be tried', async () => {
  const phone = await openOrder(desk, '深圳-南京', ({ travellers }) => travellers.length === 2)
  const { top, read, order } = phone
  const name = order.travellers[1]?.name ?? ''
  const travellers = await begin(top, '退票')
  await travellers.getByRole('checkbox', { name }).click()
  await travellers.getByRole('button', { name: '下一步' }).click()
  // A text with ￥150.00 gives 150. Without a match the result is NaN, which the check for more
  // than zero below turns down.
  const fee = Number(/￥([\d.]+)/.exec(await top.getByText('退票费：').innerText())?.[1])
  const reason = top.getByRole('textbox', { name: '请输入您要退票的原因' })
  await reason.fill('会议取消')
  const send = await failTwice(phone, update, '退票', () => button(top, '确定退票').click())
  expect(await reason.inputValue()).toBe('会议取消')
  await send()
  await top.getByText('退票已提交，请稍后查看退票情况！').waitFor()

  // This button shows that the order page knows of the refund, so the backend is read only after
  // it.
  await button(top, '取消退票').waitFor()
  const { lines, messages } = await read()
  const ticket = order.lines[1]
  expect(fee).toBeGreaterThan(0)
  // Two travellers on two flights make four lines, and index 1 is the second traveller's outbound
  // ticket. The comparison includes the array's length: exactly one refund may follow, although
  // the form was sent several times. The screen shows yuan and the backend counts in hundredths,
  // so a fee of 150 is expected as 15000.
  expect(lines.slice(4)).toMatchObject([
    { kind: 4, travellers: [1], follows: ticket?.guid, fares: [{ refundFee: fee * 100 }] },
  ])
  expect(messages).toMatchObject([{ text: '会议取消' }])
  // A refund's amount is negative in the backend: -85000 is shown as ￥850.
  await top.getByText(`应退金额：￥${-(lines[4]?.amount ?? 0) / 100}`).waitFor()
  await button(top, '详情').click()
  const progress = popup(top, '退票详情')
  await progress.getByRole('heading', { name: '退票进度' }).waitFor()
  await progress.getByText(name).waitFor()
  await progress.getByRole('listitem').filter({ hasText: '申请退改签' }).waitFor()
}, 90_000)

test('a ticket that is checked in goes on only when the check-in is gone; its refund can be withdrawn', async () => {
  const { top, backend, read } = await openOrder(desk, '深圳-重庆')
  // One flight and one traveller: nothing has to be ticked in either dialog.
  await (await begin(top, '退票', 1)).getByRole('button', { name: '下一步' }).click()
  await popup(top, '值机提醒').getByRole('button', { name: '继续操作' }).click()
  // Going on while the check-in still stands leads only to this message. The same button works
  // once the backend has ended the check-ins.
  await top.getByText('值机仍未取消').waitFor()
  await backend('endCheckIns')
  await button(top, '继续操作').click()
  await top.getByText('退票费以航司规定为准则').waitFor()
  await button(top, '提交退票申请单').click()

  await button(top, '取消退票').click()
  await top
    .getByRole('dialog')
    .filter({ hasText: '确定是否取消退票单？' })
    .getByRole('button', { name: '确定' })
    .click()
  await button(top, '我要退票').waitFor()
  // Withdrawing does not delete the refund's line. It stays behind the ticket with a status of its
  // own, while the ticket has 11.
  expect((await read()).lines.map(({ status }) => status)).toEqual([11, 14])
}, 90_000)

test('one of two travellers changes the flight, and the order shows the change with its cost', async () => {
  const phone = await openOrder(desk, '深圳-南京', ({ travellers }) => travellers.length === 2)
  const { top, backend, read, order } = phone
  const name = order.travellers[1]?.name ?? ''
  const travellers = await begin(top, '改签')
  await travellers.getByRole('checkbox', { name }).click()
  await travellers.getByRole('button', { name: '下一步' }).click()
  // Being attached is enough here, since the default would also demand that the radio input itself
  // is visible.
  await top.getByRole('radio', { name: '自愿改签', exact: true, checked: true }).waitFor({ state: 'attached' })
  await top.getByRole('textbox', { name: '请输入您要改签的原因' }).fill('会议改期')
  await button(top, '确定改签').click()

  await top.getByText(`为${name}改签`).waitFor()
  await top.getByText('南京').first().waitFor()
  await button(top, '因公出行').click()
  await searchEnds(top)
  await top
    .getByRole('navigation', { name: '日期' })
    .getByRole('button', { name: today.add(28, 'day').format('MM.DD') })
    .click()
  await searchEnds(top)
  // Entries that mention 转 are left out, so the flight taken has no transfer.
  await top.getByRole('listitem').filter({ hasText: '机型', hasNotText: '转' }).first().click()
  await top
    .getByRole('button', { name: /^(预订|改签)$/ })
    .first()
    .click()
  await agreeToTerms(top)
  // This fault is used up by the first submission; the offline one set after it stays until it is
  // lifted.
  await backend('fault', { method: update, times: 1, message: '航司系统维护中' })
  await button(top, '提交').click()
  await top.getByText('航司系统维护中').waitFor()
  await button(top, '确定').click()
  await backend('fault', { method: update, kind: 'offline' })
  await button(top, '提交').click()
  await top
    .getByRole('dialog', { name: /改签申请可能已经生成/ })
    .getByRole('button')
    .last()
    .click()
  // The backend works again, but the app still cannot know what became of the last attempt and
  // therefore asks before it sends.
  await backend('fault')
  await button(top, '提交').click()
  await button(top, '仍要提交').click()
  await top.getByRole('heading', { name: '改签申请提交成功' }).waitFor()
  await button(top, '查看订单详情').click()

  const changes = (await read()).lines.slice(4)
  expect(changes).toMatchObject([{ kind: 2, travellers: [1], follows: order.lines[1]?.guid }])
  // The fee is divided as above: 30000 becomes ￥300, and 12050 becomes ￥120.5 without a closing
  // zero.
  await top.getByText(`改签费用：￥${(changes[0]?.fares[0]?.changeFee ?? 0) / 100}`).waitFor()
  await top.getByText(`改签单号：${changes[0]?.number}`).waitFor()
}, 120_000)

test('one traveller keeps the outbound ticket for later, and no other seat is given up', async () => {
  const phone = await openOrder(desk, '深圳-南京', ({ travellers }) => travellers.length === 2)
  const { top, read, order } = phone
  await button(top, '留用票申请').click()
  await button(top, '继续').click()
  await top.getByRole('checkbox', { name: order.travellers[1]?.name }).click()
  await button(top, '下一步').click()
  // The click takes the way back out of the choice, which leaves the outbound flight to be kept.
  await popup(top, '选择申请留用票航班').getByRole('checkbox', { name: /^回程/ }).click()
  const send = await failTwice(phone, 'QelApi.AirTickets.Shopping.PNRCancelByPSONr', '留用票申请', () =>
    button(top, '下一步').click(),
  )
  await send()
  await top.getByText('该订单留用票申请完成！').waitFor()
  // Only index 1, the second traveller's outbound ticket, has a new status; the other three lines
  // are as before and no line was added.
  expect((await read()).lines.map(({ status }) => status)).toEqual([11, 47, 11, 11])
}, 90_000)

test('the way back of a private return ticket is changed, and the change alone is paid', async () => {
  const { top, backend, read } = await openOrder('13800000004', '深圳-三亚-深圳')
  // The steps are written out because begin would tick the outbound flight, and here the way back
  // is wanted.
  await button(top, '我要改签').click()
  await button(top, '确定').click()
  await top.getByRole('checkbox', { name: /^回程/ }).click()
  await button(top, '下一步').click()
  await popup(top, '选择改签旅客').getByRole('button', { name: '下一步' }).click()
  await button(top, '确定改签').click()
  await button(top, '因私出行').click()
  await searchEnds(top)
  await top.getByRole('listitem').filter({ hasText: '机型', hasNotText: '转' }).last().click()
  await top
    .getByRole('button', { name: /^(预订|改签)$/ })
    .first()
    .click()
  await agreeToTerms(top)
  await button(top, '提交').click()
  await top.getByRole('heading', { name: /提交成功/ }).waitFor()
  await backend('clock', { forward: 30 })
  await button(top, '查看订单详情').click()

  // The return ticket is a single line, so the change stands at index 1. Its amount goes into the
  // name of the pay button, which is therefore found only if the change alone is charged.
  const amount = (await read()).lines[1]?.amount ?? 0
  await button(top, '取消改签').waitFor()
  await button(top, `立即支付 ￥${amount / 100}`).click()
  await button(top, '确认支付').click()
  await top.getByText('正在为您出票，请稍候。').waitFor()
  expect((await read()).lines[1]).toMatchObject({ kind: 2, paid: amount, flight: { segments: [{ from: 'SYX' }] } })
}, 120_000)

test('a change against the policy waits for its approvers, who decide on the change alone', async () => {
  const phone = await openOrder('13800000001', '深圳-杭州')
  const { top, read, order } = phone
  await (await begin(top, '改签', 1)).getByRole('button', { name: '下一步' }).click()
  await button(top, '确定改签').click()
  await button(top, '因公出行').click()
  await searchEnds(top)
  await top.getByRole('listitem').filter({ hasText: '机型', hasNotText: '转' }).last().click()
  // The second offer is taken because it leads to the policy warning that the next step overrides.
  await top
    .getByRole('button', { name: /^(预订|改签)$/ })
    .nth(1)
    .click()
  await button(top, '任性，继续预订').click()
  await top.getByText('1级审批').waitFor()
  // Read before submitting, to be compared later with the details and the backend: 改签费用：¥320 gives
  // the text 320.
  const [charge = ''] = /[\d.]+/.exec(await top.getByText(/^改签费用：¥/).innerText()) ?? []
  await agreeToTerms(top)
  await button(top, '提交').click()
  await button(top, '查看订单详情').click()
  await button(top, '催TA一下').waitFor()
  await button(top, '详情').click()
  await popup(top, '改签详情').getByText(`¥${charge}`, { exact: true }).waitFor()

  // Opened beside the first phone, so both work on the same orders and the decision shows in what
  // the first one reads.
  const approver = await openPhone({
    as: '13800000002',
    at: seededOrder('13800000001', '深圳-杭州').address,
    beside: phone,
  })
  await button(approver.top, '审批通过').click()
  await button(approver.top, '确定').click()
  await approver.top.getByText('订单审批通过').waitFor()
  // Only lines added since the order was opened count. The empty object matches whatever the
  // second level holds: that level has to exist, but only the first must have decided.
  expect((await read()).lines.slice(order.lines.length)).toMatchObject([
    { kind: 2, amount: Number(charge) * 100, levels: [{ decision: { isPass: true } }, {}] },
  ])
}, 120_000)
