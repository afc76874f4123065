import { cpus, loadavg } from 'node:os'
import { gzipSync } from 'node:zlib'
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, inject, test } from 'vitest'
import { openPhone, type Phone } from './phone'

const rounds = Number(process.env.ROUNDS || 15)
const wanted = process.env.PAGES?.split(',') ?? ['']
const SLOWDOWN = 6
/** Times the empty document: above the first a page is marked, above the second it fails. */
const [BAR, LIMIT] = [3, 3.5]
/** A call on a phone's network, in milliseconds. What a page needs beyond its calls in a row is its own time. */
const CALL = 100
/** While calls are counted each takes this long: far longer than the script between two of them. */
const SLOW_CALL = 500

type Stored = BrowserContextOptions['storageState']
interface Visit {
  address: string
  content: RegExp
  stored: Stored
}

let browser: Browser
beforeAll(async () => {
  const [load = 0] = loadavg()
  if (load > cpus().length / 2)
    console.log(`\nThe machine is busy (load ${load.toFixed(0)}): take the times with care.`)
  browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
})
afterEach(() => Promise.all(browser.contexts().map((context) => context.close())))
afterAll(() => browser.close())

interface Times {
  drawn: number
  /** When the first call to the backend has left; undefined for a page that needs none. */
  asked?: number
}

/** Runs in the page, which tells by itself: asking it from outside would cost more than an empty document does. */
function tellWhenDrawn([pattern, delay]: [string, number]): void {
  window.prompt = () => ''
  const times: Partial<Times> = {}
  const { fetch } = window
  window.fetch = async (address, options) => {
    if (!String(address).includes('/backend/')) return fetch(address, options)
    times.asked ??= performance.now()
    const [answer] = await Promise.all([fetch(address, options), new Promise((resolve) => setTimeout(resolve, delay))])
    return answer
  }
  const content = new RegExp(location.pathname.startsWith('/app/') ? pattern : '.')
  const watch = new MutationObserver(() => {
    if (!content.test(document.getElementById('app')?.textContent ?? '')) return
    watch.disconnect()
    // The timer fires when the frame that holds the content has been painted.
    requestAnimationFrame(() => setTimeout(() => console.info(JSON.stringify({ ...times, drawn: performance.now() }))))
  })
  watch.observe(document, { childList: true, characterData: true, subtree: true })
}

async function newPage({ content, stored }: Visit, delay = CALL): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, storageState: stored })
  await page.addInitScript(tellWhenDrawn, [content.source, delay] as [string, number])
  return page
}

/** Opens an address in a new document; answers after how many milliseconds it has asked and drawn its content. */
async function timesOf(page: Page, address: string): Promise<Times> {
  await page.goto('about:blank')
  const [told] = await Promise.all([
    page.waitForEvent('console', (message) => message.text().startsWith('{"')),
    page.goto(inject('address') + address),
  ])
  return JSON.parse(told.text())
}

/** Makes the backend slow, and answers how to read the longest chain of calls that have waited for each other. */
export async function countCalls(page: Page): Promise<() => number> {
  let longest = 0
  await page.route('**/backend/**', async (route) => {
    const place = longest + 1
    await new Promise((resolve) => setTimeout(resolve, SLOW_CALL))
    longest = Math.max(longest, place)
    await route.continue()
  })
  return () => longest
}

const median = (times: number[]) => times.toSorted((one, other) => one - other)[Math.floor(times.length / 2)] ?? 0

