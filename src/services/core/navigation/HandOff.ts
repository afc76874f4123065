import { debug } from '~/platform/debug'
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
  /** The person who has left the record. */
  person: string | undefined
  value: T
  /** The record of the page that has left it. */
  under?: string
}

// Records that this view could not store: its own pages must not find an older value instead.
const unsaved = new Map<string, string>()
/** A record that the page which it was left for may have to read again. */
interface Kept extends Pick<Entry<unknown>, 'id' | 'under'> {
  /** The whole entry. */
  text: string
}

// What the page of this view was opened with.
const opened = new Map<string, Kept>()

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
    void this.#keepOwn().catch(debug)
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

  get #own(): Kept | undefined {
    const kept = opened.get(this.#kind)
    return kept?.id === currentPage().query[this.#kind] ? kept : undefined
  }

  /** The phone may load this page again while later ones lie over it, which have records of the same kind. */
  async #keepOwn(own = this.#own): Promise<void> {
    if (!own) return
    const below = await this.#below()
    const opener = below.findIndex(({ id }) => id === own.under)
    await largeStorage.set(`${this.#kind}/below`, JSON.stringify([own, ...(opener < 0 ? [] : below.slice(opener))]))
  }

  async #below(): Promise<Kept[]> {
    const kept = parseJson<Kept[]>((await largeStorage.get(`${this.#kind}/below`)) ?? '')
    return Array.isArray(kept) ? kept : []
  }

  async #store(value: T, id: string): Promise<string | undefined> {
    const own = this.#own
    const under = id === own?.id ? own.under : own?.id
    const entry: Entry<T> = { id, person: sessionState.person, value, under }
    const text = JSON.stringify(entry)
    if (id === own?.id) opened.set(this.#kind, { id, under, text })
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
    const named = currentPage().query[this.#kind]
    const isNamed = (one?: { id: string }) => named === undefined || one?.id === named
    let text: string | undefined
    let entry: Entry<T> | undefined
    try {
      text = unsaved.get(this.#kind) ?? (await largeStorage.get(this.#kind)) ?? ''
      entry = parseJson(text)
      if (!isNamed(entry)) {
        text = (await this.#below()).find(isNamed)?.text ?? ''
        entry = parseJson(text)
      }
    } catch {
      await showNotice('数据读取失败，请返回重试')
    }
    if (!text || !entry || entry.person !== sessionState.person) return undefined
    opened.set(this.#kind, { id: entry.id, under: entry.under, text })
    return entry.value
  }

  async drop(): Promise<void> {
    unsaved.delete(this.#kind)
    await Promise.all([this.#kind, `${this.#kind}/below`].map(largeStorage.remove))
  }
}
