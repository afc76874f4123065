import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import type { DecisionResult } from '~/services/approvals/decisions'
import type { Reply } from '~/services/core/backend/reply'
import { ApprovalDialog } from './ApprovalDialog'
import { Decision } from './Decision'

export interface DecisionButtonsProps {
  /** What is decided on, such as "陈思远提交的出差申请单". */
  subject: string
  write: (result: DecisionResult, opinion: string | undefined) => Promise<Reply<unknown>>
  /** Called when the decision is stored. */
  onSubmit?: (result: DecisionResult) => void
  /** Called when the decision was not stored: what is shown may no longer hold, and has to be read again. */
  onFail?: () => void
  showReject?: boolean
  rejectText?: string
  adoptText?: string
  /** What agreeing is called in the dialog's title. */
  agreeText?: string
  /** The buttons are those of a screen, in its `BottomBar`; else those of a card. */
  isFlex?: boolean
}

/** "驳回" and "通过", and the opinion that each asks for. */
export const DecisionButtons = observer(function DecisionButtons({
  subject,
  write,
  onSubmit,
  onFail,
  showReject = true,
  rejectText = '驳回',
  adoptText = '通过',
  agreeText,
  isFlex,
}: DecisionButtonsProps) {
  const [decision] = useState(() => new Decision())
  const { asked } = decision
  return (
    <>
      {showReject && (
        <Button kind={isFlex ? 'second' : 'row-second'} onClick={() => decision.ask('Reject')}>
          {rejectText}
        </Button>
      )}
      <Button kind={isFlex ? 'main' : 'row'} onClick={() => decision.ask('Agree')}>
        {adoptText}
      </Button>
      {asked && (
        <ApprovalDialog
          result={asked}
          subject={subject}
          agreeText={agreeText}
          typed={decision.typed[asked]}
          onConfirm={async (opinion) => {
            if (await decision.send(opinion, write)) onSubmit?.(asked)
            else onFail?.()
          }}
          onClose={decision.close}
        />
      )}
    </>
  )
})
