import { expect, test, vi } from 'vitest'
import { awaitPage } from '~/platform/navigation'
import { answered } from '~/services/core/backend/reply'
import { Submission } from './Submission'

test('what has been sent is not sent again while the next page is being fetched', async () => {
  const submission = new Submission()
  const send = vi.fn(async () => answered(null))
  await Promise.all([submission.run('', send), submission.run('', send)])
  awaitPage(true)
  await submission.run('', send)
  expect(send).toHaveBeenCalledTimes(1)
  awaitPage(false)
  await submission.run('', send)
  expect(send).toHaveBeenCalledTimes(2)
})
