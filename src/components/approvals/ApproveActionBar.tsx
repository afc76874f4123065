import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CostInfo } from '~/services/company/company'
import { sessionState } from '~/services/core/session/sessionState'
import styles from './ApproveActionBar.module.css'
import { DecisionButtons, type DecisionButtonsProps } from './DecisionButtons'

interface ApproveActionBarProps extends Pick<DecisionButtonsProps, 'showReject' | 'adoptText' | 'isFlex' | 'onSubmit'> {
  /** The application's own `ID`: a task has it in `DocID`. */
  detail: { ID?: number | string; UserName?: string; OperationStaffName?: string }
}

/** Lets an approver decide on a business-trip application. */
export const ApproveActionBar = ({ detail, ...buttons }: ApproveActionBarProps) => (
  <DecisionButtons
    {...buttons}
    subject={`${detail.UserName || detail.OperationStaffName || ''}提交的出差申请单`}
    write={(Result, Remark) =>
      CostInfo.approveNote({
        DocTypeID: 2,
        DocID: detail.ID ?? '',
        UserCode: sessionState.account ?? '',
        Result,
        Remark,
      })
    }
  />
)

/** The same at the lower edge of a screen. */
export const ApproveToolbar = (props: Pick<ApproveActionBarProps, 'detail' | 'onSubmit'>) => (
  <BottomBar>
    <div className={styles.shared}>
      <ApproveActionBar {...props} isFlex />
    </div>
  </BottomBar>
)
