/*
 * Covers when `Submission` lets a run through: not beside another one, not after a success while a
 * page is awaited, but again after a failure.
 */
import { expect, test, vi } from 'vitest'
import { awaitPage } from '~/platform/navigation'
import { onProblem } from '~/platform/problems'
import { answered } from '~/services/core/backend/reply'
import { Submission } from './Submission'

test('what has been sent is not sent again while the next page is being fetched', async () => {
  const submission = new Submission()
  const send = vi.fn(async () => answered(null))
  // The second call meets `isRunning`, set before the first `await`, and returns undefined without
  // sending.
  await Promise.all([submission.run('', send), submission.run('', send)])
  awaitPage(true)
  await submission.run('', send)
  expect(send).toHaveBeenCalledTimes(1)
  awaitPage(false)
  await submission.run('', send)
  expect(send).toHaveBeenCalledTimes(2)
})

test('what throws has failed: the developers learn why, and another try may follow', async () => {
  const problem = new Error('No key')
  const report = vi.fn()
  onProblem(report)
  const submission = new Submission()
  // The rejection does not reach the caller, and `isRunning` is reset, or the next run would be
  // turned away.
  expect(await submission.run('', () => Promise.reject(problem))).toBeUndefined()
  expect(report).toHaveBeenCalledWith(problem)
  expect(await submission.run('', async () => answered(1))).toMatchObject({ value: 1 })
})
