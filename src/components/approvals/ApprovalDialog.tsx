import { useState } from 'react'
import { useTyping } from '~/components/kit/forms/typing'
import { AtModal } from '~/components/kit/popups/AtModal'
import { showToast } from '~/platform/overlay'
import styles from './ApprovalDialog.module.css'

interface ApprovalDialogProps {
  result: 'Agree' | 'Reject'
  /** What is decided on, such as "陈思远提交的出差申请单". */
  subject?: string
  /** The opinion must not be empty. */
  required?: boolean
  /** What agreeing is called in the title. */
  agreeText?: string
  /** What was typed before, when a decision did not arrive. */
  typed?: string
  /** Sends the decision. The dialog stays until the owner stops drawing it: a failure keeps what was typed. */
  onConfirm: (opinion: string) => void
  onClose: () => void
}

/** Asks an approver for the opinion that goes with a decision. Where they agree, "同意" already stands there. */
export function ApprovalDialog({
  result,
  subject,
  required,
  agreeText = '通过',
  typed = result === 'Agree' ? '同意' : '',
  onConfirm,
  onClose,
}: ApprovalDialogProps) {
  const [opinion, setOpinion] = useState(typed)
  const typing = useTyping(opinion, setOpinion)
  const decision = result === 'Agree' ? '通过' : '驳回'
  const hint = `请输入审批${decision}意见`
  return (
    <AtModal
      title={`审批${result === 'Agree' ? agreeText : '驳回'}`}
      onConfirm={() => {
        if (required && !opinion) showToast({ title: hint })
        else onConfirm(opinion)
      }}
      onClose={onClose}
    >
      {subject && <p className={styles.subject}>{subject}</p>}
      <textarea
        className={styles.opinion}
        // An opinion that stands there already needs no keyboard over the buttons.
        data-autofocus={typed ? undefined : ''}
        aria-label="审批意见"
        aria-required={required}
        placeholder={required ? `${hint}，此项必填` : hint}
        rows={3}
        {...typing}
      />
    </AtModal>
  )
}
