import { type ComponentType, options, render } from 'preact'
import { debug } from '~/platform/debug'
import { awaitPage, currentPage, onPageChange, pageUrl, redirectTo } from '~/platform/navigation'
import { findRoute, loginPage } from '~/services/core/routes'
import { loadPage } from './loadPage'
import { PageBoundary } from './PageBoundary'
import { PageFailed } from './PageFailed'

/** Shows the page that the address names, and follows it. */
export function startRouter(place: HTMLElement): void {
  let arrivals = 0
  // Effects run right after rendering, not a frame later: a page's questions go out while it is first painted.
  options.requestAnimationFrame = (run) => queueMicrotask(run)

  async function showPage(): Promise<void> {
    const { path, query } = currentPage()
    if (path === '/') {
      redirectTo({ url: pageUrl(loginPage, query) })
      return
    }
    const arrival = ++arrivals
    awaitPage(true)
    const route = findRoute(path)
    if (route?.navigationBarTitleText) document.title = route.navigationBarTitleText
    let Page: ComponentType
    try {
      Page = route ? await loadPage(route) : () => <PageFailed reason="unknown" />
    } catch (problem) {
      debug(problem)
      Page = () => <PageFailed reason="unreachable" />
    }
    // The user may have gone on while the page was fetched.
    if (arrival !== arrivals) return
    awaitPage(false)
    // A new address is a new page, also when the same component draws it.
    render(
      <PageBoundary key={arrival}>
        <Page />
      </PageBoundary>,
      place,
    )
    if (arrival > 1) scrollTo(0, 0)
  }

  // The start page says so: it loads the styles of the first page itself (`scripts/pageFiles.ts`).
  addEventListener('styleslost', () => render(<PageFailed reason="unreachable" />, place))
  onPageChange(() => void showPage())
  void showPage()
}
