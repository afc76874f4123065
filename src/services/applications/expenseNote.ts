/*
 * Fetches one application from the expense backend and passes it through `withLists`, so that
 * missing lists are empty and journeys without content are dropped.
 */
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { expenseApi } from '~/services/expense/expense'
import type { RequestNote } from '~/services/methods/applications'
import { withLists } from './applications'

/** A business-trip application as the expense system has it. */
export async function readExpenseNote(id: string): Promise<Reply<RequestNote>> {
  const reply = await expenseApi.requestNote.get({ id })
  if (!reply.ok) return reply
  // A successful reply without a detail becomes a refusal.
  return reply.value?.detail ? answered(withLists(reply.value.detail)) : refused('申请单详情获取失败')
}
