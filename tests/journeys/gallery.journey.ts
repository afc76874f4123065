/*
 * Tries single widgets and forms on the gallery page, where a section is opened by the fragment of
 * the address. Popups, lists, wheels, sliders and pictures are worked by mouse and keyboard, and
 * the larger forms are filled in up to what they hand over. openGallery leads to the section,
 * atEnd reads what stands at the bottom of a list, and drag and hasFocus serve the tests of
 * movement and focus. State that settles after an animation or a request is polled, while what
 * must hold at once is read directly.
 */
import type { Locator } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { today } from '~tests/today'

/**
 * The phone is opened first, for its width and its user, and its page then goes on to the gallery.
 * The page itself is returned, since the gallery is searched directly and not through the frame
 * that other journeys use.
 */
async function openGallery(section: string, as?: string) {
  const { page } = await openPhone({ as, width: 375 })
  await page.goto(`${inject('address')}/app/gallery.html#${section}`)
  return page
}

/** How many are found once the page has been scrolled down. */
async function atEnd(found: Locator): Promise<number> {
  // Used inside a poll, this presses End again at each try, so a list that grows on the way is
  // followed down to its new end.
  await found.page().keyboard.press('End')
  await found.page().waitForTimeout(200)
  return found.count()
}

test('a list of 3,000 rows draws those in sight, down to the last', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '三千行', exact: true }).click()
  // The exact match matters: 员工1 is also the beginning of 员工10 and 员工1000.
  await page.getByText('员工1', { exact: true }).waitFor()
  const rows = page.getByRole('listitem')
  await expect.poll(() => rows.count()).toBeLessThan(50)
  await expect.poll(() => atEnd(page.getByText('员工3000', { exact: true }))).toBe(1)
  // Counted again at the bottom, since rows that have been scrolled past must be taken out and not
  // pile up.
  expect(await rows.count()).toBeLessThan(50)
})

test('links are no more than their words where nothing may lead away', async () => {
  const page = await openGallery('popups')
  // The whole markup is compared: the name keeps its bold type but has no anchor around it.
  expect(await page.getByText('不可离开时').innerHTML()).toBe('不可离开时，<b>航司官网</b>只是文字')
})

test('a list grows page by page, and a page that failed waits for the user', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '分页订单' }).click()
  const retry = page.getByRole('button', { name: '重试' })
  await expect.poll(() => atEnd(retry)).toBe(1)
  // A second is time enough for a retry that starts by itself to show. Order 21 must still be
  // absent, and comes only after the button is pressed.
  await page.waitForTimeout(1000)
  expect(await page.getByText('订单 21', { exact: true }).count()).toBe(0)
  await retry.click()
  await expect.poll(() => atEnd(page.getByText('订单 35', { exact: true }))).toBe(1)
})

/** Presses the mouse on something and moves it by so many pixels. */
async function drag(found: Locator, right: number, down = 0): Promise<void> {
  await found.hover()
  // The way is counted from the middle of the element, where hover has put the pointer. For a row
  // at 0 that is 375 wide, a move of -150 ends at 187.5 - 150 = 37.5.
  const { x = 0, y = 0, width = 0, height = 0 } = (await found.boundingBox()) ?? {}
  const { mouse } = found.page()
  await mouse.down()
  // Moving in steps gives the page a series of pointer moves to follow instead of one jump.
  await mouse.move(x + width / 2 + right, y + height / 2 + down, { steps: 8 })
  // The pointer rests before it lets go: what is let go while it moves flies on.
  await found.page().waitForTimeout(200)
  await mouse.up()
}

/**
 * An element contains itself, so this holds for a focused button as well as for a popup with the
 * focus somewhere inside.
 */
const hasFocus = (found: Locator) => found.evaluate((element) => element.contains(document.activeElement))

test('the keyboard goes into each popup, reaches nothing under it, and comes back to where it was', async () => {
  const page = await openGallery('popups')
  const opener = page.getByRole('button', { name: 'Dialog over a sheet' })
  const next = page.getByRole('button', { name: '打开第二层' })
  await opener.press('Enter')
  expect(await hasFocus(page.getByRole('dialog', { name: '第一层' }))).toBe(true)
  await next.press('Enter')
  const dialog = page.getByRole('dialog', { name: '第二层' })
  expect(await hasFocus(dialog)).toBe(true)
  // Going backwards from the start of the popup would reach the button beneath it if the focus
  // were not held inside.
  await page.keyboard.press('Shift+Tab')
  expect(await hasFocus(next)).toBe(false)
  // Escape closes the upper popup alone, and the focus returns to the button that opened it. The
  // second Escape does the same one level down.
  await page.keyboard.press('Escape')
  await expect.poll(() => hasFocus(next)).toBe(true)
  await page.keyboard.press('Escape')
  await expect.poll(() => hasFocus(opener)).toBe(true)
})

