import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { decideNote } from '~/services/approvals/decisions'
import styles from './ApproveActionBar.module.css'
import { DecisionButtons, type DecisionButtonsProps } from './DecisionButtons'

interface ApproveActionBarProps
  extends Pick<DecisionButtonsProps, 'showReject' | 'adoptText' | 'isFlex' | 'onSubmit' | 'onFail'> {
  /** The application's own `ID`: a task has it in `DocID`. */
  detail: { ID?: number | string; UserName?: string; OperationStaffName?: string }
}

/** Lets an approver decide on a business-trip application. */
export const ApproveActionBar = ({ detail, ...buttons }: ApproveActionBarProps) => (
  <DecisionButtons
    {...buttons}
    subject={`${detail.UserName || detail.OperationStaffName || ''}提交的出差申请单`}
    write={(Result, Remark) => decideNote({ DocID: detail.ID ?? '', Result, Remark })}
  />
)

/** The same buttons at the lower edge of a screen. */
export const ApproveToolbar = (props: Pick<ApproveActionBarProps, 'detail' | 'onSubmit' | 'onFail'>) => (
  <BottomBar>
    <div className={styles.shared}>
      <ApproveActionBar {...props} isFlex />
    </div>
  </BottomBar>
)
