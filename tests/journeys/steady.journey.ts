import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { amount } from '~tests/book'
import { openPhone, type Phone } from '~tests/phone'
import { searchEnds, searchFlights } from '~tests/searchFlights'
import { buySeat, searchTrains, trainRows, trainSearch } from '~tests/searchTrains'

declare global {
  interface Window {
    /** What has moved after it could be tapped, and by how many pixels. */
    moved: Record<string, number>
  }
}

/** Notes in each page that opens from now on whatever moves after it can be tapped. */
function watchTappable(): void {
  const places = new Map<Element, number>()
  const look = () => {
    for (const element of document.querySelectorAll<HTMLElement>(
      'button:enabled, input:enabled, textarea, [role=button]',
    )) {
      const { top, height } = element.getBoundingClientRect()
      const before = places.get(element)
      if (height === 0) continue
      places.set(element, top)
      if (before !== undefined && Math.abs(top - before) > 1)
        window.moved[element.getAttribute('aria-label') || element.textContent || element.id] = top - before
    }
    requestAnimationFrame(look)
  }
  // The script begins in the empty document that a new frame has at first; its timers outlive that.
  const start = setInterval(() => {
    if (document.readyState === 'loading' || location.href === 'about:blank') return
    clearInterval(start)
    window.moved = {}
    look()
  })
}

/** From now on every answer takes half a second, and those of the named methods take longer. */
async function slowDown({ page }: Phone, slow: RegExp, seconds: number): Promise<void> {
  await page.addInitScript(watchTappable)
  await page.route('**/api/v2', async (route) => {
    const isSlow = slow.test(route.request().postData() ?? '')
    await new Promise((resolve) => setTimeout(resolve, isSlow ? seconds * 1000 : 500))
    await route.continue()
  })
}

const moved = (top: FrameLocator) => top.locator('body').evaluate(() => window.moved)

test.each([2, 7])('nothing moves in the form of a flight whose insurances take %i seconds', async (seconds) => {
  const phone = await openPhone({ as: '13800000003', at: '/pages/flights/index/index' })
  const { top } = phone
  await searchFlights(top, '上海', '北京')
  await searchEnds(top)
  await top.getByRole('listitem').first().click()
  await top.getByRole('button', { name: '预订' }).first().waitFor()
  await slowDown(phone, /RateByProductAndPlan/, seconds)
  await top.getByRole('button', { name: '预订' }).first().click()
  await top.getByRole('button', { name: '下一步' }).waitFor()
  const bare = await amount(top)
  const insurance = top.getByRole('button', { name: /^标准保障/ })
  await insurance.waitFor()
  expect(await moved(top)).toEqual({})
  await insurance.click()
  await expect.poll(() => amount(top)).toBe(bare + 30)
})

test.each([2, 7])('nothing moves in the form of a train whose insurance takes %i seconds', async (seconds) => {
  const phone = await openPhone({ as: '13800000003', at: trainSearch })
  const { top } = phone
  await searchTrains(top)
  // One whose number ends in 9 finds no seats.
  await trainRows(top)
    .filter({ hasText: /二等座: 有/, hasNotText: /[A-Z]\d*9(?!\d*h)/ })
    .first()
    .click()
  await top.getByRole('region', { name: '二等座', exact: true }).waitFor()
  await slowDown(phone, /ProductConfigureGet/, seconds)
  await buySeat(top, '二等座')
  await top.getByRole('button', { name: '下一步' }).waitFor()
  const bare = await amount(top)
  const insurance = top.getByRole('checkbox', { name: /火车意外险/ })
  await insurance.waitFor()
  expect(await moved(top)).toEqual({})
  await insurance.click()
  await expect.poll(() => amount(top)).toBe(bare + 10)
})
