import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'

/** The link that opens the rules of a group buy. */
export const GroupRules = ({ rule }: { rule: string | undefined }) => (
  <DescribePopup
    title="拼团规则"
    content={rule}
    renderContent={
      <>
        <Iconfont icon="info" /> 拼团规则
      </>
    }
  />
)
