import { facade } from '~/services/core/backend/facade'

/** The user's questions to the service desk, and the advisers of his company. */
export const Help = facade({
  askedQuestions: 'Article.QuestionByQueryOnISDGet',
  addQuestion: 'QelApi.Knowledge.QuestionAdd',
  advisers: 'QelApi.CRM.CommissionerListGetByCompanyCode',
})
