import { clear, createStore, del, get, set } from 'idb-keyval'
import { storage } from './storage'

const prefix = 'cacheStore/'
const database = typeof indexedDB === 'undefined' ? undefined : createStore('cache', 'cacheStore')

/**
 * Texts that would slow down every page in the key/value storage, of which each document reads the whole. A web view
 * without a database keeps them there all the same.
 */
export const largeStorage = {
  async get(key: string): Promise<string | undefined> {
    return database ? await get<string>(key, database) : storage.get<string>(prefix + key)
  },

  /** Fails when the text is not kept for good. */
  async set(key: string, text: string): Promise<void> {
    if (database) await set(key, text, database)
    else storage.set(prefix + key, text)
  },

  async remove(key: string): Promise<void> {
    if (database) await del(key, database)
    else storage.remove(prefix + key)
  },

  async clear(): Promise<void> {
    if (database) await clear(database)
    else for (const key of storage.keys()) if (key.startsWith(prefix)) storage.remove(key)
  },
}
