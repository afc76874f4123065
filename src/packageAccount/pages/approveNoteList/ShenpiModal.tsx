import { useState } from 'react'
import { ApprovalDialog } from '~/components/approvals/ApprovalDialog'
import { showToast } from '~/platform/overlay'
import { type DecisionResult, sendNoteDecision } from '~/services/approvals/decisions'
import { Submission } from '~/services/core/async/Submission'
import { expenseApi } from '~/services/expense/expense'

interface ShenpiModalProps {
  /** The application's own `ID`. */
  noteID: number
  result?: DecisionResult
  subject?: string
  onClose?: () => void
  /** Called when the decision is saved and the user has read so. */
  onChange?: () => void
  /** Called when the decision was not saved: the list may be out of date. */
  onFail?: () => void
}

const TOAST_TIME = 2000

/**
 * Sends a decision with the approver's opinion to the expense system. After a failure the opinion is still in its
 * field.
 */
export function ShenpiModal({ noteID, result = 'Agree', subject, onClose, onChange, onFail }: ShenpiModalProps) {
  const [submission] = useState(() => new Submission())
  const [isSaved, setSaved] = useState(false)

  async function save(remark: string): Promise<void> {
    if (isSaved) return
    const decision = { docType: 'RequestNote', docID: noteID, remark, result } as const
    const post = () => expenseApi.approval.approveNote(decision)
    if (!(await submission.run('保存中...', () => sendNoteDecision(noteID, result, post)))) return onFail?.()
    setSaved(true)
    showToast({ title: '保存成功！', mask: true, duration: TOAST_TIME })
    setTimeout(() => onChange?.(), TOAST_TIME)
  }

  return (
    <ApprovalDialog
      required
      result={result}
      subject={subject}
      onConfirm={(remark) => void save(remark)}
      onClose={() => onClose?.()}
    />
  )
}
