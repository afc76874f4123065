/*
 * Checks the list of messages, the chat and the assistants, the last two being frames inside the
 * app's own frame. The expected messages are worked out from the data that `visit()` returns, and
 * the list on screen is compared with them in order and number. The frame tests look at both
 * directions: what a frame may have the app do, and what the app must not accept or pass on.
 */
import { expect, test } from 'vitest'
import { openPhone, type Phone } from '~tests/phone'
import { address, home } from '~tests/steps'
import { visit } from '../../standin/backend/visit'

const inbox = '/packageMessage/pages/index/index'

/** Scrolls until the list has so many rows, and answers their texts without the times. */
async function scrollTo({ top }: Phone, count: number): Promise<string[]> {
  const rows = top.getByRole('listitem')
  // Each poll brings the current last row into view, which makes the list load more, and then
  // counts again. At least one row is needed, since scrolling waits for a last row to exist.
  await expect
    .poll(
      async () => {
        await rows.last().scrollIntoViewIfNeeded()
        return rows.count()
      },
      { timeout: 20_000 },
    )
    .toBe(count)
  // Removes the first time, date, 昨天 or weekday, such as `14:05` or `周一`. These can change between
  // two readings, and the texts of two lists are compared later.
  return (await rows.allTextContents()).map((text) => text.replace(/\d\d[:/]\d\d|昨天|周./, ''))
}

test('messages are opened and deleted; none stands twice or is missing, and no unread one is too far down', async () => {
  const sent = visit()
    .world.messages.filter(({ to }) => to === 'U1003')
    .toSorted((one, other) => other.sent - one.sent)
  const unreadAtFirst = sent.filter(({ read }) => read === null).length
  const before = await openPhone({ as: '13800000003', at: inbox })
  const all = await scrollTo(before, sent.length)
  // Only the first 50 characters must be in the row, so a row may add to a text or shorten it. The
  // arrays must agree in length and order, so a doubled or lacking message fails.
  expect(all).toEqual(sent.map(({ text }) => expect.stringContaining(text.slice(0, 50))))

  const phone = await openPhone({ as: '13800000003', beside: before, at: home })
  const { top, page } = phone
  await top.getByRole('button', { name: /消息$/ }).click()
  const rows = top.getByRole('listitem')
  const dots = top.getByRole('img', { name: '未读' })
  // A row matches only while it holds the unread dot. After it is opened, `order.first()` would
  // mean another row, which is why the order number is read before the click.
  const order = rows.filter({ hasText: '已出票', has: dots })
  // `count()` does not wait, so the first 20 rows must be there before the dots are counted.
  await expect.poll(() => rows.count()).toBe(20)
  const [number] = /\d{7}/.exec(await order.first().innerText()) ?? []
  const unread = await dots.count()
  await order.first().click()
  await top.getByText(`订单号：${number}`).waitFor()
  await page.getByRole('button', { name: '返回键' }).click()
  await expect.poll(() => dots.count()).toBe(unread - 1)

  await top.getByRole('button', { name: '消息中心' }).click()
  // Rows and dots must both come to one less than at first, so the list here holds every unread
  // message and no read one. It also shows that reading the list on the first phone marked nothing
  // as read.
  await scrollTo(phone, unreadAtFirst - 1)
  expect(await dots.count()).toBe(unreadAtFirst - 1)

  // A new page has only the first rows: the later ones move up into them.
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('button', { name: /消息$/ }).click()
  await top.getByRole('button', { name: '管理' }).click()
  await top.getByRole('button', { name: '删除' }).click()
  await top.getByText('请选择要删除的消息').waitFor()
  await rows.nth(1).getByRole('checkbox').check()
  await rows.nth(2).getByRole('checkbox').check()
  await top.getByRole('button', { name: '删除' }).click()
  await top.getByText('确定要删除选中的 2 条消息吗？').waitFor()
  await top.getByRole('button', { name: '确定' }).click()
  await top.getByText('删除成功').waitFor()
  // Deleting two of 20 loaded rows moves the rest up, so the next one to load stands at 18. Going
  // on from 20 would skip two messages, which this comparison with the earlier texts would show.
  expect(await scrollTo(phone, sent.length - 2)).toEqual(all.filter((_, index) => index !== 1 && index !== 2))
})

test('the chat opens on top of the messages; the back key ends the managing first, also after a dialog', async () => {
  const { top, page } = await openPhone({ as: '13800000001', at: inbox })
  await top.getByRole('button', { name: '我的客服' }).click()
  await top.frameLocator('iframe').getByText('您好，差旅顾问为您服务。').waitFor()
  await top.getByRole('button', { name: '返回' }).click()
  await top.getByRole('button', { name: '管理' }).click()
  await top.getByRole('checkbox', { name: '全选' }).check()
  await top.getByRole('button', { name: '删除' }).click()
  await top.getByRole('button', { name: '取消' }).click()
  // The cancelled dialog must not use up this press: it has to end the managing, and the page has
  // to stay open with its 管理 button.
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('button', { name: '管理' }).waitFor()
})

