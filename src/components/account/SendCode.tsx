import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import type { Countdown } from '~/services/core/async/Countdown'

interface SendCodeProps {
  countdown: Countdown
  onClick: () => void
  disabled?: boolean
  text?: string
  /** The text behind the seconds. */
  waiting?: string
}

/** The button behind the field for a code: has one sent, then counts the seconds until there may be another. */
export const SendCode = observer((props: SendCodeProps) => {
  const { countdown, onClick, disabled, text = '获取验证码', waiting = 's' } = props
  return (
    <Button kind="link" disabled={disabled || countdown.isRunning} onClick={onClick}>
      {countdown.isRunning ? countdown.left + waiting : text}
    </Button>
  )
})
