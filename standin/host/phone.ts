/** The native host as the client sees it: a stack of web views, and answers to what only a host can do. */
import { accounts } from './accounts'
import { hasStandinBackend } from './backend'
import { accountRows, button, choice, group, note } from './controls'
import { type ClientWindow, close, closeAll, open, pressBack, relaunch, top, windowOf } from './views'

const newest = { VersionNr: '1.0.0', Label: 1 }

const position = choice('位置', {
  上海: [121.4737, 31.2304],
  北京: [116.4074, 39.9042],
  广州: [113.2644, 23.1291],
  成都: [104.0668, 30.5728],
  乌鲁木齐: [87.6168, 43.8256],
  无法定位: undefined,
})
const oneKeyLogin = choice<string | undefined>('本机号码', {
  ...Object.fromEntries(accounts.map(([phone]) => [phone, phone])),
  拒绝授权: undefined,
})
const captcha = choice('图形验证', { 通过: true, 不通过: false })
const dingTalk = choice('在钉钉中打开', { 否: false, 是: true })
const push = note('推送', '未登记')
const opened = note('外部打开', '无')

const backend = (command: string, values: object = {}) =>
  fetch('/backend/command', { method: 'POST', body: JSON.stringify({ command, ...values }) })

/** The host has the client check for updates when it starts. */
const checkUpdate = () =>
  windowOf(top())?.callbackMethods?.checkUpdate?.(JSON.stringify({ version: newest.VersionNr, os: 'android' }))

async function publish(version: object): Promise<void> {
  await backend('version', version)
  checkUpdate()
}

function start(url: string): void {
  const view = relaunch(url)
  // A real backend knows other versions than this phone's.
  if (hasStandinBackend) view.addEventListener('load', checkUpdate, { once: true })
}

async function startAnew(): Promise<void> {
  if (hasStandinBackend) await backend('reset')
  localStorage.clear()
  start('/')
}

const answer = (from: ClientWindow, question: string, result: object | undefined) =>
  from.callbackMethods?.[JSON.parse(question).__GLOBAL_FUNC_INDEX__]?.(result ? JSON.stringify(result) : '')

const commands: Record<string, (text: string, from: ClientWindow) => unknown> = {
  navigateTo: (text) => open(JSON.parse(text).url),
  navigateBack: (text) => close(text ? JSON.parse(text).delta : 1),
  reLaunch: (text) => relaunch(JSON.parse(text).url),
  refresh: (_, from) => from.location.reload(),
  getLocation(text, from) {
    const [longitude, latitude] = position.value() ?? []
    answer(from, text, longitude ? { longitude, latitude } : undefined)
  },
  oneKeyLogin(text, from) {
    const token = oneKeyLogin.value()
    answer(from, text, token ? { resultCode: '600000', token } : { resultCode: '700000', msg: '用户取消登录' })
  },
  registerPush: (text) => push.write(`已登记 ${JSON.parse(text).personCode}`),
  unRegisterPush: () => push.write('未登记'),
  // Both take what is offered: afterwards nothing newer is left.
  async checkUpdate() {
    await backend('version', newest)
    start('/')
  },
  openUrl(text) {
    opened.write(text)
    return backend('version', newest)
  },
  exitApp: closeAll,
}

Object.assign(window, {
  /** A page's prompt returns at once; the host acts a moment later. */
  command: (from: ClientWindow, name: string, text: string) => setTimeout(() => commands[name]?.(text, from)),
  passesCaptcha: captcha.value,
  /** What DingTalk's own web view offers to pages: the owner of the phone's number uses it too. */
  dingTalk: () =>
    dingTalk.value() && {
      requestAuthCode({ success, fail }: { success?(answer: object): void; fail?(): void }) {
        const phone = oneKeyLogin.value()
        if (phone) success?.({ code: `ding-${phone.slice(-2)}` })
        else fail?.()
      },
    },
})

if (hasStandinBackend) group('账号', ...accountRows())
group(
  '手机',
  button('返回键', pressBack),
  button('重新加载', () => windowOf(top())?.location.reload()),
  button('重新打开应用', () => start('/')),
  button('全部重来', startAnew),
  push.element,
  opened.element,
)
// No page leads there: companies hand the link to their people.
group(
  '链接',
  button('旅游产品', () => open('/packageTravelProduct/pages/index/index')),
)
group('应答', oneKeyLogin, position, captcha, dingTalk)
if (hasStandinBackend)
  group(
    '航空公司',
    button('取消值机', () => backend('endCheckIns')),
  )
if (hasStandinBackend)
  group(
    '版本',
    button('发布新版页面', () => publish({ ...newest, Label: 2 })),
    button('发布新版应用', () => publish({ ...newest, VersionNr: '1.1.0' })),
  )

const clock = document.getElementById('time') as HTMLElement
const showTime = () =>
  clock.replaceChildren(new Date().toLocaleTimeString('zh-CN', { hour: '2-digit', minute: '2-digit' }))
showTime()
setInterval(showTime, 10_000)

addEventListener('hashchange', () => start(location.hash.slice(1)))
start(location.hash.slice(1) || '/')
