/*
 * Posts a question through a stubbed fetch and decrypts the body with Node's own crypto, as an
 * independent check of the encryption.
 */
import { createDecipheriv } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { EncryptedServingClient } from './EncryptedServingClient'

test('a question to the servings endpoint is one encrypted text', async () => {
  // Sixteen characters make 16 bytes, the key length of AES-128.
  const key = Buffer.from('0123456789abcdef')
  const client = new EncryptedServingClient({
    url: '/s',
    appKey: '100001',
    appSecret: `${key}`,
    vector: new Uint8Array(16),
  })
  const decipher = createDecipheriv('aes-128-cbc', key, Buffer.alloc(16))
  const asked = vi.fn(async () => Response.json({ Code: 0 }))
  vi.stubGlobal('fetch', asked)
  expect(await client.invokeAsync('Train.Search')).toEqual({ Code: 0 })
  const [url, { body }] = asked.mock.calls[0] as unknown as [string, { body: string }]
  expect(url).toBe('/s?app_key=100001&method=Train.Search')
  // No question was passed, so the default empty object is what travels.
  expect(decipher.update(body, 'base64', 'utf8') + decipher.final('utf8')).toBe('{}')
})
