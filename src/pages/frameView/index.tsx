/*
 * Embeds the web page that the query's `url` names, if `foreignPage` accepts it. A refused address
 * shows a notice instead, and without any address only the bar is drawn.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { WebView } from '~/components/kit/chrome/WebView'
import { NoData } from '~/components/kit/lists/NoData'
import { currentPage } from '~/platform/navigation'
import { foreignPage } from './foreignPage'

const title = '出入境及航司信息'

export default function FrameView() {
  const { url } = currentPage().query
  const address = foreignPage(url)
  return (
    <Page>
      <Navbar showBorder>{title}</Navbar>
      {address ? <WebView title={title} src={address} /> : url && <NoData text="该链接无法打开" />}
    </Page>
  )
}
