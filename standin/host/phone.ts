/** The native host as the client sees it: a stack of web views, each with a document of its own. */
const screen = document.getElementById('phone') as HTMLElement
const controls = document.getElementById('controls') as HTMLElement
const views: HTMLIFrameElement[] = []
const client = '/app/index.html#'

interface ClientWindow extends Window {
  callbackMethods?: Record<string | number, (text: string) => void>
}
const windowOf = (view: HTMLIFrameElement) => view.contentWindow as ClientWindow | null

/** What the host will answer; the controls beside the phone change it. */
const answers = {
  position: JSON.stringify({ longitude: 121.4737, latitude: 31.2304 }),
  oneKeyLogin: JSON.stringify({ resultCode: '600000', token: '13800000001' }),
}

// Frames that others cover run on and believe themselves shown, unlike a native view: the phone tells them.
function tellVisibility(view: HTMLIFrameElement): void {
  const page = view.contentDocument
  if (!page) return
  const state = view.dataset.view === 'top' ? 'visible' : 'hidden'
  if (page.visibilityState === state) return
  Object.defineProperty(page, 'visibilityState', { configurable: true, value: state })
  Object.defineProperty(page, 'hidden', { configurable: true, value: state === 'hidden' })
  page.dispatchEvent(new Event('visibilitychange'))
}

function showTop(): void {
  for (const view of views) {
    if (view === views.at(-1)) view.dataset.view = 'top'
    else delete view.dataset.view
    tellVisibility(view)
  }
  views.at(-1)?.focus()
}

function open(url: string): void {
  const view = document.createElement('iframe')
  view.title = 'View'
  view.src = client + url
  view.allow = 'clipboard-write'
  views.push(view)
  screen.append(view)
  showTop()
}

function close(count: number): void {
  for (let left = Math.min(count, views.length - 1); left > 0; left--) views.pop()?.remove()
  showTop()
}

function relaunch(url: string): void {
  const old = views.splice(0)
  open(url)
  for (const view of old) view.remove()
}

const commands: Record<string, (text: string, from: ClientWindow) => void> = {
  navigateTo: (text) => open(JSON.parse(text).url),
  navigateBack: (text) => close(text ? (JSON.parse(text).delta ?? 1) : 1),
  reLaunch: (text) => relaunch(JSON.parse(text).url),
  refresh: (_, from) => from.location.reload(),
  getLocation: (text, from) => from.callbackMethods?.[JSON.parse(text).__GLOBAL_FUNC_INDEX__]?.(answers.position),
  oneKeyLogin: (text, from) => from.callbackMethods?.[JSON.parse(text).__GLOBAL_FUNC_INDEX__]?.(answers.oneKeyLogin),
  exitApp: () => {
    for (const view of views.splice(0)) view.remove()
  },
}

// A page's prompt returns at once; the host acts a moment later.
Object.assign(window, {
  command: (from: ClientWindow, name: string, text: string) => setTimeout(() => commands[name]?.(text, from)),
})

function back(): void {
  const top = views.at(-1)
  const inside = (top?.contentWindow as { navigation?: { canGoBack: boolean } } | null)?.navigation
  if (top && inside?.canGoBack && (windowOf(top)?.history.state as { depth?: number } | null)?.depth)
    windowOf(top)?.history.back()
  else close(1)
}

function control(label: string, act: () => void): void {
  const button = document.createElement('button')
  button.type = 'button'
  button.textContent = label
  button.addEventListener('click', act)
  controls.append(button)
}
control('返回键', back)

open(location.hash.slice(1) || '/')
