/*
 * Follows a train ticket from the chosen seat to its end: issued, failed, cancelled or waiting for
 * payment. `openTrain` brings a user to a train's page, `buySeat` leads on to the form or the
 * railway sign-in, and `order` submits the form and answers the number by which the backend is
 * told to move that order on. Nothing moves by itself here: `step` sets the order's status, and
 * the open page has to notice it. The remaining tests stay on the form, with the railway account
 * and with travellers who are not employees.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { amount, confirm } from '~tests/book'
import { submitTrain } from '~tests/bookTrains'
import { loseAnswer, openPhone, type Phone } from '~tests/phone'
import { buySeat, searchTrains, trainRows, trainSearch } from '~tests/searchTrains'
import { address, arrives, button, home } from '~tests/steps'
import { PASSWORD, SMS_CODE } from '../../standin/backend/data/demo'

/**
 * The page that waits for the seat asks for the order's state by this method, so cutting it off
 * leaves the page without news.
 */
const ORDER_DETAIL = 'QelApi.Tundral.QelNewSalesOrderDetailTrain'

/** The page of a train with second-class seats; one whose number ends in 9 would find none for an order. */
async function openTrain(as: string): Promise<Phone> {
  const phone = await openPhone({ as, at: trainSearch })
  const { top } = phone
  // This user's search can be sent as it stands, while the others have theirs filled in by
  // `searchTrains`.
  if (as === '13800000004') await button(top, '搜索').click()
  else await searchTrains(top)
  await trainRows(top)
    .filter({ hasText: /二等座: 有/, hasNotText: /[A-Z]\d*9(?!\d*h)/ })
    .first()
    .click()
  return phone
}

/** From the form to the page that follows the seat; answers the order's number. */
async function order(phone: Phone): Promise<string> {
  // The form must be confirmed before it is submitted.
  await confirm(phone.top)
  const { number } = await submitTrain(phone, 'ticket-issue')
  await phone.top.getByText(/^订单号: /).waitFor()
  return number
}

async function signIn(top: FrameLocator, account: string): Promise<void> {
  await top.getByPlaceholder('12306用户名/邮箱/手机号').fill(account)
  await top.getByPlaceholder('请输入12306密码').fill(PASSWORD)
  // `exact` keeps the click off longer texts that contain the same word, such as the request to
  // agree.
  await top.getByText('同意', { exact: true }).click()
  await button(top, '登录12306').click()
}

test('a seat is found, and its ticket is issued at the second try', async () => {
  const phone = await openTrain('13800000003')
  const { top, backend, page } = phone
  await buySeat(top, '二等座')
  // Noted on the form, to be compared with the seat's price and the total on the page after the
  // order.
  const shown = await amount(top)
  const number = await order(phone)
  await top.getByRole('progressbar').waitFor()
  // Status 23 means a seat was found: the page goes from its progress bar to the countdown,
  // carriage and price.
  await backend('step', { number, status: 23 })
  await top.getByText(/^自动出票倒计时\d+秒$/).waitFor()
  await top.getByText(/\d+车 \w+/).waitFor()
  await top.getByText(`二等座 ￥${shown}`).waitFor()
  await top.getByText(`总计 ¥${shown}`).waitFor()

  const method = 'QelApi.Tundral.PSOExtend.TrainApplyOutTicketByShortNr'
  // The first request to issue fails with this message and the second succeeds, so the button must
  // still work after a failure.
  await backend('fault', { method, message: '出票通道繁忙', times: 1 })
  await button(top, '立即出票').click()
  await top.getByText('出票通道繁忙').waitFor()
  await button(top, '取消订单').click()
  // In this dialog 取消 calls off the cancelling. The order lives on, as the next click shows.
  await top.getByRole('dialog', { name: '确认取消' }).getByRole('button', { name: '取消' }).click()
  await button(top, '立即出票').click()
  await top.getByText('申请出票成功,请等待出票').waitFor()
  await arrives(top, '出票中')
  await backend('step', { number, status: 11 })
  await button(top, '重新预订').waitFor()
  await arrives(top, '已出票')

  // The back key must lead to the orders and then home, not through the form that has already been
  // submitted.
  await page.getByRole('button', { name: '返回键' }).click()
  await arrives(top, '我的订单')
  await page.getByRole('button', { name: '返回键' }).click()
  await expect.poll(() => address(top)).toBe(home)
}, 90_000)

