/*
 * Checks how a suggestion is sent: with its pictures, once only, and with care after a lost
 * answer. Each test starts from the same filled-in Advice and changes the answers of its mocked
 * functions to play a failure, then counts the calls and reads the last message.
 */
import { expect, test, vi } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { QuestionAddRequest, QuestionRecord } from '~/services/methods/help'
import { Advice } from './Advice'

function suggestion(pictures: string[]) {
  const use = {
    uploadPicture: vi.fn(async (_: string, file: Blob): Promise<string | undefined> => `/${(file as File).name}`),
    addQuestion: vi.fn(async (_: QuestionAddRequest) => answered(null)),
    askedQuestions: vi.fn(async () => answered<QuestionRecord[]>([])),
    tell: vi.fn(),
  }
  const advice = new Advice('U1', use)
  advice.set('type', '吐槽')
  advice.set('text', '太慢')
  advice.setPictures(pictures.map((url) => ({ url, file: new File([], url) })))
  // Gathers the questions of all the calls so far each time it is called, so a test can ask again
  // after every try.
  const sent = () => use.addQuestion.mock.calls.flatMap(([request]) => request.QuestionReqs)
  return { advice, sent, ...use }
}

test('a picture that fails holds the suggestion back; the next try uploads only that one', async () => {
  const { advice, sent, uploadPicture, tell } = suggestion(['a', 'b'])
  advice.set('phone', '13800000001')
  // Applies to the first upload only, so picture 1 fails and picture 2 succeeds.
  uploadPicture.mockResolvedValueOnce(undefined)
  await advice.submit()
  expect([tell.mock.lastCall, sent()]).toEqual([['第1张图片上传失败，请重新提交或删除该图片'], []])
  await advice.submit()
  // Two uploads at the first try and one at the second.
  expect(uploadPicture).toHaveBeenCalledTimes(3)
  expect(sent()).toEqual([
    {
      QuestionTitle: '吐槽',
      QuestionContent: '太慢-QelImage-["/a","/b"]',
      QuestionReason: '太慢\n13800000001',
      IsPublic: false,
      QuestionLabels: [{ LabelName: '/a' }, { LabelName: '/b' }],
    },
  ])
})

test('a text alone is sent as it is, and once however often the button is tapped, until it is changed', async () => {
  const { advice, sent } = suggestion([])
  // The first two calls overlap like a double tap, and the third follows a success; together they
  // may send only once.
  await Promise.all([advice.submit(), advice.submit()])
  await advice.submit()
  expect(sent()).toMatchObject([{ QuestionContent: '太慢', QuestionReason: '太慢', QuestionLabels: [] }])
  advice.set('text', '还是太慢')
  await advice.submit()
  expect(sent()).toHaveLength(2)
})

test.each([
  ['which has arrived, is not sent again', ['05-01 09:00:00', '05-02 09:00:00'], 1],
  ['of which only an older one like it is known, is sent again after a yes', ['05-01 09:00:00'], 2],
])('a suggestion whose answer is lost, %s', async (_, times, sent) => {
  const { advice, addQuestion, askedQuestions, tell } = suggestion([])
  // The list holds one entry before the sending and all of them afterwards. With two times it
  // grows, which shows that the suggestion has arrived; with one it stays as it was, so the like
  // entry must be an older one.
  const listed = times.map((AskedByDateTime) => ({ QuestionTitle: '吐槽', QuestionContent: '太慢', AskedByDateTime }))
  askedQuestions.mockResolvedValue(answered(listed.slice(0, 1)))
  addQuestion.mockImplementationOnce(async () => {
    askedQuestions.mockResolvedValue(answered(listed))
    return unreachable as never
  })
  await advice.submit()
  // Not awaited yet, because in the second case submit stays open until the dialog is answered.
  const done = advice.submit()
  if (sent > 1)
    (await vi.waitUntil(() => document.querySelector<HTMLButtonElement>('dialog [data-autofocus]')))?.click()
  await done
  expect(addQuestion).toHaveBeenCalledTimes(sent)
  expect(tell).toHaveBeenLastCalledWith('感谢您提交的宝贵意见，我司工作人员将进行核查跟进处理！')
})

test('a telephone number that is corrected after a lost answer counts as sent only once it has arrived', async () => {
  const { advice, addQuestion, askedQuestions, tell } = suggestion([])
  // The telephone number goes into QuestionReason, not into the title or content, so this entry
  // looks the same for the first suggestion and the corrected one and cannot prove that the
  // correction has arrived.
  const arrived = { QuestionTitle: '吐槽', QuestionContent: '太慢', AskedByDateTime: '05-01 09:00:00' }
  addQuestion.mockResolvedValue(unreachable as never)
  await advice.submit()
  askedQuestions.mockResolvedValue(answered([arrived]))
  advice.set('phone', '13800000001')
  const correcting = advice.submit()
  ;(await vi.waitUntil(() => document.querySelector<HTMLButtonElement>('dialog [data-autofocus]')))?.click()
  await correcting
  await advice.submit()
  // Three tries lead to two sendings, and the last message leaves the outcome open instead of
  // thanking the user.
  expect(addQuestion).toHaveBeenCalledTimes(2)
  expect(tell).toHaveBeenLastCalledWith('未收到结果，可能已经成功，请先查看再重试')
})
