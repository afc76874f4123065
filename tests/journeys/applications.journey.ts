/*
 * Follows a travel application from the empty form through approval and change to its
 * cancellation, with the applicant and the approver on two phones that share one backend. On the
 * way it checks the form's refusals, that repeated taps create one application only, and that a
 * failed approval can be tried again. A second test shows when cancelling is not offered. Counts
 * are taken at once and do not wait, so something that proves the page is ready usually comes
 * before them.
 */
import { expect, test } from 'vitest'
import { choose, chooseDay } from '~tests/apply'
import { openPhone } from '~tests/phone'
import { today } from '~tests/today'

test('a trip is applied for, refused by a fault, approved, changed, approved anew and cancelled', async () => {
  const applicant = await openPhone({ as: '13800000001', at: '/packageA/pages/business/edit/edit' })
  const { top } = applicant
  await top.getByRole('heading', { name: '新建出差申请' }).waitFor()
  await top.getByRole('button', { name: '提交' }).click()
  await top.getByRole('status').getByText('出差事由为必填项').waitFor()

  await top.getByLabel('出差事由').fill('华南客户回访')
  const first = today.add(3, 'day')
  await chooseDay(top, '开始时间', first)
  // Both ends count: from day 3 to day 5 the page later shows 3 days.
  await chooseDay(top, '结束时间', first.add(2, 'day'))
  await top.getByRole('button', { name: '成本中心' }).click()
  await top.getByRole('dialog', { name: '成本中心' }).getByRole('button', { name: '华南销售费用' }).click()
  await top.getByText('往返', { exact: true }).click()
  await choose(top, '出发城市', '上海')
  await choose(top, '到达城市', '上海')
  await top.getByRole('button', { name: '提交' }).click()
  await top.getByRole('status').getByText('出发与到达城市不能相同').waitFor()
  await choose(top, '到达城市', '深圳')
  // Taps that come while the next page is still being fetched send nothing more.
  const sent: string[] = []
  // Listens before the submission, so no request is missed. A body that matches adds one entry,
  // and a request without a body adds none.
  applicant.page.on('request', (request) =>
    sent.push(...(request.postData()?.match(/^method=[\w.]*RequestNoteCUD/) ?? [])),
  )
  // The empty function only satisfies the type: a promise runs its callback at once, so the real
  // one is in place before anything calls it.
  let endTaps = () => {}
  const tapsOver = new Promise<void>((resolve) => {
    endTaps = resolve
  })
  // Holds back the first script requested from now on until the taps are over, which keeps the old
  // form on screen. Later scripts pass freely.
  await applicant.page.route('**/*.js', (route) => tapsOver.then(() => route.continue()), { times: 1 })
  // Has to be set up before the click, or the request could be gone before anyone waits for it.
  const nextPage = applicant.page.waitForRequest('**/*.js')
  await top.getByRole('button', { name: '提交' }).click()
  await nextPage
  await top.getByRole('button', { name: '提交' }).click({ clickCount: 8 })
  endTaps()

  await top.getByRole('heading', { name: '查看出差申请' }).waitFor()
  expect(sent).toHaveLength(1)
  await top.getByText('(共3天)').waitFor()
  await top.getByText('行程1：上海-深圳(往返)').waitFor()
  await top.getByText('审核(审核中)').waitFor()

  const approver = await openPhone({ as: '13800000002', at: '/packageA/pages/approve/approve', beside: applicant })
  // A locator is looked up anew at each use, so the same one serves for both attempts and for the
  // check that the button has gone.
  const approve = approver.top.getByRole('button', { name: '通过' })
  const opinion = approver.top.getByRole('dialog', { name: '审批通过' })
  // The latest stands last.
  await approver.top.getByRole('button', { name: '出差申请单' }).last().click()
  await approver.top.getByText('华南客户回访').waitFor()
  await approver.backend('fault', { method: 'QelApi.Qel.Cost.ApproveNote', message: '审批服务维护中' })
  await approve.click()
  await opinion.getByLabel('审批意见').fill('注意控制费用')
  await opinion.getByRole('button', { name: '确定' }).click()
  await approver.top.getByRole('dialog', { name: '审批服务维护中' }).getByRole('button', { name: '确定' }).click()

  await approver.backend('fault')
  await approve.click()
  // The opinion is not typed again, yet it has to appear below: the refused attempt must not lose
  // it.
  await opinion.getByRole('button', { name: '确定' }).click()
  await approver.top.getByText('注意控制费用').waitFor()
  await approver.top.getByText('我 审核通过').waitFor()
  expect(await approve.count()).toBe(0)
  await approver.page.getByRole('button', { name: '返回键' }).click()
  await approver.top.getByRole('heading', { name: '出差申请审批列表' }).waitFor()
  await expect.poll(() => approver.top.getByText('华南客户回访').count()).toBe(0)

  const [number = ''] = (await top.getByText('出差申请单：').textContent())?.match(/\d+/) ?? []
  await applicant.page.goto(`${new URL(applicant.page.url()).origin}/#/packageA/pages/business/edit/edit?id=${number}`)
  // The new address differs only behind the #, which loads no document; the reload makes the app
  // start on it.
  await applicant.page.reload()
  await top.getByRole('heading', { name: '编辑出差申请' }).waitFor()
  expect(await top.getByRole('button', { name: '到达城市' }).textContent()).toBe('深圳')
  await choose(top, '到达城市', '广州')
  await top.getByRole('button', { name: '提交' }).click()
  await top.getByText('行程1：上海-广州(往返)').waitFor()
  // The application had been approved already, so the change has to send it back into approval.
  await top.getByText('审核(审核中)').waitFor()

  await top.getByRole('button', { name: '取消申请单' }).click()
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByText('已取消').waitFor()
  expect(await top.getByRole('button', { name: '取消申请单' }).count()).toBe(0)
})

test.each([
  ['something was booked under it', '13800000005', 61001, undefined, '订单编号'],
  ['its orders cannot be read', '13800000001', 61012, '订单服务维护中', '订单服务维护中'],
])('an application cannot be cancelled when %s', async (_, as, id, refusal, orders) => {
  const { page, top, backend } = await openPhone({ as, at: `/packageA/pages/business/detail/detail?id=${id}` })
  const cancel = top.getByRole('button', { name: '取消申请单' })
  // A fault can be set only once the phone is open. The button is awaited first, to show that it
  // is offered as long as the orders can be read, and the reload then meets the fault.
  if (refusal) {
    await cancel.waitFor()
    await backend('fault', { method: 'QelApi.Tundral.QelSalesOrderByConditionGet', message: refusal })
    await page.reload()
  }
  await top.getByRole('button', { name: '订单', exact: true }).click()
  await top.getByRole('dialog').getByText(orders).first().waitFor()
  await top.getByRole('button', { name: '关闭' }).click()
  // The page behind the dialog has to be shown before the button is counted, or zero would prove
  // nothing.
  await top.getByRole('heading', { name: '审批记录' }).waitFor()
  expect(await cancel.count()).toBe(0)
})
