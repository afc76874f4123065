import type { Locator } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { openPhone } from './phone'

async function openGallery(section: string) {
  const { page } = await openPhone({ width: 375 })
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
