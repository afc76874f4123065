import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import type { Countdown } from '~/services/core/async/Countdown'

/** Has the railway send a code, once a minute. */
export const CodeButton = observer(({ timer, onClick }: { timer: Countdown; onClick: () => void }) => (
  <Button kind="link" disabled={timer.isRunning} onClick={onClick}>
    {timer.isRunning ? `${timer.left}s` : '获取验证码'}
  </Button>
))
