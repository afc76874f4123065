import { facade } from '~/services/core/backend/facade'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { QuestionRecord } from '~/services/methods/help'

/** The user's questions to the service desk, and the advisers of their company. */
export const Help = facade({
  askedQuestions: 'Article.QuestionByQueryOnISDGet',
  addQuestion: 'QelApi.Knowledge.QuestionAdd',
  advisers: 'QelApi.CRM.CommissionerListGetByCompanyCode',
})

/** What the user has asked or suggested: one page of a hundred, there is no second. */
export async function askedQuestions(OperateUser: string): Promise<Reply<QuestionRecord[]>> {
  const asked = { OrderValue: 2, PageIndex: 1, PageSize: 100, Effectiveness: true, OperateUser } as const
  return mapReply(await Help.askedQuestions(asked), ({ Questions }) => Questions ?? [])
}
