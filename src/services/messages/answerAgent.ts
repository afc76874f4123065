import { currentPosition } from '~/platform/host'
import { navigateBack, navigateTo, type PageUrl } from '~/platform/navigation'
import { isShown } from '~/platform/visibility'
import { isPageUrl, loginPage } from '~/services/core/routes'

/** What an embedded assistant asks of the app. */
interface AgentMessage {
  event?: unknown
  data?: { url?: unknown } | null
}

export interface Agent {
  /** The window of the assistant's frame, and the origin that was loaded into it. */
  window: Window | null | undefined
  origin: string
  mayLocate: boolean
}

/** These sign in whomever their address names. */
const signIns = ['/packageAccount/pages/transition/index', '/packageCar/pages/middle/index', `${loginPage}?`]
/** The login page with an account's name and nothing more: its owner still has to sign in. */
const isNamedLogin = (url: string) => url.startsWith(`${loginPage}?loginName=`) && !url.includes('&')
const mayOpen = (url: string): url is PageUrl =>
  isPageUrl(url) && (isNamedLogin(url) || !signIns.some((page) => url.startsWith(page)))

/** Does what a message asks, if it comes from the assistant's own frame and that still shows the assistant. */
export async function answerAgent(
  { source, origin, data: message }: Pick<MessageEvent<AgentMessage | null>, 'source' | 'origin' | 'data'>,
  agent: Agent,
  use = { navigateBack, navigateTo, currentPosition },
): Promise<void> {
  if (!agent.window || source !== agent.window || origin !== agent.origin) return
  if (message?.event === 'getLocation' && agent.mayLocate) {
    const position = await use.currentPosition()
    const { longitude, latitude } = position ?? {}
    const result = longitude === undefined ? { code: -1 } : { code: 0, coords: { longitude, latitude } }
    agent.window.postMessage(JSON.stringify({ event: 'getLocation', ...result }), agent.origin)
  }
  // A hidden page does not act: it would close the page above it, or cover it.
  if (!isShown()) return
  const url = message?.data?.url
  if (message?.event === 'navigateBack') use.navigateBack()
  if (message?.event === 'navigateTo' && typeof url === 'string' && mayOpen(url)) use.navigateTo({ url })
}
