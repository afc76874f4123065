import type { FrameLocator } from 'playwright-core'
import { today } from './today'

export async function chooseCity(top: FrameLocator, side: '出发城市' | '抵达城市', city: string): Promise<void> {
  await top.getByRole('button', { name: side }).last().click()
  const cities = top.getByRole('dialog', { name: '城市列表' })
  const found = cities.getByRole('button', { name: city, exact: true }).first()
  await cities.getByRole('button', { name: '北京', exact: true }).first().waitFor()
  if (!(await found.isVisible())) await cities.getByRole('tab', { name: '国外城市/港澳台' }).click()
  await found.click()
}

/** In the middle of next month: nothing is sold out, no holiday is near. */
export const travelDay = today.add(1, 'month').date(15)

/** From the search page to the flights of a business trip that users make themselves; there and back abroad. */
export async function searchFlights(top: FrameLocator, from: string, to: string, isReturn = false): Promise<void> {
  const search = top.getByRole('button', { name: '因公出行' })
  if (isReturn) await top.getByRole('tab', { name: '往返' }).click()
  await chooseCity(top, '出发城市', from)
  await chooseCity(top, '抵达城市', to)
  await search.click()
  await top.getByRole('dialog', { name: '请选择员工' }).getByRole('button', { name: '确定' }).click()
  await top.getByText('为自己预订').click()
  await top.getByRole('button', { name: /^\d{4}-\d\d-\d\d/ }).click()
  const calendar = top.getByRole('dialog', { name: /选择/ })
  for (const day of isReturn ? [travelDay, travelDay.add(5, 'day')] : [travelDay]) {
    await calendar.getByRole('button', { name: day.format('YYYY年M月D日') }).click()
  }
  await search.click()
  await top.getByRole('heading', { name: new RegExp(`${from}.*${to}`) }).waitFor()
}

/** While a search runs its flights still change their places; half a second after that no tap counts. */
export async function searchEnds(top: FrameLocator): Promise<void> {
  await top.getByRole('listitem').filter({ hasText: '机型' }).first().waitFor()
  await top.getByRole('progressbar').waitFor({ state: 'hidden' })
  await new Promise((resolve) => setTimeout(resolve, 500))
}
