import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { TextField } from '~/components/kit/forms/TextField'
import { isDoubleTap, keepBackKey } from '~/platform/layers'
import type { VerificationCode } from '~/services/account/VerificationCode'
import { SendCode } from './SendCode'
import styles from './StepForm.module.css'

interface StepFormProps {
  title: string
  /** A later step is shown: the back key, too, calls `onBack` and does not leave the page. */
  isUnderWay: boolean
  onBack: () => void
  /** The step: a heading, fields, a small note, a button. */
  children: ReactNode
}

/** A page that asks one thing after the other: a number or an address, the code that proves it, a password. */
export function StepForm({ title, isUnderWay, onBack, children }: StepFormProps) {
  useEffect(() => (isUnderWay ? keepBackKey(onBack) : undefined), [onBack, isUnderWay])
  return (
    <Page className={styles.page}>
      <Navbar onBack={onBack}>{title}</Navbar>
      <form
        className={styles.form}
        onSubmit={(event) => event.preventDefault()}
        // The second half of a double tap would land on the button of the next step.
        onClickCapture={(event) => isDoubleTap() && event.stopPropagation()}
      >
        {children}
      </form>
    </Page>
  )
}

interface CodeStepProps {
  heading: string
  placeholder: string
  verification: VerificationCode
  onSend: () => void
  onConfirm: () => void
}

export const CodeStep = observer(function CodeStep(props: CodeStepProps) {
  const { heading, placeholder, verification, onSend, onConfirm } = props
  const { countdown } = verification
  useEffect(() => countdown.stop, [countdown])
  return (
    <>
      <h2>{heading}</h2>
      <TextField
        icon="verify-code"
        placeholder={placeholder}
        type="number"
        autoComplete="one-time-code"
        value={verification.vercode}
        onChange={verification.setVercode}
        onConfirm={onConfirm}
        suffix={<SendCode countdown={countdown} onClick={onSend} />}
      />
      <Button large onClick={onConfirm}>
        确定
      </Button>
    </>
  )
})
