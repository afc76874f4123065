/*
 * Follows `Consent` through a refusal and an acceptance, with a mocked host and the real storage
 * module.
 */
import { expect, test, vi } from 'vitest'
import { Consent } from './Consent'

test('the user is asked until they have agreed once, also when the host fails to note it', () => {
  const host = { setUserAgreePrivacy: vi.fn(), exitApp: vi.fn() }
  const open = () => new Consent(host)

  open().refuse()
  expect(host.exitApp).toHaveBeenCalledOnce()

  host.setUserAgreePrivacy.mockImplementation(() => {
    throw new Error('No host')
  })
  const consent = open()
  expect(consent.isAsked).toBe(true)
  // The host throws last in `accept`, after the question is closed and the answer stored.
  expect(consent.accept).toThrow()
  expect(consent.isAsked).toBe(false)
  expect(open().isAsked).toBe(false)
})
