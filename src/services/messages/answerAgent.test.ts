import { expect, test, vi } from 'vitest'
import { answerAgent } from './answerAgent'

const origin = 'https://assistant.example'
const opens = (url: unknown) => ({ data: { event: 'navigateTo', data: { url } } })
const locate = { data: { event: 'getLocation' } }

// A login address passes with loginName as its sole parameter. The row with a second one is
// refused for its &, so the spelling of what follows does not matter.
test.each<[string, object, unknown[]]>([
  ['a page of ours', opens('/pages/flights/index/index?from=SZX'), [{ url: '/pages/flights/index/index?from=SZX' }]],
  ['a web address', opens('https://other.example/pages/flights/index/index'), []],
  ['a sign-in by token', opens('/packageAccount/pages/transition/index?token=x'), []],
  ['the login with a name', opens('/pages/login/index?loginName=A1'), [{ url: '/pages/login/index?loginName=A1' }]],
  ['a sign-in behind a name', opens('/pages/login/index?loginName=A1&%74oken=x'), []],
  ['no text as an address', opens(7), []],
  ['nothing', { data: null }, []],
  ['the way back', { data: { event: 'navigateBack' } }, ['back']],
  ['the way back, after its frame was led elsewhere', { data: { event: 'navigateBack' }, origin: 'https://x.cn' }, []],
  ['a position that is not to be had', locate, ['{"event":"getLocation","code":-1}', origin]],
  ['a position that it may not know', { ...locate, mayLocate: false }, []],
])('the assistant asks for %s', async (_, sent, expected) => {
  const done: unknown[] = []
  // Arguments are recorded flat: a posted answer leaves two entries, its text and the origin it
  // was addressed to.
  const note = (...values: unknown[]) => void done.push(...values)
  const frame = { postMessage: note } as unknown as Window
  // The same frame object is both sender and agent window, so the source matches in each row and a
  // row can fail on origin alone. The mere presence of mayLocate in a row withdraws the
  // permission, whatever its value.
  await answerAgent(
    { source: frame, origin, data: null, ...sent },
    { window: frame, origin, mayLocate: !('mayLocate' in sent) },
    { navigateBack: () => note('back'), navigateTo: note, currentPosition: vi.fn(async () => undefined) },
  )
  expect(done).toEqual(expected)
})
