import type { Dayjs } from 'dayjs'
import type { FrameLocator, Locator } from 'playwright-core'

export const trainSearch = '/moduleTrain/pages/train/index/index'

export async function chooseTrainDay(top: FrameLocator, day: Dayjs): Promise<void> {
  await top.getByRole('button', { name: /^出发日期/ }).click()
  await top
    .getByRole('dialog', { name: '选择日期' })
    .getByRole('button', { name: day.format('YYYY年M月D日') })
    .click()
}

/** The rows of the list of trains. */
export const trainRows = (top: FrameLocator): Locator => top.getByRole('listitem').filter({ hasText: /\d\d:\d\d/ })

/** From the search page to the trains of a business trip that users make themselves. */
export async function searchTrains(top: FrameLocator): Promise<void> {
  await top.getByText('为自己预订').click()
  await top.getByRole('button', { name: '搜索', exact: true }).click()
  await trainRows(top).first().waitFor()
}

/** On the page of a train: opens a seat class and buys it in one of the two ways. */
export async function buySeat(
  top: FrameLocator,
  seat: string,
  way: '免核验购票' | '12306购票' = '免核验购票',
): Promise<void> {
  const row = top.getByRole('region', { name: seat, exact: true })
  await row.waitFor()
  const offer = row.getByRole('region', { name: way })
  if (!(await offer.isVisible())) await row.getByRole('button', { name: /^(预订|抢票)/ }).click()
  await offer.getByRole('button', { name: '预订' }).click()
}
