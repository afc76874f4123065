import { observer } from 'mobx-react-lite'
import { lazy, Suspense, useState } from 'react'
import { Consent } from './Consent'

const ConsentDialog = lazy(() => import('./ConsentDialog'))

/** Asks for consent to the agreements until it has been given once on this phone. */
export const AppRule = observer(function AppRule() {
  const [consent] = useState(() => new Consent())
  if (!consent.isAsked) return null
  return (
    <Suspense fallback={null}>
      <ConsentDialog consent={consent} />
    </Suspense>
  )
})
