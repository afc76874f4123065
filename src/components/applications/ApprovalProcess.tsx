/*
 * Lists the steps of an approval in the order given, each with a face, an optional heading with
 * its time, a sentence and notes. The wording comes from describeFlow, while the face and its
 * badge are chosen here from the step's FlowType.
 */
import { BadgedFace, type FaceBadge } from '~/components/company/Face'
import { buildAvatarUrl } from '~/services/company/faces'
import { sessionState } from '~/services/core/session/sessionState'
import type { ApproveNoteFlow } from '~/services/methods/applications'
import styles from './ApprovalProcess.module.css'
import { describeFlow } from './flowTexts'

/**
 * A step of another FlowType finds no entry and so gets no badge.
 */
const badges: Partial<Record<ApproveNoteFlow['FlowType'], FaceBadge>> = {
  History: { icon: 'done', color: 'var(--green)' },
  Current: { icon: 'badge-current', color: 'var(--amber)' },
}

/**
 * A step taken shows who acted; any other shows the first of its targets, and without one the URL
 * is built from an undefined code.
 */
const FlowAvatar = ({ FlowType, Operator, Targets }: ApproveNoteFlow) => (
  <BadgedFace
    url={buildAvatarUrl((FlowType === 'History' ? Operator : Targets?.[0])?.UserCode)}
    badge={badges[FlowType]}
  />
)

/** The steps of an approval: those taken, the one that waits and those to come. */
export const ApprovalProcess = ({ flows }: { flows: readonly ApproveNoteFlow[] }) => (
  <ol>
    {flows.map((flow, index) => {
      // The signed-in account goes along with each step, so the wording can depend on who reads
      // it.
      const { head, isAwaited, subject, verb, tone, notes } = describeFlow(flow, sessionState.account)
      // Steps are keyed by position and notes by their text, so the notes within one step must
      // differ.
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
              {subject} <span className={styles[tone]}>{verb}</span>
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
