import { settings } from './settings'

/** Its keys are the addresses of all pages, with leading "/": the route table adds them. */
export interface Pages {}
export type PagePath = keyof Pages
/** The address of a page, maybe with a query. */
export type PageUrl = PagePath | `${PagePath}?${string}`

export interface NavigateOptions {
  url: PageUrl
  success?: (result: object) => void
}

export interface BackOptions {
  delta?: number
  success?: (result: object) => void
}

interface PageAddress {
  /** With leading "/", without query. */
  path: string
  query: Record<string, string>
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Splits a page address. A value may itself hold "=", as tokens do. */
function parseAddress(url: string): PageAddress {
  const [path = '', ...rest] = url.split('?')
  const query: Record<string, string> = {}
  for (const pair of rest.join('?').split('&')) {
    if (!pair) continue
    const cut = pair.indexOf('=')
    if (cut < 0) query[decode(pair)] = ''
    else query[decode(pair.slice(0, cut))] = decode(pair.slice(cut + 1))
  }
  return { path: path.startsWith('/') ? path : `/${path}`, query }
}

export type Query = Record<string, string | number | boolean | null | undefined>

/** The address of a page of ours with its query. */
export const pageUrl = (path: PageUrl, query?: Query): PageUrl => withQuery(path, query) as PageUrl

/** Any address with its query, every value encoded; absent values are left out. */
export function withQuery(path: string, query: Query = {}): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
  return pairs.length > 0 ? `${path}${path.includes('?') ? '&' : '?'}${pairs.join('&')}` : path
}

export const currentPage = (): PageAddress => parseAddress(location.hash.slice(1))

interface EntryState {
  /** How many pages of this view lie under this one. */
  depth?: number
  /** An entry above its page that holds no page of its own: a step back from it is the host's back key. */
  isSpare?: boolean
  /** The address of the page under this one, whose own entry may still name the page that it has replaced. */
  under?: string
}
const state = (): EntryState => (history.state as EntryState | null) ?? {}
const depth = (): number => state().depth ?? 0

const listeners = new Set<() => void>()
const announce = () => {
  for (const listener of listeners) listener()
}

/** Calls back whenever this view shows another page; returns the way to stop. */
export function onPageChange(listener: () => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** Navigation inside this view. Pages use it only where they mean it: the host opens other pages in views of their own. */
export const view = {
  /** How many pages of this view lie under the shown one. */
  depth,

  navigateTo({ url, success }: NavigateOptions): void {
    const next: EntryState = { depth: depth() + 1, under: location.hash }
    if (state().isSpare) history.replaceState(next, '', `#${url}`)
    else history.pushState(next, '', `#${url}`)
    arrive()
    success?.({})
  },

  redirectTo({ url, success }: NavigateOptions): void {
    history.replaceState(history.state, '', `#${url}`)
    arrive()
    success?.({})
  },

  navigateBack({ delta = 1, success }: BackOptions = {}): void {
    history.go(state().isSpare ? -delta - 1 : -delta)
    success?.({})
  },
}

// The host's back key first steps back in the view's history and closes the view when there is nothing left. While
// something stands over the page, a spare entry catches that step.
let backKey: (() => void) | undefined
let shown = { ...state(), hash: location.hash }

function arrive(): void {
  shown = { ...state(), hash: location.hash }
  announce()
}

// A `hashchange` follows a `popstate`, which has mostly brought the page already: a second arrival would build it anew.
addEventListener('hashchange', () => location.hash !== shown.hash && arrive())
addEventListener('popstate', () => {
  // An address that was set from outside has no state.
  const isBackKey = shown.isSpare && history.state && !state().isSpare && depth() === (shown.depth ?? 0)
  if (!isBackKey) {
    if (history.state && depth() + 1 === shown.depth) history.replaceState(state(), '', shown.under)
    return arrive()
  }
  // The page may have been replaced while the spare entry lay above it.
  history.replaceState(state(), '', shown.hash)
  shown.isSpare = false
  const taken = backKey
  backKey = undefined
  if (taken) taken()
  else navigateBack()
})

/** The next press of the host's back key calls this instead of leaving the page. */
export function takeBackKey(listener: () => void): void {
  backKey = listener
  if (state().isSpare) return
  history.replaceState(state(), '')
  history.pushState({ ...state(), isSpare: true } satisfies EntryState, '')
  shown.isSpare = true
}

/** The back key leaves the page again. */
export function releaseBackKey(): void {
  backKey = undefined
}

/** What a link from outside has put in front of the route. */
export const linkQuery = (): Record<string, string> => parseAddress(location.search).query

/** Takes values out of the address, in front of the route and behind it: neither history nor logs may keep a token. */
export function dropFromAddress(...names: string[]): void {
  const without = (query: Record<string, string>) =>
    Object.fromEntries(Object.entries(query).filter(([name]) => !names.includes(name)))
  const { path, query } = currentPage()
  shown.hash = `#${withQuery(path, without(query))}`
  history.replaceState(history.state, '', withQuery(location.pathname, without(linkQuery())) + shown.hash)
}

/** Starts the app anew in this view, at its first page; the query stands in front of the route. */
export const restart = (query: Record<string, string>): void => location.replace(withQuery(location.pathname, query))

interface Navigator {
  navigateTo(options: NavigateOptions): void
  navigateBack(options?: BackOptions): void
  reLaunch(options: { url: PageUrl }): void
}

// Without a host everything stays in this view.
let navigator: Navigator = { ...view, reLaunch: view.redirectTo }

/** The native host takes over: the app component installs its bridge here before the first page is shown. */
export function installNavigator(next: Navigator): void {
  navigator = next
}

let isNextPageAwaited = false
let closedAt = Number.NEGATIVE_INFINITY

/** Said by the router: the address names a page that is not drawn yet, or it is drawn now. */
export function awaitPage(isAwaited: boolean): void {
  isNextPageAwaited = isAwaited
}

/** The shown page is still on the screen, but on its way out: the next one is being fetched, or the host is closing it. */
export const isLeaving = (): boolean => isNextPageAwaited || performance.now() - closedAt < 1000

/** Opens a page. */
export const navigateTo = (options: NavigateOptions): void => navigator.navigateTo(options)
/** Closes the shown page. */
export function navigateBack(options?: BackOptions): void {
  closedAt = performance.now()
  navigator.navigateBack(options)
}
/** Closes every page and opens one. */
export function reLaunch(options: { url: PageUrl }): void {
  closedAt = performance.now()
  navigator.reLaunch(options)
}
/** Puts another page in the place of the shown one. */
export const redirectTo = view.redirectTo

/** The full address of a page of ours, for sites and people outside. */
export const addressOf = (url: string): string => `${settings.publicUrl || location.origin + location.pathname}#${url}`

/** An address in the form in which it also works outside the app. */
export const fullAddress = (address: string): string => new URL(address, location.href).href

/** Leaves the app for a site outside. */
export const leaveFor = (address: string): void => location.assign(address)
