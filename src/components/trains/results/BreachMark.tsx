import { Tag } from '~/components/kit/display/Tag'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import type { TrainPolicyVerdict } from '~/services/trains/trainBooking'

/** Marks a seat class that breaks the policy; a tap tells the rule. */
export const BreachMark = ({ verdict }: { verdict: TrainPolicyVerdict }) =>
  verdict.contentStatus ? (
    <DescribeModal
      title="违反差旅政策"
      content={verdict.contentPolicy}
      renderContent={<Tag tone="amber">[违反差旅政策]</Tag>}
    />
  ) : null
