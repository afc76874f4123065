import { useEffect, useState } from 'react'
import { Face } from '~/components/display/Face'
import { type ApprovalLevel, approvalLevels } from '~/services/approvalLevels'
import type { ApproveRole, CompanyApproveContent } from '~/services/methods/policy'
import styles from './ApproveItem.module.css'

interface ApproveItemProps {
  /** The company's approvals, which name their approvers; they come before the roles. */
  Approves?: readonly CompanyApproveContent[]
  /** The levels of the rule that applies. */
  Roles?: readonly ApproveRole[]
}

const SHOWN = 4

/** Who will decide, level after level, on something that is not sent yet. */
export function ApproveItem({ Approves, Roles }: ApproveItemProps) {
  const [levels, setLevels] = useState<readonly ApprovalLevel[]>([])
  useEffect(() => {
    let isCurrent = true
    void approvalLevels(Approves ?? [], Roles ?? []).then((reply) => isCurrent && reply.ok && setLevels(reply.value))
    return () => {
      isCurrent = false
    }
  }, [Approves, Roles])
  return (
    <ol>
      {levels.map(({ users }, index) => (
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
}
