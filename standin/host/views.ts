/** What the client's own window offers to its host. */
export interface ClientWindow extends Window {
  callbackMethods?: Record<string | number, (text: string) => unknown>
}

const phone = document.getElementById('phone') as HTMLElement
const launcher = document.getElementById('launcher') as HTMLButtonElement
const views: HTMLIFrameElement[] = []
// On a real phone the client fills the browser, whose back key is then the host's: each further view gets an entry.
const isFullScreen = matchMedia('(max-width: 800px), (max-height: 500px)')

/**
 * A native view needs this long to slide in and out again, and the page below gets no taps meanwhile. So a page is never
 * tapped again within the half second in which it takes that for a double tap.
 */
const SLIDE = 550

export const windowOf = (view: HTMLIFrameElement | undefined) => view?.contentWindow as ClientWindow | undefined
export const top = () => views[views.length - 1]

// Frames that others cover run on and believe themselves shown, unlike a native view: the phone tells them.
function tellVisibility(view: HTMLIFrameElement): void {
  const page = view.contentDocument
  if (!page) return
  const state = view === top() ? 'visible' : 'hidden'
  if (page.visibilityState === state) return
  Object.defineProperty(page, 'visibilityState', { configurable: true, value: state })
  Object.defineProperty(page, 'hidden', { configurable: true, value: state === 'hidden' })
  page.dispatchEvent(new Event('visibilitychange'))
}

function showTop(): void {
  for (const view of views) {
    if (view === top()) view.dataset.view = 'top'
    else delete view.dataset.view
    tellVisibility(view)
  }
  top()?.focus()
  launcher.hidden = views.length > 0
}

/** Opens a page of the client in a view of its own. */
export function open(url: string): HTMLIFrameElement {
  const view = document.createElement('iframe')
  view.title = '页面'
  view.src = `/app/#${url}`
  view.dataset.opened = String(performance.now())
  view.allow = 'clipboard-write'
  // A new document in a covered view does not know yet.
  view.addEventListener('load', () => tellVisibility(view))
  views.push(view)
  phone.append(view)
  showTop()
  if (isFullScreen.matches && views.length > 1) history.pushState(null, '')
  return view
}

/** Closes every view and opens one. */
export function relaunch(url: string): HTMLIFrameElement {
  const old = views.splice(0)
  const view = open(url)
  for (const each of old) each.remove()
  return view
}

/** Closes the uppermost views. The last one stays; when a link had opened it, the app's start takes its place. */
export function close(count = 1): void {
  if (views.length === 1 && location.hash.length > 2) {
    history.replaceState(null, '', '/')
    relaunch('/')
  }
  const closed = views.splice(Math.max(1, views.length - count))
  for (const view of closed) view.remove()
  showTop()
  if (closed[0]) holdTaps(top(), Number(closed[0].dataset.opened) + SLIDE - performance.now())
}

function holdTaps(view: HTMLIFrameElement | undefined, milliseconds: number): void {
  if (!view || milliseconds <= 0) return
  view.style.pointerEvents = 'none'
  setTimeout(() => view.style.removeProperty('pointer-events'), milliseconds)
}

export function closeAll(): void {
  for (const view of views.splice(0)) view.remove()
  showTop()
}

/** The back key steps back inside the shown view, and closes it when there is nothing left. */
export function pressBack(): void {
  const inside = windowOf(top())?.navigation
  // The frame's own history: history.back() would step through the entries of all frames.
  if (inside?.canGoBack) inside.back()
  else close()
}

let address = location.hash
addEventListener('popstate', () => {
  if (location.hash === address) {
    // Entries of views that were closed otherwise lead nowhere: from the last view the key leaves the site.
    if (views.length > 1) pressBack()
    else history.back()
  }
  address = location.hash
})
launcher.addEventListener('click', () => open('/'))
