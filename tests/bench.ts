import { gzipSync } from 'node:zlib'
import { type CDPSession, chromium, type Page } from 'playwright-core'
import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { accounts } from '../standin/host/accounts'
import { signedIn } from './signIn'

const rounds = Number(process.env.ROUNDS || 15)
const slowdown = 6

/** How many times as long as an empty document a page may take. */
const bars = { '/pages/login/index': 1.7, other: 2 }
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

let page: Page
let devtools: CDPSession

beforeAll(async () => {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
  page = await browser.newPage({
    viewport: { width: 375, height: 812 },
    storageState: await signedIn(inject('address'), '', accounts[0]?.[0] ?? ''),
  })
  devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  // Usable: the first control has been drawn and the page listens again.
  await page.addInitScript(() => {
    window.prompt = () => ''
    const look = () => {
      if (document.querySelector('#app button, #app input')) setTimeout(() => performance.mark('usable'))
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
})
afterAll(async () => {
  await page.context().browser()?.close()
})

async function open(address: string): Promise<number> {
  await page.goto('about:blank')
  await page.goto(inject('address') + address)
  const usable = await page.waitForFunction(() => performance.getEntriesByName('usable')[0]?.startTime)
  return (await usable.jsonValue()) ?? 0
}

test('the code that every page loads is small', async () => {
  const start = await (await fetch(`${inject('address')}/app/`)).text()
  const scripts = [...start.matchAll(/<script src="([^"]+)"/g)].map(([, file]) => `${inject('address')}/app/${file}`)
  const sizes = await Promise.all(
    scripts.map(async (file) => gzipSync(Buffer.from(await (await fetch(file)).arrayBuffer())).length),
  )
  const kilobytes = sizes.reduce((sum, size) => sum + size, 0) / 1024
  console.log(`\nScripts of the start page: ${kilobytes.toFixed(1)} KB compressed`)
  expect(kilobytes).toBeGreaterThan(0)
  expect(kilobytes).toBeLessThan(64)
})

test('pages are usable soon after an empty document would be', async () => {
  const rows: { page: string; empty: number; usable: number; ratio: number; bar: number }[] = []
  for (const address of pages) {
    const times = { empty: [] as number[], usable: [] as number[] }
    // The first rounds fill the cache, compiled scripts included.
    for (let round = -4; round < rounds; round++) {
      const [empty, usable] = [await open('/phone/empty.html'), await open(`/app/#${address}`)]
      if (round < 0) continue
      times.empty.push(empty)
      times.usable.push(usable)
    }
    const [empty, usable] = [median(times.empty), median(times.usable)]
    const bar = address === '/pages/login/index' ? bars['/pages/login/index'] : bars.other
    rows.push({ page: address, empty, usable, ratio: usable / empty, bar })
    console.log(
      `${address.padEnd(44)} ${usable.toFixed(0).padStart(5)} ms, empty ${empty.toFixed(0)} ms, ratio ${(usable / empty).toFixed(2)}`,
    )
  }
  expect(rows.filter(({ ratio, bar }) => ratio > bar)).toEqual([])
})
