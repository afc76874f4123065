/**
 * What became of a backend call. A failed call can never be taken for an empty answer: `value` exists only behind `ok`.
 * `message` is always a sentence that may be shown to the user.
 */
export type Reply<T> = Answered<T> | Failed

export interface Answered<T> {
  ok: true
  value: T
  /** The total of a paged list; 0 where the method has none. */
  rowCount: number
  message: string
}

export interface Failed {
  ok: false
  /** Refused by the backend, never answered (nobody knows whether it arrived), or the session is over. */
  failure: 'refused' | 'unreachable' | 'signed-out'
  /** The backend's `Code`; absent when it did not answer. */
  code?: number
  message: string
}

export const unreachable: Failed = { ok: false, failure: 'unreachable', message: '网络异常，请稍后重试' }

/** The same reply with another value. */
export function mapReply<T, U>(reply: Reply<T>, change: (value: T) => U): Reply<U> {
  return reply.ok ? { ...reply, value: change(reply.value) } : reply
}
