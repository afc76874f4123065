/*
 * Draws the course of an application as a list: one item for the applicant, then one for each role
 * with its approvers inside. Grouping comes first, because the state of a single approver is
 * judged together with the others of the same role. hasDecided comes from the store, so this view
 * and the approval button's rule agree on who is still waiting.
 */
import { Step } from '~/components/approvals/OrderApproveTimeline'
import styles from '~/components/approvals/OrderApproveTimeline.module.css'
import { formatTime, getDateDiff } from '~/services/core/values/dates'
import { groupBy } from '~/services/core/values/lists'
import type { BusinessTripApplication } from '~/services/methods/applications'
import { type Approver, hasDecided } from './TravelApplicationStore'

const timeOf = (time?: string) => formatTime(time, 'YYYY.MM.DD HH:mm')

/** How an approver has decided. In each role one who agrees does so for all who hold it. */
function stateOf(approver: Approver, role: readonly Approver[]) {
  const { StatusCName, CreateDate, OperationDate } = approver
  // This comes before the look at the role: an approver who has not decided stays waiting, even
  // when a colleague in the role has agreed.
  if (!hasDecided(approver)) return { state: 'waiting', text: StatusCName, time: '' } as const
  // If one of two has IsPass and the other has decided without it, both are shown as passed. Only
  // a role without a single IsPass shows a rejection.
  const isPassed = role.some(({ IsPass }) => IsPass)
  const time = timeOf(OperationDate)
  // The duration needs both times. If either formats to an empty text, && stops there and no
  // difference is computed.
  return {
    state: isPassed ? 'passed' : 'rejected',
    text: isPassed ? '审批已同意' : '审批已拒绝',
    time,
    duration: time && timeOf(CreateDate) && `用时：${getDateDiff(CreateDate, OperationDate)}`,
  } as const
}

/** The applicant, then the approvers role by role. */
export const ApprovalFlow = ({ detail }: { detail: BusinessTripApplication }) => (
  <ol className={styles.levels}>
    <li>
      <Step
        account={detail.ApplicantUserCode}
        name={detail.ApplicantUserName}
        time={timeOf(detail.CreateDate)}
        state="decided"
        text="发起申请"
      />
    </li>
    {groupBy(detail.AApproveUser ?? [], ({ RoleID }) => RoleID).map((role) => (
      <li key={role[0].RoleID}>
        {role.map((each) => (
          <Step key={each.UserCode} account={each.UserCode} name={each.UserName} {...stateOf(each, role)} />
        ))}
      </li>
    ))}
  </ol>
)
