/*
 * Takes the app through requesting an invoice, keeping invoice titles, downloading files and
 * writing a service ticket, and checks what the user reads at each step. The tests act on the app
 * through the frame `top`, while `backend` sets a fault or moves the clock between two steps. A
 * fault is set before the click that should meet it and cleared before the click that should
 * succeed. Within a test the steps build on each other, so moving one usually changes what the
 * next ones find.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { endPatience, loseAnswer, openPhone, type Phone } from '~tests/phone'
import { openOrder } from '~tests/seededOrder'
import { answer, button, home, popup, reads } from '~tests/steps'

const desk = '13800000003'

const field = (top: FrameLocator, name: string) => top.getByRole('textbox', { name })

/**
 * The row's name also finds the popup that the row opens. The entry is looked for only inside that
 * popup, so equal text elsewhere on the page is not hit.
 */
async function pick(top: FrameLocator, row: string, entry: string) {
  await top.getByRole('button', { name: row }).click()
  await popup(top, row).getByRole('button', { name: entry }).click()
}

const unknown = '未收到结果，可能已经成功，请先查看再重试'

/** The button is refused, then finds no network; each time the user reads what is known. */
async function failTwice(phone: Phone, method: string, send: string, offline: string) {
  const { top, backend } = phone
  // With `unknown` as the offline message, the first round expects 系统维护中 and skips the wait, and
  // the second round goes through it. With another offline message neither round waits.
  for (const [kind, message] of [
    ['refuse', '系统维护中'],
    ['offline', offline],
  ] as const) {
    await backend('fault', { method, kind, message })
    await button(top, send).click()
    if (message === unknown) {
      // The interim notice has to be read before `endPatience`, because the final message is
      // expected only after it.
      await reads(top, '正在确认结果...')
      await endPatience(phone)
    }
    await answer(top, message)
  }
  // Called without a description, this clears the fault, so the caller can use the same button
  // successfully afterwards.
  await backend('fault')
}

test('from an order to its invoice and the link to its file, however often it has to be tried', async () => {
  const phone = await openOrder('13800000001', '深圳-杭州')
  const { top, page, backend, order, read } = phone
  // The copied link is read back from the clipboard at the end of the test, which the browser
  // allows only with this permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await button(top, '申请发票').click()
  const head = top.getByRole('checkbox', { name: `订单号:${order.number}` })
  await head.click()
  // The first digit must not be zero, so this waits for a real total: `¥128.50` matches and `¥0`
  // does not. The amount taken next is compared with the invoice details later on.
  await reads(top, /开票金额: ¥[1-9]/)
  const [amount] = /¥[\d.]+/.exec(await top.getByText('开票金额:').innerText()) ?? ['']
  await button(top, '去开票').click()

  await button(top, '提交申请').click()
  await reads(top, '发票抬头为必填项')
  await top.getByRole('button', { name: '抬头薄' }).click()
  await top.getByRole('button', { name: '91440300MA5FX8K21Q' }).click()
  await button(top, '提交申请').click()
  await reads(top, '邮箱格式不正确')
  await field(top, '邮箱地址').fill('finance@example.com')
  await failTwice(phone, 'QelApi.Tundral.HBInvoiceRegister', '提交申请', unknown)
  await loseAnswer(phone, 'QelApi.Tundral.HBInvoiceRegister')
  // The tax number came in with the chosen title, so finding it here shows that the form outlasted
  // the failed tries.
  expect(await field(top, '单位税号').inputValue()).toBe('91440300MA5FX8K21Q')
  await button(top, '提交申请').click()
  await button(top, '仍要提交').click()
  await answer(top, '发票申请提交成功')
  await reads(top, '暂无可开票的订单')
  // The order is read afresh, since the invoice number exists only after the request. It also
  // gives the file name expected at the end.
  const DNr = (await read()).lines[0]?.invoice
  expect(DNr).toMatch(/^DN/)

  await top.getByRole('button', { name: '开票记录' }).click()
  await button(top, '发票详情').click()
  await reads(top, '发票明细')
  // `count()` does not wait, so the details must be on screen first; otherwise zero would also be
  // true of a page still loading.
  expect(await top.getByRole('button', { name: /查看发票图片|下载发票/ }).count()).toBe(0)
  await button(top, '返回').click()
  await backend('clock', { forward: 180 })
  await button(top, '发票详情').click()
  await top.getByRole('button', { name: '查看发票图片，共1张' }).waitFor()
  await reads(top, amount)
  await failTwice(phone, 'invoice/packFiles', '下载发票', '网络异常，请稍后重试')
  await button(top, '下载发票').click()
  await button(top, '复制链接').click()
  await reads(top, '链接已复制')
  const download = await page.request.get(await page.evaluate(() => navigator.clipboard.readText()))
  // Without the `m` flag the pattern spans the whole body, and the dot does not cross line breaks,
  // so the body must be a single line. For an invoice DN5 it ends in `/invoices/DN5-1.png`.
  expect(await download.text()).toMatch(new RegExp(`^http.*/invoices/${DNr}-1.png$`))
})

