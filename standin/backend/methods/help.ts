/*
 * Answers the service desk's questions, a picture upload and the list of advisers. Questions live
 * in world.questions: QuestionAdd appends them and QuestionByQueryOnISDGet reads the caller's own
 * back. No answer is ever stored; whether a question counts as answered is worked out from its age
 * at each reading. The methods registered with answer compare user codes with the caller where the
 * request names a user.
 */
import { chinaTime, MINUTE } from '../values/clock'
import { page } from '../values/lists'
import { answer, answerAnybody } from './answer'

/** The service desk answers every question after ten minutes. */
answer('Article.QuestionByQueryOnISDGet', ({ OperateUser, PageSize, PageIndex }, { world, caller, ok, refuse }) => {
  if (OperateUser !== caller.userCode) return refuse('无权查看该账号')
  // Questions are appended as they are asked, so reversing puts the newest on the first page.
  const own = world.questions.filter(({ owner }) => owner === caller.userCode).toReversed()
  return ok({
    Questions: page(own, PageSize, PageIndex).map(({ title, text, asked }) => {
      const isAnswered = world.now - asked >= 10 * MINUTE
      return {
        QuestionTitle: title,
        AskedByDateTime: chinaTime(asked),
        QuestionContent: text,
        AnswerCount: isAnswered ? 1 : 0,
        AnswerContent: isAnswered ? '<p><b>感谢您的反馈，</b>我们已转给相关同事跟进。</p>' : null,
      }
    }),
  })
})

answerAnybody('Base.UserFaceUpload', ({ Account, FaceImageBytes }, { world, ok, refuse }) => {
  if (!world.persons.has(Account)) return refuse('账号不存在')
  const bytes = Buffer.from(FaceImageBytes, 'base64')
  // The first two bytes decide the type, whatever the client calls the file. Fewer than two bytes
  // match neither key and are refused.
  const type = { '8950': 'image/png', ffd8: 'image/jpeg' }[bytes.toString('hex', 0, 2)]
  if (!type) return refuse('图片格式不正确')
  const Path = `/questions/${world.next('picture')}`
  world.pictures.set(Path, { type, bytes })
  return ok({ Path })
})

answer('QelApi.Knowledge.QuestionAdd', ({ QuestionReqs, OperateClient }, { world, caller, ok, refuse }) => {
  if (OperateClient.UserCode !== caller.userCode) return refuse('无权以其他账号操作')
  // All questions of one request get the same time, so they turn answered together.
  for (const { QuestionTitle, QuestionContent } of QuestionReqs)
    world.questions.push({ owner: caller.userCode, title: QuestionTitle, text: QuestionContent, asked: world.now })
  return ok(null)
})

answer('QelApi.CRM.CommissionerListGetByCompanyCode', ({ RowCount }, { world, ok }) =>
  ok({
    Commissioners: world.advisers.slice(0, RowCount).map(({ userCode, name, score, comments, phone }) => ({
      FullName: name,
      UserLogo: `/${userCode}.png`,
      UserAVGScore: score,
      UserCommentCount: comments,
      Phone: phone,
    })),
  }),
)
