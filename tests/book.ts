import type { FrameLocator } from 'playwright-core'
import { expect } from 'vitest'
import type { Order } from '../standin/backend/world/orders'
import type { Phone } from './phone'
import { arrives, button, tap } from './steps'

// From the form to the order, alike for all products.

export const amount = async (top: FrameLocator, title = '应付金额'): Promise<number> =>
  Number((await top.getByText(new RegExp(`^${title}：¥`)).textContent())?.replace(/[^\d.]/g, ''))

/** An order as the backend has it. */
export const readOrder = async ({ backend }: Phone, number: string) => (await backend('read', { number })) as Order

export const costOf = ({ lines }: Order): number => lines.reduce((sum, line) => sum + line.amount, 0) / 100

/** From the form to the confirmation, which must show the same amount. */
export async function confirm(top: FrameLocator, title?: string): Promise<number> {
  const shown = await amount(top, title)
  await tap(top, '下一步')
  await arrives(top, '确认资料')
  await button(top, '提交').waitFor()
  expect(await amount(top, title)).toBe(shown)
  return shown
}

/** Sends the confirmed flight or room: the order as the backend has it, which must cost what the pages have shown. */
export async function submit(phone: Phone, shown: number): Promise<Order> {
  const { top, backend } = phone
  expect(await amount(top)).toBe(shown)
  await tap(top, '提交')
  await arrives(top, '订单提交成功')
  await top.getByText(`¥${shown}`, { exact: true }).waitFor()
  const order = await readOrder(phone, await top.getByText(/^27\d{5}$/).innerText())
  expect(costOf(order)).toBe(shown)
  expect(await backend('suspicions')).toEqual([])
  return order
}
