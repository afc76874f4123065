/*
 * Previews the approval chain of something that is not submitted yet. An effect asks for the
 * levels whenever either input changes, one `AskedRows` store per mounted component holds the
 * answer, and the observer redraws from it: a failure with a retry, a notice when no level has an
 * approver, or the numbered list.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { type ApprovalLevel, approvalLevels } from '~/services/approvals/approvalLevels'
import { AskedRows } from '~/services/core/async/AskedRows'
import type { ApproveRole, CompanyApproveContent } from '~/services/methods/policy'
import styles from './ApproveItem.module.css'

interface ApproveItemProps {
  /** The company's approvals, which name their approvers; they come before the roles. */
  Approves?: readonly CompanyApproveContent[]
  /** The levels of the rule that applies. */
  Roles?: readonly ApproveRole[]
}

/**
 * The most faces drawn per level: of 6 approvers four are shown, then "+2".
 */
const SHOWN = 4

/** Who will decide, level after level, on something that is not sent yet. */
export const ApproveItem = observer(function ApproveItem({ Approves, Roles }: ApproveItemProps) {
  const [levels] = useState(() => new AskedRows<ApprovalLevel>())
  // The defaults stand inside the effect, so a missing list is no new array at each render and
  // does not ask again. `void` keeps the effect from returning a value, which React would take for
  // a cleanup.
  useEffect(() => void levels.ask(() => approvalLevels(Approves ?? [], Roles ?? [])), [levels, Approves, Roles])
  if (levels.state === 'failed')
    return (
      <p className={styles.failed}>
        审批人加载失败
        <Button kind="link" onClick={levels.retry}>
          重试
        </Button>
      </p>
    )
  // `every` is also true of no levels at all, so an empty answer ends here too. Without the check
  // for "ready", the notice could show before any answer has come.
  if (levels.state === 'ready' && levels.rows.every(({ users }) => users.length === 0))
    return <p className={styles.failed}>没有找到审批人，请联系贵公司的差旅管理员</p>
  return (
    <ol>
      {levels.rows.map(({ users }, index) => (
        <li key={index} className={styles.level}>
          <p className={styles.title}>
            <span>{index + 1}级审批</span>
            <span className={styles.count}>{users.length}个审批人</span>
          </p>
          {users.length > 0 && (
            <ul className={styles.people}>
              {users.slice(0, SHOWN).map(({ UserCode, Name }) => (
                <li key={UserCode}>
                  <Face account={UserCode} />
                  <span className={styles.name}>{Name}</span>
                </li>
              ))}
              {users.length > SHOWN && (
                <li>
                  <span className={styles.more}>+{users.length - SHOWN}</span>
                </li>
              )}
            </ul>
          )}
        </li>
      ))}
    </ol>
  )
})
