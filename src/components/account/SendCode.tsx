import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import type { PhoneProof } from './PhoneProof'

/** Behind the field for the code: has one sent, once a minute. */
export const SendCode = observer(function SendCode({ proof }: { proof: PhoneProof }) {
  const { countdown } = proof.verification
  useEffect(() => countdown.stop, [countdown])
  return (
    <Button kind="link" disabled={countdown.isRunning} onClick={proof.sendCode}>
      {countdown.isRunning ? `${countdown.left}秒后重发` : '发送验证码'}
    </Button>
  )
})
