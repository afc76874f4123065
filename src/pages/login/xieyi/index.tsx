/*
 * Shows one of two legal texts, picked by the page's query: type 2 gives the policy, another or
 * missing type the agreement. The query also decides between a navigation bar and a plain title.
 */
import { AgreementContent, titles } from '~/components/account/consent/AgreementContent'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { SafeAreaBottom, StatusBar } from '~/components/kit/chrome/StatusBar'
import { currentPage } from '~/platform/navigation'
import styles from './xieyi.module.css'

/** The service agreement or the privacy policy as a page of its own. */
export default function AgreementPage() {
  // The values are texts, so hideNar and app count as set whenever they are not empty: hideNar=0
  // hides the bar too.
  const { type, app, hideNar } = currentPage().query
  const text = type === '2' ? 'policy' : 'agreement'
  return (
    <Page className={styles.page}>
      {hideNar ? (
        <>
          <StatusBar />
          <h1 className={styles.title}>{titles[text]}</h1>
        </>
      ) : (
        <Navbar showBorder>{titles[text]}</Navbar>
      )}
      <div className={styles.content}>
        <AgreementContent
          text={text}
          source={app ? '' : undefined}
          hasPermissionNotes={app === '2' ? true : undefined}
        />
      </div>
      <SafeAreaBottom />
    </Page>
  )
}
