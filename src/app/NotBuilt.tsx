import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { NoData } from '~/components/kit/lists/NoData'
import { currentPage } from '~/platform/navigation'
import { findRoute } from '~/services/core/routes'

/** Stands in for a page that does not exist yet. */
export function NotBuilt() {
  const { path } = currentPage()
  return (
    <Page>
      <Navbar showHome>{findRoute(path)?.navigationBarTitleText}</Navbar>
      <NoData text="页面建设中" />
    </Page>
  )
}
