import { lazy, Suspense, useEffect, useState } from 'react'
import { FixedBtn } from '~/components/buttons/FixedBtn'
import { HOC } from '~/components/chrome/HOC'
import { Page } from '~/components/chrome/Page'
import { StatusBar } from '~/components/chrome/StatusBar'
import { Banner } from '~/components/display/Banner'
import { TabBar } from '~/components/tabBar/TabBar'
import { afterDrawing } from '~/platform/afterDrawing'
import { host } from '~/platform/host'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { AccountInfo } from '~/services/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import { hasRight } from '~/services/permissions'
import { QlpTrack } from '~/services/QlpTrack'
import { Company } from './Company'
import styles from './home.module.css'
import { Products } from './Products'

// What lies ahead comes from the backend anyway: its code need not hold up the page.
const Ahead = lazy(() => import('./Ahead'))

export default HOC({ refreshUserInfo: true })(function Home() {
  const [user] = useState(() => AccountInfo.getUserInfo() as AccountRecord)
  const [isDrawn, setDrawn] = useState(false)
  useEffect(() => {
    QlpTrack('首页')
    host.registerPush({ personCode: user.Account })
    return afterDrawing(() => setDrawn(true))
  }, [user])
  return (
    <Page>
      <Banner panel={31} standard={`${settings.imageDomain}home_banner_20.jpg`} shaded className={styles.banner} />
      {isDrawn && (
        <div className={styles.curtain}>
          <StatusBar />
        </div>
      )}
      <StatusBar />
      <Company user={user} />
      <Products />
      {isDrawn && (
        <Suspense fallback={null}>
          <Ahead user={user} />
        </Suspense>
      )}
      {hasRight('ProductBooking_AI') && (
        <FixedBtn onClick={() => navigateTo({ url: '/pages/webview/aiagent/index' })} />
      )}
      <TabBar current={0} />
    </Page>
  )
})
