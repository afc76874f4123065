/*
 * Checks which answers of the backend `readAgreements` accepts, and what it replies to the others.
 */
import { expect, test } from 'vitest'
import { backend } from '~tests/session'
import { type Agreement, readAgreements } from './Agreements'

const policy = [{ title: '我们收集的信息', content: '姓名' }]

// In the third row the policy did arrive but the agreement is wanted, so the reply is a refusal;
// its message is left open, as `toMatchObject` compares just the listed keys.
test.each<[string, object, Agreement, object]>([
  ['in an envelope', { Code: 0, Result: { homeData: { policy } } }, 'policy', { ok: true, value: { policy } }],
  ['without a code', { homeData: { policy } }, 'policy', { ok: true, value: { policy } }],
  ['without the one that is read', { homeData: { policy } }, 'agreement', { ok: false }],
  ['not at all', { Msg: '系统维护中' }, 'policy', { ok: false, message: '系统维护中' }],
])('the texts come %s', async (_, body, wanted, reply) => {
  backend(() => ({ body }))
  expect(await readAgreements('qel5', wanted)).toMatchObject(reply)
})
