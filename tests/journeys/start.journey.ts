/*
 * Tests how the app starts and moves about: each route opens, the release works from files,
 * uncaught errors are logged, and views open, close and reload as they should. Pages run in frames
 * of a simulated phone and ask it for a new view through a prompt; its back key, the title bar or
 * the browser's history closes the topmost one. Some tests leave the phone and open the app
 * directly, taking the signed-in storage along. Others break the loading of files or publish newer
 * versions, to see that the user is told and can go on.
 */
import { get } from 'node:http'
import { pathToFileURL } from 'node:url'
import type { Browser } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { routes } from '~/services/core/routes'
import { openPhone } from '~tests/phone'
import { home, tap } from '~tests/steps'

/**
 * This page also opens without a sign-in, which the test of the log relies on.
 */
const start = '/pages/forgetPassword/index'
const order = '/packageAccount/pages/orderDetail/orderDetail?orderID=SO1'
const as = '13800000001'

test('every address of the app opens a page', { timeout: 300_000 }, async () => {
  const { page } = await openPhone({ as: '13800000003' })
  const { origin } = new URL(page.url())
  // Each page finds the user signed in, although the page of the automatic login signs out whoever brings no token.
  const stored = await page.evaluate(() => ({ ...localStorage }))
  // Leaves the phone, so that its own page no longer runs while the routes are tried.
  await page.goto('about:blank')
  // Collects the problems of all routes instead of stopping at the first, so one run names each
  // broken page.
  const broken: string[] = []
  for (const { path } of routes) {
    // Each page gets a document of its own, as in the host: a page that leads elsewhere does not disturb the next.
    const view = await page.context().newPage()
    view.on('pageerror', (problem) => broken.push(`${path}: ${problem.message}`))
    // Runs before the page's own scripts, so the app finds the sign-in when it starts. The check
    // of the host skips blank documents, which have no storage to write to.
    await view.addInitScript((entries) => location.host && Object.assign(localStorage, entries), stored)
    await view.goto(`${origin}/app/#/${path}`)
    // One page is nothing but a dialog, and dialogs are drawn beside the app's element.
    const drawn = view.locator('#app > *').or(view.getByRole('dialog')).first()
    // Being attached is enough, as a page may draw something invisible first. A timeout is noted
    // and the loop goes on.
    await drawn.waitFor({ state: 'attached' }).catch(() => broken.push(`${path}: draws nothing`))
    const failure = view.getByRole('heading', { name: /^页面(不存在|加载失败|出错了)$/ })
    if (await failure.count()) broken.push(`${path}: ${await failure.textContent()}`)
    // A page that sends the user to the login carries the way back in its address, which gives it
    // away even if it is drawn well.
    if (view.url().includes('redirect_uri')) broken.push(`${path}: asks for a login`)
    await view.close()
  }
  expect(broken).toEqual([])
})

// Needs the built files in dist, which a run against the development server does not use.
test.skipIf(process.env.TARGET === 'dev')('the release also opens from files, as hosts package it', async () => {
  const { page } = await openPhone()
  const view = await page.context().newPage()
  await view.goto(pathToFileURL('dist/index.html').href)
  await view.getByText('账号登录').waitFor()
})

test('what nobody has caught is logged with its page, without the query', async () => {
  const { page, top } = await openPhone({ at: `${start}?secret=1` })
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  // Waits for a request whose body holds the given word and returns its decoded `param` field.
  // Plain letters look the same in an encoded form, so the raw body can be searched.
  const logged = async (words: string) => {
    const request = await page.waitForRequest((each) => each.postData()?.includes(words) ?? false)
    return new URLSearchParams(request.postData() ?? '').get('param')
  }
  // The waits must begin before the errors are raised, since a request that has already gone out
  // is not seen. The two records may come in either order.
  const records = Promise.all([logged('thrown'), logged('rejected')])
  await top.locator('body').evaluate(() => {
    // The timers move both errors out of this call. Otherwise they would fail the test itself
    // instead of reaching the page's handlers for lost rejections and uncaught errors.
    setTimeout(() => void Promise.reject(new Error('rejected')))
    setTimeout(() => {
      throw new Error('thrown')
    })
  })
  for (const record of await records) {
    // `start` is the path alone, so the record must name the page but not the "secret=1" that was
    // opened with it.
    expect(record).toContain(start)
    expect(record).not.toContain('secret')
  }
})

