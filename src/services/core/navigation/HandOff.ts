import { showNotice } from '~/platform/dialog'
import { clickDebounce } from '~/platform/host'
import { largeStorage } from '~/platform/largeStorage'
import { currentPage, type NavigateOptions, navigateTo, type PageUrl, pageUrl, type Query } from '~/platform/navigation'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { parseJson } from '~/platform/request'
import { sessionState } from '~/services/core/session/sessionState'
import { newGuid } from '~/services/core/values/Guid'

interface Entry<T> {
  id: string
  /** Whose it is. */
  person: string | undefined
  value: T
}

// What this view could not store: its own pages must not find an older value instead.
const unsaved = new Map<string, string>()

/**
 * What one page leaves for the next, which runs in a document of its own. Writer and reader share one constant:
 * `export const bookingHandOff = new HandOff<BookingSnapshot>('Booking')`. It is gone at sign-out.
 */
export class HandOff<T> {
  readonly #kind: string

  constructor(kind: string) {
    this.#kind = kind
  }

  /** Leaves `value` and opens the page that reads it; the address names it, so that the page finds this one or none. */
  async open(
    path: PageUrl,
    value: T,
    query: Query = {},
    navigate: (options: NavigateOptions) => void = navigateTo,
  ): Promise<boolean> {
    // The second half of a double tap opens nothing, and must not replace what the first has left for its page.
    if (navigate === navigateTo && clickDebounce.isClosed) return false
    showLoading()
    const id = await this.leave(value)
    hideLoading()
    if (id) navigate({ url: pageUrl(path, { ...query, [this.#kind]: id }) })
    else showToast({ title: '数据保存失败，请重试' })
    return id !== undefined
  }

  /** Leaves a copy of `value`. Answers its id, or nothing when it is not stored: then no page that needs it may open. */
  leave(value: T): Promise<string | undefined> {
    return this.#store(value, newGuid())
  }

  /** Replaces what this page was opened with, so that a reload finds `value`. */
  async amend(value: T): Promise<void> {
    await this.#store(value, currentPage().query[this.#kind] ?? newGuid())
  }

  async #store(value: T, id: string): Promise<string | undefined> {
    const entry: Entry<T> = { id, person: sessionState.person, value }
    const text = JSON.stringify(entry)
    try {
      await largeStorage.set(this.#kind, text)
      unsaved.delete(this.#kind)
      return entry.id
    } catch {
      unsaved.set(this.#kind, text)
      return undefined
    }
  }

  /** A copy of what was left; nothing when there is none, it is somebody else's, or the address names another one. */
  async read(): Promise<T | undefined> {
    let text: string | undefined
    try {
      text = unsaved.get(this.#kind) ?? (await largeStorage.get(this.#kind))
    } catch {
      await showNotice('数据读取失败，请返回重试')
    }
    const entry = text === undefined ? undefined : parseJson<Entry<T>>(text)
    const named = currentPage().query[this.#kind]
    const isMeant = entry?.person === sessionState.person && (named === undefined || named === entry?.id)
    return isMeant ? entry?.value : undefined
  }

  async drop(): Promise<void> {
    unsaved.delete(this.#kind)
    await largeStorage.remove(this.#kind)
  }
}
