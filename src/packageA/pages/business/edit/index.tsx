import { useEffect, useState } from 'react'
import { HOC } from '~/components/chrome/HOC'
import { Navbar } from '~/components/chrome/Navbar'
import { Cards, Page } from '~/components/chrome/Page'
import { Card } from '~/components/display/Card'
import { EmptyState } from '~/components/lists/EmptyState'
import { FailedState } from '~/components/lists/FailedState'
import { Skeleton } from '~/components/lists/Skeleton'
import type { AccountRecord } from '~/services/methods/account'
import { QlpTrack } from '~/services/QlpTrack'
import { sessionState } from '~/services/sessionState'
import { BusinessDetailed } from './BusinessDetailed'
import { Edit } from './Edit'

export default HOC()(function BusinessEdit() {
  // Only signed-in users come as far as this.
  const [edit] = useState(() => new Edit(sessionState.record as AccountRecord))
  useEffect(() => {
    QlpTrack('编辑出差申请')
    void edit.start()
  }, [edit])
  const { state, message, title } = edit
  return (
    <Page>
      <Navbar>{title}</Navbar>
      {state === 'loading' && (
        <Cards>
          <Card>
            <Skeleton rows={8} avatar={false} lines={1} />
          </Card>
        </Cards>
      )}
      {state === 'failed' && <FailedState text={message} onRetry={edit.load} />}
      {state === 'barred' && <EmptyState text={message} />}
      {state === 'ready' && <BusinessDetailed edit={edit} />}
    </Page>
  )
})
