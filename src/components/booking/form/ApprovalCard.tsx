import { ApproveItem } from '~/components/approvals/ApproveItem'
import { Card } from '~/components/kit/display/Card'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { ApproveStatus } from '~/services/codes/approvals'

/** Who will approve the order; nothing where nobody has to. */
export const ApprovalCard = ({ approval }: { approval: BookingApproval | undefined }) =>
  approval?.CustomerApproveStatusID === ApproveStatus.Needed && (
    <Card title="审批流程">
      <ApproveItem Approves={approval.Approves} Roles={approval.Roles} />
    </Card>
  )
