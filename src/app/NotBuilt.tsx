import { Navbar } from '~/components/chrome/Navbar'
import { Page } from '~/components/chrome/Page'
import { EmptyState } from '~/components/lists/EmptyState'
import { TabBar } from '~/components/tabBar/TabBar'
import { currentPage } from '~/platform/navigation'
import { findRoute } from '~/services/routes'

// The bottom bar puts these in the home page's place: nothing lies under them to go back to.
const tabs: Record<string, number> = {
  '/packageAccount/pages/itineraryOrder/index': 1,
  '/packageAccount/pages/index/index': 4,
}

/** Stands in for a page that does not exist yet. */
export function NotBuilt() {
  const { path } = currentPage()
  const tab = tabs[path]
  return (
    <Page>
      <Navbar showBack={!tab} showHome={!tab}>
        {findRoute(path)?.navigationBarTitleText}
      </Navbar>
      <EmptyState text="页面建设中" />
      {tab && <TabBar current={tab} />}
    </Page>
  )
}
