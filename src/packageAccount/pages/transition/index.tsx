import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Page } from '~/components/kit/chrome/Page'
import { NoData } from '~/components/kit/lists/NoData'
import { Transition } from './Transition'

/** Empty while it works. */
export default observer(function TransitionPage() {
  const [transition] = useState(() => new Transition())
  useEffect(() => void transition.start(), [transition])
  return (
    <Page>
      {transition.hasFailed && (
        <NoData text="自动登录失败">
          <Button kind="row" onClick={transition.goToLogin}>
            去登录
          </Button>
        </NoData>
      )}
    </Page>
  )
})