test('the server answers no name but its own, and opens no file for another site', async () => {
  const { hostname, port } = new URL(inject('address'))
  // Sends a Host header of the test's choosing. Draining the answer with resume() frees the
  // connection, as just the status is wanted.
  const statusOf = (path: string, host?: string) =>
    new Promise((resolve) =>
      get({ hostname, port, path, headers: host ? { host } : {} }, (answer) => resolve(answer.resume().statusCode)),
    )
  expect(await statusOf('/app/', 'rebound.example')).toBe(403)
  expect(await statusOf('/app/__open-in-editor?file=package.json')).toBe(404)
  // The same path under the server's own name shows that the 403 above was due to the name.
  expect(await statusOf('/app/')).toBe(200)
})

test('the bottom bar leads away from the home page and back to it', async () => {
  const { top } = await openPhone({ as: '13800000001' })
  // Home comes last because the phone starts there: pressed first, it would already be the current
  // tab and prove nothing.
  for (const name of ['我的', '行程', '主页']) {
    await top.getByRole('navigation').getByRole('button', { name }).click()
    await top.locator('[aria-current="page"]', { hasText: name }).waitFor()
  }
})

test("the account's page leads back to the tab that has opened it, also after a popup", async () => {
  const { page, top } = await openPhone({ as, at: home })
  const press = () => page.getByRole('button', { name: '返回键' }).click()
  await tap(top, /^切换公司/)
  await top.getByRole('dialog').waitFor()
  // Closes the popup with the back key, which must leave no trace that would mislead the same key
  // further down.
  await press()
  await tap(top, '我的')
  await tap(top, /周砚青/)
  await top.getByRole('heading', { name: '我的账号' }).waitFor()
  await press()
  // The tab that led to the account must be current again, not the home page where the journey
  // began.
  await top.locator('[aria-current="page"]', { hasText: '我的' }).waitFor()
})

test('each page opens in a view of its own; the back key and the title bar lead back', async () => {
  const { page, top } = await openPhone({ as, at: start })
  const views = page.locator('iframe')
  // Asks the phone for a new view as a page does. `top` then means the new view, since it follows
  // the topmost one.
  const openOrder = () => top.locator('body').evaluate((_, url) => prompt('navigateTo', JSON.stringify({ url })), order)
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  await openOrder()
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
  // The first page stays loaded beneath the order.
  expect(await views.count()).toBe(2)
  await page.getByRole('button', { name: '返回键' }).click()
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  await openOrder()
  await top.getByRole('button', { name: '返回' }).click()
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  // After the title bar's button the view has been removed, not just hidden.
  expect(await views.count()).toBe(1)
})

test('the main pages keep their sizes, whatever the type size of the system', async () => {
  const { page } = await openPhone({ as })
  const { origin } = new URL(page.url())
  const storageState = await page.context().storageState()
  const options = { storageState, isMobile: true, viewport: { width: 375, height: 812 } }
  // Called on the browser, newPage makes a context of its own, so the sign-in has to come along as
  // storage state. The cast is there because browser() may be null by its type.
  const view = await (page.context().browser() as Browser).newPage(options)
  for (const [path, content] of [
    ['pages/QELindex/QELindex', /剩余：/],
    ['packageHotel/pages/hotel/index/index', '因公出行'],
    ['packageTravelProduct/pages/list/list?productType=4', '推荐等级'],
  ] as const) {
    // The addresses differ in their hash alone, which would not load a new document. The blank
    // page in between forces one, so no text size is left over from the page before.
    await view.goto('about:blank')
    await view.goto(`${origin}/app/#/${path}`)
    await view.getByText(content).first().waitFor()
    const moves = await view.evaluate(() => {
      // Sets the type size, tells the app through a resize event, and returns the right and bottom
      // edges of its elements as one flat list.
      function edgesAt(size: string): number[] {
        document.documentElement.style.setProperty('-webkit-text-size-adjust', size)
        dispatchEvent(new Event('resize'))
        const boxes = Array.from(document.querySelectorAll('#app *'), (element) => element.getBoundingClientRect())
        return boxes.flatMap(({ right, bottom }) => [right, bottom])
      }
      // The edges at the normal size are the measure. Others are compared by position in the list,
      // which relies on the same elements being there at each size.
      const usual = edgesAt('100%')
      return ['85%', '130%'].map((size) =>
        Math.max(...edgesAt(size).map((edge, index) => Math.abs(edge - (usual[index] ?? 0)))),
      )
    })
    // Less than two pixels of movement is accepted: an edge that goes from 100 to 101.5 passes,
    // one that goes to 102 does not. The path is named when it fails.
    expect(Math.max(...moves), path).toBeLessThan(2)
  }
  await view.close()
})

