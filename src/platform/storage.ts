import { debug } from './debug'

const parsed = new Map<string, { text: string | null; value: unknown }>()

/**
 * The web view's key/value storage: the only memory that pages share, because each opens in a document of its own.
 * Values are kept as JSON; a value that cannot be read back counts as absent.
 */
export const storage = {
  get<T>(key: string): T | undefined {
    const text = localStorage.getItem(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  },

  /** As `get`, for what is large and read often: it is the same object until the text changes, and nobody may alter it. */
  getShared<T>(key: string): T | undefined {
    const text = localStorage.getItem(key)
    if (parsed.get(key)?.text !== text) parsed.set(key, { text, value: storage.get(key) })
    return parsed.get(key)?.value as T | undefined
  },

  /** Throws when the storage is full: a page must not go on as if the next one could read the value. */
  set(key: string, value: unknown): void {
    if (value === undefined) localStorage.removeItem(key)
    else localStorage.setItem(key, JSON.stringify(value))
  },

  /** As `set`, for a cache or a history: a full storage costs the convenience and nothing else. */
  keep(key: string, value: unknown): void {
    try {
      storage.set(key, value)
    } catch (problem) {
      debug(problem)
    }
  },

  remove(key: string): void {
    localStorage.removeItem(key)
  },

  keys(): string[] {
    return Object.keys(localStorage)
  },

  clear(): void {
    localStorage.clear()
  },
}
