/*
 * Checks that popups and addresses get along: the back key closes one popup at a time before it
 * closes the page, and an address set from outside still opens after a popup. Both tests start
 * signed out on the login page, where the consent dialog opens by itself.
 */
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { address, arrives, button, popup } from '~tests/steps'

test('the back key closes the topmost popup alone, and the page when none is left', async () => {
  const { top, page } = await openPhone({ at: '/pages/login/index' })
  const back = page.getByRole('button', { name: '返回键' })
  const consent = top.getByRole('dialog', { name: '温馨提示' })
  const policy = top.getByRole('dialog', { name: '隐私政策' })
  await consent.getByRole('button', { name: '隐私政策' }).click()
  await policy.waitFor()
  await back.click()
  // Waits until the upper popup is gone, so that the next line sees whether the same key press
  // took the lower one with it.
  await policy.waitFor({ state: 'detached' })
  expect(await consent.isVisible()).toBe(true)

  await consent.getByRole('button', { name: '确定' }).click()
  await consent.waitFor({ state: 'detached' })
  await back.click()
  // The phone goes to its start when the last page, opened by a link, is closed.
  await expect.poll(() => new URL(page.url()).hash).toBe('')
})

test('an address that is set from outside opens, also after a popup was open', async () => {
  const { top } = await openPhone({ at: '/pages/login/index' })
  await button(popup(top, '温馨提示'), '确定').click()
  await popup(top, '温馨提示').waitFor({ state: 'detached' })
  // Changes the address through the frame element, from outside the app, so the app learns of it
  // just by the changed hash.
  await top.owner().evaluate((frame: HTMLIFrameElement) => {
    if (frame.contentWindow) frame.contentWindow.location.hash = '#/pages/login/xieyi'
  })
  await expect.poll(() => address(top)).toBe('/pages/login/xieyi')
  await arrives(top, '服务协议')
})
