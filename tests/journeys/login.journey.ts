/*
 * Signs in by password, text message, the phone's own number and links with a token, and checks
 * where the user lands each time. In the form, `consent` closes the first dialog, `openForm` picks
 * the tab and ticks the agreements, and `typePassword` submits; without the tick the login is
 * refused. `top` is the app's frame, `page` holds the controls around it, and `backend` sets
 * faults and moves the clock. Addresses that change after a reply are polled, as one early look
 * could still see the old page.
 */
import { expect, test } from 'vitest'
import { openPhone, type Phone } from '~tests/phone'
import { address, home } from '~tests/steps'

/** Answers what the app asks once on each phone. */
const consent = ({ top }: Phone) => top.getByRole('button', { name: '确定' }).click()

async function openForm({ top }: Phone, tab: string): Promise<void> {
  await top.getByRole('tab', { name: tab }).click()
  // `check()` leaves a ticked box ticked, where a click would clear it.
  await top.getByRole('checkbox').check()
}

/**
 * The default account is asked to choose a company after signing in. Tests that expect to land
 * directly on a page pass the account ending in 2 instead. `fill` replaces what a field held, so a
 * repeated try needs no clearing.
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
  await top.getByText('请阅读以及同意我们的服务协议和隐私政策').waitFor()
  await top.getByRole('checkbox').check()
  await typePassword(phone, '13800000001', 'Demo')
  await top.getByText('账号或密码错误').waitFor()
  await phone.backend('fault', { method: 'services/login', kind: 'offline' })
  await typePassword(phone)
  await top.getByText('网络异常，请稍后重试').waitFor()
  // The form is as it was typed.
  await phone.backend('fault')
  await top.getByRole('button', { name: '登 录' }).click()

  const choice = top.getByRole('dialog', { name: '选择公司' })
  const [first, second] = [choice.getByRole('checkbox').first(), choice.getByRole('checkbox').nth(1)]
  await first.waitFor()
  // The first company is preselected. Taking the second makes the name on the home page prove the
  // choice rather than the default, and the reload then shows that the choice is kept.
  expect([await first.isChecked(), await second.isChecked()]).toEqual([true, false])
  await second.check()
  await choice.getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '切换公司 上海朔榆数据科技有限公司' }).waitFor()

  await page.reload()
  await top.getByRole('button', { name: '切换公司 上海朔榆数据科技有限公司' }).waitFor()
})

test('a code by text message: captcha, countdown, a wrong code, the right one', async () => {
  const phone = await openPhone()
  const { top, page } = phone
  await consent(phone)
  await openForm(phone, '快速登录')
  const send = top.getByRole('button', { name: '发送验证码' })
  expect(await send.isDisabled()).toBe(true)
  // The captcha meets three outcomes in turn: it cannot be fetched, it is failed, it is passed.
  // The trailing `*` in the pattern also covers a query string.
  await page.route('**/sites/captcha*', (request) => request.abort())
  await top.getByPlaceholder('手机号码').fill('13800000002')
  await send.click()
  await top.getByText('图形验证获取失败请稍后重试！').waitFor()
  await page.unroute('**/sites/captcha*')
  await page.getByLabel('图形验证').selectOption('不通过')
  await send.click()
  await top.getByText('验证失败').waitFor()
  await page.getByLabel('图形验证').selectOption('通过')
  await send.click()
  await top.getByText('短信已发送').waitFor()
  // Two digits are required, so `59s 后重发` matches and `9s 后重发` does not; the check has to come
  // while at least ten seconds are left. The button has changed its name, so `send` no longer
  // finds it.
  await top.getByRole('button', { name: /^\d\ds 后重发$/, disabled: true }).waitFor()

  await top.getByPlaceholder('验证码').fill('111111')
  await top.getByRole('button', { name: '登 录' }).click()
  await top.getByText('验证码错误').waitFor()
  // After a wrong code the number is still there, and the right code is accepted without asking
  // for another message.
  expect(await top.getByPlaceholder('手机号码').inputValue()).toBe('13800000002')
  await top.getByPlaceholder('验证码').fill('246810')
  await top.getByRole('button', { name: '登 录' }).click()
  await expect.poll(() => address(phone.top)).toBe(home)
})

/** Opens the client in the shown view as a link from outside does, with a query in front of the route. */
const follow = ({ page }: Phone, link: string) =>
  page.locator('[data-view="top"]').evaluate((frame: HTMLIFrameElement, address) => {
    // A new `src` loads the client again in the same frame. This function runs in the browser and
    // cannot see the test's variables, so the link is handed over as its argument, which hides the
    // imported `address` here.
    frame.src = `/app/${address}`
  }, link)

test('a link to a page that needs a user leads to the login page, then to that page with its query', async () => {
  // The value of `sign` is `a=&b` in encoded form. If it were decoded on the way through the login
  // page and not encoded again, it would fall apart at the `&`, and the exact comparison at the
  // end would fail.
  const link = '/pages/flights/index/index?from=%E7%9F%AD%E4%BF%A1&sign=a%3D%26b'
  const phone = await openPhone({ at: link })
  await consent(phone)
  await openForm(phone, '账号登录')
  await typePassword(phone, '13800000002')
  await phone.top.getByRole('heading', { name: '机票' }).waitFor()
  expect(await address(phone.top)).toBe(link)
})

