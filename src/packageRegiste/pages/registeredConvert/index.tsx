import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Page } from '~/components/kit/chrome/Page'
import { FailedState } from '~/components/kit/lists/FailedState'
import { RegisteredConvert } from './RegisteredConvert'

/** Empty while it works. */
export default observer(function RegisteredConvertPage() {
  const [model] = useState(() => new RegisteredConvert())
  useEffect(() => void model.start(), [model])
  return <Page>{model.failure && <FailedState text={model.failure} onRetry={model.start} />}</Page>
})
