/*
 * Pages through the applications of one applicant, with approver and status left null in the
 * query.
 */
import { PagedList } from '~/services/core/async/PagedList'
import { mapReply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'

/** The business-trip applications that somebody has made, ten at a time. */
export const tripApplications = (userCode: string) =>
  new PagedList({
    read: async (page) => {
      // `PageCount` carries the number of the page asked for, not how many there are.
      const reply = await ServingClient.execute('QelApi.Qel.BTAByApplicantByCondition', {
        ApplicantUserCode: userCode,
        ApprovingUserCode: null,
        StatusID: null,
        PageSize: 10,
        PageCount: page,
      })
      // A missing list counts as an empty page.
      return mapReply(reply, ({ ApplicantUsers }) => ApplicantUsers ?? [])
    },
    keyOf: ({ ID }) => ID,
  })
