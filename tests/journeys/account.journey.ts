/*
 * Walks through the account area as its users do: profile and documents, password and phone
 * number, companies, coupons, feedback and the pages linked from there. Each test opens its own
 * phone with `openPhone`, acts by `tap` and waits for a text by `reads`, so each step starts from
 * the page that the one before has left. Failures are arranged through the phone's `backend` with
 * a `fault` for one method, usually for a single call, so that the same tap can fail first and
 * succeed when repeated. A second phone opened beside the first shows what the backend has kept.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { ProductCategory } from '~/services/codes/productCategory'
import { loseAnswer, openPhone, type Phone } from '~tests/phone'
import { button, home, reads, tap } from '~tests/steps'
import { visit } from '../../standin/backend/visit'

const mine = '/packageAccount/pages/index/index'
const security = '/packageAccount/pages/SafeAccount/accountSafe/index'

/**
 * The tests of the face recognise this picture by its natural width of 1.
 */
const png = {
  name: 'face.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
    'base64',
  ),
}

/**
 * Needs the sign-in page to be open and does not wait for the outcome, which the caller has to
 * check. It can be called again after a refusal, as `check` leaves a ticked box ticked and `fill`
 * replaces the old text.
 */
async function signIn(phone: Phone, name: string, password: string): Promise<void> {
  const { top } = phone
  await top.getByRole('tab', { name: '账号登录' }).click()
  await top.getByRole('checkbox').check()
  await top.getByPlaceholder('账号').fill(name)
  await top.getByPlaceholder('密码').fill(password)
  await tap(phone.top, '登 录')
}

test('the profile is saved without losing the document that was added above it', async () => {
  const phone = await openPhone({ as: '13800000001', at: home })
  const { top, backend } = phone
  await tap(phone.top, '我的')
  await tap(phone.top, /周砚青.*138\*{4}0001/)
  // An empty name must be refused before the real changes are made.
  await top.getByLabel('姓名').fill('')
  await tap(phone.top, '保存')
  await reads(phone.top, '姓名不能为空，请查看确认！')
  // While characters are put together the field keeps the spaces that its owner takes away.
  const email = top.getByLabel('电子邮箱')
  await email.focus()
  // Input methods cannot be imitated with plain typing, so the unfinished text is set through the
  // browser's DevTools protocol, which ties this step to Chromium.
  const keyboard = await phone.page.context().newCDPSession(phone.page)
  for (const text of ['zhou ', 'zhou yan'])
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  // The first composition ends in a space. Had the field trimmed it or written its own value back
  // meanwhile, the text would not read like this.
  expect(await email.inputValue()).toBe('zhou yan')
  await email.fill('')
  await top.getByLabel('姓名').fill('周砚清')
  await top.getByLabel('手机号码').fill('13912340001')
  await tap(phone.top, '保存')
  await reads(phone.top, '修改成功！')
  // The field shows the new number masked, as its placeholder, which proves that the saved profile
  // has come back to the page.
  await top.getByPlaceholder('139****0001').waitFor()

  await tap(phone.top, '证件信息')
  await tap(phone.top, '新增')
  await tap(phone.top, '确定')
  await reads(phone.top, '未选择证件类型或者未输入证件号码!')
  await tap(phone.top, /^证件类型/)
  await tap(phone.top, '护照')
  await top.getByLabel('证件号码').fill('E12345678')
  await tap(phone.top, '确定')
  await reads(phone.top, '有效期为必填项')
  await tap(phone.top, /^有效期/)
  // This 确定 accepts the date that the picker offers; the one after the fault sends the document.
  await tap(phone.top, '确定')
  await backend('fault', { method: 'QelApi.CRM.UpdateClientManInfo', times: 1, message: '该证件已被他人使用' })
  await tap(phone.top, '确定')
  await reads(phone.top, '该证件已被他人使用')
  // The refused document must not have reached the stored account, or the app would show a
  // passport that the backend does not have.
  expect(await phone.page.evaluate(() => localStorage.getItem('QELACCOUNTINFOv1'))).not.toContain('E12345678')
  // The fault was good for one call, so the same form now goes through without being filled in
  // again.
  await tap(phone.top, '确定')
  await reads(phone.top, '个人数据修改成功！')
  // Of the nine characters of E12345678 the first and the last two stay, and six stars stand for
  // the rest.
  await reads(phone.top, 'E******78')
  expect(await top.getByRole('button', { name: /^(护照|身份证)/ }).count()).toBe(2)

  await tap(phone.top, '返回')
  // The profile page lay beneath the documents all the while. If it now saved the data it had
  // loaded before, the new passport would be lost.
  await top.getByRole('radio', { name: '女' }).check()
  await tap(phone.top, '保存')
  await reads(phone.top, '修改成功！')
  // Signs in with the number changed above, on a second phone, so the passport has to come from
  // the backend and not from the first phone's memory.
  const again = await openPhone({ as: '13912340001', beside: phone, at: '/packageAccount/pages/proofInfo/index' })
  await reads(again.top, 'E******78')
})

