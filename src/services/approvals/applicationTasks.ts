import { CostInfo } from '~/services/company/company'
import { PagedList } from '~/services/core/async/PagedList'
import type { Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import type { PendingApproveItem } from '~/services/methods/applications'

/** The `ID` of the application that a task is about. The task has an `ID` of its own. */
export const applicationOf = ({ DocID, ID }: Pick<PendingApproveItem, 'DocID' | 'ID'>): number => DocID || ID

type TaskStatusID = PendingApproveItem['StatusID']

/**
 * The business-trip applications that wait for the signed-in user's decision, or that they have decided on: the latest
 * 200.
 */
export async function readApplicationTasks(StatusID: TaskStatusID): Promise<Reply<PendingApproveItem[]>> {
  const reply = await CostInfo.getApproveRoutingPlanQueryPending({
    PageCount: 1,
    PageSize: 200,
    UserCode: sessionState.account ?? '',
    StatusID,
    BusinessDocTypeIDs: [7],
  })
  if (!reply.ok) return reply
  const value = reply.value.PendingApproveList ?? []
  return { ...reply, value, rowCount: value.length }
}

export const applicationTasks = (StatusID: TaskStatusID) =>
  new PagedList<PendingApproveItem>({ read: () => readApplicationTasks(StatusID), keyOf: ({ ID }) => ID })
