import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { NoData } from '~/components/kit/lists/NoData'
import { TabBar } from '~/components/shell/TabBar'
import { currentPage } from '~/platform/navigation'
import { findRoute } from '~/services/core/routes'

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
      <NoData text="页面建设中" />
      {tab && <TabBar current={tab} />}
    </Page>
  )
}