test('the network is gone while the seat is sought, and then there is none', async () => {
  const phone = await openTrain('13800000003')
  const { top, backend } = phone
  await buySeat(top, '二等座')
  const number = await order(phone)
  await backend('fault', { method: ORDER_DETAIL, kind: 'offline' })
  // The wait may take 40 of the test's 90 seconds.
  await top.getByText('订单状态暂时无法更新，正在重试…').waitFor({ timeout: 40_000 })
  // The status changes while the page is still cut off, so it can learn of the failure only by
  // asking again once the fault is lifted.
  await backend('step', { number, status: 15 })
  await backend('fault')
  await arrives(top, '订座失败')
  // The notice about retrying must vanish when the state is known again.
  expect(await top.getByText('正在重试').count()).toBe(0)
  await button(top, '取消订单').click()
  await button(top, '确定').click()
  await arrives(top, '已取消')
  await button(top, '重新预订').click()
  await button(top, '搜索').waitFor()
}, 90_000)

test('a railway account passes the phone check, is changed for another, and goes with the order', async () => {
  const phone = await openTrain('13800000002')
  const { top, backend } = phone
  await buySeat(top, '二等座', '12306购票')
  await top.getByPlaceholder('12306用户名/邮箱/手机号').fill('rail472')
  await top.getByPlaceholder('请输入12306密码').fill(PASSWORD)
  // Pressed without consent, so the sign-in must stop at the request to agree. `signIn` then fills
  // in the same fields again and gives it.
  await button(top, '登录12306').click()
  await top.getByText('请同意12306会员授权协议').waitFor()
  await signIn(top, 'rail472')
  // 1111 does not fit the account and 0000 does. The code typed once stays in its field for the
  // second try.
  await top.getByLabel('手机号码中间4位').fill('1111')
  await top.getByLabel('验证码', { exact: true }).fill(SMS_CODE)
  await button(top, '提交核验').click()
  await top.getByText('手机号与12306账号不一致').waitFor()
  await top.getByLabel('手机号码中间4位').fill('0000')
  await button(top, '提交核验').click()
  await top.getByText('等待结果中...').waitFor()

  // Buying again now skips the sign-in: the form opens with the account, masked to its first and
  // last two characters, so rail472 reads r****72.
  await buySeat(top, '二等座', '12306购票')
  await top.getByRole('button', { name: 'r****72 切换账户' }).click()
  await signIn(top, 'rail475')
  // The second account is checked in another way, by the end of the identity number and a code
  // sent for it.
  await top.getByPlaceholder('请输入登录账号绑定的证件号后4位').fill('001X')
  await button(top, '获取验证码').click()
  await top.getByPlaceholder('请输入验证码').fill(SMS_CODE)
  await button(top, '确定').click()
  await top.getByRole('button', { name: 'r****75 切换账户' }).waitFor()

  // Taken after both sign-ins, so it would show either password left in local or session storage.
  const stored = await top.locator('body').evaluate(() => JSON.stringify([localStorage, sessionStorage]))
  expect(stored).not.toContain(PASSWORD)
  await confirm(top)
  await top.getByRole('checkbox', { name: '现付' }).click()
  const { number, lines } = await submitTrain(phone, 'ticket-issue')
  // The order must carry the second account, not the one signed in first.
  expect(lines[0]?.posted).toMatchObject({ PlatformInfo: { PlatformUserName: 'rail475' } })
  // Users who pay themselves have the ticket issued by paying.
  await backend('step', { number, status: 23 })
  // The same status 23 that brought the countdown above leads here to a button for payment, with
  // none for issuing.
  await arrives(top, '座位确认')
  await button(top, '立即支付').waitFor()
  expect(await button(top, '立即出票').count()).toBe(0)
}, 90_000)

test('a saved account that is locked is freed by a code', async () => {
  const { top } = await openTrain('13800000004')
  await buySeat(top, '二等座', '12306购票')
  await button(top, '获取验证码').click()
  // No code is sent until the last four characters of the identity number are given.
  await top.getByText('请输入证件号后4位').waitFor()
  await top.getByLabel('证件号后4位').fill('001X')
  await button(top, '获取验证码').click()
  // The button turns into a countdown such as 59s, which shows that the code was sent.
  await button(top, /^\d+s$/).waitFor()
  await top.getByLabel('验证码', { exact: true }).fill('111111')
  await button(top, '提交验证').click()
  await top.getByText('验证码错误').waitFor()
  await top.getByLabel('验证码', { exact: true }).fill(SMS_CODE)
  await button(top, '提交验证').click()
  await top.getByText('解封成功').waitFor()
  await top.getByRole('heading', { name: '短信解封' }).waitFor({ state: 'detached' })
})

test('who was added without an answer stands in the list to which the user goes back', async () => {
  const phone = await openTrain('13800000003')
  const { top, backend } = phone
  await buySeat(top, '二等座')
  await button(top, '非员工旅客').click()
  await button(top, '添加乘客').click()
  const editor = top.getByRole('dialog', { name: '添加乘客' })
  await editor.getByLabel('姓名').fill('王小雨')
  await editor.getByLabel('+86').fill('13812345678')
  await editor.getByLabel('证件号码').fill('110105199003100028')
  // The addition goes unanswered and one reading of the list fails too, so the page cannot tell
  // whether the traveller was saved. It must ask the user to look first, as saving again could add
  // the person twice.
  await loseAnswer(phone, 'QelApi.CRM.MobilePassengerAdd')
  await backend('fault', { method: 'QelApi.CRM.MobilePassengerGet', times: 1 })
  await button(top, '保存').click()
  await top.getByText('请先查看再重试').waitFor()
  await editor.getByRole('button', { name: '返回' }).click()
  await top.getByRole('checkbox', { name: /^王小雨/ }).waitFor()
})

