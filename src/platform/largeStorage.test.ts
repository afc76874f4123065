/*
 * Checks where `largeStorage` puts its texts, with a map in place of the database and the
 * key/value storage in front of it. Texts move between the two by length, and a marker in front
 * spares a second look for what is absent. Both stores are shared by the tests, so each uses keys
 * of its own.
 */
import { expect, test, vi } from 'vitest'
import { storage } from './storage'

const database = vi.hoisted(() => new Map<string, string>())
vi.mock('idb-keyval', () => ({
  createStore: () => database,
  get: async (key: string) => database.get(key),
  set: async (key: string, text: string) => void database.set(key, text),
  del: async (key: string) => void database.delete(key),
  clear: async () => database.clear(),
}))
// The module looks for `indexedDB` once, while it loads, so the stub must stand before the dynamic
// import.
vi.stubGlobal('indexedDB', {})
const { largeStorage } = await import('./largeStorage')

test('the newest text is found, whether it is short or long and whether the storage is full', async () => {
  for (const text of ['short', 'long'.repeat(10_000), 'short again']) {
    await largeStorage.set('key', text)
    // The sum is 1 because each `set` clears the other place: 40 000 characters exceed the limit
    // of 16 000 and go to the database.
    expect([await largeStorage.get('key'), database.size + localStorage.length]).toEqual([text, 1])
  }
  vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError')
  })
  await largeStorage.set('key', 'in the database')
  expect(await largeStorage.get('key')).toBe('in the database')
  // A value that is no string counts as absent.
  database.set('another version', { of: 'the pages' } as unknown as string)
  expect(await largeStorage.get('another version')).toBeUndefined()
  await largeStorage.clear()
  expect(await largeStorage.get('key')).toBeUndefined()
})

test('what is nowhere is looked for once', async () => {
  expect(await largeStorage.get('never left')).toBeUndefined()
  await largeStorage.set('used up', 'long'.repeat(10_000))
  await largeStorage.remove('used up')
  const look = vi.spyOn(database, 'get')
  expect([await largeStorage.get('never left'), await largeStorage.get('used up')]).toEqual([undefined, undefined])
  expect(look).not.toHaveBeenCalled()
  // Storing again must also lift the marker that `remove` has left, or the text would stay hidden.
  await largeStorage.set('used up', 'long'.repeat(10_000))
  expect(await largeStorage.get('used up')).toHaveLength(40_000)
})

test.each(['get', 'remove'] as const)('a text that is stored during "%s" stays', async (method) => {
  // Not awaited yet: the call is waiting for the database when the new text arrives, and must not
  // mark the key absent over it.
  const late = largeStorage[method](`late ${method}`)
  await Promise.all([late, largeStorage.set(`late ${method}`, 'new')])
  expect(await largeStorage.get(`late ${method}`)).toBe('new')
})
