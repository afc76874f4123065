/*
 * Starts from the home page and follows what it leads to: trips, bookings under an application,
 * the change of company, and decisions that wait for an approver. Faults on the backend make a
 * request fail once or until they are lifted, or leave just one kind of work waiting. The tests
 * then check that the page recovers and shows the new state.
 */
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { home } from '~tests/steps'

test('employees see their trips, book under their application and change the company', async () => {
  const { page, top, backend } = await openPhone({ as: '13800000001', at: home })
  await top.getByText(/^共\d+个行程$/).waitFor()
  await top.getByRole('button', { name: '订机票' }).first().click()

  // An application leads to its own cities only.
  const departure = top.getByRole('button', { name: /^出发城市 / })
  // Remembered so that the refused city can be shown to have left the field untouched.
  const before = await departure.textContent()
  await departure.click()
  await top.getByRole('dialog', { name: '城市列表' }).getByRole('button', { name: '成都', exact: true }).click()
  await top
    .getByRole('dialog', { name: '您所选的目的地与申请单行程不符合' })
    .getByRole('button', { name: '确定' })
    .click()
  expect(await departure.textContent()).toBe(before)
  await page.getByRole('button', { name: '返回键' }).click()

  async function changeCompany() {
    await top.getByRole('button', { name: '切换公司 深圳澹川半导体有限公司' }).click()
    const companies = top.getByRole('dialog', { name: '请切换到您的公司' })
    await companies.getByRole('button', { name: '上海朔榆数据科技有限公司' }).click()
    await companies.getByRole('button', { name: '确定' }).click()
  }
  // The fault counts for one request, so the first change fails and the second goes through. The
  // helper looks for the button with the old company, which also proves that the failed change
  // left it in place.
  await backend('fault', { method: 'services/qelpersonget', times: 1, message: '账号服务维护中' })
  await changeCompany()
  await top.getByText('账号服务维护中').waitFor()
  await changeCompany()
  await top.getByRole('button', { name: '切换公司 上海朔榆数据科技有限公司' }).waitFor()
})

test('approvers are told who waits for them; what cannot be loaded can be asked for again', async () => {
  const { page, top, backend } = await openPhone({ as: '13800000002' })
  await backend('fault', { method: 'QelApi.Tundral.CustomerJourneyByConditionGet', message: '行程服务维护中' })
  // The fault is set before the home page is visited, so that its first load already meets it.
  await page.goto(`${new URL(page.url()).origin}/#${home}`)
  await top.getByText('行程服务维护中').waitFor()
  await backend('fault')
  await top.getByRole('button', { name: '重新加载' }).click()
  await expect.poll(() => top.getByText('行程服务维护中').count()).toBe(0)
  await top.getByText(/待您审批，旅客：.+；请及时查阅完成审批！/).waitFor()
  await top.getByRole('button', { name: '待我审批' }).last().click()
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
})

test('who comes back from a decision finds the next one', async () => {
  const { page, top, backend } = await openPhone({ as: '13800000002' })
  // Only applications are left to wait for the approver.
  await backend('fault', { method: 'QelApi.Tundral.QelSalesOrderByConditionGet' })
  await page.goto(`${new URL(page.url()).origin}/#${home}`)
  const waiting = top.getByText(/出发的出差申请单待您审批/)
  // The text names the application that waits now. After the approval and the step back it must
  // change, which needs the home page to ask again when it is returned to.
  const before = await waiting.textContent()
  await top.getByRole('button', { name: '待我审批' }).last().click()
  await top.getByRole('button', { name: '通过' }).click()
  await top.getByRole('dialog', { name: '审批通过' }).getByRole('button', { name: '确定' }).click()
  await top.getByText('我 审核通过').waitFor()
  await page.getByRole('button', { name: '返回键' }).click()
  await expect.poll(() => waiting.textContent()).not.toBe(before)
})