test("the phone's own number signs in, once its owner allows it; inside DingTalk nobody is asked", async () => {
  const phone = await openPhone()
  const { top, page } = phone
  await consent(phone)
  await top.getByRole('checkbox').check()
  // A refusal leaves the login page usable, so the same button works once a number is offered.
  await page.getByLabel('本机号码').selectOption('拒绝授权')
  await top.getByRole('button', { name: '本机号码一键登录' }).click()
  await top.getByText('用户取消登录').waitFor()
  await page.getByLabel('本机号码').selectOption('13800000002')
  await top.getByRole('button', { name: '本机号码一键登录' }).click()
  await page.getByText('已登记 U1002').waitFor()

  await page.getByLabel('本机号码').selectOption('13800000001')
  await page.getByLabel('在钉钉中打开').selectOption('是')
  // No login button is pressed from here on: opening the link starts the login, so both controls
  // are set before it. The choice of company still comes, as this account has more than one.
  await follow(phone, '?from=dingtalk#/pages/login/index?corpId=ding1')
  await top.getByRole('dialog', { name: '选择公司' }).getByRole('button', { name: '确定' }).click()
  await page.getByText('已登记 U1001').waitFor()
})

test('a link signs in whom its token names, and no token stays in the address', async () => {
  const { page } = await openPhone({ as: '13800000002' })
  // The token is stored as JSON, so it is parsed first; its quotation marks would otherwise end up
  // in the links. The first phone serves only to obtain it.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('QELACCOUNTTOKEN') ?? ''))
  const handOff = await openPhone({ at: `/packageAccount/pages/transition/index?orderID=7&bookID=8&token=${token}` })
  await expect.poll(() => address(handOff.top)).toBe('/packageAccount/pages/orderDetail/orderDetail?orderID=7&bookID=8')

  const partner = await openPhone()
  // The delay keeps the waiting notice up long enough to be read, and lets the address be checked
  // while the login is still running.
  await partner.backend('fault', { method: 'services/OtTokenlogin', kind: 'slow', milliseconds: 1000 })
  await follow(partner, `?otToken=${token}`)
  await partner.top.getByText('正在登录商旅平台，请稍后……').waitFor()
  // Leaving out the first letter catches both `token` and `otToken`.
  expect(await address(partner.top)).not.toContain('oken')
  await expect.poll(() => address(partner.top)).toBe(home)
})

test('a session that runs out leads to one login page, and everything opens again afterwards', async () => {
  const phone = await openPhone({ as: '13800000002', at: home.slice(1) })
  const { top, page, backend } = phone
  // The home page must have loaded within the valid session, so that the expiry is met by a later
  // action and not by the start.
  await top.getByRole('button', { name: '机票' }).waitFor()
  await backend('clock', { forward: 86_400 })
  // A call that the page was still making may be refused first; then the message already lies over the button.
  await top.getByRole('button', { name: '出差申请', exact: true }).dispatchEvent('click')
  await top.getByText('登录信息已过期，请重新登录').waitFor()
  await openForm(phone, '账号登录')
  // This counts frames in the outer page only and does not look inside them.
  expect(await page.locator('iframe').count()).toBe(1)
  await typePassword(phone, '13800000002')
  await top.getByRole('button', { name: '机票' }).click()
  await top.getByRole('heading', { name: '机票' }).waitFor()
})

test('a forgotten password is replaced, and the new one signs in', async () => {
  const phone = await openPhone()
  const { top } = phone
  await consent(phone)
  await openForm(phone, '账号登录')
  await top.getByRole('button', { name: '忘记密码?' }).click()
  const name = top.getByPlaceholder('请输入手机号或邮箱')
  await name.fill('13900000000')
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByText('该手机号或邮箱未关联相关账户无法进行密码重置！').waitFor()
  await name.fill('13800000002')
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('heading', { name: '输入13800000002验证码' }).waitFor()
  await phone.page.getByRole('button', { name: '返回键' }).click()
  // The number is not typed again: going back from the code step must have kept it, or this press
  // would not lead on.
  await top.getByRole('button', { name: '下一步' }).click()
  await top.getByRole('button', { name: '获取验证码' }).click()
  await top.getByText('验证码已发送').waitFor()
  await top.getByPlaceholder('请输入验证码').fill('246810')
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByPlaceholder('输入新密码').fill('Berlin2026!')
  await top.getByPlaceholder('确认新密码').fill('Berlin2026!')
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByText('新密码设置成功！').waitFor()
  // `openForm` is not called again, because the account tab and the tick are still in place after
  // the reset.
  await typePassword(phone, '13800000002', 'Berlin2026!')
  await expect.poll(() => address(phone.top)).toBe(home)
})
