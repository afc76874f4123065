/*
 * Opens the client at its start and at an unknown path.
 */
import { expect, test } from 'vitest'
import { openPhone } from './phone'

test('the phone opens the client, and a page that does not exist says so', async () => {
  const { top } = await openPhone()
  await top.getByRole('heading', { name: '登录' }).waitFor()
  const lost = await openPhone({ at: '/pages/nowhere' })
  await lost.top.getByText('没有找到您要打开的页面').waitFor()
  // The message stands inside the page's single frame.
  expect(await lost.page.locator('iframe').count()).toBe(1)
})
