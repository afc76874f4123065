/*
 * Starts the model that resolves the scanned code; success leaves by `reLaunch`, so only a failure
 * is drawn, and its retry runs the same `start` again.
 */
import { observer } from 'mobx-react-lite'
import { Page } from '~/components/kit/chrome/Page'
import { FailedState } from '~/components/kit/lists/FailedState'
import { useModel } from '~/components/kit/useModel'
import { RegisteredConvert } from './RegisteredConvert'

/** The page stays empty unless something fails. */
export default observer(function RegisteredConvertPage() {
  const model = useModel(
    () => new RegisteredConvert(),
    (made) => made.start(),
  )
  return <Page>{model.failure && <FailedState text={model.failure} onRetry={model.start} />}</Page>
})
