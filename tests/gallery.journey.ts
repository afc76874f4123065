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
  await found.page().keyboard.press('End')
  await found.page().waitForTimeout(200)
  return found.count()
}

test('a list of 3,000 rows draws those in sight, down to the last', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '三千行', exact: true }).click()
  await page.getByText('员工1', { exact: true }).waitFor()
  const rows = page.getByRole('listitem')
  await expect.poll(() => rows.count()).toBeLessThan(50)
  await expect.poll(() => atEnd(page.getByText('员工3000', { exact: true }))).toBe(1)
  expect(await rows.count()).toBeLessThan(50)
})

test('a list grows page by page, and a page that failed waits for the user', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '分页订单' }).click()
  const retry = page.getByRole('button', { name: '重试' })
  await expect.poll(() => atEnd(retry)).toBe(1)
  await page.waitForTimeout(1000)
  expect(await page.getByText('订单 21', { exact: true }).count()).toBe(0)
  await retry.click()
  await expect.poll(() => atEnd(page.getByText('订单 35', { exact: true }))).toBe(1)
})

test('a booking against the policy goes on with its reasons; the total follows insurance, its shares the total', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).click()
  const total = async () => Number((await page.getByText('应付金额').locator('..').innerText()).split('¥')[1])

  await page.getByRole('button', { name: /无保障/ }).waitFor()
  const without = await total()
  await tap(/标准保障/)
  await expect.poll(total).toBe(without + 5 * 30)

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
  await share
    .getByRole('button', { name: /成本中心/ })
    .last()
    .click()
  await tap('华南销售费用')
  await share.getByRole('button', { name: '确定' }).click()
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
  const tick = page.getByRole('checkbox', { name: /我已阅读并同意/ })
  const list = page.getByRole('dialog', { name: '机票预订购票须知' })

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '《东航旅客须知》' }).click()
  const text = page.getByRole('dialog', { name: '东航旅客须知' })
  await text.getByText('官网').waitFor()
  expect(await text.getByRole('link').count()).toBe(0)
  await text.getByRole('button', { name: '关闭' }).click()
  await list.getByRole('button', { name: '关闭' }).click()
  expect(await tick.isChecked()).toBe(false)

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '同意并继续' }).click()
  expect(await tick.isChecked()).toBe(true)
})
