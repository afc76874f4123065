import { reportProblem } from '~/platform/problems'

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
  /** The backend's clock when it answered, as an HTTP date: the phone's own may be wrong. */
  serverDate?: string
}

export interface Failed {
  ok: false
  /** Refused by the backend, never answered (nobody knows whether it arrived), or the session is over. */
  failure: 'refused' | 'unreachable' | 'signed-out'
  /** The backend's `Code`; absent when it did not answer. */
  code?: number
  message: string
  /** What a refusal has brought along, for the few methods that say something in it. */
  details?: unknown
}

export const answered = <T>(value: T): Answered<T> => ({ ok: true, value, rowCount: 0, message: '' })

/** A refusal of our own, before or after the backend was asked. */
export const refused = (message: string): Failed => ({ ok: false, failure: 'refused', message })

export const unreachable: Failed = { ok: false, failure: 'unreachable', message: '网络异常，请稍后重试' }

/** The same failure in words that fit the page; the end of a session speaks for itself. */
export const explained = (reply: Failed, message: string): Failed =>
  reply.failure === 'signed-out' ? reply : { ...reply, message }

/** Stands for the reason where the backend refuses without one. */
export const NO_REASON = '操作失败，请稍后重试'

/** A refusal for which the backend gave no reason gets this one. */
export const withFallback = <T>(reply: Reply<T>, message: string): Reply<T> =>
  !reply.ok && reply.message === NO_REASON ? explained(reply, message) : reply

/** An answer that we cannot read. As after a lost one, nobody knows what the backend has done. */
export function unreadable(problem: unknown): Failed {
  reportProblem(problem)
  return { ...unreachable, message: '数据异常，请稍后重试' }
}

/** Asks; whatever is thrown while the answer is taken in is a failure. */
export async function guarded<R>(question: () => Promise<R>): Promise<R | Failed> {
  try {
    return await question()
  } catch (problem) {
    return unreadable(problem)
  }
}

/** Takes in the rows of an answer. One that cannot be read is left out, and so is one of which `read` makes nothing. */
export function readRows<T, U>(rows: readonly T[] | null | undefined, read: (row: T) => U | undefined): U[] {
  return (rows ?? []).flatMap((row) => {
    try {
      const value = read(row)
      return value === undefined ? [] : [value]
    } catch (problem) {
      reportProblem(problem)
      return []
    }
  })
}

/** The same reply with another value; a failure when `change` throws. */
export function mapReply<T, U>(reply: Reply<T>, change: (value: T) => U): Reply<U> {
  if (!reply.ok) return reply
  try {
    return { ...reply, value: change(reply.value) }
  } catch (problem) {
    return unreadable(problem)
  }
}

type Replies<T> = { [K in keyof T]: Reply<T[K]> | Promise<Reply<T[K]>> }

/** Several questions as one: all their answers, or the first failure. */
export async function together<T extends object>(asked: Replies<T>): Promise<Reply<T>> {
  const replies = await Promise.all(
    Object.entries<Reply<unknown> | Promise<Reply<unknown>>>(asked).map(async ([name, reply]) => ({
      name,
      reply: await reply,
    })),
  )
  const values: Record<string, unknown> = {}
  for (const { name, reply } of replies) {
    if (!reply.ok) return reply
    values[name] = reply.value
  }
  return answered(values as T)
}
