import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import { Consent } from './Consent'

const ConsentDialog = lazyPart(() => import('./ConsentDialog'))

/** Asks for consent to the agreements until it has been given once on this phone. */
export const AppRule = observer(function AppRule() {
  const [consent] = useState(() => new Consent())
  if (!consent.isAsked) return null
  return <ConsentDialog consent={consent} />
})
