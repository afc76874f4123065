/*
 * Plays orders through their own page: approval by two levels, a cancellation that is refused
 * first, a refund and change of single train tickets, and a link that leads through the sign-in. A
 * test picks a seeded order by user, route and sometimes status, opens it in a simulated phone,
 * and sets faults in the backend before the click they are meant for. Phones opened beside one
 * another share the order, so one person's decision shows on the other's page after a refresh. The
 * awaited texts keep clicks and drawing in step, so their order matters.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { endPatience, loseAnswer, openPhone } from '~tests/phone'
import { inStatus, openOrder, seededOrder } from '~tests/seededOrder'
import { address, answer, arrives, button, home } from '~tests/steps'
import { password } from '../../standin/host/accounts'

const employee = '13800000001'
const detail = 'QelApi.Tundral.QelNewSalesOrderDetailTrain'

/**
 * Reads the footer at once, without waiting, and gives [] when it holds no buttons. Wait for a
 * text of the new state first, or the buttons of the old one are compared.
 */
const buttonsOf = (top: FrameLocator) => top.locator('footer button').allTextContents()

test('bookers can remind their approver, who finds the order on the home page and can only decide on it', async () => {
  const booker = await openOrder('13800000021', '深圳-成都', inStatus(2))
  await booker.top.getByRole('heading', { name: '审批信息' }).waitFor()
  await button(booker.top, '催TA一下').click()
  await booker.top.getByText('是否拨打审批人林疏桐电话：13800000002？').waitFor()
  // Declining the call closes the dialog, so this phone is free for the refresh further down.
  await button(booker.top, '取消').click()

  const approver = await openPhone({ as: '13800000002', at: home, beside: booker })
  const { top, backend } = approver
  await top.getByText(/待您审批/).waitFor()
  await top.getByRole('button', { name: '待我审批' }).last().click()
  await top.getByText(`订单号：${booker.order.number}`).waitFor()
  await top.getByRole('heading', { name: '审批信息' }).waitFor()
  // The whole list is compared, so a button for reminding or cancelling would fail here too.
  expect(await buttonsOf(top)).toEqual(['审批通过', '审批拒绝'])
  // Without `times` the fault is not limited to one call. The bare `fault` call below lifts it
  // before the second attempt.
  await backend('fault', { method: 'QelApi.Tundral.PSOCustomerActuallyApprovalAdd', kind: 'offline' })
  await button(top, '审批通过').click()
  await answer(top, '确定审批通过吗？')
  await top.getByText('正在确认结果...').waitFor()
  // The app is still asking for the outcome here. The advice to look before trying again is
  // expected once that waiting has ended.
  await endPatience(approver)
  await top.getByText('未收到结果，可能已经成功，请先查看再重试').waitFor()
  await backend('fault')
  await button(top, '审批通过').click()
  await answer(top, '确定审批通过吗？')
  await top.getByText('订单审批通过').waitFor()
  // The same words can stand elsewhere on the page, so they are looked for within the entry of the
  // first level.
  await top.getByRole('listitem').filter({ hasText: '1级审批' }).getByText('审批通过').waitFor()
  expect(await buttonsOf(top)).toEqual([])

  // The order now waits for the second level.
  await button(booker.top, '刷新').click()
  await booker.top.getByRole('listitem').filter({ hasText: '1级审批' }).getByText('审批通过').waitFor()
  await button(booker.top, '催TA一下').click()
  await booker.top.getByText(/是否拨打审批人沈知远电话/).waitFor()
  await button(booker.top, '取消').click()

  // The same user, route and status as at the top, so the second approver gets the order that the
  // booker has on screen.
  const at = seededOrder('13800000021', '深圳-成都', inStatus(2)).address
  const second = await openPhone({ as: '13800000008', at, beside: booker })
  // This approval takes effect although its answer is lost. The page must find that out and report
  // success, unlike the offline attempt above, which ended without a result.
  await loseAnswer(second, 'QelApi.Tundral.PSOCustomerActuallyApprovalAdd')
  await button(second.top, '审批通过').click()
  await answer(second.top, '确定审批通过吗？')
  await second.top.getByText('订单审批通过').waitFor()
  await button(booker.top, '刷新').click()
  // The refresh may meet the order at one of several stages after the approval, so each of these
  // headings will do.
  await booker.top.getByRole('heading', { name: /^(审批通过|出票中|已出票)$/ }).waitFor()
  expect(await button(booker.top, '催TA一下').count()).toBe(0)
}, 120_000)

