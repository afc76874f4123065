import { cpus, loadavg } from 'node:os'
import { gzipSync } from 'node:zlib'
import { type Browser, chromium } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, inject, test } from 'vitest'
import { accounts } from '../standin/host/accounts'
import { signedIn } from './signIn'

const rounds = Number(process.env.ROUNDS || 15)
const slowdown = 6

const pages = process.env.PAGES?.split(',') ?? [
  '/pages/login/index',
  '/pages/forgetPassword/index',
  '/pages/QELindex/QELindex',
  '/packageAccount/pages/index/index',
  '/packageAccount/pages/myOrder/myOrder',
  '/pages/flights/index/index',
  '/packageHotel/pages/hotel/index/index',
]

const median = (times: number[]) => times.toSorted((one, other) => one - other)[Math.floor(times.length / 2)] ?? 0

const signedOut = ['/pages/login/index', '/pages/forgetPassword/index']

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
async function slowPhone(isSignedIn: boolean): Promise<(address: string) => Promise<number>> {
  const storageState = await signedIn(inject('address'), '', accounts[0]?.[0] ?? '')
  if (!isSignedIn) {
    for (const origin of storageState.origins)
      origin.localStorage = origin.localStorage.filter(({ name }) => name === 'AgreePrivacy')
  }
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

test.each(pages)('%s is usable soon after an empty document would be', async (address) => {
  const open = await slowPhone(!signedOut.includes(address))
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
  console.log(`${address.padEnd(44)} ${times}, ratio ${ratio.toFixed(2)}`)
  expect(ratio).toBeLessThan(address === '/pages/login/index' ? 1.7 : 2)
})
