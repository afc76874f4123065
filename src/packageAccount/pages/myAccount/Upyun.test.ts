/*
 * Checks the upload by form against a stubbed fetch: how three answers of the store are turned
 * into replies, and what was sent to get them.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { Upyun } from './Upyun'

test.each([
  [200, { url: '/20260506/a', 'image-width': 80 }, { ok: true, value: { url: '/20260506/a', imageWidth: 80 } }],
  [401, { message: 'signature error' }, { ok: false, message: '图片上传失败：signature error' }],
  [200, {}, { ok: false, message: '图片上传失败' }],
])('a picture goes up under a signed policy; the store answers %i with %o', async (status, answer, expected) => {
  // The 600 milliseconds make the rounding visible: the expiry counts from 10:00:01, while the
  // date text drops the fraction.
  vi.setSystemTime('2026-05-06T10:00:00.600Z')
  const fetched = vi.fn(async (_: string, __: { body: FormData }) => new Response(JSON.stringify(answer), { status }))
  vi.stubGlobal('fetch', fetched)
  const store = new Upyun('faces', async (...signed) => answered({ authorization: signed.join() }))
  expect(await store.uploadImage(new Blob(['picture']))).toMatchObject(expected)

  const form = fetched.mock.lastCall?.[1].body
  const policy = String(form?.get('policy'))
  expect(form?.get('authorization')).toBe(`faces,Wed, 06 May 2026 10:00:00 GMT,${policy}`)
  // Entries are compared as a list, so the order of the keys in the policy counts as well.
  expect(Object.entries(JSON.parse(atob(policy)))).toEqual([
    ['save-key', expect.stringMatching(/^\/20260506\/[\da-f]{32}$/)],
    ['bucket', 'faces'],
    ['expiration', Date.parse('2026-05-06T11:00:01Z') / 1000],
    ['date', 'Wed, 06 May 2026 10:00:00 GMT'],
  ])
})
