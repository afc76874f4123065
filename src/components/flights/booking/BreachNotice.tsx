import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import styles from './BreachNotice.module.css'

/** The chosen fares break the travel policy; a tap tells which rules. */
export const BreachNotice = ({ content }: { content: string }) => (
  <DescribeModal
    title="违反政策"
    content={content}
    className={styles.notice}
    renderContent={
      <>
        您所选的航班已违背差旅政策
        <Iconfont icon="info" size={16} />
      </>
    }
  />
)
