/*
 * Checks on the login page, where one popup opens over another, what each press of the back key
 * closes.
 */
import { expect, test } from 'vitest'
import { openPhone } from './phone'

test('the back key closes the topmost popup alone, and the page when none is left', async () => {
  const { top, page } = await openPhone({ at: '/pages/login/index' })
  const back = page.getByRole('button', { name: '返回键' })
  const consent = top.getByRole('dialog', { name: '温馨提示' })
  const policy = top.getByRole('dialog', { name: '隐私政策' })
  await consent.getByRole('button', { name: '隐私政策' }).click()
  await policy.waitFor()
  // The key belongs to the outer page, not to the shown view.
  await back.click()
  await policy.waitFor({ state: 'detached' })
  expect(await consent.isVisible()).toBe(true)

  await consent.getByRole('button', { name: '确定' }).click()
  // Were the dialog still there, the next press could go to it instead of the page.
  await consent.waitFor({ state: 'detached' })
  await back.click()
  // The phone goes to its start when the last page, opened by a link, is closed.
  await expect.poll(() => new URL(page.url()).hash).toBe('')
})
