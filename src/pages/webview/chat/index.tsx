/*
 * Shows the customer service chat in a web view under a title bar. Its address is put together on
 * each render from the chat settings and the `code` in the page's own query, which is sent empty
 * when absent.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { WebView } from '~/components/kit/chrome/WebView'
import { currentPage, withQuery } from '~/platform/navigation'
import { settings } from '~/platform/settings'

export default function Chat() {
  const address = withQuery(`${settings.chatUrl}/client/authorize`, {
    mode: 'Chat',
    code: currentPage().query.code ?? '',
    staffType: 'Staff',
    groupId: settings.chatGroup,
  })
  return (
    <Page>
      <Navbar showBorder>客服</Navbar>
      <WebView isKnown title="客服" src={address} />
    </Page>
  )
}