test('the keyboard leaves the field that is typed into clear of the bars', async () => {
  const { top, page } = await openPhone({ as: '13800000001', at: '/packageAccount/pages/myAccount/index', width: 375 })
  const email = top.getByLabel('电子邮箱')
  await email.focus()
  // Shrinking the viewport stands for the keyboard that opens over the lower part of the screen.
  await page.setViewportSize({ width: 375, height: 470 })
  // Gives the upper edge; for an element without a box NaN, which is greater than nothing, so the
  // poll goes on.
  const place = async (thing: Locator) => (await thing.boundingBox())?.y ?? Number.NaN
  // Measured from upper edge to upper edge, so the 60 pixels include the height of the field: with
  // the field at 300 the button has to be below 360.
  await expect.poll(async () => (await place(button(top, '保存'))) - (await place(email))).toBeGreaterThan(60)
})

test('a picture becomes the face on both pages, but only once the backend knows it', async () => {
  const phone = await openPhone({ as: '13800000001', at: mine })
  const { top, backend } = phone
  // An image that has not loaded yet has a width of 0, which is why the callers poll.
  const shownWidth = () => top.locator('img').evaluate((picture: HTMLImageElement) => picture.naturalWidth)
  await tap(phone.top, /周砚青/)
  // Typed but not saved: the upload must neither wipe this name nor save it along with the
  // picture.
  await top.getByLabel('姓名').fill('还没保存')
  // Name and type still say PNG and only the bytes differ, so the refusal has to come from looking
  // at the content.
  await top.getByLabel('头像').setInputFiles({ ...png, buffer: Buffer.from('GIF89a') })
  await reads(phone.top, '非图片文件！')
  await backend('fault', { method: 'QelApi.CRM.UserLogoCU', times: 1, message: '头像审核未通过' })
  await top.getByLabel('头像').setInputFiles(png)
  await reads(phone.top, '头像审核未通过')
  // After the refusal the picture still has an address ending in its file name, which a preview
  // made from the chosen file, with a blob or data address, would not have.
  expect(await top.locator('img').getAttribute('src')).toMatch(/face\.png$/)
  await top.getByLabel('头像').setInputFiles(png)
  await reads(phone.top, '头像更换成功！')
  await expect.poll(shownWidth).toBe(1)
  expect(await top.getByLabel('姓名').inputValue()).toBe('还没保存')

  await tap(phone.top, '返回')
  // The old name is still there, as the typed one was never saved, while the new picture has
  // arrived on this page too.
  await top.getByRole('button', { name: /周砚青/ }).waitFor()
  await expect.poll(shownWidth).toBe(1)
})

test('an airline card is added and changed', async () => {
  const phone = await openPhone({ as: '13800000001', at: '/packageAccount/pages/airCompanyCade/airCompanyCade' })
  const { top } = phone
  await reads(phone.top, '暂无任何数据')
  await tap(phone.top, '新增')
  await tap(phone.top, /^名称/)
  await tap(phone.top, /中国国际航空/)
  await top.getByLabel('卡号').fill('700123')
  await tap(phone.top, '完成')
  await tap(phone.top, /CA.*卡号：700123/)
  // The old number is found as the placeholder, so the field itself starts empty when a card is
  // changed.
  await top.getByPlaceholder('700123').fill('700456')
  await tap(phone.top, '完成')
  await reads(phone.top, '卡号：700456')
  // One card only: the change has replaced the number and not added a second card.
  expect(await top.getByText(/^卡号：/).count()).toBe(1)
})