test('the book of titles, a special invoice, and a paper one whose regions come at the second try', async () => {
  const { top, page } = await openPhone({ as: desk, at: home })
  await button(top, '我的').click()
  await button(top, '开票管理').click()
  await page.route('**/destination/region', (route) => route.abort())
  await top.getByRole('checkbox').first().click()
  await button(top, '去开票').click()
  await pick(top, '发票类型', '专用发票（电子）')
  await button(top, '提交申请').click()
  await reads(top, '请勾选我已阅读并同意《开具增值税专用发票确认书》')

  await top.getByRole('button', { name: '抬头薄' }).click()
  await button(top, '+新增发票抬头').click()
  await field(top, '发票抬头').fill('韩梅梅')
  await button(top, '保存').click()
  await answer(top, '发票抬头保存成功')
  // A personal title is refused for the special invoice chosen above, and the list stays open, so
  // the title can be edited and deleted from there.
  await top.getByRole('button', { name: '韩梅梅 个人' }).click()
  await answer(top, '当前发票类型不支持该抬头')
  await button(top, '编辑韩梅梅').click()
  await button(top, '删除').click()
  await answer(top, '是否删除当前发票抬头？')
  await answer(top, '发票抬头删除成功')
  await button(top, '编辑韩梅梅').waitFor({ state: 'detached' })
  await popup(top, '选择发票抬头').getByRole('button', { name: '返回' }).click()

  await pick(top, '发票类型', '普通发票(纸质)')
  // The keys are the labels of the fields, which lets the loop fill them by name. The region is
  // left out, so the next submit stops at it.
  const typed = { 发票抬头: '韩梅梅', 收票人姓名: '韩梅梅', 收票人电话: desk, 详细地址: '长安街1号' }
  for (const [name, text] of Object.entries(typed)) await field(top, name).fill(text)
  await button(top, '提交申请').click()
  await answer(top, '请选择收票人地区')
  const region = top.getByRole('button', { name: '收票人地区' })
  await region.click()
  await reads(top, '地区加载失败')
  await page.unroute('**/destination/region')
  await region.click()
  // No option is clicked: confirming takes the region that the picker stands on. Waiting for
  // `attached` is enough, as the option need not be visible.
  await popup(top, '收票人地区').getByRole('option', { name: '东城区' }).waitFor({ state: 'attached' })
  await button(top, '确定').click()
  await reads(top, '北京市/北京市/东城区')
  await button(top, '提交申请').click()
  await answer(top, '发票申请提交成功')
  await reads(top, '已选: 0条记录')
})

test('of several files the user chooses; an invoice that did not load is not taken for a missing one', async () => {
  const { top, backend } = await openPhone({ as: desk, at: '/packageAccount/pages/invoiceHistory/index' })
  await button(top, '发票详情').first().waitFor()
  // The fault names one method and is set once the list is loaded, so only opening the details
  // fails.
  await backend('fault', { method: 'QelApi.Tundral.GetDocMgtReportByCondition', kind: 'offline' })
  await button(top, '发票详情').first().click()
  await reads(top, '网络异常')
  await backend('fault')
  await top.getByRole('button', { name: /重试|重新加载/ }).click()
  await reads(top, '发票明细')

  const several = (await openPhone({ as: desk, at: '/packageAccount/pages/invoiceDetail/index?DNr=DN41003' })).top
  await button(several, '下载发票').click()
  await button(several, '下载').click()
  await answer(several, '请至少选择一张发票')
  await several.getByText('全选').click()
  await button(several, '下载(.zip)').click()
  await button(several, '复制链接').waitFor()
})

test('a service ticket is written once, stands in the list at once, and its course grows', async () => {
  const phone = await openPhone({ as: '13800000001', at: home })
  const { top, backend } = phone
  await button(top, '我的').click()
  await button(top, '服务单').click()
  await reads(top, '暂无数据')
  await button(top, '创建服务单').click()
  await button(top, '提交').click()
  await reads(top, '订单号为必填项')
  await top.getByRole('button', { name: '请选择订单号' }).click()
  await popup(top, '选择订单').getByRole('listitem').first().click()
  await field(top, '问题描述').fill('请帮我选靠窗的座位')
  await failTwice(phone, 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd', '提交', unknown)
  await loseAnswer(phone, 'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd')
  await button(top, '提交').click()
  await button(top, '仍要提交').click()
  await answer(top, '提交成功')
  await reads(top, '待处理')
  const tickets = top.getByRole('button', { name: /^联系人/ })
  // The list began empty, so a count of one shows that none of the failed tries left a second
  // ticket.
  expect(await tickets.count()).toBe(1)

  await tickets.click()
  await reads(top, '请帮我选靠窗的座位')
  await reads(top, '订单号：')
  expect(await top.getByRole('listitem').filter({ hasText: '已处理' }).count()).toBe(0)
  await button(top, '返回').click()
  await backend('clock', { forward: 660 })
  await tickets.click()
  await reads(top, '处理流程')
  // The `s` flag lets the dot cross the line breaks inside an entry, so the three states must
  // appear in this order, whatever stands between them.
  expect((await top.getByRole('listitem').allInnerTexts()).join()).toMatch(/待处理.*处理中.*已处理/s)

  await button(top, '返回').click()
  await button(top, '筛选').click()
  await pick(top, '服务单类型', '投诉')
  await button(top, '确定').click()
  await reads(top, '暂无数据')
})
