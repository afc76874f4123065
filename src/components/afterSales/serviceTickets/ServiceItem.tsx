/*
 * Shows one service ticket as a card with contact, status, facts and time of submission. The long
 * form adds the numbers, the description and a notice of receipt; the short form leaves these out
 * for lists.
 */
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { TicketStatus } from '~/services/codes/serviceTickets'
import { formatTime } from '~/services/core/values/dates'
import type { TrafficOrder } from '~/services/methods/afterSales'
import styles from './ServiceItem.module.css'

interface ServiceItemProps {
  item: TrafficOrder
  /** False: the short form of the list. */
  isDefault?: boolean
  onClick?: () => void
}

/**
 * A status not listed here adds no class of its own, but its name is still shown.
 */
const dots: Record<number, string | undefined> = {
  [TicketStatus.Waiting]: styles.waiting,
  [TicketStatus.Done]: styles.done,
}

/**
 * In the short form the left-out facts reach Facts as undefined, and an empty order number is
 * turned into undefined as well. `whole` is set only when there is an `onClick` to call.
 */
export const ServiceItem = ({ item, isDefault = true, onClick }: ServiceItemProps) => (
  <Card
    whole={onClick !== undefined}
    showLine={false}
    title={`联系人: ${item.ContactPerson ?? ''}`}
    rightContent={<span className={classes(styles.status, dots[item.LatestStatusID])}>{item.LatestStatusName}</span>}
    onClick={onClick}
  >
    <Facts
      facts={[
        ['类型：', item.BusinessTypeName],
        ['工单号：', isDefault ? undefined : item.TTONr],
        ['订单号：', (isDefault && item.OrderNr) || undefined],
        ['问题描述：', isDefault ? <p className={styles.remark}>{item.Remark}</p> : undefined],
        [
          '提交时间：',
          <time key="time" className={styles.time}>
            {formatTime(item.CreateDate, 'YYYY-MM-DD HH:mm:ss')}
          </time>,
        ],
      ]}
    />
    {isDefault && (
      <p className={styles.notice}>
        <strong>提交通知:</strong>
        已接到反馈，正在找技术人员处理，感谢您的反馈！
      </p>
    )}
  </Card>
)