test('after a change of the password only the new one signs in', async () => {
  const phone = await openPhone({ as: '13800000002', at: security })
  const { top } = phone
  async function change(old: string, fresh: string): Promise<void> {
    await top.getByLabel('原密码').fill(old)
    await top.getByLabel('新密码').fill(fresh)
    await top.getByLabel('确认密码').fill(fresh)
    await tap(phone.top, '确定')
  }
  await tap(phone.top, /修改密码/)
  // Eight characters are long enough but all lower case, so the password is rated as simple and
  // the rule is shown.
  await change('Demo1234', 'abcdefgh')
  await reads(phone.top, '(简单)')
  await top.getByRole('status').getByText('请设置为8-18位含有大小写字母、数字、特殊符号的密码').waitFor()
  // Now the new password is good and the old one wrong, which only the backend can tell.
  await change('Demo', 'Berlin2026')
  await reads(phone.top, '原密码错误')
  // Even with the answer to the update lost, the page has to end at the message of success.
  await loseAnswer(phone, 'QelApi.CRM.AccountPwdUpdate')
  await change('Demo1234', 'Berlin2026')
  await reads(phone.top, '密码修改成功！')
  // The change has led to the sign-in page, so both passwords can be tried there without opening
  // it.
  await signIn(phone, '13800000002', 'Demo1234')
  await reads(phone.top, '账号或密码错误')
  await signIn(phone, '13800000002', 'Berlin2026')
  await top.getByRole('button', { name: '主页' }).waitFor()
})

test('a number is bound; a closed account signs in no more', async () => {
  const phone = await openPhone({ as: '13800000006', at: security })
  const { top, page } = phone
  await tap(phone.top, /^手机.*去绑定/)
  // Has eleven digits like a real number, but begins with 12, and is refused before any code is
  // asked for.
  await top.getByPlaceholder('请输入手机号').fill('12912340006')
  await tap(phone.top, '下一步，验证手机号')
  await reads(phone.top, '手机号码输入有误，请查看确认！')
  await top.getByPlaceholder('请输入手机号').fill('13912340006')
  // Two quick taps must open the next page only once: the single press of the back key below has
  // to lead to the number again.
  await button(top, '下一步，验证手机号').dblclick()
  await reads(phone.top, '输入13912340006手机验证码')
  expect(await top.getByText('输入验证码有误').count()).toBe(0)
  await page.getByRole('button', { name: '返回键' }).click()
  await tap(phone.top, '下一步，验证手机号')
  await tap(phone.top, '获取验证码')
  await reads(phone.top, '验证码已发送，请注意查收')
  await top.getByPlaceholder('请输入短信验证码').fill('000000')
  await tap(phone.top, '确定')
  await reads(phone.top, '验证码错误')
  await top.getByPlaceholder('请输入短信验证码').fill('246810')
  await tap(phone.top, '确定')
  await reads(phone.top, '手机号码绑定成功!')
  await top.getByRole('button', { name: /^手机.*139\*{4}0006/ }).waitFor()

  await tap(phone.top, '注销账号')
  // The first attempt leaves the terms unticked and must be stopped.
  await tap(phone.top, '确定注销')
  await reads(phone.top, '注销账号需阅读以上说明并同意上述相关规定要求!')
  await top.getByRole('checkbox').check()
  await tap(phone.top, '确定注销')
  await reads(phone.top, '账号注销成功！')
  // Number and password were right until the account was closed; the answer is the same as for a
  // wrong password.
  await signIn(phone, '13912340006', 'Demo1234')
  await reads(phone.top, '账号或密码错误')
})

test('users go on in their other company, and sign out without a trace', async () => {
  const phone = await openPhone({ as: '13800000001', at: mine })
  const { top, page } = phone
  // Waits for a row of this company first, because the count below would also be 0 on a page that
  // has not loaded.
  await reads(phone.top, '开票管理')
  expect(await top.getByText('出差申请审批单').count()).toBe(0)
  // Opens the orders of the first company before the switch, so that a list kept from it would
  // show up in the second company, where none are expected.
  await tap(phone.top, '全部订单')
  await reads(phone.top, '查看订单')
  await tap(phone.top, '返回')
  await tap(phone.top, /周砚青/)
  await tap(phone.top, /^公司/)
  await top.getByRole('dialog', { name: '请切换到您的公司' }).getByText('上海朔榆数据科技有限公司').click()
  await tap(phone.top, '确定')
  await top.getByRole('button', { name: '切换公司 上海朔榆数据科技有限公司' }).waitFor()
  await tap(phone.top, '我的')
  await reads(phone.top, '出差申请审批单')
  await tap(phone.top, '全部订单')
  await reads(phone.top, /暂无/)
  await tap(phone.top, '返回')

  await tap(phone.top, /周砚青/)
  await tap(phone.top, '退出登录')
  await top.getByRole('tab', { name: '账号登录' }).waitFor()
  // Searches keys and values of the whole storage as one string, so a name, number or code left
  // under any key fails. The sign-in page has to be there first, or the clearing might not be
  // over.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(
    /周砚青|13800000001|[UP][12]001|C0[12]|eyJ/,
  )
})