test('wheels begin at the value of their row, turn by mouse and keyboard, and keep the day possible', async () => {
  const page = await openGallery('pickers')
  const row = page.getByRole('button', { name: '出发时间' })
  const sheet = page.getByRole('dialog', { name: '出发时间' })
  const wheel = (name: string) => sheet.getByRole('combobox', { name })
  await row.click()
  // The pattern must fit the whole text, which rules out the column around the months; of nested
  // boxes with the same text, the last is the innermost. Pulling it down by 44 pixels brings the
  // month before, February, to the middle.
  await drag(sheet.locator('div', { hasText: /^3月$/ }).last(), 0, 44)
  await expect.poll(() => wheel('日').inputValue()).toBe('29')
  // The day stands at 29 because 2024 is a leap year. One step on to 2025 has no such day, so it
  // must fall to 28, while the time stays as it was.
  await wheel('年').press('ArrowDown')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => row.innerText()).toBe('2025-02-28 08:07')
})

test('a row moves aside for the mouse and for the keyboard', async () => {
  const page = await openGallery('widgets')
  const remove = page.getByRole('button', { name: '删除' })
  // The page is 375 wide. A button that begins left of 320 has come into view, and one without a
  // box counts as covered.
  const isUncovered = async () => ((await remove.boundingBox())?.x ?? 375) < 320
  await drag(page.getByText('2026-03-18至2026-03-21'), -150)
  await expect.poll(isUncovered).toBe(true)
  await remove.click()
  await expect.poll(isUncovered).toBe(false)
  // Focusing what already has the focus fires no event, so the focus is taken away first.
  await remove.blur()
  await remove.focus()
  await expect.poll(isUncovered).toBe(true)
})

test('neither handle of a range passes the other', async () => {
  const page = await openGallery('choices')
  // End asks for the far end of the scale, but the lower handle stops where the upper one stands,
  // at 600. The upper one can then still move away by a step of 50.
  await page.getByRole('slider', { name: '最低价格' }).press('End')
  await page.getByText('￥600~600').waitFor()
  await page.getByRole('slider', { name: '最高价格' }).press('ArrowRight')
  await page.getByText('￥600~650').waitFor()
})

test('pictures open at the given one, else at the first, and close with their page', async () => {
  const page = await openGallery('pictures')
  const viewer = page.getByRole('dialog', { name: '图片预览' })
  const position = () => viewer.getByRole('status').innerText()
  // The second click of the pair must not count as a tap in the viewer that has just opened: it
  // stays open, at the second picture.
  await page.getByRole('button', { name: '从第二张开始' }).dblclick()
  await expect.poll(position).toBe('2 / 5')
  await page.keyboard.press('ArrowRight')
  await expect.poll(position).toBe('3 / 5')
  await viewer.getByRole('button', { name: '关闭' }).click()

  await page.getByRole('button', { name: '第一张打不开' }).click()
  await viewer.getByText('图片加载失败').waitFor()
  // A picture that fails to load keeps its place in the count.
  expect(await position()).toBe('1 / 6')
  // Changing the fragment leaves the section without closing the viewer by hand, so the viewer has
  // to go with the page that opened it.
  await page.evaluate(() => location.assign('#states'))
  await viewer.waitFor({ state: 'detached' })
})

test('a photo that is too large even as a JPEG is refused aloud; a small one is handed on', async () => {
  const page = await openGallery('popups')
  const sheet = page.getByRole('dialog', { name: '上传名片' })
  // Noise cannot be compressed.
  const choosePhoto = (side: number) =>
    sheet.getByLabel('从相册选择').evaluate(async (input: HTMLInputElement, side) => {
      // This runs in the browser, where the canvas and the file are made, so nothing but the side
      // length is passed in.
      const canvas = new OffscreenCanvas(side, side)
      const noise = new ImageData(side, side)
      const pixels = new Uint32Array(noise.data.buffer)
      // One 32-bit number is one pixel. The highest byte is the opacity on little-endian machines
      // and stays full, while the lower three are random; the typed array drops the fraction.
      for (let at = 0; at < pixels.length; at++) pixels[at] = 0xff000000 + Math.random() * 0xffffff
      canvas.getContext('2d')?.putImageData(noise, 0, 0)
      // A file input takes only a FileList, which has no constructor, so one is borrowed from a
      // DataTransfer.
      const chosen = new DataTransfer()
      chosen.items.add(new File([await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 })], 'card.jpg'))
      input.files = chosen.files
      // Setting the files from a script fires no events, so those that a real choice would cause
      // are sent by hand.
      input.dispatchEvent(new Event('input', { bubbles: true }))
      input.dispatchEvent(new Event('change', { bubbles: true }))
    }, side)
  await page.getByRole('button', { name: 'Action sheet', exact: true }).click()
  await choosePhoto(2600)
  await page.getByText('图片过大，请重新选择').waitFor()
  // After the refusal the sheet stays open for another choice. It closes once a photo is accepted.
  expect(await sheet.isVisible()).toBe(true)
  await choosePhoto(100)
  await sheet.waitFor({ state: 'detached' })
})

