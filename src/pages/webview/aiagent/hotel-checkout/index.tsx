/*
 * Opens the assistant for a hotel check-out, with the order number from the page's own query and
 * the token of the session. An absent order number goes out as an empty string.
 */
import { AgentPage } from '~/components/messages/AgentPage'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { sessionState } from '~/services/core/session/sessionState'

export default HOC()(function CheckoutAssistant() {
  const query = {
    team: 'QEL_Hotel_CheckOut',
    orderId: currentPage().query.orderId ?? '',
    token: sessionState.token,
    env: settings.environmentName,
    showNavBar: true,
  }
  return <AgentPage endpoint={settings.assistantUrl} query={query} />
})
