import type { FrameLocator } from 'playwright-core'
import { expect } from 'vitest'
import type { Order } from '../standin/backend/world/orders'
import { readOrder } from './book'
import type { Phone } from './phone'
import { buySeat, trainRows } from './searchTrains'
import { address, button } from './steps'

/** Buys a class on the first train that has it as described; one whose number ends in 9 finds no seats. */
export async function openForm(top: FrameLocator, offer: RegExp, seat = '二等座'): Promise<void> {
  await trainRows(top)
    .filter({ hasText: offer, hasNotText: /[A-Z]\d*9(?!\d*h)/ })
    .first()
    .click()
  await buySeat(top, seat)
  await top.getByRole('heading', { name: '填写资料' }).waitFor()
}

/** Submits; answers the order as the backend has it once the given page has taken over. */
export async function submitTrain(phone: Phone, next: 'ticket-issue' | 'success'): Promise<Order> {
  const { top, backend } = phone
  // A way to pay is ticked once the company's accounts are read.
  await top.getByRole('checkbox', { checked: true }).first().waitFor({ state: 'attached' })
  await button(top, '提交').click()
  await expect.poll(() => address(top)).toContain(next)
  const [number = ''] = /27\d{5}/.exec(await address(top)) ?? []
  expect(await backend('suspicions')).toEqual([])
  return readOrder(phone, number)
}
