import { clear, createStore, del, get, set } from 'idb-keyval'
import { debug } from './debug'
import { storage } from './storage'

const prefix = 'cacheStore/'
const database = typeof indexedDB === 'undefined' ? undefined : createStore('cache', 'cacheStore')
/** Up to so many characters a text is short. */
const SHORT = 16_000

/**
 * Texts of any length. A short one lies in the key/value storage, where the next page finds it before its first frame;
 * opening the database takes several. A long one would slow down every page there, because each document reads the whole.
 */
export const largeStorage = {
  async get(key: string): Promise<string | undefined> {
    const text: unknown = storage.get<string>(prefix + key, '') ?? (database && (await get(key, database)))
    return typeof text === 'string' ? text : undefined
  },

  /** Fails when the text is not kept for good. */
  async set(key: string, text: string): Promise<void> {
    if (!database) return storage.set(prefix + key, text)
    storage.remove(prefix + key)
    if (text.length <= SHORT) storage.keep(prefix + key, text)
    // Long, or the storage is full.
    if (storage.get(prefix + key) === undefined) await set(key, text, database)
    else del(key, database).catch(debug)
  },

  async remove(key: string): Promise<void> {
    storage.remove(prefix + key)
    if (database) await del(key, database)
  },

  async clear(): Promise<void> {
    for (const key of storage.keys()) if (key.startsWith(prefix)) storage.remove(key)
    if (database) await clear(database)
  },
}
