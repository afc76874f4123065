/*
 * Runs the cached name lookup against a scripted backend and counts the requests that reach it.
 */
import { expect, test } from 'vitest'
import { backend, person, signedIn } from '~tests/session'
import { IM } from './IM'

test('names of a chat are asked for once a day and user, unless the answer was a refusal', async () => {
  signedIn()
  const codes = [5, 0, 0]
  const calls = backend(() => ({ body: { Code: codes.shift(), Result: ['李雷'] } }))
  for (const ok of [false, true, true]) expect((await IM.getUserOrGroups({ IDs: [1] })).ok).toBe(ok)
  // The refusal is not kept, so only the third ask is answered from storage.
  expect(calls).toHaveLength(2)
  signedIn(person({ code: 'P2' }))
  await IM.getUserOrGroups({ IDs: [1] })
  expect(calls).toHaveLength(3)
})