test('in the browser of a real phone its back key closes view after view, and then leaves the site', async () => {
  const { page, top } = await openPhone({ as, at: start, width: 375 })
  const title = (name: string) => top.getByRole('heading', { name }).waitFor()
  const openOrder = () => top.locator('body').evaluate((_, url) => prompt('navigateTo', JSON.stringify({ url })), order)
  // Uses the browser's history, as a real phone's key does, instead of the key drawn beside the
  // simulated phone.
  const pressBack = () => page.evaluate(() => history.back())
  await title('忘记密码')
  // At this width the view must fill the window exactly, with no phone drawn around it.
  expect(await page.locator('iframe').boundingBox()).toEqual({ x: 0, y: 0, ...page.viewportSize() })
  await openOrder()
  await title('订单详情')
  await pressBack()
  await title('忘记密码')
  await openOrder()
  await title('订单详情')
  // Closing by the title bar must also take back the history entry. Otherwise the next step back
  // would stay on the site instead of leaving it.
  await top.getByRole('button', { name: '返回' }).click()
  await title('忘记密码')
  await pressBack()
  await page.waitForURL('about:blank')
})

test('a link opens its page, also when another site returns inside the phone', async () => {
  const { page, top } = await openPhone({ as, at: order, width: 375 })
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
  // Runs inside the app's frame and leads it to the site's root, where the phone lives, not to a
  // page of the app.
  await top.locator('body').evaluate(() => location.assign('/#/pages/forgetPassword/index'))
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  expect(await page.locator('iframe').count()).toBe(1)
})

test.each([
  ['js', 0],
  ['css', 0],
  ['css', 500],
])('a page whose %s fails after %i ms says so and can be tried again', async (kind, delay) => {
  // Matches files that are loaded on demand, so the app itself still starts and can report the
  // failure.
  const files = `**/static/${kind}/async/**`
  // Another page is opened first and its files are let through; the route that refuses files comes
  // after it.
  const { page, top } = await openPhone({ as, at: order })
  await top.getByRole('heading', { name: '订单详情' }).waitFor()
  await page.route(files, async (request) => {
    // The delay tells apart a file that fails at once and one that fails while the page is already
    // waiting for it.
    await new Promise((resolve) => setTimeout(resolve, delay))
    await request.abort()
  })
  await page.goto(`${new URL(page.url()).origin}/#${start}`)
  await top.getByText('请检查网络后重试').waitFor()
  // Files that have not failed yet would be let through, and then fail twice.
  await page.unrouteAll({ behavior: 'wait' })
  // The route is gone by now, so this attempt must load the page without a restart of the phone.
  await top.getByRole('button', { name: '重新加载' }).click()
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
})

test('newer pages and a newer app are offered once', async () => {
  const { page, top } = await openPhone({ as: '13800000001', at: start })
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  await page.getByRole('button', { name: '发布新版页面' }).click()
  await top.getByText('发现新版本，是否更新？').waitFor()
  await top.getByRole('button', { name: '更新' }).click()
  // The host takes the new pages and starts again.
  await top.getByText('火车票').first().waitFor()
  // Having started with the new pages, the app must not offer the same update again.
  expect(await top.getByText('发现新版本').count()).toBe(0)
  await page.getByRole('button', { name: '发布新版应用' }).click()
  await top.getByText('当前APP版本较低，是否更新？').waitFor()
  await top.getByRole('button', { name: '确定' }).click()
  // A newer app cannot be taken over by a reload, so the host is asked to open the download
  // address outside.
  await page.getByText('外部打开：https://app.example/download').waitFor()
})
