import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Page } from '~/components/kit/chrome/Page'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Transition } from './Transition'

/** Empty while it works. */
export default observer(function TransitionPage() {
  const [transition] = useState(() => new Transition())
  useEffect(() => void transition.start(), [transition])
  return (
    <Page>
      {transition.failure && (
        <FailedState text={transition.failure}>
          <Button kind="row-second" onClick={transition.goToLogin}>
            去登录
          </Button>
        </FailedState>
      )}
    </Page>
  )
})
