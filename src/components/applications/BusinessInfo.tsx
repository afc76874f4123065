/*
 * Lays out a business-trip application as cards: owner and facts first, then journeys, approval
 * steps and whatever the caller adds as children. The journey and approval cards appear only when
 * they have something to show. Budget and spending are put into words here, and seen only by users
 * with the right for them.
 */
import type { ReactNode } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Tag, type Tone } from '~/components/kit/display/Tag'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { tripDays } from '~/services/applications/applicationRecord'
import { noteNumber } from '~/services/applications/applications'
import { ApplicationStatus } from '~/services/codes/approvals'
import { hasRight } from '~/services/core/session/permissions'
import { formatTime, monthAndDay } from '~/services/core/values/dates'
import { subtract } from '~/services/core/values/money'
import type { ApproveNoteFlow, RequestNote } from '~/services/methods/applications'
import { ApprovalProcess } from './ApprovalProcess'
import styles from './BusinessInfo.module.css'
import { ItineraryDetails } from './ItineraryDetails'

interface BusinessInfoProps {
  note: RequestNote
  /** What has been spent of the budget, where that is known. */
  expenditure?: number
  /** The steps of its approval. */
  flows?: readonly ApproveNoteFlow[]
  /** Offered where the application can still be cancelled. */
  onCancel?: () => void
  /** Further cards. */
  children?: ReactNode
}

/**
 * A status without an entry leaves the tag's tone undefined; whether there is a tag at all depends
 * on StatusName.
 */
const tones: Record<number, Tone> = {
  [ApplicationStatus.Waiting]: 'amber',
  [ApplicationStatus.Refused]: 'red',
  [ApplicationStatus.Approved]: 'green',
}

/**
 * Needs both dates: the caller checks them first and shows an empty text if either is missing.
 */
const period = (note: RequestNote) =>
  `${formatTime(note.StartDate, 'YYYY年MM月DD日')}-${monthAndDay(note.EndDate)}(共${tripDays(note)}天)`

function budget({ TotalAmount }: RequestNote, spent?: number): string {
  // A missing total counts as 0, and Number also accepts an amount that arrives as text.
  const amount = Number(TotalAmount ?? 0)
  // Only undefined means that the spending is unknown; a spending of 0 still gets the long text
  // with the full amount left.
  if (spent === undefined) return `${amount}元`
  // With 5000 and 1200 spent this reads 5000元，已使用1200元，可用3800元. Nothing stops at zero: 1000 with
  // 1200 spent leaves -200.
  return `${amount}元，已使用${spent}元，可用${subtract([amount, spent])}元`
}

/** A business-trip application as it is read: by its owner, those who travel along, and its approvers. */
export function BusinessInfo({ note, expenditure, flows = [], onCancel, children }: BusinessInfoProps) {
  // A missing journey list fails the `> 0` test just as an empty one does. The approval card needs
  // at least one step beyond 'Initiate', but then receives all steps, the initiating one included.
  // With the default empty `flows` it stays away.
  return (
    <Cards>
      <Card>
        <div className={styles.owner}>
          <Face account={note.UserCode} />
          <strong>{note.UserName}</strong>
          {note.StatusName && <Tag tone={tones[note.StatusID]}>{note.StatusName}</Tag>}
        </div>
        <div className={styles.number}>
          <span>出差申请单：{noteNumber(note)}</span>
          {onCancel && (
            <Button kind="link" onClick={onCancel}>
              取消申请单
            </Button>
          )}
        </div>
        <Facts
          facts={[
            ['出差事由:', note.BusinessPurpose],
            ['出 差 人:', note.DisplayParticipant],
            ['出差日期:', note.StartDate && note.EndDate ? period(note) : ''],
            ['成本中心:', note.CostCenterInfo],
            ['所在部门:', note.DepartmentCName],
            ['预算金额:', hasRight('BusinessTripOrder_AmountRequired') ? budget(note, expenditure) : undefined],
          ]}
        />
      </Card>
      {note.RequestNoteJourneys?.length > 0 && (
        <Card title="行程">
          <ItineraryDetails detail={note} />
        </Card>
      )}
      {flows.some(({ ApproveType }) => ApproveType !== 'Initiate') && (
        <Card title="审批记录">
          <ApprovalProcess flows={flows} />
        </Card>
      )}
      {children}
    </Cards>
  )
}

/** Stands in the place of an application that is on its way. */
export const BusinessSkeleton = () => (
  <Cards>
    <Card>
      <Skeleton rows={6} action={false} />
    </Card>
  </Cards>
)
