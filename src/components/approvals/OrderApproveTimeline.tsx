/*
 * Draws an approval as one ordered list: the booker's request comes first as a fixed step, then
 * each level with its approvers. `stateOf` turns an approver's record into what `Step` shows, and
 * the resulting state picks both the badge on the face and the style of the text. The phone button
 * is handed to a step as its child, so `Step` itself knows nothing of calls or of who is looking.
 */
import type { ReactNode } from 'react'
import { BadgedFace, type FaceBadge } from '~/components/company/Face'
import { IconButton } from '~/components/kit/icons/IconButton'
import { showModal } from '~/platform/dialog'
import { makePhoneCall } from '~/platform/phoneCall'
import { LevelStatus } from '~/services/codes/approvals'
import { sessionState } from '~/services/core/session/sessionState'
import { formatTime } from '~/services/core/values/dates'
import type { CusApproveRouting } from '~/services/methods/orders'
import styles from './OrderApproveTimeline.module.css'
import { type ApproverState, stateOf } from './orderTimeline'

interface OrderApproveTimelineProps {
  /** Level after level, each with its approvers. */
  CusApproveRoutings: readonly (readonly CusApproveRouting[])[]
  /** When the order was made. */
  CreateTime?: string
  /** Who made it. */
  BookingUser: { BookerID: string; BookerName: string }
}

/**
 * The `Record` type demands an entry for each state, so a new one has to be given its badge here,
 * or an explicit `undefined` for none. "passed" and "decided" look alike on the face, but each
 * still has its own class for the text.
 */
const badges: Record<ApproverState['state'], FaceBadge | undefined> = {
  waiting: undefined,
  passed: { icon: 'done', color: 'var(--green)' },
  decided: { icon: 'done', color: 'var(--green)' },
  rejected: { icon: 'clear', color: 'var(--coral-strong)' },
}

async function call(phone: string): Promise<void> {
  // Dials only after the question is confirmed; any falsy answer ends the matter.
  if (await showModal({ title: '提示', content: `是否拨打电话：${phone}？` })) makePhoneCall(phone)
}

/**
 * `state` doubles as a class name in the stylesheet, so renaming one means renaming the other.
 */
interface StepProps {
  account: string
  name: string
  time: string
  state: ApproverState['state']
  text: string
  duration?: string
  children?: ReactNode
}

/** Somebody in an approval, and what they have done. */
export const Step = ({ account, name, time, state, text, duration, children }: StepProps) => (
  <div className={styles.step}>
    <BadgedFace account={account} badge={badges[state]} />
    <div className={styles.texts}>
      <p className={styles.head}>
        <strong>{name}</strong>
        <time>{time}</time>
      </p>
      <p className={styles.head}>
        <span className={styles[state]}>{text}</span>
        <span>{duration}</span>
      </p>
    </div>
    {children}
  </div>
)

/**
 * The approval of an order: who asked for it, and what each approver has said. The booker can call an approver who has
 * not decided yet.
 */
export function OrderApproveTimeline({ CusApproveRoutings, CreateTime, BookingUser }: OrderApproveTimelineProps) {
  const { BookerID, BookerName } = BookingUser
  // Decides whether phone buttons are offered at all; other viewers see the same steps without
  // them.
  const isBooker = BookerID === sessionState.account
  return (
    <ol className={styles.levels}>
      <li>
        <Step
          account={BookerID}
          name={BookerName}
          time={formatTime(CreateTime, 'YYYY.MM.DD HH:mm')}
          state="decided"
          text="发起审批"
        />
      </li>
      {CusApproveRoutings.map((level, index) => (
        <li key={index}>
          <h3 className={styles.title}>{index + 1}级审批</h3>
          {level.map((approver) => {
            const { ApproveUserCode, ApproveUserName, ApproveUserPhone, StatusID } = approver
            // The name stands in as key where the code is empty, so it has to differ from the
            // other keys of its level. The phone button needs a booker looking on, an awaited
            // approver and a number that is not empty.
            return (
              <Step
                key={ApproveUserCode || ApproveUserName}
                account={ApproveUserCode}
                name={ApproveUserName}
                {...stateOf(approver)}
              >
                {isBooker && StatusID === LevelStatus.Awaited && ApproveUserPhone && (
                  <IconButton
                    icon="phone"
                    label={`拨打${ApproveUserName}的电话`}
                    color="var(--blue)"
                    onClick={() => void call(ApproveUserPhone)}
                  />
                )}
              </Step>
            )
          })}
        </li>
      ))}
    </ol>
  )
}
