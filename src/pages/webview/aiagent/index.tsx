/*
 * Opens the general assistant with the session's token and the environment's name. The page's own
 * query may bring a first message; a missing or empty one becomes undefined through `||`.
 */
import { AgentPage } from '~/components/messages/AgentPage'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { sessionState } from '~/services/core/session/sessionState'

export default HOC()(function Assistant() {
  const query = {
    team: 'QEL',
    token: sessionState.token,
    env: settings.environmentName,
    platform: 'app',
    showNavBar: true,
    initMessage: currentPage().query.initMessage || undefined,
  }
  return <AgentPage mayLocate endpoint={settings.assistantUrl} query={query} />
})
