import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import styles from './BreachNotice.module.css'

/** What was chosen, such as "航班", breaks the travel policy; a tap tells which rules. */
export const BreachNotice = ({ chosen, content }: { chosen: string; content: string }) => (
  <DescribeModal
    title="违反政策"
    content={content}
    className={styles.notice}
    renderContent={
      <>
        {`您所选的${chosen}已违背差旅政策`}
        <Iconfont icon="info" size={16} />
      </>
    }
  />
)
