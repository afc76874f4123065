import { type BackOptions, currentPage, installNavigator, type NavigateOptions, view } from './navigation'

declare global {
  interface Window {
    /** The number of the next question to the host. */
    __GLOBAL_FUNC_INDEX__: number
  }
}

// The native host listens to the web view's prompt: the command is the message, its argument the default answer.
const send = (command: string, text = ''): void => {
  window.prompt(command, text)
}
const sendJson = (command: string, value?: unknown): void => send(command, JSON.stringify(value))

/** Spaces out what opens pages: a second tap within half a second is dropped. */
export const clickDebounce = {
  lastPressTime: 1,
  get isClosed(): boolean {
    // A clock that was put back must not lock the page.
    return Math.abs(Date.now() - this.lastPressTime) <= 500
  },
  onPress(action: () => void): void {
    if (this.isClosed) return
    this.lastPressTime = Date.now()
    action()
  },
}

interface NativeCallbackOptions<T> {
  /** The coordinate system of a position, "gcj02". */
  type?: string
  success?: (answer: T) => void
  fail?: () => void
}

type HostAnswer = (text: string) => void
/** What the host may call: the version check, and one entry for each question that it was asked. */
export const callbackMethods: Record<string | number, HostAnswer> = {}
window.__GLOBAL_FUNC_INDEX__ = 0

function ask<T>(command: string, { success, fail, ...data }: NativeCallbackOptions<T> = {}): void {
  setTimeout(() => {
    const number = window.__GLOBAL_FUNC_INDEX__++
    callbackMethods[number] = (text) => {
      let answer: T
      try {
        answer = JSON.parse(text)
      } catch {
        fail?.()
        return
      }
      success?.(answer)
    }
    sendJson(command, { ...data, __GLOBAL_FUNC_INDEX__: number })
  }, 500)
}

export interface Position {
  longitude: number
  latitude: number
}

export interface OneKeyAnswer {
  /** "600000" when the login succeeded. */
  resultCode: string
  token: string
  msg?: string
}

/** Everything that only the native host can do. */
export const host = {
  getLocation: (options: NativeCallbackOptions<Position>) => ask('getLocation', options),
  oneKeyLogin: (options: NativeCallbackOptions<OneKeyAnswer>) => ask('oneKeyLogin', options),
  registerPush: (value: { personCode: string }) => sendJson('registerPush', value),
  unRegisterPush: (value?: unknown) => sendJson('unRegisterPush', value),
  refresh: (value?: unknown) => sendJson('refresh', value),
  /** Has the host fetch a newer bundle of these pages. */
  checkUpdate: (update: object) => sendJson('checkUpdate', update),
  /** Opens a page or a store outside the app; anything else is no address for it. */
  openUrl: (address: string): boolean => {
    const isAllowed = /^(https|market):/i.test(address)
    if (isAllowed) send('openUrl', address)
    return isAllowed
  },
  setUserAgreePrivacy: () => send('setUserAgreePrivacy'),
  exitApp: () => send('exitApp'),
}

/** The position, or nothing when it is not to be had. */
export const currentPosition = (): Promise<Position | undefined> =>
  new Promise((resolve) => {
    host.getLocation({ type: 'gcj02', success: resolve, fail: () => resolve(undefined) })
  })

const myAccount = '/packageAccount/pages/myAccount/index'

/** Every page opens in a native view of its own; the account page alone stays in the view that opened it. */
export function installHostNavigation(): void {
  installNavigator({
    navigateTo(options: NavigateOptions) {
      if (options.url.includes(myAccount)) return view.navigateTo(options)
      clickDebounce.onPress(() => {
        sendJson('navigateTo', options)
        options.success?.({})
      })
    },
    navigateBack(options?: BackOptions) {
      // Opened in a view of its own, as by a link, the account page has nothing under it here.
      if (currentPage().path.includes(myAccount) && view.depth() > 0) return view.navigateBack(options)
      sendJson('navigateBack', options)
      options?.success?.({})
    },
    reLaunch(options) {
      clickDebounce.onPress(() => sendJson('reLaunch', options))
    },
  })
}
