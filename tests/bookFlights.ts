import type { FrameLocator } from 'playwright-core'
import type { Order } from '../standin/backend/world/orders'
import { submit } from './book'
import type { Phone } from './phone'
import { answer, popup, tap } from './steps'

export const agreeToTerms = (top: FrameLocator): Promise<void> =>
  top.getByRole('checkbox', { name: /我已阅读并同意/ }).click()

export async function submitFlights(phone: Phone, shown: number): Promise<Order> {
  await agreeToTerms(phone.top)
  return submit(phone, shown)
}

/** From the page of an order with tickets to the search for another first flight. */
export async function beginChange(top: FrameLocator): Promise<void> {
  await tap(top, '我要改签')
  await answer(top, '改签订单需要取消登机牌或值机才可以办理')
  const flights = popup(top, '选择改签航班')
  await flights.getByRole('checkbox').first().waitFor()
  // A single flight is ticked already.
  if ((await flights.getByRole('checkbox').count()) > 1) await flights.getByRole('checkbox').first().click()
  await tap(flights, '下一步')
  await tap(popup(top, '选择改签旅客'), '下一步')
  await top.getByRole('textbox', { name: '请输入您要改签的原因' }).fill('会议改期')
  await tap(top, '确定改签')
}