test('after midnight a stay can begin with the night that is running', async () => {
  const page = await openGallery('calendar')
  await page.getByRole('button', { name: 'After midnight' }).click()
  await page.getByText('当前已过0点').waitFor()
  // Starting with the running night makes today a possible day to leave. The look-ahead below
  // keeps the pattern for today from also matching 今天凌晨, which begins with the same word.
  await page.getByRole('button', { name: '今天凌晨' }).click()
  await page
    .getByRole('dialog', { name: '请选择退房时间' })
    .getByRole('button', { name: /今天(?!凌晨)/ })
    .click()
  await page.getByText(/^After midnight: \S+ - \S+$/).waitFor()
})

test('a stored receiving account opens with its bank and the name of its city, and is saved again as it is', async () => {
  const page = await openGallery('businessTrip', '13800000001')
  // Popups lie over one another and may hold buttons of the same name. The last match is the one
  // furthest down the document, here that of the popup opened latest.
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  const editor = page.getByRole('dialog', { name: '编辑收款账号' })
  await tap('单位账户')
  await tap('添加收款账户')
  await page.getByLabel('银行卡号').fill('6222000011112222')
  await tap('开户银行')
  await tap('工商银行')
  await tap('开户省市')
  await tap(/^深圳$/)
  await page.getByRole('textbox', { name: '分支行' }).fill('科技园支行')
  await tap('确定')

  // Opening the saved account must turn what was stored back into names, for the bank as well as
  // for the city.
  await tap('6222000011112222')
  await editor.getByRole('button', { name: '开户银行 工商银行' }).waitFor()
  await editor.getByRole('button', { name: '开户省市 深圳' }).waitFor()
  // Saved without a change: the form closes only if the values it was opened with pass its own
  // checks.
  await tap('确定')
  await editor.waitFor({ state: 'detached' })
})

test('a booking against the policy goes on with its reasons; the total follows insurance, its shares the total', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  // Unlike the helper above, this one takes no last match, so a name that fits two buttons fails
  // the test.
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).click()
  // The amount stands beside its label, so the text of the parent is split: "应付金额¥850" gives 850.
  const total = async () => Number((await page.getByText('应付金额').locator('..').innerText()).split('¥')[1])

  // The insurance choices must be there before the total is read, as it is the base for the sums
  // below.
  await page.getByRole('button', { name: /无保障/ }).waitFor()
  const without = await total()
  await tap(/标准保障/)
  await expect.poll(total).toBe(without + 5 * 30)

  // The first try is made without reasons, to see that the form holds back and says what is
  // missing.
  await tap('下一步')
  await page.getByText('违背原因为必填项').first().waitFor()
  await tap(/^违背原因/)
  await tap('自定义')
  await page.getByLabel('新增原因').fill('客户临时改期')
  await tap(/^出差原因/)
  await tap('客户拜访')
  await tap(/^成本中心/)
  await tap('华东销售费用')

  // The shares are made after insurance was added, so they must split the new total. With 850
  // before, it is 850 + 150 = 1000, and each of two centres bears 500.
  await tap('分摊到多个成本中心')
  const share = page.getByRole('dialog', { name: '分摊' })
  await share.getByRole('button', { name: '平均分摊' }).click()
  await share
    .getByRole('button', { name: /成本中心/ })
    .last()
    .click()
  await tap('华南销售费用')
  await share.getByRole('button', { name: '确定' }).click()
  await page
    .getByText(`￥${(without + 150) / 2}`)
    .first()
    .waitFor()

  await tap('下一步')
  await page.getByRole('button', { name: '提交' }).waitFor()
  expect(await page.getByText('客户临时改期').isVisible()).toBe(true)
  // The step before submitting shows what was entered but no longer offers the insurance to choose
  // from.
  expect(await page.getByRole('button', { name: /无保障/ }).count()).toBe(0)
})

test('what a flight booking agrees to can be read, and is accepted only by its own button', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  const tick = page.getByRole('checkbox', { name: /我已阅读并同意/ })
  const list = page.getByRole('dialog', { name: '机票预订购票须知' })

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '《东航旅客须知》' }).click()
  const text = page.getByRole('dialog', { name: '东航旅客须知' })
  await text.getByText('官网').waitFor()
  // The text mentions a website, but as plain words that lead nowhere.
  expect(await text.getByRole('link').count()).toBe(0)
  await text.getByRole('button', { name: '关闭' }).click()
  await list.getByRole('button', { name: '关闭' }).click()
  // Opening a text and closing both dialogs must not count as consent.
  expect(await tick.isChecked()).toBe(false)

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '同意并继续' }).click()
  expect(await tick.isChecked()).toBe(true)
})

