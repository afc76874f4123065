import { CostInfo } from '~/services/company/company'
import { PagedList } from '~/services/core/async/PagedList'
import { sessionState } from '~/services/core/session/sessionState'
import type { PendingApproveItem } from '~/services/methods/applications'

/** The business-trip applications that wait for the signed-in user (4), or that he has decided on (5): the latest 200. */
export const applicationTasks = (StatusID: PendingApproveItem['StatusID']) =>
  new PagedList<PendingApproveItem>({
    read: async () => {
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
    },
    keyOf: ({ ID }) => ID,
  })
