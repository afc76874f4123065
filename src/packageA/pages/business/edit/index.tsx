/*
 * Shows the page for editing a travel application, with the model's state deciding what stands
 * below the title. The model is built for the current user and then started.
 */
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { BusinessDetailed } from './BusinessDetailed'
import { Edit } from './Edit'

export default HOC()(function BusinessEdit() {
  const user = useUser()
  // Building and starting are separate steps: the second function receives the model that the
  // first one made.
  const edit = useModel(
    () => new Edit(user),
    (made) => made.start(),
  )
  useEffect(() => QlpTrack('编辑出差申请'), [])
  const { state, message, title } = edit
  // `message` serves two states, but only a failed load offers a retry, through `edit.load`; a
  // barred application gets the text alone.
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
      {state === 'barred' && <NoData text={message} />}
      {state === 'ready' && <BusinessDetailed edit={edit} />}
    </Page>
  )
})
