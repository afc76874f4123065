import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/buttons/Button'
import { Page } from '~/components/chrome/Page'
import { EmptyState } from '~/components/lists/EmptyState'
import { Transition } from './Transition'

/** Empty while it works. */
export default observer(function TransitionPage() {
  const [transition] = useState(() => new Transition())
  useEffect(() => void transition.start(), [transition])
  return (
    <Page>
      {transition.hasFailed && (
        <EmptyState text="自动登录失败">
          <Button kind="row" onClick={transition.goToLogin}>
            去登录
          </Button>
        </EmptyState>
      )}
    </Page>
  )
})
