/*
 * Turns one approver's routing entry into what a timeline shows: a state, its text, the time of
 * the decision and a duration. The status is looked at first, then whether there is a time, and
 * IsPass counts last.
 */
import { LevelStatus } from '~/services/codes/approvals'
import { chinaNow, formatTime, getDateDiff } from '~/services/core/values/dates'
import type { CusApproveRouting } from '~/services/methods/orders'

/** How far an approver is. */
export interface ApproverState {
  state: 'waiting' | 'passed' | 'rejected' | 'decided'
  text: string
  /** When the approver decided. */
  time: string
  /** How long it took, or has taken so far. */
  duration: string
}

export function stateOf({
  StatusID,
  StatusName,
  IsPass,
  OperationDate,
  PSOCreateDate,
}: CusApproveRouting): ApproverState {
  const time = formatTime(OperationDate, 'YYYY.MM.DD HH:mm')
  // Without a decision the duration runs up to now, unless the entry has an operation date to end
  // at.
  if (StatusID !== LevelStatus.Decided) {
    const duration = time
      ? `用时：${getDateDiff(PSOCreateDate, OperationDate)}`
      : `等待：${getDateDiff(PSOCreateDate, chinaNow())}`
    return { state: 'waiting', text: StatusName, time, duration }
  }
  // With no time, IsPass is not consulted and the entry keeps its StatusName.
  if (!time) return { state: 'decided', text: StatusName, time, duration: '' }
  return {
    state: IsPass ? 'passed' : 'rejected',
    text: IsPass ? '审批通过' : '审批拒绝',
    time,
    duration: `用时：${getDateDiff(PSOCreateDate, OperationDate)}`,
  }
}
