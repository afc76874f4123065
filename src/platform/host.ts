import { type BackOptions, currentPage, installNavigator, type NavigateOptions, view } from './navigation'

// The native host listens to the web view's prompt: the command is the message, its argument the default answer.
function send(command: string, value?: unknown): void {
  window.prompt(command, value === undefined ? '' : typeof value === 'string' ? value : JSON.stringify(value))
}

/** Spaces out what opens pages: a second tap within half a second is dropped. */
export const clickDebounce = {
  lastPressTime: 1,
  onPress(action: () => void): void {
    const now = Date.now()
    if (now - this.lastPressTime <= 500) return
    this.lastPressTime = now
    action()
  },
}

export interface NativeCallbackOptions<T> {
  /** The coordinate system of a position, "gcj02". */
  type?: string
  success?: (answer: T) => void
  fail?: () => void
}

type HostAnswer = (text: string) => void
/** What the host may call: the version check, and one entry for each question that it was asked. */
export const callbackMethods: Record<string | number, HostAnswer> = {}
let nextCallback = 0

function ask<T>(command: string, { success, fail, ...data }: NativeCallbackOptions<T>): void {
  setTimeout(() => {
    const number = nextCallback++
    callbackMethods[number] = (text) => {
      try {
        if (text) success?.(JSON.parse(text) as T)
        else fail?.()
      } catch {
        fail?.()
      }
    }
    send(command, { ...data, __GLOBAL_FUNC_INDEX__: number })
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
}

/** Everything that only the native host can do. */
export const host = {
  getLocation: (options: NativeCallbackOptions<Position>) => ask('getLocation', options),
  oneKeyLogin: (options: NativeCallbackOptions<OneKeyAnswer>) => ask('oneKeyLogin', options),
  registerPush: (value: { personCode: string }) => send('registerPush', value),
  unRegisterPush: (value?: unknown) => send('unRegisterPush', value),
  refresh: (value?: unknown) => send('refresh', value),
  checkUpdate: (update: object) => send('checkUpdate', update),
  openUrl: (address: string) => send('openUrl', address),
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
        send('navigateTo', options)
        options.success?.({})
      })
    },
    navigateBack(options?: BackOptions) {
      if (currentPage().path.includes(myAccount) && view.depth() > 0) return view.navigateBack(options)
      send('navigateBack', options)
      options?.success?.({})
    },
    reLaunch(options) {
      clickDebounce.onPress(() => send('reLaunch', options))
    },
  })
}
