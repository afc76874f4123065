/*
 * Tests single parts of the app on the gallery page, where each part has a section of its own,
 * chosen by the hash of the address. `openGallery` borrows a page from `openPhone`, signed in if
 * an account is given, and sends it to that section; the tests then work on the page directly,
 * without the frame of the phone. Long lists are checked through `atEnd`, which is polled because
 * each call scrolls only once.
 */
import type { Locator } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { openPhone } from './phone'

async function openGallery(section: string, as?: string) {
  const { page } = await openPhone({ as, width: 375 })
  await page.goto(`${inject('address')}/app/gallery.html#${section}`)
  return page
}

/** How many are found once the page has been scrolled down. */
async function atEnd(found: Locator): Promise<number> {
  // `count()` does not wait for anything, so the page gets 200 ms after the key to draw what has
  // come into sight.
  await found.page().keyboard.press('End')
  await found.page().waitForTimeout(200)
  return found.count()
}

test('a list of 3,000 rows draws those in sight, down to the last', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '三千行', exact: true }).click()
  await page.getByText('员工1', { exact: true }).waitFor()
  const rows = page.getByRole('listitem')
  // Fewer than 50 of the 3,000 rows may be in the document, at the top and again at the end, where
  // the last row must be found.
  await expect.poll(() => rows.count()).toBeLessThan(50)
  await expect.poll(() => atEnd(page.getByText('员工3000', { exact: true }))).toBe(1)
  expect(await rows.count()).toBeLessThan(50)
})

test('links are no more than their words where nothing may lead away', async () => {
  const page = await openGallery('popups')
  // Compares the markup rather than the text: the bold tag has to survive while no link tag may be
  // left.
  expect(await page.getByText('不可离开时').innerHTML()).toBe('不可离开时，<b>航司官网</b>只是文字')
})

test('a list grows page by page, and a page that failed waits for the user', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '分页订单' }).click()
  const retry = page.getByRole('button', { name: '重试' })
  await expect.poll(() => atEnd(retry)).toBe(1)
  // Gives the list a second in which it could ask again by itself. 订单 21 must still be missing
  // then; only the button brings the rest.
  await page.waitForTimeout(1000)
  expect(await page.getByText('订单 21', { exact: true }).count()).toBe(0)
  await retry.click()
  await expect.poll(() => atEnd(page.getByText('订单 35', { exact: true }))).toBe(1)
})

test('a booking against the policy goes on with its reasons; the total follows insurance, its shares the total', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).click()
  // Takes what follows the currency sign: "应付金额 ¥1230" gives 1230.
  const total = async () => Number((await page.getByText('应付金额').locator('..').innerText()).split('¥')[1])

  // The total is read once, without polling, so the insurance choices have to be on the page
  // before.
  await page.getByRole('button', { name: /无保障/ }).waitFor()
  const without = await total()
  await tap(/标准保障/)
  await expect.poll(total).toBe(without + 5 * 30)

  // Goes on too early on purpose: the missing reason must hold the form back before it is filled
  // in.
  await tap('下一步')
  await page.getByText('违背原因为必填项').first().waitFor()
  await tap(/^违背原因/)
  await tap('自定义')
  await page.getByLabel('新增原因').fill('客户临时改期')
  await tap(/^出差原因/)
  await tap('客户拜访')
  await tap(/^成本中心/)
  await tap('华东销售费用')

  await tap('分摊到多个成本中心')
  const share = page.getByRole('dialog', { name: '分摊' })
  await share.getByRole('button', { name: '平均分摊' }).click()
  // The last row is the one given the other cost centre; the form itself already has 华东销售费用.
  await share
    .getByRole('button', { name: /成本中心/ })
    .last()
    .click()
  await tap('华南销售费用')
  await share.getByRole('button', { name: '确定' }).click()
  // Half of the total with insurance: 1000 without it gives (1000 + 150) / 2 = 575. The shares are
  // written with the wide ￥, unlike the ¥ that `total` splits at.
  await page
    .getByText(`￥${(without + 150) / 2}`)
    .first()
    .waitFor()

  await tap('下一步')
  await page.getByRole('button', { name: '提交' }).waitFor()
  expect(await page.getByText('客户临时改期').isVisible()).toBe(true)
  expect(await page.getByRole('button', { name: /无保障/ }).count()).toBe(0)
})

test('what a flight booking agrees to can be read, and is accepted only by its own button', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  // Locators are looked up anew at each use, so these can be made before the dialog opens and
  // serve again when it is opened a second time.
  const tick = page.getByRole('checkbox', { name: /我已阅读并同意/ })
  const list = page.getByRole('dialog', { name: '机票预订购票须知' })

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '《东航旅客须知》' }).click()
  const text = page.getByRole('dialog', { name: '东航旅客须知' })
  // Without this wait the count of links would also be 0 while the text is still loading.
  await text.getByText('官网').waitFor()
  expect(await text.getByRole('link').count()).toBe(0)
  await text.getByRole('button', { name: '关闭' }).click()
  await list.getByRole('button', { name: '关闭' }).click()
  expect(await tick.isChecked()).toBe(false)

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '同意并继续' }).click()
  expect(await tick.isChecked()).toBe(true)
})

test('an application for a paper invoice hands over its new title and its new address', async () => {
  const page = await openGallery('invoices', '13800000003')
  const popup = (name: string | RegExp) => page.getByRole('dialog', { name })
  await page.getByRole('button', { name: '申请发票' }).click()
  const form = popup('申请发票')
  await form.getByRole('tab', { name: '普通发票(纸质)' }).click()
  await form.getByRole('button', { name: /发票抬头/ }).click()
  await page.getByRole('button', { name: '新增发票抬头' }).click()
  await popup('新增发票抬头').getByPlaceholder('个人名称').fill('高晓宁')
  await page.getByRole('button', { name: '保存' }).click()

  await form.getByRole('button', { name: /配送地址/ }).click()
  await page.getByRole('button', { name: '新增地址' }).click()
  const address = popup('地址信息新增')
  await address.getByRole('button', { name: /选择地区/ }).click()
  // Only the district is chosen; province and city stay as the picker offers them, so 朝阳区 has to
  // be among the districts of that city.
  await page.getByLabel('区县', { exact: true }).selectOption({ label: '朝阳区' })
  await popup('选择地区').getByRole('button', { name: '确定' }).click()
  await address.getByLabel('详细地址').fill('建国路1号')
  await address.getByLabel('收件人姓名').fill('高晓宁')
  await address.getByLabel('收件人手机').fill('13911112222')
  await address.getByRole('button', { name: '确定' }).click()
  await form.getByText(/朝阳区建国路1号/).waitFor()
  await form.getByRole('button', { name: '提交申请' }).click()
  // The gallery shows what was handed over as JSON in the name of a dialog. The pattern needs
  // kind, title and district in this order, so reordering the fields breaks it.
  await popup(/"kind":"paper".*"Headline":"高晓宁".*"DistrictName":"朝阳区"/).waitFor()
})
