/*
 * Follows the choice of a fare from the list of flights to the booking form, with the questions
 * that may come between. These are recommendations under the company's policy, a sold-out class, a
 * risen price and a refusal. The helpers rely on each other's order: the search has to end before
 * a flight is chosen, and the price is read before the click that leaves its page.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { searchEnds, searchFlights } from '~tests/searchFlights'

const search = '/pages/flights/index/index'

/** The flights of the list, once the search is finished. */
async function chooseFlight(top: FrameLocator, flight: RegExp | string = '机型'): Promise<void> {
  // While results still come in, the first matching flight could change under the click.
  await searchEnds(top)
  await top.getByRole('listitem').filter({ hasText: flight }).first().getByRole('button').click()
  // The list asks the same as the fares do.
  const keep = top.getByRole('button', { name: '任性，继续预订' })
  // Either the recommendation or the fares may appear, so the wait is for whichever is there;
  // first() keeps Playwright from objecting when both match.
  await keep
    .or(top.getByRole('button', { name: '预订', exact: true }).first())
    .first()
    .waitFor()
  // isVisible() answers at once, which is why one of the two had to be awaited before.
  if (await keep.isVisible()) await keep.click()
}

/** The user stays with the chosen flight where the policy recommends others. */
const stay = (top: FrameLocator) => top.getByRole('button', { name: '任性，继续预订' }).click()

/** The booking form has the flight at the price that was said last. */
async function isBookedAt(top: FrameLocator, price: string): Promise<void> {
  await top.getByRole('heading', { name: '填写资料' }).waitFor()
  await top.getByRole('button', { name: '详情', exact: true }).click()
  const details = top.getByRole('dialog', { name: '航班详情' })
  // Spaces and line breaks are dropped, because a price set in several pieces such as "¥ 1280"
  // would not be found otherwise. Polling gives the dialog time to fill.
  await expect.poll(async () => (await details.innerText()).replaceAll(/\s/g, '')).toContain(price)
}

/**
 * The exact name keeps out longer ones that end in the same word, such as the button for staying
 * with a flight.
 */
const book = (top: FrameLocator, fare: RegExp | string = '经济舱') =>
  top.getByRole('listitem').filter({ hasText: fare }).first().getByRole('button', { name: '预订', exact: true }).click()

test('a fare against the policy names its rules and what keeps them; the chosen one is verified and booked', async () => {
  const { top } = await openPhone({ as: '13800000001', at: search })
  await searchFlights(top, '北京', '广州')
  // Small aircraft have no business class.
  await chooseFlight(top, /机型\w+\W?[中大]/)
  await top.getByRole('tab', { name: /公务\/头等舱/ }).click()
  await top.getByRole('button', { name: '[违背]' }).first().click()
  await top.getByRole('dialog', { name: '违反政策' }).getByText('最高舱位限制经济舱').waitFor()
  await top.getByRole('button', { name: '确定' }).click()

  await book(top, '商务舱')
  const others = top.getByRole('dialog', { name: '符合政策航班推荐' })
  await others.getByText('您所选的航班已违背：航班价格前后120分钟内是最低价').waitFor()
  const other = others.getByRole('listitem').first()
  // The price belongs to the recommended flight and has to be read now, as the dialog goes with
  // the click. The form must show this flight, not the business fare that led here.
  const [price = '?'] = /¥\d+/.exec(await other.innerText()) ?? []
  await other.getByRole('button').click()
  await isBookedAt(top, price)
})

test('sold out and dearer fares are said before anything is booked', async () => {
  const { top } = await openPhone({ as: '13800000001', at: search })
  await searchFlights(top, '上海', '深圳')
  // Such flights are never the cheapest.
  await top.getByRole('button', { name: '从低到高' }).click()
  await top.getByRole('button', { name: '从高到低' }).waitFor()
  // The digit right before the word decides what happens: 7 meets a sold-out class, and 8 further
  // down a risen price.
  await chooseFlight(top, /7机型/)
  await book(top)
  await top.getByRole('dialog', { name: '该舱位已售完' }).getByRole('button', { name: '重新选择航班' }).click()

  await chooseFlight(top, /8机型/)
  await book(top)
  const dearer = top.getByRole('dialog', { name: '价格已上涨' })
  const [, before, now] = /由¥(\d+)变为¥(\d+)/.exec(await dearer.innerText()) ?? []
  // "由¥640变为¥700" gives 700 - 640 = 60. If the text does not match, the difference is NaN and the
  // test fails.
  expect(Number(now) - Number(before)).toBe(60)
  await dearer.getByRole('button', { name: '继续预订' }).click()
  await isBookedAt(top, `¥${now}`)
})

test('who may not break the policy learns which rule stands against a fare', async () => {
  const { top } = await openPhone({
    as: '13800000005',
    at: `${search}?requestNoteID=61001&journeyID=1&personCodes=P1005`,
  })
  // The cities and the traveller come with the address, so the search starts without a choice.
  await top.getByRole('button', { name: '因公出行' }).click()
  // Small aircraft have no business class.
  await chooseFlight(top, /机型\w+\W?[中大]/)
  await top.getByRole('tab', { name: /公务\/头等舱/ }).click()
  await book(top, '商务舱')
  // The recommendation is asked first, and the refusal follows only when the user stays with the
  // flight.
  await stay(top)
  const refusal = top.getByRole('dialog', { name: '很抱歉，该航班超出差标，不可预订！' })
  await refusal.getByText('最高舱位限制经济舱').waitFor()
  await refusal.getByRole('button', { name: '确定' }).click()
  // Whichever tab is open, this finds the economy tab that still has to be opened.
  await top.getByRole('tab', { name: /经济舱/, selected: false }).click()
  await book(top)
  await top.getByRole('heading', { name: /北京.*深圳/ }).waitFor()
})

test('one fare covers a trip abroad, there and back', async () => {
  const { top } = await openPhone({ as: '13800000001', at: search })
  await searchFlights(top, '上海', '巴黎', true)
  // The same steps serve both ways; the order of the cities in the heading tells that the page has
  // moved on to the way back.
  for (const heading of [/上海.*巴黎/, /巴黎.*上海/]) {
    await top.getByRole('heading', { name: heading }).waitFor()
    await searchEnds(top)
    await top.getByRole('listitem').first().getByRole('button').first().click()
    await top
      .getByRole('button', { name: /实际承运方/ })
      .first()
      .click()
  }
  // The classes are offered once, after both flights are chosen, so the price read here is that of
  // the whole trip.
  await top.getByRole('heading', { name: '选择舱位' }).waitFor()
  const fare = top.getByRole('listitem').filter({ hasText: '经济舱' }).first()
  // The spaces go before the search, since the pattern wants the digits directly behind the sign.
  const [price = '?'] = /¥\d+/.exec((await fare.innerText()).replaceAll(/\s/g, '')) ?? []
  await fare.getByRole('button', { name: '退改签' }).click()
  await top
    .getByRole('dialog', { name: '退改签' })
    .getByText(/改期规定/)
    .waitFor()
  await top.getByRole('button', { name: '关闭' }).click()
  await book(top)
  await isBookedAt(top, price)
})
