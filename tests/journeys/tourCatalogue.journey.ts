/*
 * Walks through the tour catalogue: the home of the products with its search, the list with its
 * filters, and the page of a product with its days, packages and pictures. Each test opens a phone
 * of its own and orders nothing. Backend faults are set just before the step that triggers the
 * request, to see that the page offers to ask again or ignores an answer that comes too late. The
 * product names that `names` reads from the headings are what the lists are judged by.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { button, home } from '~tests/steps'
import { today } from '~tests/today'

const as = '13800000001'
const pages = '/packageTravelProduct/pages'
const method = (name: string) => `QelApi.ProductCatalog.${name}`

/**
 * Takes the whole page or a part of it, so the same reading serves the list and a single section.
 */
const names = (within: Pick<FrameLocator, 'getByRole'>) => within.getByRole('heading', { level: 3 }).allInnerTexts()

test('looking around: sales, another city, a reminder, and a search whose rows belong to the last word', async () => {
  const { page, top, backend } = await openPhone({ as, at: home })
  await top.getByRole('button').first().waitFor()
  await page.getByRole('button', { name: '旅游产品' }).click()
  await button(top, '跟团游').waitFor()
  await top
    .getByRole('article', { name: /丽江/ })
    .first()
    .getByText(/仅剩 \d+时\d\d分\d\d秒/)
    .waitFor()

  const chosen = top.locator('section', { has: top.getByRole('heading', { name: '精选产品' }) })
  // The phone's own city is named at first; the products are those of all cities until one is chosen.
  await button(top, '上海').click()
  await top.getByRole('dialog').getByRole('button', { name: '上海' }).first().click()
  const ofShanghai = ['上海外滩2日1晚自由行', '上海浦东机场接机', '上海浦东机场送机']
  await expect.poll(() => names(chosen)).toEqual(ofShanghai)

  await button(top, '开抢提醒').click()
  await top.getByPlaceholder('请输入手机号码').fill(as)
  await button(top, '确定').click()
  await top.getByText('设置成功').waitFor()
  await top.getByRole('article', { name: /敦煌/ }).getByText('已设提醒').waitFor()
  // Setting the reminder must not bring back the products of all cities.
  expect(await names(chosen)).toEqual(ofShanghai)

  await top.getByRole('button', { name: /关键字/ }).click()
  const search = top.getByRole('dialog', { name: '搜索' })
  await backend('fault', { method: method('ProductByConditionWSGet'), kind: 'slow', milliseconds: 1500, times: 1 })
  // The closing quote matters: "广" is found but "广州" is not, so only the request for the first
  // word fits. The body is percent-encoded and has to be decoded first.
  const isFirstWord = (text: string | null) => decodeURIComponent(text ?? '').includes('"广"')
  // Waiting starts before the word is typed, as the request could otherwise be gone before anyone
  // looks.
  const asked = page.waitForRequest((request) => isFirstWord(request.postData()))
  await search.getByRole('textbox').fill('广')
  const late = (await asked).response()
  await search.getByRole('textbox').fill('广州')
  // The slow answer for 广 is let in completely after 广州 was typed. Only then do the rows prove
  // that it did not replace the newer ones.
  await (await late)?.finished()
  const found = search.getByRole('button', { name: /^广/ })
  await expect.poll(() => found.allInnerTexts()).toEqual(Array(3).fill(expect.stringContaining('广州')))

  await search.getByRole('button', { name: /观光门票/ }).click()
  await top.getByRole('heading', { name: '广州塔观光门票' }).waitFor()
  await page.getByRole('button', { name: '返回键' }).click()
  await button(top, '清空').click()
  await button(top, '删除广州塔观光门票').click()
  // With its one entry deleted, the heading of the history has to go too.
  await top.getByText('搜索历史').waitFor({ state: 'detached' })
})

