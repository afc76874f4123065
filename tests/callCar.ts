import type { FrameLocator } from 'playwright-core'

/** Types a place into the open address picker and takes it. */
export async function typePlace(top: FrameLocator, name: string): Promise<void> {
  const picker = top.getByRole('dialog')
  await picker.getByPlaceholder(/输入(终点|出发地)/).fill(name.slice(-2))
  await picker
    .getByRole('button', { name: new RegExp(`${name}.*(公里|m)$`) })
    .first()
    .click()
}

/** On the car home page. */
export async function chooseDestination(top: FrameLocator, name: string): Promise<void> {
  await top.getByRole('button', { name: '选择目的地' }).click()
  await typePlace(top, name)
}

/** What the shown page was told in its address. */
export const queryOf = async (top: FrameLocator): Promise<Record<string, string>> =>
  Object.fromEntries(new URLSearchParams(await top.locator('body').evaluate(() => location.hash.split('?')[1] ?? '')))

/** Calls the ticked offers. Answers the number of the order and that of the ride. */
export async function callCar(top: FrameLocator): Promise<{ id: string; pnr: string }> {
  await top.getByRole('button', { name: '立即呼叫' }).click()
  await top.getByText('正在呼叫附近车辆').waitFor()
  const { id = '', pnr = '' } = await queryOf(top)
  return { id, pnr }
}
