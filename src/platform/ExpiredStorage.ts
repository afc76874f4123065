import { parseJson } from './request'
import { type Sample, storage } from './storage'

const EXPIRY = '__expired_storage_ts__'

/**
 * The key/value storage with a lifetime in seconds for any key. The second in which a key expires stands under a key of
 * its own, and stays in force when the value is written anew without a lifetime.
 */
export class ExpiredStorage {
  readonly _expiration_key_prefix = EXPIRY

  /** Now, in whole seconds since 1970. */
  getTimestamp(): number {
    return Math.floor(Date.now() / 1000)
  }

  setItem(key: string, value: unknown, lifetimeSeconds = 0): void {
    storage.set(key, value)
    if (lifetimeSeconds) this.updateExpiration(key, lifetimeSeconds)
  }

  /** As `setItem`, for a cache: with the storage full nothing is kept, least of all a value without its end. */
  keepItem(key: string, value: unknown, lifetimeSeconds: number): void {
    try {
      this.setItem(key, value, lifetimeSeconds)
    } catch {
      this.removeItem(key)
    }
  }

  /** Nothing when the key is absent, expired or not like the sample; an expired one is gone afterwards. */
  getItem(key: string): unknown
  getItem<T>(key: string, sample: Sample<T>): T | undefined
  getItem(key: string, ...samples: [] | [Sample<unknown>]): unknown {
    if (!this.isExpired(key)) return storage.get(key, ...(samples as [Sample<unknown>]))
    this.removeItem(key)
    return undefined
  }

  /** Reads a value without removing it when it has expired. */
  peek(key: string): { value: unknown; timeLeft: number | undefined; isExpired: boolean } {
    return { value: storage.get(key), timeLeft: this.getTimeLeft(key), isExpired: this.isExpired(key) }
  }

  /** Seconds left, 0 or less once expired; nothing for a key that does not expire. */
  getTimeLeft(key: string): number | undefined {
    const expiry = Number(storage.get(EXPIRY + key))
    return expiry ? expiry - this.getTimestamp() : undefined
  }

  isExpired(key: string): boolean {
    return (this.getTimeLeft(key) ?? 1) <= 0
  }

  updateExpiration(key: string, lifetimeSeconds: number): void {
    storage.set(EXPIRY + key, this.getTimestamp() + lifetimeSeconds)
  }

  removeItem(key: string): void {
    storage.remove(key)
    storage.remove(EXPIRY + key)
  }

  setJson(key: string, value: unknown, lifetimeSeconds?: number): void {
    if (value === undefined) throw new Error('Cannot set undefined value as JSON!')
    this.setItem(key, JSON.stringify(value), lifetimeSeconds)
  }

  getJson(key: string): unknown {
    return parseJson(this.getItem<string>(key, '') ?? '')
  }

  /** Every key of the storage, also those written without this class. */
  keys(includeExpired = false): string[] {
    return storage.keys().filter((key) => !key.startsWith(EXPIRY) && (includeExpired || !this.isExpired(key)))
  }

  /** Removes what has expired and says what it was. */
  clearExpired(): string[] {
    const expired = storage
      .keys()
      .filter((key) => key.startsWith(EXPIRY))
      .map((key) => key.slice(EXPIRY.length))
      .filter((key) => this.isExpired(key))
    for (const key of expired) this.removeItem(key)
    return expired
  }

  /** Empties the whole storage. */
  clear(): void {
    storage.clear()
  }
}
