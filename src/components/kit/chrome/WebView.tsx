import { type RefObject, useState } from 'react'
import { Loading } from '~/components/kit/lists/Loading'
import styles from './WebView.module.css'

interface WebViewProps {
  /** Of another origin than the app's. */
  src: string
  title: string
  /** A service of our own: it keeps its origin, and with it its storage. A stranger's page gets none. */
  isKnown?: boolean
  frame?: RefObject<HTMLIFrameElement | null>
}

/** The security policy leaves telephone and mail as the only apps that such a page can open. */
const any = 'allow-scripts allow-forms allow-top-navigation-to-custom-protocols'
// No modals: the host takes its commands from `prompt`, whichever frame calls it.
const known = `${any} allow-same-origin allow-downloads`

/** A page of others that fills the rest of a `Page`. It cannot lead the app away, and is not told the app's address. */
export function WebView({ src, title, isKnown, frame }: WebViewProps) {
  const [isLoaded, setLoaded] = useState(false)
  return (
    <div className={styles.place}>
      {!isLoaded && <Loading />}
      <iframe
        ref={frame}
        className={styles.frame}
        title={title}
        sandbox={isKnown ? known : any}
        allow={isKnown ? 'clipboard-write' : undefined}
        referrerPolicy="no-referrer"
        src={src}
        onLoad={() => setLoaded(true)}
      />
    </div>
  )
}