test('in the chat a number is called, a file saved and a text copied, and the conversation stays', async () => {
  const { top, page } = await openPhone({ as: '13800000001', at: '/pages/webview/chat/index' })
  await page.context().grantPermissions(['clipboard-write'])
  const chat = top.frameLocator('iframe')
  await chat.getByLabel('问题').fill('发票')
  await chat.getByRole('button', { name: '发送' }).click()
  const refusals: string[] = []
  // Browsers report a blocked action of a frame in the console and not to the test, so errors are
  // gathered from here on and must be none at the end.
  page.on('console', (entry) => entry.type() === 'error' && refusals.push(entry.text()))
  for (const name of ['400-000-0000', 'service@example.com']) await chat.getByRole('link', { name }).click()
  // The wait for the download starts before the click, since a quick download could otherwise be
  // over before anyone listens.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    chat.getByRole('link', { name: '行程确认单' }).click(),
  ])
  expect(file.suggestedFilename()).toBe('行程确认单.txt')
  await chat.getByRole('button', { name: '复制' }).click()
  await chat.getByRole('button', { name: '已复制' }).waitFor()
  // The question asked at the start is still shown, so none of the links replaced the
  // conversation.
  await chat.getByText('发票').waitFor()
  expect(refusals).toEqual([])
})

test('an order card leads to the chat', async () => {
  const { top } = await openPhone({ as: '13800000001', at: '/packageAccount/pages/myOrder/myOrder' })
  await top.getByRole('button', { name: '在线客服' }).first().click()
  await top.frameLocator('iframe').getByText('您好，差旅顾问为您服务。').waitFor()
})

test('the assistant opens an order, learns the position and goes back; a foreign frame is not heard', async () => {
  const phone = await openPhone({ as: '13800000003', at: home })
  const { top, page } = phone
  await top.getByRole('button', { name: '智能助手' }).click()
  // Found by its title, so that it stays the only match when a second frame is added below.
  const assistant = top.frameLocator('iframe[title="Tovi助手"]')
  await assistant.getByLabel('问题').fill('订单2700001')
  await assistant.getByRole('button', { name: '发送' }).click()
  await expect.poll(() => address(phone.top)).toBe('/packageAccount/pages/orderDetail/orderDetail?orderID=2700001')
  await page.getByRole('button', { name: '返回键' }).click()

  // The app ignores even a message of the assistant's own origin.
  await top.locator('iframe').evaluate((own: HTMLIFrameElement) => {
    // The copied `src` gives both frames one origin, so only the sending window tells them apart.
    const foreign = Object.assign(document.createElement('iframe'), { title: '他人', src: own.src })
    foreign.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%'
    document.body.append(foreign)
  })
  const foreign = top.frameLocator('iframe[title="他人"]')
  // 返回 comes last because, if it were heard, it would leave the page.
  for (const name of ['我在哪里', '订机票', '返回']) await foreign.getByRole('button', { name }).click()
  // The added frame covers the whole screen and would take the clicks meant for the assistant.
  await top.locator('iframe[title="他人"]').evaluate((frame) => frame.remove())

  await assistant.getByRole('button', { name: '我在哪里' }).click()
  await assistant.getByText(/^您在东经 [\d.]+，北纬 [\d.]+。$/).waitFor()
  // A second answer would mean that the other frame's request had been answered here too.
  expect(await assistant.getByText(/^您在东经/).count()).toBe(1)
  await assistant.getByRole('button', { name: '返回' }).click()
  await top.getByRole('button', { name: '智能助手' }).waitFor()
})

test('a link adds nothing of its own to the address of an assistant', async () => {
  // The whole text `1&token=x&env=test` is one value. If the app put it into the frame's address
  // undecorated by encoding, `token` and `env` would each appear twice among the keys, and the
  // list below would not match.
  const at = `/pages/webview/aiagent/hotel-checkout?orderId=${encodeURIComponent('1&token=x&env=test')}`
  const { top } = await openPhone({ as: '13800000001', at })
  const { searchParams } = new URL((await top.locator('iframe').getAttribute('src')) ?? '')
  expect([...searchParams.keys()]).toEqual(['team', 'orderId', 'token', 'env', 'showNavBar'])
  // An empty referrer shows that the frame is not told the address of the page that opened it.
  expect(
    await top
      .frameLocator('iframe')
      .locator('body')
      .evaluate(() => document.referrer),
  ).toBe('')
})
