import type { FrameLocator } from 'playwright-core'
import { expect } from 'vitest'
import type { Order } from '../standin/backend/world/orders'
import type { Phone } from './phone'
import { buySeat, trainRows } from './searchTrains'

export const button = (top: FrameLocator, name: string | RegExp) => top.getByRole('button', { name, exact: true })
const address = (top: FrameLocator) => top.locator('body').evaluate(() => location.hash)

export const amount = async (top: FrameLocator, title = '应付金额'): Promise<number> =>
  Number((await top.getByText(new RegExp(`^${title}：¥`)).textContent())?.replace(/[^\d.]/g, ''))

/** Buys a class on the first train that has it as described; one whose number ends in 9 finds no seats. */
export async function openForm(top: FrameLocator, offer: RegExp, seat = '二等座'): Promise<void> {
  await trainRows(top)
    .filter({ hasText: offer, hasNotText: /[A-Z]\d*9(?!\d*h)/ })
    .first()
    .click()
  await buySeat(top, seat)
  await top.getByRole('heading', { name: '填写资料' }).waitFor()
}

/** From the form to the confirmation, which must show the same amount. */
export async function confirm(top: FrameLocator, title?: string): Promise<number> {
  const shown = await amount(top, title)
  await button(top, '下一步').click()
  await top.getByRole('heading', { name: '确认资料' }).waitFor()
  await top.getByRole('checkbox', { checked: true }).first().waitFor({ state: 'attached' })
  expect(await amount(top, title)).toBe(shown)
  return shown
}

/** Submits; answers the order as the backend has it once the given page has taken over. */
export async function submit({ top, backend }: Phone, next: 'ticket-issue' | 'success'): Promise<Order> {
  await button(top, '提交').click()
  await expect.poll(() => address(top)).toContain(next)
  const [number] = /27\d{5}/.exec(await address(top)) ?? []
  expect(await backend('suspicions')).toEqual([])
  return (await backend('read', { number })) as Order
}

export const costOf = ({ lines }: Order) => lines.reduce((sum, line) => sum + line.amount, 0) / 100
