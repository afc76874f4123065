/*
 * Starts a Transition when the page opens and draws its failure, with a button that leads to the
 * login page; observer is what redraws the page when the failure is set later.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { Page } from '~/components/kit/chrome/Page'
import { FailedState } from '~/components/kit/lists/FailedState'
import { useModel } from '~/components/kit/useModel'
import { Transition } from './Transition'

/** The page stays empty unless something fails. */
export default observer(function TransitionPage() {
  const transition = useModel(
    () => new Transition(),
    (made) => made.start(),
  )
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
