/*
 * Takes newcomers into the app in three ways: a company by questionnaire and trial registration, a
 * colleague by invitation, and an employee by a photographed business card. Values typed or
 * scanned early must turn up in later forms, and the first two journeys end signed in on the home
 * page. There the stored account tells who is signed in and for which company. Refused codes, a
 * failing message service and a lost answer are woven in, and each must leave a form that can be
 * sent again or a result that is found.
 */
import { expect, test } from 'vitest'
import { loseAnswer, openPhone, type Phone } from '~tests/phone'
import { address, home } from '~tests/steps'

/**
 * Reads the signed-in company and person from the phone's storage. Without an entry both are
 * undefined, so a comparison fails plainly instead of throwing in the page.
 */
const account = ({ page }: Phone) =>
  page.evaluate(() => {
    const { CorpName, EmpName } = JSON.parse(localStorage.getItem('QELACCOUNTINFOv1') ?? '{}')
    return [CorpName, EmpName]
  })

test('a company answers a questionnaire, registers a trial account and signs in with it', async () => {
  const phone = await openPhone({ at: '/packageRegiste/pages/enterpriseQes/index?sharaCode=A02' })
  const { top } = phone
  await top.getByText('30万以上').click()
  await top.getByText('北京').click()
  // Sent too early on purpose: no airline is chosen yet, and the form must name what is missing
  // and keep the answers given so far.
  await top.getByRole('button', { name: '提交' }).click()
  await top.getByText('主要航空公司为空，请选择主要航空公司').first().waitFor()
  await top.getByText('国航').click()
  await top.getByLabel('企业名称').fill('苏州汀栎自动化设备有限公司')
  await top.getByLabel('您的姓名').fill('夏知远')
  await top.getByLabel('您的手机号码').fill('19900001234')
  await top.getByRole('button', { name: '提交' }).click()

  await top.getByText(/服务单号: +QN\d+/).waitFor()
  await top.getByText('严慕安').waitFor()
  await top.getByRole('button', { name: '注册企业体验账号' }).click()

  const name = top.getByPlaceholder('请输入企业名称')
  // The company's name comes over from the questionnaire. It may be filled in after the field is
  // drawn, hence the polling.
  await expect.poll(() => name.inputValue()).toBe('苏州汀栎自动化设备有限公司')
  await top.getByRole('checkbox').check()
  await top.getByPlaceholder('设置8-18位账号密码').fill('Berlin2026!')
  await top.getByRole('button', { name: '发送验证码' }).click()
  // The name matches as a part, so the seconds that are counted down before it do not matter. Its
  // appearance shows that the code was sent.
  await top.getByRole('button', { name: '秒后重发' }).waitFor()
  const code = top.getByPlaceholder('请输入验证码')
  // A wrong code first: the form must stay open with its entries, since just the code is typed
  // anew below.
  await code.fill('111111')
  await top.getByRole('button', { name: '注册进入' }).click()
  await top.getByText('验证码不正确！').waitFor()
  await code.fill('246810')
  // The company is made all the same, and found at once.
  await loseAnswer(phone, 'QelApi.CRM.FastRegistCompany')
  await top.getByRole('button', { name: '注册进入' }).click()
  await top.getByRole('dialog', { name: '注册成功' }).getByRole('button', { name: '立即体验' }).click()

  await top.getByRole('button', { name: '确定' }).click()
  // The login comes with the mobile number of the registration as its account, so only the
  // password is left to type.
  expect(await top.getByPlaceholder('账号').inputValue()).toBe('19900001234')
  await top.getByPlaceholder('密码').fill('Berlin2026!')
  await top.getByRole('checkbox').check()
  await top.getByRole('button', { name: '登 录' }).click()
  await expect.poll(() => address(phone.top)).toBe(home)
  expect(await account(phone)).toEqual(['苏州汀栎自动化设备有限公司', '夏知远'])
  // Nobody else works there: it gets its flights and hotels, and the phone has nothing left to remember.
  await expect.poll(() => phone.page.evaluate(() => Object.keys(localStorage).join())).not.toContain('newCompany')
})

test('an invited colleague joins and is signed in at once', async () => {
  const phone = await openPhone({ at: '/packageRegiste/pages/invite/index?id=1' })
  const { top } = phone
  await top.getByRole('heading', { name: '欢迎加入' }).waitFor()
  await top.getByPlaceholder('请输入姓名').fill('沈清和')
  await top.getByPlaceholder('请输入联系手机号').fill('19900005678')
  // Fails the first sending only. The message must carry the backend's reason.
  await phone.backend('fault', { method: 'services/sendGenerateCaptcha', times: 1, message: '短信服务繁忙' })
  await top.getByRole('button', { name: '发送验证码' }).click()
  await top.getByText('验证码发送失败：短信服务繁忙').waitFor()
  // The button still has its first name, so a failed sending has started no countdown.
  await top.getByRole('button', { name: '发送验证码' }).click()
  await top.getByRole('button', { name: '秒后重发' }).waitFor()
  await top.getByPlaceholder('请输入验证码').fill('246810')
  await top.getByRole('button', { name: '登 录' }).click()
  await expect.poll(() => address(phone.top)).toBe(home)
  // The colleague typed a name, a number and a code, but no company: that comes with the
  // invitation.
  expect(await account(phone)).toEqual(['深圳澹川半导体有限公司', '沈清和'])
})

test('a photographed business card fills in the registration', async () => {
  const { top } = await openPhone({ at: '/packageRegiste/pages/registeredScaning/index?sharaCode=A02' })
  // The picture is handed over from memory, so the test needs no file on disk.
  await top.getByLabel('相册').setInputFiles({
    name: 'card.png',
    mimeType: 'image/png',
    buffer: Buffer.from(
      'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
      'base64',
    ),
  })
  // Reading the card takes a while, so the name is polled for. The referral code below comes from
  // the address, not from the card.
  await expect.poll(() => top.getByPlaceholder('请输入员工姓名').inputValue()).toBe('夏知远')
  expect(await top.getByPlaceholder('推荐人推荐码').inputValue()).toBe('A02')
})