test('a suggestion waits for all its pictures, and is found again with its answer', async () => {
  const phone = await openPhone({ as: '13800000001', at: '/packageAccount/pages/feedback/index' })
  const { top, backend } = phone
  await tap(phone.top, '吐槽建议')
  await top.getByPlaceholder('请简要描述您所遇到的问题').fill('酒店列表加载太慢')
  await top.getByLabel('添加图片').setInputFiles([png, png])
  await tap(phone.top, '提交')
  // The kind of suggestion is asked for before any picture is sent, so the fault below is still
  // unused when the real attempt begins.
  await reads(phone.top, '请选择吐槽类型!')
  await top.getByRole('radio', { name: '优化建议' }).check()
  await backend('fault', { method: 'Base.UserFaceUpload', times: 1 })
  await tap(phone.top, '提交')
  await reads(phone.top, '第1张图片上传失败')
  // The failed upload must keep the text, as the next tap sends the form as it stands.
  expect(await top.getByPlaceholder('请简要描述您所遇到的问题').inputValue()).toBe('酒店列表加载太慢')
  await tap(phone.top, '提交')
  await reads(phone.top, '感谢您提交的宝贵意见，我司工作人员将进行核查跟进处理！')

  // The answer is looked for only after the backend's clock has been put forward.
  await backend('clock', { forward: 660 })
  await tap(phone.top, '返回')
  await tap(phone.top, '历史问题')
  await tap(phone.top, /^优化建议/)
  // The pictures follow the text as a list in brackets. The pattern asks for at least two entries,
  // so a suggestion sent with one of them missing fails.
  await reads(phone.top, /^酒店列表加载太慢-QelImage-\[".+",".+"\]$/)
  await reads(phone.top, /^感谢您的反馈，我们已转给相关同事跟进。$/)
})

test('a code adds a cash coupon, and the counts follow', async () => {
  const phone = await openPhone({ as: '13800000001', at: mine })
  const { top } = phone
  // The count at the entry, the tabs and, after going back, the entry again must agree: 2 before
  // the code, 3 after it.
  await tap(phone.top, /^2\s*张\s*我的现金券/)
  await top.getByRole('tab', { name: '未使用(2张)' }).waitFor()
  await top.getByPlaceholder('输入10位数券码激活现金券').fill('CASH246810')
  await tap(phone.top, '激活现金券')
  await top.getByRole('tab', { name: '未使用(3张)' }).waitFor()
  await reads(phone.top, '88元现金券')
  expect(await top.getByRole('textbox').inputValue()).toBe('')
  await tap(phone.top, '返回')
  await top.getByRole('button', { name: /^3\s*张\s*我的现金券/ }).waitFor()
})

test('a request to pay by the month keeps what was typed until it is taken', async () => {
  const phone = await openPhone({ as: '13800000003', at: mine })
  const { top, backend } = phone
  await tap(phone.top, '申请公司月结')
  await top.getByLabel('联系人').fill('许明澈')
  await top.getByLabel('联系电话').fill('13800000003')
  // An answer that makes no sense is reported as a network error, as it brings no message of its
  // own.
  await backend('fault', { method: 'QelApi.CRM.CompanyMonthyApprove', times: 1, kind: 'nonsense' })
  await tap(phone.top, '提交月结申请')
  await reads(phone.top, '网络异常，请稍后重试')
  // Nothing is typed again, so success here proves that the form has kept its fields.
  await tap(phone.top, '提交月结申请')
  await reads(phone.top, '该公司月结申请提交成功')
  await top.getByRole('dialog').waitFor({ state: 'detached' })
})

