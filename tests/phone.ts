import { randomUUID } from 'node:crypto'
import { type Browser, chromium, type FrameLocator, type Page } from 'playwright-core'
import { afterAll, afterEach, inject } from 'vitest'
import { signedIn } from './signIn'

let browser: Browser | undefined
const opened: Phone[] = []

export interface Phone {
  page: Page
  /** The shown native view: find things in it by what the user reads. */
  top: FrameLocator
  /** A command to the backend stand-in, which keeps a world of its own for each phone. */
  backend(command: string, values?: object): Promise<unknown>
}

interface PhoneOptions {
  /** Somebody is signed in already: the person's mobile number, such as '13800000001'. */
  as?: string
  /** The page to open first, an address with leading "/". */
  at?: string
  /** Another phone in the same world: what one does the other sees. */
  beside?: Phone
  width?: number
  /** The world's clock is set to this time of China before anybody signs in. */
  time?: string
}

/** Takes away what the oldest web view that the client is built for lacks: a page that needs it fails its journey. */
function ageBrowser(): void {
  const later: [owner: object, names: string][] = [
    [Array.prototype, 'at findLast findLastIndex toReversed toSorted toSpliced with'],
    [String.prototype, 'at isWellFormed toWellFormed'],
    [Set.prototype, 'union intersection difference isSubsetOf isSupersetOf isDisjointFrom'],
    [Object, 'hasOwn groupBy'],
    [Map, 'groupBy'],
    [Promise, 'withResolvers try'],
    [AbortSignal, 'any timeout'],
    [URL, 'canParse parse'],
    [window, 'structuredClone reportError'],
  ]
  // The phone itself may have them. A frame has no address yet when this runs.
  if (window === parent) return
  for (const [owner, names] of later) for (const name of names.split(' ')) Reflect.deleteProperty(owner, name)
}

/** A phone with a world of its own behind it. */
export async function openPhone({ as, at = '/', beside, time, width = 1000 }: PhoneOptions = {}): Promise<Phone> {
  const address = inject('address')
  browser ??= await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
  const cookies = (await beside?.page.context().cookies()) ?? []
  const world = cookies.find(({ name }) => name === 'world')?.value ?? `test-${randomUUID()}`
  if (time) {
    const body = JSON.stringify({ command: 'clock', set: time })
    await fetch(`${address}/backend/command`, { method: 'POST', headers: { cookie: `world=${world}` }, body })
  }
  const context = await browser.newContext({
    storageState: as ? await signedIn(address, world, as) : undefined,
    viewport: { width, height: 900 },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  })
  await context.addCookies([{ name: 'world', value: world, url: address }])
  await context.addInitScript(ageBrowser)
  const page = await context.newPage()
  await page.goto(`${address}/#${at}`)
  const phone: Phone = {
    page,
    top: page.frameLocator('[data-view="top"]'),
    async backend(command, values = {}) {
      const answer = await context.request.post(`${address}/backend/command`, { data: { command, ...values } })
      if (!answer.ok()) throw new Error(await answer.text())
      return answer.json()
    },
  }
  opened.push(phone)
  return phone
}

/** The next call of this method arrives, and its answer does not. */
export async function loseAnswer({ page }: Phone, method: string): Promise<void> {
  let isLost = false
  await page.route('**/api/v2', async (route) => {
    if (isLost || !route.request().postData()?.startsWith(`method=${method}&`)) return route.fallback()
    isLost = true
    await route.fetch()
    await route.abort()
  })
}

/** Time passes for the shown page: it no longer looks for what has become of a lost answer. */
export const endPatience = ({ top }: Phone): Promise<void> =>
  top.owner().evaluate((frame: HTMLIFrameElement) => {
    const { Date: clock } = frame.contentWindow as Window & typeof globalThis
    const { now } = clock
    clock.now = () => now() + 20_000
  })

afterEach(async () => {
  await Promise.all(opened.splice(0).map(({ page }) => page.context().close()))
})

afterAll(async () => {
  await browser?.close()
  browser = undefined
})
