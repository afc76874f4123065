/*
 * Tests the app's borders: markup delivered as content, scripts and connections in a release, a
 * change of user by link, odd paths sent to the servers, and a full storage. The tests bring the
 * unwanted thing in themselves, by a replaced answer, by code run in the page or by a raw request.
 * They then look at what the browser draws or reports and at what the server answers.
 */
import { expect, inject, test } from 'vitest'
import { openPhone } from '~tests/phone'
import { chooseCity } from '~tests/searchFlights'

const attack = 'parent.isHacked=true'

/**
 * The result is compared as text, so these attributes must stand in the order in which the browser
 * writes them out.
 */
const link = 'target="_blank" rel="noopener noreferrer"'

// Only a browser reads markup as a browser does: the document of the unit tests lets nested tags through.
test('markup from outside keeps its words and loses all that acts', async () => {
  // Pairs of markup as delivered and as it must be drawn. A script or style goes with its content,
  // while a form goes but leaves its words. Browsers drop a tab inside a URL, so "java&#9;script:"
  // would act as a script address; there the link loses its href and keeps its text.
  const cases: [given: string, shown: string][] = [
    ['<p>退票费 <b>5%</b><br>起飞前2小时</p>', '<p>退票费 <b>5%</b><br>起飞前2小时</p>'],
    ['<font color="red">须知</font>', '<font color="red">须知</font>'],
    ['<a href="https://example.com/">官网</a>', `<a href="https://example.com/" ${link}>官网</a>`],
    [`<a href="java&#9;script:${attack}">规则</a>`, `<a ${link}>规则</a>`],
    [`<img src="x" onerror="${attack}">餐食`, '<img>餐食'],
    [`行李<script>${attack}</script><style>body { display: none }</style>`, '行李'],
    [`<iframe srcdoc="<script>${attack}</script>"></iframe><svg onload="${attack}"></svg>行李`, '行李'],
    [`行李<math><mtext><table><mglyph><style><img src onerror="${attack}">`, '行李'],
    ['<form action="https://example.com"><input name="password">行李</form>', '行李'],
    ['<div style="position:fixed" id="app" class="x">说明</div>', '<div>说明</div>'],
  ]
  const { page, top } = await openPhone({ at: '/pages/nowhere' })
  const agreement = cases.map(([content], index) => ({ title: `第${index + 1}条`, content }))
  // The replaced answer must be in place before the agreement page is opened below, as that page
  // draws its clauses from it.
  await page.route('**/services/staticData', (request) =>
    request.fulfill({ json: { Code: 0, Result: { homeData: { agreement, policy: agreement } } } }),
  )
  await page.goto(`${new URL(page.url()).origin}/#/pages/login/xieyi`)
  // Takes the element right after each title, written out by the browser, so the results come in
  // the order of the cases.
  const drawn = () => top.locator('article h3 + div').evaluateAll((clauses) => clauses.map((each) => each.innerHTML))
  await expect.poll(drawn).toEqual(cases.map(([, shown]) => shown))
})

test('a release runs no script that has slipped into a page, and talks to no stranger', async () => {
  const { top } = await openPhone({ at: '/pages/forgetPassword/index' })
  await top.getByRole('heading', { name: '忘记密码' }).waitFor()
  // The function runs inside the page and cannot see the test's variables, so the script text is
  // passed as an argument.
  await top.locator('body').evaluate((body, attack) => {
    // Has to listen before the three attempts below. Each refusal is written into the body, where
    // the test can read it.
    addEventListener('securitypolicyviolation', ({ effectiveDirective }) => body.append(`[${effectiveDirective}]`))
    body.append(Object.assign(document.createElement('script'), { text: attack }))
    // The empty data address is no image, so its error handler would run if it were allowed. This
    // gives `script-src-attr`, the script element above `script-src-elem`, and the fetch
    // `connect-src`.
    body.insertAdjacentHTML('beforeend', `<img src="data:," onerror="${attack}">`)
    fetch('https://stranger.example/').catch(() => undefined)
  }, attack)
  for (const refused of ['script-src-elem', 'script-src-attr', 'connect-src'])
    await expect.poll(() => top.locator('body').textContent()).toContain(`[${refused}]`)
})

test("a link that signs somebody else in closes the former user's views", async () => {
  const other = await openPhone({ as: '13800000002' })
  const token = await other.page.evaluate(() => JSON.parse(localStorage.getItem('QELACCOUNTTOKEN') ?? ''))
  // Opened beside the first phone, so that the token of the other user is known to the backend in
  // use here.
  const { page, top } = await openPhone({ as: '13800000001', at: '/pages/flights/index/index', beside: other })
  await top.getByRole('heading', { name: '机票' }).waitFor()
  const url = `/packageAccount/pages/transition/index?token=${token}`
  // This prompt is how a page asks its host to open an address in a new view.
  await top.locator('body').evaluate((_, url) => prompt('navigateTo', JSON.stringify({ url })), url)
  await top.getByRole('button', { name: '主页' }).waitFor()
  // A single frame left means that the flights page of the former user is gone and cannot be
  // reached with the back key.
  await expect.poll(() => page.locator('#phone iframe').count()).toBe(1)
})

test('a path that cannot be read, or leaves its folder, is refused and stops no server', async () => {
  const address = new URL(inject('address'))
  const statusOf = async (port: number, path: string) => (await fetch(`http://localhost:${port}${path}`)).status
  // The second server listens on the port after the app's own.
  const [own, next] = [Number(address.port), Number(address.port) + 1]
  // A lone % is not a valid escape and cannot be decoded. Both servers must answer 400 rather than
  // fail.
  expect([await statusOf(own, '/sites/%'), await statusOf(next, '/%')]).toEqual([400, 400])
  // The encoded slash keeps fetch from resolving the ".." itself, so the path arrives as written.
  // The answer also shows that this server still runs after the unreadable path.
  expect(await statusOf(next, '/..%2Findex.ts')).toBe(404)
})

test('with the storage full the cities still load, and one can be chosen', async () => {
  const { page, top } = await openPhone({ as: '13800000001', at: '/pages/flights/index/index' })
  const problems: string[] = []
  page.on('pageerror', ({ message }) => problems.push(message))
  await top.getByRole('button', { name: '因公出行' }).waitFor()
  await top.locator('body').evaluate(() => {
    // From here on each attempt to store something in this document throws. A newly loaded
    // document would have the usual method again, so the test stays on this page.
    Storage.prototype.setItem = () => {
      throw new DOMException('Full', 'QuotaExceededError')
    }
  })
  await chooseCity(top, '抵达城市', '成都')
  await top.getByRole('button', { name: /抵达城市.*成都/ }).waitFor()
  expect(problems).toEqual([])
})