test('an application for a paper invoice hands over its new title and its new address', async () => {
  const page = await openGallery('invoices', '13800000003')
  // Several dialogs are open at once here, so the steps look inside the one they mean by its name.
  const popup = (name: string | RegExp) => page.getByRole('dialog', { name })
  await page.getByRole('button', { name: '申请发票' }).click()
  const form = popup('申请发票')
  await form.getByRole('tab', { name: '普通发票(纸质)' }).click()
  await form.getByRole('button', { name: /发票抬头/ }).click()
  await page.getByRole('button', { name: '新增发票抬头' }).click()
  await popup('新增发票抬头').getByPlaceholder('个人名称').fill('高晓宁')
  // The new title is not picked from the list afterwards: saving it must already put it into the
  // form.
  await page.getByRole('button', { name: '保存' }).click()

  await form.getByRole('button', { name: /配送地址/ }).click()
  await page.getByRole('button', { name: '新增地址' }).click()
  const address = popup('地址信息新增')
  await address.getByRole('button', { name: /选择地区/ }).click()
  await page.getByLabel('区县', { exact: true }).selectOption({ label: '朝阳区' })
  await popup('选择地区').getByRole('button', { name: '确定' }).click()
  await address.getByLabel('详细地址').fill('建国路1号')
  await address.getByLabel('收件人姓名').fill('高晓宁')
  await address.getByLabel('收件人手机').fill('13911112222')
  await address.getByRole('button', { name: '确定' }).click()
  await form.getByText(/朝阳区建国路1号/).waitFor()
  await form.getByRole('button', { name: '提交申请' }).click()
  // The gallery shows what it was handed as the name of a dialog. The pattern checks the kind, the
  // title and the district in the order in which they are written out.
  await popup(/"kind":"paper".*"Headline":"高晓宁".*"DistrictName":"朝阳区"/).waitFor()
})

test('a row that asks before it is deleted does not open again with the answer', async () => {
  const page = await openGallery('businessTrip', '13800000001')
  await page.getByRole('button', { name: '添加预算' }).click()
  await page.getByRole('button', { name: '费用类型' }).click()
  await page.getByRole('dialog').last().getByText('住宿').click()
  await page.getByRole('textbox', { name: '金额' }).fill('250')
  await page.getByRole('button', { name: '确定' }).click()
  const line = page.getByRole('button', { name: 'CNY 250' })
  const left = async () => Math.round((await line.boundingBox())?.x ?? Number.NaN)
  // The place at rest is measured before the button gets the focus, because focus alone moves the
  // row aside.
  const atRest = await left()
  const remove = page.getByRole('button', { name: '删除' })
  await remove.focus()
  await expect.poll(left).toBeLessThan(atRest - 40)
  await remove.press('Enter')
  await page.getByRole('button', { name: '取消' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // Focus given back to the delete button would uncover it again, so after the answer it must be
  // elsewhere and the row back at its place.
  expect(await hasFocus(remove)).toBe(false)
  await expect.poll(left).toBe(atRest)
})

test('the order picker hands over the order that is tapped, and forgets what was not confirmed', async () => {
  const page = await openGallery('orders', '13800000001')
  // The picker is opened under the day the tests go by, not that of the machine.
  await page.clock.setSystemTime(today.toDate())
  await page.getByRole('button', { name: '选择订单' }).click()
  const picker = page.getByRole('dialog', { name: '选择订单' })
  const orders = picker.getByRole('button', { name: /^订单编号：/ })
  await picker.getByRole('button', { name: '点击加载更多' }).click()
  // The twentieth order is there only after more have been loaded. Its number follows the
  // full-width colon.
  const number = (await orders.nth(19).textContent())?.split('：')[1] ?? ''

  const field = page.getByRole('textbox', { name: '订单号' })
  await picker.getByRole('button', { name: '筛选' }).click()
  await field.fill('1')
  await page.getByRole('button', { name: '关闭' }).click()
  await picker.getByRole('button', { name: '筛选' }).click()
  // Closing the filter without confirming drops the typed 1, so the next visit starts empty.
  expect(await field.inputValue()).toBe('')
  await field.fill(number)
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => orders.count()).toBe(1)
  await orders.click()
  await page.getByText(`to be chosen ${number}`).waitFor()
  // A tap on the order both hands it over and closes the picker.
  expect(await picker.count()).toBe(0)
})
