/*
 * Opens the registration assistant at an address of its own, with a query that carries no session
 * token.
 */
import { AgentPage } from '~/components/messages/AgentPage'
import { settings } from '~/platform/settings'

export default function RegistrationAssistant() {
  const query = { team: 'QEL_Register', platform: 'app', env: settings.environmentName, showNavBar: true }
  return <AgentPage endpoint={settings.registrationAssistantUrl} query={query} />
}
