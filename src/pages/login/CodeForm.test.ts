/*
 * Follows the send button of `CodeForm` through a refused and an accepted request, with faked
 * services and a clock moved by hand.
 */
import { expect, test, vi } from 'vitest'
import { answered, refused } from '~/services/core/backend/reply'
import { CodeForm } from './CodeForm'

test('a refused request leaves the button free; after a sent code it is free a minute later', async () => {
  vi.useFakeTimers()
  const pass = { Ticket: 't', Randstr: 'r' }
  // Only the first request is refused; each later one succeeds.
  const sendCode = vi.fn().mockResolvedValueOnce(refused('过于频繁')).mockResolvedValue(answered(null))
  const form = new CodeForm({ loadCaptcha: async () => answered(async () => answered(pass)), sendCode, showToast() {} })
  const canSend = () => form.hasNumber && !form.countdown.isRunning
  // Ten digits are not yet a mobile number, so `hasNumber` stays false until the eleventh.
  form.setName('1680000000')
  expect(canSend()).toBe(false)
  form.setName('16800000001')
  await form.send()
  expect(canSend()).toBe(true)
  await form.send()
  expect(sendCode).toHaveBeenLastCalledWith('16800000001', pass)
  expect(canSend()).toBe(false)
  vi.advanceTimersByTime(59_000)
  // The countdown starts at 60, so one second is left after 59.
  expect(form.countdown.left).toBe(1)
  vi.advanceTimersByTime(1000)
  expect(canSend()).toBe(true)
})