async function measureVisit(visit: Visit): Promise<void> {
  const address = `/app/#${visit.address}`
  const counted = await newPage(visit, 0)
  const count = await countCalls(counted)
  await timesOf(counted, address)
  // What the page asks when its content stands is not counted.
  const calls = count()
  await counted.close()

  const page = await newPage(visit)
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  const rows: { empty: number; own: number; asked: number }[] = []
  // The first rounds fill the cache, compiled scripts included.
  for (let round = -4; round < rounds; round++) {
    const { drawn: empty } = await timesOf(page, '/phone/empty.html')
    const { drawn, asked = 0 } = await timesOf(page, address)
    if (round >= 0) rows.push({ empty, own: drawn - calls * CALL, asked })
  }
  await page.close()

  // Neighbours in time are compared: whatever else the machine does slows both.
  const ratio = median(rows.map(({ empty, own }) => own / empty))
  const ms = (time: 'empty' | 'own' | 'asked') =>
    median(rows.map((row) => row[time]))
      .toFixed(0)
      .padStart(4)
  const [path = ''] = visit.address.split('?')
  const first = calls > 0 ? `first call${ms('asked')} ms, ` : ''
  const figures = `${ms('own')} ms, empty${ms('empty')} ms, ratio ${ratio.toFixed(2)}, ${first}calls in a row ${calls}`
  console.log(`${path.padEnd(58)}${figures}${ratio > BAR ? `  ▲ above ${BAR}` : ''}`)
  expect.soft(ratio, path).toBeLessThan(LIMIT)
}

interface Who {
  /** A mobile number, or "nobody". */
  as?: string
}

/** Takes the page that the phone shows, with all that is stored, to be measured until `content` stands in it. */
type Keep = (content: RegExp) => Promise<void>

const isWanted = (...names: string[]) => wanted.some((word) => names.some((name) => name.includes(word)))

/** Measures pages that need what the one before has left: `walk` goes there by taps. */
export function measureWay(
  name: string,
  at: string,
  walk: (phone: Phone, keep: Keep) => Promise<void>,
  { as = '13800000001' }: Who = {},
): void {
  test.runIf(isWanted(name, at))(name, async () => {
    const phone = await openPhone({ as, at })
    const visits: Visit[] = []
    await walk(phone, async (content) => {
      const address = await phone.top.locator('body').evaluate(() => location.hash.slice(1))
      visits.push({ address, content, stored: await phone.page.context().storageState({ indexedDB: true }) })
    })
    await phone.page.close()
    for (const visit of visits) await measureVisit(visit)
  })
}

/** Measures a page that opens by its address, until `content` stands in it. */
export function measure(address: string, content: RegExp, { as = '13800000001' }: Who = {}): void {
  test.runIf(isWanted(address))(address, async () => {
    const { page } = await openPhone({ as: as === 'nobody' ? undefined : as })
    await page.evaluate(() => localStorage.setItem('AgreePrivacy', '"true"'))
    const stored = await page.context().storageState()
    await page.close()
    await measureVisit({ address, content, stored })
  })
}

/** Scrolls up through a long list, which `fill` has loaded and left at its end. */
export function measureScrolling(name: string, at: string, fill: (phone: Phone) => Promise<void>): void {
  test.runIf(isWanted(name, at))(name, async () => {
    const phone = await openPhone({ as: '13800000001', at })
    await fill(phone)
    // A thumb does not hover: under a resting mouse every frame would look for what lies there.
    await phone.page.mouse.move(0, 0)
    const devtools = await phone.page.context().newCDPSession(phone.page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
    const frames = await phone.top.locator('body').evaluate(async () => {
      const ends: number[] = []
      while (ends.length <= 300) {
        scrollBy(0, -60)
        ends.push(await new Promise(requestAnimationFrame))
      }
      return ends.slice(1).map((end, index) => end - (ends[index] ?? end))
    })
    const late = frames.filter((time) => time > 25).length
    console.log(`${name.padEnd(58)}a frame ${median(frames).toFixed(0)} ms, ${late} of ${frames.length} late`)
    expect.soft(median(frames), name).toBeLessThan(25)
  })
}

export async function measureStartFiles(): Promise<void> {
  const app = `${inject('address')}/app/`
  const start = await (await fetch(app)).text()
  const scripts = [...start.matchAll(/<script defer src="(static[^"]+)"/g)].map(([, file]) => app + file)
  const sizes = await Promise.all(
    scripts.map(async (file) => gzipSync(Buffer.from(await (await fetch(file)).arrayBuffer())).length),
  )
  const kilobytes = sizes.reduce((sum, size) => sum + size, gzipSync(start).length) / 1024
  console.log(`\nThe start page with its scripts: ${kilobytes.toFixed(1)} KB compressed\n`)
  expect(scripts).not.toEqual([])
  expect(kilobytes).toBeLessThan(64)
}