test('an outside traveller is added, chosen, corrected, unticked and removed', async () => {
  const { top, backend } = await openTrain('13800000003')
  await buySeat(top, '二等座')
  // The price for the employee alone, the measure for the amounts below.
  const alone = await amount(top)
  const editor = top.getByRole('dialog', { name: /^(添加|编辑)乘客$/ })
  const card = top.locator('section').filter({ hasText: '非员工旅客' })
  await button(top, '非员工旅客').click()
  await button(top, '添加乘客').click()
  await editor.getByLabel('姓名').fill('林晚舟')
  await editor.getByLabel('+86').fill('13912340000')
  await button(top, '保存').click()
  await top.getByText('请输入身份证号码').waitFor()
  await editor.getByLabel('证件号码').fill('11010519491231002X')
  // A passport asks for a name in Latin letters, and 林 is refused. Back on the identity card that
  // field no longer matters, and the number typed earlier is still there, so saving succeeds.
  await editor.getByRole('button', { name: /证件类型/ }).click()
  await button(top, '护照').click()
  await editor.getByLabel('姓(拼音)').fill('林')
  await button(top, '保存').click()
  await editor.getByText('姓(拼音)请填写英文字母').waitFor()
  await editor.getByRole('button', { name: /证件类型/ }).click()
  await button(top, '身份证').click()
  await button(top, '保存').click()
  await top.getByText('保存成功').waitFor()
  await top.getByRole('checkbox', { name: /^林晚舟/, checked: false }).click()
  await button(top, '确定').click()
  // The first five and last four characters stay readable.
  await card.getByText('身份证：11010********002X').waitFor()
  // The choice of travellers must outlive a reload, and the amount must then be that of two
  // tickets.
  await top.locator('body').evaluate(() => location.reload())
  await card.getByText('已选择1人').waitFor()
  expect(await amount(top)).toBe(alone * 2)

  await backend('fault', { method: 'QelApi.CRM.MobilePassengerByCodeGet', times: 1 })
  await card.getByRole('button', { name: '编辑旅客' }).click()
  await button(top, '重新加载').waitFor()
  // With the traveller's data not loaded, saving is barred, as it would overwrite them with an
  // empty form.
  expect(await button(top, '保存').isDisabled()).toBe(true)
  await button(top, '重新加载').click()
  // Only the check digit differs from the number saved before: 1 in place of X. It is saved all
  // the same, and the card then marks it as invalid.
  await editor.getByLabel('证件号码').fill('110105194912310021')
  await button(top, '保存').click()
  await card.getByText('*身份证信息无效').waitFor()

  await button(top, '非员工旅客').click()
  // This click unticks the traveller with the invalid number and the next ticks a child, so the
  // count stays at one.
  await top.getByRole('checkbox', { name: /^林晚舟.*证件信息无效/, checked: true }).click()
  await top.getByRole('checkbox', { name: /^孟小满/ }).click()
  await button(top, '确定').click()
  await card.getByText('儿童票').waitFor()
  await card.getByText('已选择1人').waitFor()
  await button(top, '移除').click()
  await card.getByText('已选择0人').waitFor()
  expect(await amount(top)).toBe(alone)
  // The same tap ticks the child in the first round and unticks it in the second, hence 1 and then
  // 0.
  for (const count of [1, 0]) {
    await button(top, '非员工旅客').click()
    await top.getByRole('checkbox', { name: /^孟小满/ }).click()
    await button(top, '确定').click()
    await card.getByText(`已选择${count}人`).waitFor()
  }

  // No outside traveller is left on the form, so the one edit button belongs to the employee.
  await button(top, '编辑旅客').click()
  await editor.getByLabel('姓名').fill('周砚清')
  await button(top, '保存').click()
  await top.locator('section').filter({ hasText: '出差员工' }).getByText('周砚清').waitFor()
  await button(top, '编辑旅客').click()
  expect(await editor.getByLabel('姓名').inputValue()).toBe('周砚清')
})

test('a link shows an order in the back office, without a search before', async () => {
  const at = '/moduleTrain/pages/train/train-view/train-view?orderId=2700001&bookerID=U1001'
  const { top } = await openPhone({ as: '13800000001', at })
  // Opened by its address alone, the page has no stored search to lean on.
  await top.getByText('商旅后台').waitFor()
})
