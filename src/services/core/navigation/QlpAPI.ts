import { currentPage, navigateBack, navigateTo, type PagePath, pageUrl, view } from '~/platform/navigation'
import { showToast, type ToastOptions } from '~/platform/overlay'
import { parseJson } from '~/platform/request'
import { storage } from '~/platform/storage'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { endSession } from '~/services/core/session/endSession'
import { sessionState } from '~/services/core/session/sessionState'

/** Pages that are told what to do by a small record in their address. A large one travels by `HandOff`. */
export const QlpAPI = {
  /** Opens a page for the signed-in user; without one it leads to the login page. */
  navigateTo(path: PagePath, request: object = {}): void {
    if (sessionState.isLogout) return
    if (AccountInfo.getUserInfo()) navigateTo({ url: pageUrl(path, { request: JSON.stringify(request) }) })
    else endSession(sessionState.token)
  },

  /** What the page that opened this one has told it. */
  getRouterParams: <T extends object>(): Partial<T> => parseJson<T>(currentPage().query.request ?? '') ?? {},

  /** The app that has opened a page of ours inside its own: such a page dresses up for it. */
  setSourceTypeID: (value: unknown): void => storage.keep('sourceTypeID', value),
  getSourceTypeID: (): unknown => storage.get('sourceTypeID'),
  setPlatform(platform: string | undefined): void {
    if (platform) storage.keep('platform', platform)
  },
  getPlatform: (): string | undefined => storage.get<string>('platform', ''),

  /** From the only page that another app has opened inside its own, back means to that app. */
  navigateBack(): void {
    if (QlpAPI.getSourceTypeID() && view.depth() === 0) postMessage(JSON.stringify({ event: 'goBack' }), '*')
    else navigateBack()
  },

  /** A toast that holds the page still, and what follows when it has gone. */
  showToast({ callback, duration = 2000, mask = true, title }: ToastOptions & { callback?: () => void }): void {
    showToast({ title, duration, mask })
    if (callback) setTimeout(callback, duration)
  },
}
