import type { ComponentType } from 'react'
import { PullToRefresh } from '~/components/kit/lists/PullToRefresh'
import { announceShow } from '~/platform/visibility'

/** A page that can be pulled down: it then reads anew what it reads whenever it is shown again. */
export const refreshable = (Page: ComponentType): ComponentType =>
  function Refreshable() {
    return (
      <PullToRefresh onRefresh={async () => announceShow()}>
        <Page />
      </PullToRefresh>
    )
  }