test('a scanned code opens the itinerary of its order', async () => {
  // Looks up the order in a world made within the test, which works only as long as the phone's
  // backend gives the same orders the same numbers.
  const flown = [...visit().world.orders.values()].find(
    ({ booker, lines }) => booker === 'U1001' && lines[0]?.category === ProductCategory.DomesticFlight,
  )
  // If no such flight were found, the address would hold "undefined" and the test would fail at
  // the first text.
  const at = `/packageRegiste/pages/registeredConvert/index?scene=${flown?.number}`
  const phone = await openPhone({ as: '13800000001', at })
  await reads(phone.top, '尊敬的周砚青')
  await reads(phone.top, /^我是您的旅行顾问[^，]+，/)
  // The minutes may be left out: both "历时 2h" and "历时 2h15m" match.
  await reads(phone.top, /^历时 \d+h(\d+m)?$/)
  await reads(phone.top, '姓名：周砚青')
})

test('who has no account yet is led from the assistant to the registration, and back to it from the about page', async () => {
  const phone = await openPhone()
  const { top } = phone
  await tap(phone.top, '确定')
  await tap(phone.top, '还未入驻？快速注册体验账号')
  // The button sits in a further frame inside the page, out of reach of a plain `tap` on `top`.
  await top.frameLocator('iframe').getByRole('button', { name: '填写资料' }).click()
  await tap(phone.top, '关于Sorvik差旅')
  await top.getByRole('heading', { name: '关于Sorvik差旅' }).waitFor()
  await tap(phone.top, '返回')
  await tap(phone.top, '关于Sorvik差旅')
  await top.getByRole('heading', { name: '关于Sorvik差旅' }).waitFor()
  // The way back is tried twice, first with the page's own button and now with the key of the
  // phone; both have to end at the registration.
  await phone.page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('button', { name: '关于Sorvik差旅' }).waitFor()
})

test('the entries of the home page and the rows of the account page lead where they say', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  async function open(row: string | RegExp, title: string | RegExp): Promise<void> {
    await tap(phone.top, row)
    await phone.top.getByRole('heading', { name: title }).first().waitFor()
  }
  // Opens each row and returns with the back key, so all rows of one call have to be on the page
  // that is open when it starts.
  async function look(...rows: [row: string | RegExp, title: string | RegExp][]): Promise<void> {
    for (const [row, title] of rows) {
      await open(row, title)
      await phone.page.getByRole('button', { name: '返回键' }).click()
    }
  }
  await look(['审批', '我的审批'], ['出差申请单', /申请单/], [/^我的行程/, '我的行程'])
  await tap(phone.top, '我的')
  await look(
    ['待审批', '我的订单'],
    ['待付款', '我的订单'],
    [/我的优惠券$/, /优惠券/],
    ['服务协议', /协议/],
    ['待我审批', /审批/],
    ['开票管理', /票/],
    ['服务单', /服务单/],
    ['出差申请单列表', /申请单/],
    ['我的行程', '我的行程'],
    ['公司订单', '公司订单'],
    ['公司行程', '公司行程'],
    ['隐私政策', '隐私政策'],
  )
  // Uses `open` and not `look`, because the rows checked next are on the about page itself.
  await open('关于Sorvik差旅', '关于Sorvik差旅')
  await reads(phone.top, /^Build：v\d/)
  await reads(phone.top, /^Label：v\d/)
  await look(['使用指南', '使用指南'], ['Sorvik差旅介绍', 'Sorvik差旅介绍'])
  await tap(phone.top, '返回')
  await open(/苏晚晴/, '我的账号')
  await look(['账号安全', '账号安全'], ['差旅政策', '差旅政策'], ['审批规则', '审批规则'])
})

test('advisers who did not come are asked for again', async () => {
  const phone = await openPhone({ as: '13800000001', at: mine })
  // Lets the first phone finish its page before the fault is set, as the fault lasts for one call
  // and is meant for the second phone.
  await reads(phone.top, '开票管理')
  await phone.backend('fault', {
    method: 'QelApi.CRM.CommissionerListGetByCompanyCode',
    times: 1,
    message: '顾问维护中',
  })
  const advisers = await openPhone({
    as: '13800000001',
    beside: phone,
    at: '/packageAccount/pages/myAdviser/myAdviser',
  })
  await reads(advisers.top, '顾问维护中')
  // The fault is used up by now, so asking again has to bring the advisers without reopening the
  // page.
  await tap(advisers.top, /重/)
  await reads(advisers.top, '客户评论数：326')
  await advisers.top.getByRole('button', { name: '致电温知夏' }).waitFor()
})
