/*
 * Draws the title bar of the approval centre with a filter button that only reports taps through
 * `onFilter`; the caller says in `isFiltered` whether a filter applies, which changes the button's
 * class and its accessible label.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './ApprovalNavbar.module.css'

export const approvalTabs = [{ title: '我的申请' }, { title: '待我审批' }, { title: '审批完成' }]

/** The title bar of the approval centre. */
export const ApprovalNavbar = ({ isFiltered, onFilter }: { isFiltered?: boolean; onFilter: () => void }) => (
  <Navbar
    rightContent={
      <button
        type="button"
        className={classes(styles.filter, isFiltered && styles.filtered)}
        aria-label={isFiltered ? '筛选（已筛选）' : undefined}
        onClick={onFilter}
      >
        <Iconfont icon="filter-list" size={16} />
        筛选
      </button>
    }
  >
    我的审批
  </Navbar>
)