test('the list: every product once, a page that fails is asked for again, and a filter counts only with "确定"', async () => {
  const { top, backend } = await openPhone({ as, at: `${pages}/list/list?productType=4` })
  const count = async () => (await names(top)).length
  await expect.poll(count).toBe(10)
  const toEnd = () => top.locator('body').evaluate(() => scrollTo(0, document.body.scrollHeight))
  // The first ten are there already, so the fault hits the next page, and 重试 has to fetch it.
  await backend('fault', { method: method('ProductByConditionWSGet'), times: 1 })
  await toEnd()
  await button(top, '重试').click()
  // Scrolls to the end before each count, since every further page loads only there, until 28 are
  // reached. The set below has the same size, so none came twice.
  await expect.poll(() => toEnd().then(count)).toBe(28)
  expect(new Set(await names(top)).size).toBe(28)

  await button(top, '筛选').click()
  await top.getByRole('checkbox', { name: '邮轮' }).check()
  await button(top, '关闭').click()
  expect(await count()).toBe(28)

  await button(top, '筛选').click()
  // 邮轮 was checked before 关闭, and must be forgotten when the filter opens again.
  await top.getByText('无筛选').waitFor()
  await top.getByRole('checkbox', { name: '景点门票' }).check()
  await top.getByRole('tab', { name: '目的地' }).click()
  await button(top, '中国').click()
  for (const name of ['深圳', '广州']) await top.getByRole('checkbox', { name }).check()
  await top.getByText('筛选项(2)').waitFor()
  await button(top, '确定').click()
  await expect.poll(() => names(top)).toEqual(['广州塔观光门票', '广州珠江夜游船票'])
})

test('a product: what has failed is asked for again, and the day stays when a package is chosen', async () => {
  const { top, backend } = await openPhone({ as, at: `${pages}/list/list?key=西湖` })
  for (const [name, times] of [
    ['ProductByIDGet', 1],
    ['CalendarByDate', 1],
    // They are asked for beside the days, each time: without days nothing is said of them.
    ['ProductPricingByIDWS', 2],
  ] as const)
    await backend('fault', { method: method(name), message: `${name}失败`, times })
  await top.getByRole('button', { name: /杭州西湖/ }).click()
  // The prices fail once beside the failing days and once more beside the reloaded ones, so their
  // alert is the last to be dealt with. Their third request is answered.
  for (const name of ['ProductByIDGet', 'CalendarByDate', 'ProductPricingByIDWS'])
    await top.getByRole('alert').filter({ hasText: name }).getByRole('button', { name: '重新加载' }).click()
  await top.getByRole('button', { name: '标准房 含双早', pressed: true }).waitFor()

  // The Saturday of next week, 7 to 13 days ahead.
  const saturday = today.add(1, 'week').day(6)
  await button(top, '选择日期').click()
  await top.getByRole('button', { name: saturday.format('YYYY年M月D日') }).click()
  await top.getByText('¥1279').waitFor()
  await button(top, '景观大床房 含双早').click()
  await top.getByRole('button', { name: '景观大床房 含双早', pressed: true }).waitFor()
  expect(await top.locator('[aria-current="date"]').innerText()).toContain(saturday.format('MM-DD'))
})

test('the pictures of a product go round in both directions', async () => {
  const { top } = await openPhone({ as, at: `${pages}/detail/detail?id=1002&productType=4` })
  const gallery = top.getByRole('region', { name: '产品图片' })
  // Moves by whole widths of the track, backwards for a negative number. The function runs inside
  // the page and cannot see `slides`, so it is handed over as an argument.
  const swipe = (slides: number) =>
    gallery.locator('> div').evaluate((track, count) => track.scrollBy({ left: count * track.clientWidth }), slides)
  await gallery.getByText('1/4').waitFor()
  // From the first picture back to 4 and 3, then on to 4, over the end to 1, and to 2. Each
  // counter is awaited before the next swipe, so every swipe starts from a known picture.
  for (const [slides, shown] of [
    [-1, 4],
    [-1, 3],
    [1, 4],
    [1, 1],
    [1, 2],
  ] as const) {
    await swipe(slides)
    await gallery.getByText(`${shown}/4`).waitFor()
  }
})
