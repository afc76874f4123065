import dayjs from 'dayjs'
import type { CusApproveRouting } from '~/services/methods/orders'

/** From one time to another in words, both cut to the minute. */
export function getDateDiff(start: string, end: dayjs.ConfigType): string {
  const minutes = dayjs(end).startOf('minute').diff(dayjs(start).startOf('minute'), 'minute')
  const parts = [
    [Math.floor(minutes / 1440), '天'],
    [Math.floor(minutes / 60) % 24, '小时'],
    [minutes % 60, '分'],
  ] as const
  const text = parts.map(([count, unit]) => (count > 0 ? `${count}${unit}` : '')).join('')
  return minutes > 0 ? text : String(minutes)
}

/** How far an approver is. */
export interface ApproverState {
  state: 'waiting' | 'passed' | 'rejected' | 'decided'
  text: string
  /** When he decided. */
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
  const time = OperationDate ? dayjs(OperationDate).format('YYYY.MM.DD HH:mm') : ''
  if (StatusID !== 13) {
    const duration = time
      ? `用时：${getDateDiff(PSOCreateDate, OperationDate)}`
      : `等待：${getDateDiff(PSOCreateDate, dayjs())}`
    return { state: 'waiting', text: StatusName, time, duration }
  }
  if (!time) return { state: 'decided', text: StatusName, time, duration: '' }
  return {
    state: IsPass ? 'passed' : 'rejected',
    text: IsPass ? '审批通过' : '审批拒绝',
    time,
    duration: `用时：${getDateDiff(PSOCreateDate, OperationDate)}`,
  }
}