test('an order stays as it was when its cancellation is refused or it cannot be read anew, and is cancelled then', async () => {
  const phone = await openOrder(employee, '北京-深圳', inStatus(3))
  const { top, backend, read } = phone
  // With `times: 1` just the first cancellation is refused; the later one gets through to the
  // order.
  await backend('fault', { method: 'QelApi.Tundral.TDSalesOrderCancel', times: 1, message: '订单正在处理中' })
  await button(top, '取消订单').click()
  await answer(top, '确定是否取消订单？')
  await top.getByText('订单正在处理中').waitFor()
  // The order has been read anew.
  await button(top, '取消订单').waitFor()
  await backend('fault', { method: detail, times: 1, message: '订单服务维护中' })
  await button(top, '刷新').click()
  await top.getByText('订单服务维护中').waitFor()
  // The failed refresh must leave the status that was drawn before, not an empty page.
  await arrives(top, '待付款')

  await loseAnswer(phone, 'QelApi.Tundral.TDSalesOrderCancel')
  await button(top, '取消订单').click()
  await answer(top, '确定是否取消订单？')
  await top.getByText('取消订单已提交，稍后可刷新查看取消情况!').waitFor()
  await arrives(top, '已取消')
  expect(await buttonsOf(top)).toEqual([])
  // Asks the backend, not the page. An array in toMatchObject must also agree in length, so the
  // order has exactly one line.
  expect((await read()).lines).toMatchObject([{ status: 14 }])
})

test('of two train tickets one is given back and the other is taken to the search for a change', async () => {
  const { top, read, order } = await openOrder('13800000005', '北京南-天津')
  const [first, second] = order.travellers
  await button(top, '退票').click()
  // Nobody is ticked yet, so this press must end in the request to choose a traveller.
  await button(top, '立即退票').click()
  await top.getByText('请先选择旅客！').waitFor()
  await top.getByRole('checkbox', { name: second?.name }).click()
  await button(top, '立即退票').click()
  await answer(top, new RegExp(`^提示确定为${second?.name}办理`))
  await top.getByText('退票申请已提交').waitFor()
  await top
    .getByRole('article')
    .filter({ hasText: '退票单' })
    .getByText(second?.name ?? '')
    .waitFor()
  // Each pair is a line's kind and the positions of its travellers. The refund of the second
  // traveller, position 1, adds [4, [1]] and leaves both ticket lines in place.
  expect((await read()).lines.map(({ kind, travellers }) => [kind, travellers])).toEqual([
    [1, [0]],
    [1, [1]],
    [4, [1]],
  ])

  await button(top, '改签').click()
  // Nobody else is left to choose.
  await top.getByRole('checkbox', { name: first?.name, checked: true }).waitFor({ state: 'attached' })
  await button(top, '立即改签').click()
  // The search gets the order number and the first traveller's guid and code through its address.
  // Polling is needed because the address changes some time after the click.
  await expect
    .poll(() => address(top))
    .toBe(
      `/moduleTrain/pages/train/index/index?id=${order.number}&index=${first?.guid}&reason=&passengercode=${first?.code}&trainnumber=0`,
    )
  await top.getByText(`为${first?.name}改签`).waitFor()
})

test('a link to an order leads through the sign-in and back; an order that does not come can be asked for again', async () => {
  const { top, backend } = await openPhone({ at: seededOrder('13800000005', '北京南-天津').address })
  // Set before the sign-in, so that it meets the first reading of the order after the return. The
  // reload then succeeds, as the fault is used up.
  await backend('fault', { method: detail, times: 1, message: '订单服务维护中' })
  await top.getByRole('dialog', { name: '温馨提示' }).getByRole('button', { name: '确定' }).click()
  await top.getByRole('tab', { name: '账号登录' }).click()
  await top.getByRole('checkbox').check()
  await top.getByPlaceholder('账号').fill('13800000005')
  await top.getByPlaceholder('密码').fill(password)
  await button(top, '登 录').click()
  await top.getByRole('alert').getByText('订单服务维护中').waitFor()
  await button(top, '重新加载').click()
  await top.getByRole('heading', { name: '火车票信息' }).waitFor()
})
