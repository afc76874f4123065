import { cpus, loadavg } from 'node:os'
import { gzipSync } from 'node:zlib'
import { type Browser, type BrowserContextOptions, chromium, type FrameLocator } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, inject, test } from 'vitest'
import { accounts } from '../standin/host/accounts'
import { openPhone } from './phone'
import { searchEnds, searchFlights } from './searchFlights'
import { signedIn } from './signIn'

const rounds = Number(process.env.ROUNDS || 21)
const slowdown = 6

const signedOut = [
  '/pages/login/index',
  '/pages/forgetPassword/index',
  '/packageRegiste/pages/registered/index',
  '/packageRegiste/pages/enterpriseQes/index',
  '/packageRegiste/pages/invite/index?id=1',
  '/packageRegiste/pages/registeredScaning/index',
  '/packageRegiste/pages/feedback/index?queCode=1',
  '/pages/login/xieyi',
]

const pages = process.env.PAGES?.split(',') ?? [
  ...signedOut,
  '/pages/QELindex/QELindex',
  '/pages/flights/index/index',
  '/packageA/pages/business/edit/edit',
  '/packageA/pages/business/detail/detail?id=61012',
  '/packageA/pages/business/trip/trip?id=61012',
  '/packageA/pages/business/settings/settings',
  '/packageA/pages/selectTrip/index?requestNoteID=61012&code=Air',
  '/packageA/pages/approve/approve',
  '/pages/flights/confirm/confirm',
]

const median = (times: number[]) => times.toSorted((one, other) => one - other)[Math.floor(times.length / 2)] ?? 0

type Stored = BrowserContextOptions['storageState']

let browser: Browser
beforeAll(async () => {
  const [load = 0] = loadavg()
  if (load > cpus().length / 2)
    console.log(`\nThe machine is busy (load ${load.toFixed(0)}): take the times with care.`)
  browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
})
afterEach(() => Promise.all(browser.contexts().map((context) => context.close())))
afterAll(() => browser.close())

/** A slow phone that opens addresses, each in a new document, and says after how many milliseconds it was usable. */
async function slowPhone(storageState: Stored): Promise<(address: string) => Promise<number>> {
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, storageState })
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  // Usable: the first control has been drawn and the page listens again.
  await page.addInitScript(() => {
    window.prompt = () => ''
    const tell = () => console.info('usable', performance.now(), document.querySelector('#app h1')?.textContent ?? '')
    const look = () => {
      if (document.querySelector('#app button, #app input')) setTimeout(tell)
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  return async (address) => {
    await page.goto('about:blank')
    // The page tells by itself: asking it from outside would cost more than an empty document does.
    const told = page.waitForEvent('console', (message) => message.text().startsWith('usable'))
    await page.goto(inject('address') + address)
    const [, time, title] = (await told).text().split(' ')
    // What stands in the place of a page has a button too, and is quick.
    expect(['页面不存在', '页面加载失败', '页面出错了'], address).not.toContain(title)
    return Number(time)
  }
}

test('the code that every page loads is small', async () => {
  const start = await (await fetch(`${inject('address')}/app/`)).text()
  const scripts = [...start.matchAll(/<script defer src="(static[^"]+)"/g)].map(
    ([, file]) => `${inject('address')}/app/${file}`,
  )
  const sizes = await Promise.all(
    scripts.map(async (file) => gzipSync(Buffer.from(await (await fetch(file)).arrayBuffer())).length),
  )
  const kilobytes = sizes.reduce((sum, size) => sum + size, gzipSync(start).length) / 1024
  console.log(`\nThe start page with its scripts: ${kilobytes.toFixed(1)} KB compressed\n`)
  expect(scripts).not.toEqual([])
  expect(kilobytes).toBeLessThan(64)
})

async function measure(address: string, stored: Stored): Promise<void> {
  const open = await slowPhone(stored)
  const rows: { empty: number; usable: number; ratio: number }[] = []
  // The first rounds fill the cache, compiled scripts included.
  for (let round = -4; round < rounds; round++) {
    const [empty, usable] = [await open('/phone/empty.html'), await open(`/app/#${address}`)]
    if (round >= 0) rows.push({ empty, usable, ratio: usable / empty })
  }
  // Neighbours in time are compared: whatever else the machine does slows both.
  const ratio = median(rows.map((row) => row.ratio))
  const [empty, usable] = [median(rows.map((row) => row.empty)), median(rows.map((row) => row.usable))]
  const times = `${usable.toFixed(0).padStart(5)} ms, empty ${empty.toFixed(0).padStart(4)} ms`
  const [path = ''] = address.split('?')
  console.log(`${path.padEnd(52)} ${times}, ratio ${ratio.toFixed(2)}`)
  expect.soft(ratio, path).toBeLessThan(path === '/pages/login/index' ? 1.7 : 2)
}

test.each(pages)('%s is usable soon after an empty document would be', async (address) => {
  const stored = await signedIn(inject('address'), '', accounts[0]?.[0] ?? '')
  if (signedOut.includes(address)) {
    for (const origin of stored.origins)
      origin.localStorage = origin.localStorage.filter(({ name }) => name === 'AgreePrivacy')
  }
  await measure(address, stored)
})

/** Measures the pages of a way through the app, each of which needs what the one before has left. */
async function measureWay(walk: (top: FrameLocator, keep: () => Promise<void>) => Promise<void>) {
  const { page, top } = await openPhone({ as: accounts[0]?.[0], at: '/pages/flights/index/index' })
  const visits: [address: string, stored: Stored][] = []
  await walk(top, async () => {
    const address = await top.locator('body').evaluate(() => location.hash.slice(1))
    visits.push([address, await page.context().storageState({ indexedDB: true })])
  })
  await page.close()
  for (const [address, stored] of visits) await measure(address, stored)
}

test.skipIf(process.env.PAGES)('so are the pages of a domestic booking', () =>
  measureWay(async (top, keep) => {
    await searchFlights(top, '上海', '北京')
    await searchEnds(top)
    await keep()
    await top.getByRole('listitem').first().click()
    await top.getByRole('tab', { name: /经济舱/ }).waitFor()
    await keep()
    await top.getByRole('button', { name: '预订' }).first().click()
    await top.getByRole('button', { name: '下一步' }).waitFor()
    await keep()
    await top.getByRole('button', { name: '下一步' }).click()
    await top.getByRole('checkbox', { name: /我已阅读并同意/ }).click()
    await top.getByRole('button', { name: '提交' }).click()
    await top.getByText(/^27\d{5}$/).waitFor()
    await keep()
  }),
)

test.skipIf(process.env.PAGES)('and those of a flight abroad', () =>
  measureWay(async (top, keep) => {
    await searchFlights(top, '上海', '巴黎')
    await searchEnds(top)
    await keep()
    await top.getByRole('listitem').first().getByRole('button').first().click()
    await top
      .getByRole('button', { name: /实际承运方/ })
      .first()
      .click()
    await top.getByRole('button', { name: '退改签' }).first().waitFor()
    await keep()
  }),
)
