import { clear, createStore, del, get, set } from 'idb-keyval'
import { debug } from './debug'
import { storage } from './storage'

const prefix = 'cacheStore/'
const database = typeof indexedDB === 'undefined' ? undefined : createStore('cache', 'cacheStore')
/** Up to so many characters a text is short. */
const SHORT = 16_000
/** Stands in the key/value storage for a text that is nowhere: a page need not open the database to learn of it. */
const ABSENT = false

/** A text that was stored while the database was asked stays. */
function keepAbsent(key: string): void {
  if (storage.get(prefix + key) === undefined) storage.keep(prefix + key, ABSENT)
}

/**
 * Texts of any length. A short one lies in the key/value storage, where the next page finds it before its first frame;
 * opening the database takes several. A long one would slow down every page there, because each document reads the whole.
 */
export const largeStorage = {
  async get(key: string): Promise<string | undefined> {
    const short = storage.get(prefix + key)
    if (typeof short === 'string') return short
    if (short === ABSENT || !database) return undefined
    const long: unknown = await get(key, database)
    if (typeof long === 'string') return long
    keepAbsent(key)
    return undefined
  },

  /** Fails when the text is not kept for good. */
  async set(key: string, text: string): Promise<void> {
    if (!database) return storage.set(prefix + key, text)
    storage.remove(prefix + key)
    if (text.length <= SHORT) storage.keep(prefix + key, text)
    // The text is long, or the storage is full.
    if (storage.get(prefix + key) !== undefined) return void del(key, database).catch(debug)
    await set(key, text, database)
    // A page that looked for it meanwhile has found nothing.
    storage.remove(prefix + key)
  },

  async remove(key: string): Promise<void> {
    storage.remove(prefix + key)
    if (!database) return
    await del(key, database)
    keepAbsent(key)
  },

  async clear(): Promise<void> {
    for (const key of storage.keys()) if (key.startsWith(prefix)) storage.remove(key)
    if (database) await clear(database)
  },
}
