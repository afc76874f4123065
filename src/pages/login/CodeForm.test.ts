import { expect, test, vi } from 'vitest'
import { answered, refused } from '~/services/core/backend/reply'
import { CodeForm } from './CodeForm'

test('a refused request leaves the button free; after a sent code it counts from 59 and is free a minute later', async () => {
  vi.useFakeTimers()
  const pass = { Ticket: 't', Randstr: 'r' }
  const sendCode = vi.fn().mockResolvedValueOnce(refused('过于频繁')).mockResolvedValue(answered(null))
  const form = new CodeForm({ loadCaptcha: async () => answered(async () => answered(pass)), sendCode, showToast() {} })
  const button = () => [form.sendLabel, form.canSend]
  form.setName('1680000000')
  expect(button()).toEqual(['发送验证码', false])
  form.setName('16800000001')
  await form.send()
  expect(button()).toEqual(['发送验证码', true])
  await form.send()
  expect(sendCode).toHaveBeenLastCalledWith('16800000001', pass)
  expect(button()).toEqual(['59s 后重发', false])
  vi.advanceTimersByTime(59_000)
  expect(button()).toEqual(['1s 后重发', false])
  vi.advanceTimersByTime(1000)
  expect(button()).toEqual(['发送验证码', true])
})
