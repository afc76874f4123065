import { useEffect, useRef, useState } from 'react'
import { Page } from '~/components/kit/chrome/Page'
import { WebView } from '~/components/kit/chrome/WebView'
import { type Query, withQuery } from '~/platform/navigation'
import { answerAgent } from '~/services/messages/answerAgent'

interface AgentPageProps {
  endpoint: string
  /** The query of the assistant's address. It is read once: a renewed token must not begin the talk anew. */
  query: Query
  /** The assistant may ask where the phone is. */
  mayLocate?: boolean
}

/** An assistant's own page inside ours. It draws its title bar itself, and asks the app to go back or to open a page. */
export function AgentPage({ endpoint, query, mayLocate = false }: AgentPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [address] = useState(() => withQuery(`${endpoint}/`, query))
  useEffect(() => {
    const { origin } = new URL(address)
    const listen = (message: MessageEvent) =>
      void answerAgent(message, { window: frame.current?.contentWindow, origin, mayLocate })
    addEventListener('message', listen)
    return () => removeEventListener('message', listen)
  }, [address, mayLocate])
  return (
    <Page>
      <WebView isKnown frame={frame} title="Tovi助手" src={address} />
    </Page>
  )
}
