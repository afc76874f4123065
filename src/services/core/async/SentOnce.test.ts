/*
 * Runs `SentOnce` through a table of cases, each a series of taps on one instance, so that what a
 * lost try leaves behind shapes the next. Scripted posts and looks replace the backend, and fake
 * timers make the waiting measurable. The messages, the numbers of posts, looks and dialogs, and
 * the seconds spent are compared together.
 */
import { expect, test, vi } from 'vitest'
import { showModal, showNotice } from '~/platform/dialog'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { SentOnce } from './SentOnce'

// The looks and seconds in the table come from the real `lookFor`; a mock in its place would make
// them meaningless.
vi.unmock('./lookFor')
vi.mock('~/platform/dialog')

const nothing = answered(undefined)
const unknown = '未收到结果，可能已经成功，请先查看再重试'

interface Case {
  /** What becomes of each post; the one that is lost breaks off after a second. */
  posts: Reply<string>[]
  /** What each look finds; the last one again and again. */
  finds?: Reply<string | undefined>[]
  /**
   * What the form holds at each tap. Once the list runs out it is undefined, which counts as
   * unchanged between two tries.
   */
  forms?: string[]
  /**
   * In the last case the second tap finds the lost try but with another form, so it answers an
   * empty message and posts nothing; the third tap sends the correction.
   */
  staysOpen?: boolean
  agrees?: boolean
}
/**
 * Totals over all taps. Where nobody finds anything, ten of the 11 looks follow the lost post, and
 * the last one opens the second tap.
 */
type Expected = { says: string[]; posted: number; looked: number; seconds: number; asked?: number; told?: number }

test.each<[string, Case, Expected]>([
  ['an answer', { posts: [answered('made')] }, { says: ['made'], posted: 1, looked: 0, seconds: 0 }],
  [
    'a refusal',
    { posts: [refused('已满'), answered('made')] },
    { says: ['已满', 'made'], posted: 2, looked: 0, seconds: 0 },
  ],
  [
    'what arrives while the backend is at work',
    { posts: [unreachable], finds: [nothing, unreachable, nothing, answered('found')] },
    { says: ['found'], posted: 1, looked: 4, seconds: 7 },
  ],
  [
    'what nobody finds, without a yes',
    { posts: [unreachable], finds: [nothing] },
    { says: [unknown, ''], posted: 1, looked: 11, seconds: 19, asked: 1 },
  ],
  [
    'what nobody finds, with a yes',
    { posts: [unreachable, answered('made')], finds: [nothing], agrees: true },
    { says: [unknown, 'made'], posted: 2, looked: 11, seconds: 19, asked: 1 },
  ],
  [
    'a look that is refused, and may not be repeated',
    { posts: [unreachable], finds: [refused('密码错误')] },
    { says: [unknown], posted: 1, looked: 1, seconds: 1 },
  ],
  [
    'a form that was corrected meanwhile',
    { posts: [unreachable], finds: [refused('失败'), answered('found')], forms: ['one', 'another'] },
    { says: [unknown, 'found'], posted: 1, looked: 2, seconds: 1, told: 1 },
  ],
  [
    'a correction on a page that can send it',
    {
      posts: [unreachable, answered('made')],
      finds: [refused('失败'), answered('found')],
      forms: ['one', 'another', 'another'],
      staysOpen: true,
    },
    { says: [unknown, '', 'made'], posted: 2, looked: 2, seconds: 1, told: 1 },
  ],
])('%s', async (_, { posts, finds = [], forms = [], agrees = false, staysOpen }, expected) => {
  vi.useFakeTimers()
  vi.mocked(showNotice).mockReset()
  // The cases share these mocks, so calls must not carry over. `agrees` is the answer to whether
  // to send again.
  vi.mocked(showModal).mockReset().mockResolvedValue(agrees)
  const count = { posted: 0, looked: 0 }
  let seconds = 0
  const once = new SentOnce()
  const says: string[] = []
  for (const _try of expected.says) {
    const tappedAt = Date.now()
    const sent = once.send(
      forms.shift(),
      async () => {
        const reply = posts[count.posted++] ?? answered('')
        // Only a lost post takes time, so an answer or a refusal adds 0 seconds.
        if (!reply.ok && reply.failure === 'unreachable') await new Promise((resolve) => setTimeout(resolve, 1000))
        return reply
      },
      async () => finds[Math.min(count.looked++, finds.length - 1)] ?? nothing,
      { staysOpen },
    )
    // The time is taken when the promise settles, because `runAllTimersAsync` may move the clock
    // further.
    void sent.then(() => {
      seconds += (Date.now() - tappedAt) / 1000
    })
    await vi.runAllTimersAsync()
    const reply = await sent
    says.push(reply.ok ? reply.value : reply.message)
  }
  const [asked, told] = [showModal, showNotice].map((dialog) => vi.mocked(dialog).mock.calls.length)
  // Cases that name no dialogs expect none: the zeros hold unless `expected` overrides them.
  expect({ says, ...count, seconds, asked, told }).toEqual({ asked: 0, told: 0, ...expected })
})
