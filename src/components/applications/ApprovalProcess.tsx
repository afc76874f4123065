import { classes } from '~/components/classes'
import { Face } from '~/components/display/Face'
import { Icon } from '~/components/icons/Icon'
import { buildAvatarUrl } from '~/services/faces'
import type { ApproveNoteFlow } from '~/services/methods/applications'
import { sessionState } from '~/services/sessionState'
import styles from './ApprovalProcess.module.css'
import { describeFlow } from './flowTexts'

const FlowAvatar = ({ FlowType, Operator, Targets }: ApproveNoteFlow) => (
  <span className={styles.avatar}>
    <Face url={buildAvatarUrl((FlowType === 'History' ? Operator : Targets?.[0])?.UserCode)} />
    {FlowType === 'History' && <Icon className={styles.badge} icon="done" size={16} color="var(--green)" />}
    {FlowType === 'Current' && <Icon className={styles.badge} icon="badge-current" size={16} color="var(--amber)" />}
  </span>
)

/** The steps of an approval: those taken, the one that waits and those to come. */
export const ApprovalProcess = ({ flows }: { flows: readonly ApproveNoteFlow[] }) => (
  <ol className={styles.steps}>
    {flows.map((flow, index) => {
      const { head, isAwaited, subject, verb, tone, notes } = describeFlow(flow, sessionState.account)
      return (
        <li key={index} className={styles.step}>
          <FlowAvatar {...flow} />
          <div className={styles.texts}>
            {head && (
              <p className={styles.head}>
                <strong>{head.title}</strong>
                <time>{head.time}</time>
              </p>
            )}
            <p>
              {isAwaited && <span className={styles.grey}>待 </span>}
              {subject} <span className={classes(styles[tone])}>{verb}</span>
            </p>
            {notes.map((note) => (
              <p key={note} className={styles.note}>
                {note}
              </p>
            ))}
          </div>
        </li>
      )
    })}
  </ol>
)
