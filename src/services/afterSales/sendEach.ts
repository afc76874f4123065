import { holdPage } from '~/platform/layers'
import { type Answered, explained, type Failed, type Reply } from '~/services/core/backend/reply'

interface Sending<Job, T> {
  send: (job: Job) => Promise<Reply<T>>
  /** The name of the traveller whose request it is. */
  nameOf: (job: Job) => string
  /** Called for each request that has gone through, so that a second try leaves it out. */
  onDone?: (job: Job) => void
}

/**
 * Sends one request after the other; a failure does not stop the rest. Answers the last reply, or one failure that says
 * whose requests failed, and why. The page is held meanwhile: users who left would have only some of the requests sent.
 */
export async function sendEach<Job, T>(jobs: readonly [Job, ...Job[]], sending: Sending<Job, T>): Promise<Reply<T>> {
  const release = holdPage()
  try {
    return await sendInTurn(jobs, sending)
  } finally {
    release()
  }
}

async function sendInTurn<Job, T>(
  [first, ...others]: readonly [Job, ...Job[]],
  { send, nameOf, onDone }: Sending<Job, T>,
): Promise<Reply<T>> {
  const failures: { name: string; reply: Failed }[] = []
  let last: Answered<T> | undefined
  let givenUp: Failed | undefined
  for (const job of [first, ...others]) {
    const reply = await send(job)
    if (reply.ok) {
      last = reply
      onDone?.(job)
    } else if (reply.failure === 'signed-out') return reply
    else if (reply.message) failures.push({ name: nameOf(job), reply })
    else {
      // The user has given up: nothing is told of that, and nothing more is sent.
      givenUp = reply
      break
    }
  }
  const [failure] = failures
  if (!failure) return givenUp ?? (last as Answered<T>)
  const reasons = new Set(failures.map(({ name, reply }) => (name ? `${name}：${reply.message}` : reply.message)))
  // A request that was never answered decides the kind of failure: nobody knows what has become of the whole.
  const worst = failures.find(({ reply }) => reply.failure === 'unreachable') ?? failure
  return explained(worst.reply, [...reasons].join('\n'))
}

export const isSome = <T>(list: readonly T[]): list is readonly [T, ...T[]] => list.length > 0
