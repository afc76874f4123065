import { cpus, loadavg } from 'node:os'
import { gzipSync } from 'node:zlib'
import { type Browser, type BrowserContextOptions, chromium } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, inject, test } from 'vitest'
import { accounts } from '../standin/host/accounts'
import { openPhone } from './phone'
import { searchEnds, searchFlights } from './searchFlights'
import { signedIn } from './signIn'

const rounds = Number(process.env.ROUNDS || 15)
const slowdown = 6

const signedOut = [
  '/pages/login/index',
  '/pages/forgetPassword/index',
  '/packageRegiste/pages/registered/index',
  '/packageRegiste/pages/enterpriseQes/index',
  '/packageRegiste/pages/invite/index?id=1',
]

const pages = process.env.PAGES?.split(',') ?? [
  ...signedOut,
  '/pages/QELindex/QELindex',
  '/pages/flights/index/index',
  '/packageA/pages/business/edit/edit',
  '/packageA/pages/business/detail/detail?id=61012',
  '/packageA/pages/approve/approve',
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
    const look = () => {
      if (document.querySelector('#app button, #app input')) setTimeout(() => console.info('usable', performance.now()))
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  return async (address) => {
    await page.goto('about:blank')
    // The page tells by itself: asking it from outside would cost more than an empty document does.
    const told = page.waitForEvent('console', (message) => message.text().startsWith('usable'))
    await page.goto(inject('address') + address)
    return Number((await told).text().split(' ')[1])
  }
}

test('the code that every page loads is small', async () => {
  const start = await (await fetch(`${inject('address')}/app/`)).text()
  const scripts = [...start.matchAll(/<script src="([^"]+)"/g)].map(([, file]) => `${inject('address')}/app/${file}`)
  const sizes = await Promise.all(
    scripts.map(async (file) => gzipSync(Buffer.from(await (await fetch(file)).arrayBuffer())).length),
  )
  const kilobytes = sizes.reduce((sum, size) => sum + size, 0) / 1024
  console.log(`\nScripts of the start page: ${kilobytes.toFixed(1)} KB compressed\n`)
  expect(kilobytes).toBeGreaterThan(0)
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

// Each of them needs what the page before has left.
test.skipIf(process.env.PAGES)('so are the pages of a flight booking', async () => {
  const { page, top } = await openPhone({ as: accounts[0]?.[0], at: '/pages/flights/index/index' })
  const visits: [address: string, stored: Stored][] = []
  const keep = async () =>
    visits.push([
      await top.locator('body').evaluate(() => location.hash.slice(1)),
      await page.context().storageState({ indexedDB: true }),
    ])
  await searchFlights(top, '上海', '北京')
  await searchEnds(top)
  await keep()
  await top.getByRole('listitem').first().click()
  await top.getByRole('tab', { name: /经济舱/ }).waitFor()
  await keep()
  await top.getByRole('button', { name: '预订' }).first().click()
  await top.getByRole('button', { name: '下一步' }).waitFor()
  await keep()
  await page.close()
  for (const [address, stored] of visits) await measure(address, stored)
})
