/*
 * Draws one card from two shapes of data, an application or an approver's task about one. It first
 * settles which it has, because the two keep the application's ID, its number and the status name
 * in different places. A tap on the card opens the detail page. An item that waits for a decision
 * gets the approver's buttons, and a bookable one gets a booking bar, whose tabs lead either to
 * the detail page or straight into booking.
 */
import { useState } from 'react'
import { Bookbar, type BookbarTab } from '~/components/applications/Bookbar'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Tag, type Tone } from '~/components/kit/display/Tag'
import { navigateTo, pageUrl, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { isBookable, noteNumber, readApplication } from '~/services/applications/applications'
import { bookingTripByDefault } from '~/services/applications/bookingTripByDefault'
import { applicationOf } from '~/services/approvals/applicationTasks'
import { ApplicationStatus, TaskStatus } from '~/services/codes/approvals'
import { Submission } from '~/services/core/async/Submission'
import { hasRight } from '~/services/core/session/permissions'
import { toDay } from '~/services/core/values/dates'
import type { PendingApproveItem, RequestNoteSummary } from '~/services/methods/applications'
import { ApproveActionBar } from './ApproveActionBar'
import styles from './RequestNotes.module.css'

export interface BusinessTripProps {
  /** An application, or an approver's task about one. */
  item: RequestNoteSummary | PendingApproveItem
  /** A decision has failed: the application has to be read again. */
  onOutdated?: () => void
}

/**
 * Both numberings share this one table, so a number can have only one tone. A status that is not
 * listed leaves the tag without a tone.
 */
const tones: Record<number, Tone> = {
  [ApplicationStatus.Waiting]: 'amber',
  [ApplicationStatus.Refused]: 'red',
  [ApplicationStatus.Approved]: 'green',
  // The status of an approver's task is numbered otherwise than that of an application.
  [TaskStatus.Waiting]: 'amber',
}

/** A business-trip application in a list: decided on by its approver, booked from by those who travel. */
export function BusinessTrip({ item, onOutdated }: BusinessTripProps) {
  // Either field marks a task, and `in` asks only whether the key is there, not whether it has a
  // value. TypeScript narrows `item` through this constant.
  const isTask = 'DocID' in item || 'BusinessNoteNr' in item
  // Everything below that opens, reads or decides uses this ID, never a task's own.
  const ID = isTask ? applicationOf(item) : item.ID
  const [loading] = useState(() => new Submission())
  const open = (type?: string) =>
    navigateTo({ url: pageUrl('/packageA/pages/business/detail/detail', { id: ID, type }) })

  async function book({ type }: BookbarTab): Promise<void> {
    // These cases leave the choice to the detail page, which gets the tab's type in its address.
    // Otherwise the application is read first, because booking starts from the full note and not
    // from the list's summary.
    if (type === 'Order' || hasRight('BusinessTripOrder_PersonAndTripRedirect')) return open(type)
    const reply = await loading.run('加载中...', () => readApplication({ ID }))
    // Without a reply nothing is booked, and the card stays as it is.
    if (reply) await bookingTripByDefault(reply.value.RequestNote, { type })
  }

  const status = isTask ? item.DocStatusName : item.StatusName
  return (
    <Card
      whole
      title="出差申请单"
      // An approver can decide right in the list, so the card says whose it is.
      text={isTask && (item.ResponsibleStaffName || item.UserName)}
      rightContent={status && <Tag tone={tones[item.StatusID]}>{status}</Tag>}
      onClick={() => open()}
    >
      <Facts
        facts={[
          ['申请单：', isTask ? item.BusinessNoteNr : noteNumber(item)],
          ['出差原因：', item.BusinessPurpose],
          ['出差时间：', `${toDay(item.StartDate)}至${toDay(item.EndDate)}`],
        ]}
      />
      {item.StatusID === TaskStatus.Waiting && (
        <div className={styles.decision}>
          <ApproveActionBar
            detail={{ ...item, ID }}
            onSubmit={(result) => {
              showToast({ title: `出差申请审批${result === 'Agree' ? '通过' : '驳回'}` })
              redirectTo({ url: '/packageAccount/pages/approvalOrder2/approvalOrder2' })
            }}
            onFail={onOutdated}
          />
        </div>
      )}
      {isBookable(item) && (
        <div className={styles.booking}>
          <Bookbar onChange={(tab) => void book(tab)} />
        </div>
      )}
    </Card>
  )
}
