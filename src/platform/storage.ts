import { debug } from './debug'
import { dropNullEntries, parseJson } from './request'

/**
 * What a stored value must have to be of use, each part with an example of its kind: `{ cityCode: '', legs: [{ day: '' }] }`.
 * All other parts may be missing.
 */
export type Sample<T> = T extends readonly (infer Entry)[]
  ? [Sample<Entry>]
  : T extends object
    ? { [K in keyof T]?: Sample<NonNullable<T[K]>> }
    : T

function isLike(sample: unknown, value: unknown): boolean {
  if (Array.isArray(sample)) return Array.isArray(value) && value.every((entry) => isLike(sample[0], entry))
  if (typeof sample !== 'object' || sample === null) return typeof value === typeof sample
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return false
  return Object.entries(sample).every(([name, part]) => isLike(part, (value as Record<string, unknown>)[name]))
}

function read(key: string): unknown {
  const text = localStorage.getItem(key)
  return text === null ? undefined : dropNullEntries(parseJson(text))
}

/** With a sample the value is of its kind, or counts as absent. */
function get(key: string): unknown
function get<T>(key: string, sample: Sample<T>): T | undefined
function get(key: string, ...samples: unknown[]): unknown {
  const value = read(key)
  return samples.every((sample) => isLike(sample, value)) ? value : undefined
}

const parsed = new Map<string, { text: string | null; value: unknown }>()

/**
 * The web view's key/value storage: the only memory that pages share, because each opens in a document of its own. It
 * outlives every update of the pages, so that another version may have written a value in another shape: whoever reads
 * one names a sample, and what does not match it counts as absent.
 */
export const storage = {
  get,

  /** The entries of a list that match the sample; none when there is no list. */
  getList<Entry>(key: string, sample: Sample<Entry>): Entry[] {
    const value = read(key)
    return Array.isArray(value) ? value.filter((entry) => isLike(sample, entry)) : []
  },

  /** As `get`, for what is large and read often: it is the same object until the text changes, and nobody may alter it. */
  getShared<T>(key: string, sample: Sample<T>): T | undefined {
    const text = localStorage.getItem(key)
    if (parsed.get(key)?.text !== text) parsed.set(key, { text, value: get<T>(key, sample) })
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
