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
const patience = { timeout: 15_000 }

test('a list of 3,000 rows draws those in sight, down to the last', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '三千行', exact: true }).click()
  await page.getByText('员工1', { exact: true }).waitFor()
  const rows = page.getByRole('listitem')
  await expect.poll(() => rows.count(), patience).toBeLessThan(50)
  await expect.poll(() => atEnd(page.getByText('员工3000', { exact: true })), patience).toBe(1)
  expect(await rows.count()).toBeLessThan(50)
})

test('a list grows page by page, and a page that failed waits for the user', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '分页订单' }).click()
  const retry = page.getByRole('button', { name: '重试' })
  await expect.poll(() => atEnd(retry), patience).toBe(1)
  await page.waitForTimeout(1000)
  expect(await page.getByText('订单 21', { exact: true }).count()).toBe(0)
  await retry.click()
  await expect.poll(() => atEnd(page.getByText('订单 35', { exact: true })), patience).toBe(1)
})

test('a cost centre is found by a word, and what an order costs is shared to the cent', async () => {
  const page = await openGallery('costs', '13800000001')
  const centres = page.getByRole('dialog', { name: '成本中心' })
  async function choose(row: number, word: string): Promise<void> {
    await page
      .getByRole('button', { name: /成本中心/ })
      .nth(row)
      .click()
    await centres.getByPlaceholder('查找成本中心').fill(word)
    await centres.getByRole('button', { name: word }).click()
  }
  await choose(0, '华东销售费用')

  await page.getByRole('button', { name: '分摊99.99元' }).click()
  const share = page.getByRole('dialog', { name: '分摊' })
  await share.getByLabel('承担比例').first().fill('50')
  await share.getByLabel('承担比例').last().fill('50')
  await choose(2, '华南销售费用')
  await share.getByRole('button', { name: '确定' }).click()
  await page.getByText('华东销售费用 ￥50 50%').waitFor()
  await page.getByText('华南销售费用 ￥49.99 50%').waitFor()
})

test('coupons lower the total by what they are worth, an activated one too', async () => {
  const page = await openGallery('coupons', '13800000001')
  const coupons = page.getByRole('dialog', { name: '现金券' })
  await page.getByRole('button', { name: /现金券/ }).click()
  await coupons.getByRole('checkbox', { name: '100元现金券' }).click()
  await coupons.getByPlaceholder('输入10位数券码激活现金券').fill('CASH246810')
  await coupons.getByRole('button', { name: '激活现金券' }).click()
  await page.getByRole('dialog', { name: '激活成功' }).getByRole('button', { name: '确定' }).click()
  await coupons.getByRole('checkbox', { name: '88元现金券' }).click()
  await coupons.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: /-¥188/ }).waitFor()
  expect(await page.getByText('应付金额').locator('..').innerText()).toContain('982')
})
