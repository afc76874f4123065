/*
 * Two journeys sign in by hand, one with a password and one with a code sent to a mobile number.
 * Each starts on a fresh phone from openPhone and is over when the shown view has reached `home`.
 * The helpers only tap and type. They don't wait for an outcome, so each step is followed by a
 * wait for the message or route it should bring.
 */
import { expect, test } from 'vitest'
import { openPhone, type Phone } from './phone'

const home = '#/pages/QELindex/QELindex'

/** The address that the shown view has come to, from the route on. */
const route = ({ page }: Phone) =>
  page.locator('[data-view="top"]').evaluate((frame: HTMLIFrameElement) => frame.contentWindow?.location.hash)
/**
 * Read from the storage of the outer page. With no entry the answer is undefined, which fails the
 * comparison instead of throwing.
 */
const company = ({ page }: Phone) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('QELACCOUNTINFOv1') ?? '{}').CorpName)

/** The consent dialog is answered, the tab is shown and the agreements are accepted. */
async function openForm(phone: Phone, tab: string): Promise<void> {
  await phone.top.getByRole('button', { name: '确定' }).click()
  await phone.top.getByRole('tab', { name: tab }).click()
  await phone.top.getByRole('checkbox').check()
}

/**
 * Filling replaces what a field holds, so this can be repeated on the same form after a refused
 * attempt.
 */
async function typePassword({ top }: Phone, name = '13800000001', password = 'Demo1234'): Promise<void> {
  await top.getByPlaceholder('账号').fill(name)
  await top.getByPlaceholder('密码').fill(password)
  await top.getByRole('button', { name: '登 录' }).click()
}

test('the first start: agreements, password, choice of the company, home page', async () => {
  const phone = await openPhone()
  const { top, page } = phone
  await top.getByRole('dialog', { name: '温馨提示' }).getByRole('button', { name: '隐私政策' }).click()
  await top.getByRole('heading', { name: '我们收集的信息' }).waitFor()
  await top.getByRole('button', { name: '关闭' }).click()
  await top.getByRole('button', { name: '确定' }).click()

  await top.getByRole('tab', { name: '账号登录' }).click()
  await typePassword(phone)
  // The password was right here: the unticked checkbox alone stops the sign-in.
  await top.getByText('请阅读以及同意我们的服务协议和隐私政策').waitFor()
  await top.getByRole('checkbox').check()
  await typePassword(phone, '13800000001', 'Demo')
  await top.getByText('账号或密码错误').waitFor()
  await typePassword(phone)

  const choice = top.getByRole('dialog', { name: '选择公司' })
  const [first, second] = [choice.getByRole('checkbox').first(), choice.getByRole('checkbox').nth(1)]
  await first.waitFor()
  // The first company is chosen beforehand. Taking the second makes the stored name prove that the
  // tap counted.
  expect([await first.isChecked(), await second.isChecked()]).toEqual([true, false])
  await second.check()
  await choice.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => route(phone)).toBe(home)
  expect(await company(phone)).toBe('上海朔榆数据科技有限公司')

  // The sign-in has to outlive a new load of the page.
  await page.reload()
  await expect.poll(() => route(phone)).toBe(home)
})

test('a code by text message: captcha, countdown, a wrong code, the right one', async () => {
  const phone = await openPhone()
  const { top } = phone
  await openForm(phone, '快速登录')
  const send = top.getByRole('button', { name: '发送验证码' })
  expect(await send.isDisabled()).toBe(true)
  await top.getByPlaceholder('手机号码').fill('13800000002')
  await send.click()
  await top.getByText('短信已发送').waitFor()
  // The countdown is caught at its first seconds, so a slow step before this wait could miss it.
  await top.getByRole('button', { name: '59s 后重发' }).waitFor()

  await top.getByPlaceholder('验证码').fill('111111')
  await top.getByRole('button', { name: '登 录' }).click()
  await top.getByText('验证码错误').waitFor()
  // A wrong code leaves the number in place, and only the code is typed again.
  expect(await top.getByPlaceholder('手机号码').inputValue()).toBe('13800000002')
  await top.getByPlaceholder('验证码').fill('246810')
  await top.getByRole('button', { name: '登 录' }).click()
  await expect.poll(() => route(phone)).toBe(home)
})
