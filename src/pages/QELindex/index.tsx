/*
 * Lays out the home page around the user it was opened with, who is handed to the company, to what
 * lies ahead and to the work done after mounting. That work records the visit, registers the
 * account for push messages and leaves completeOwnCompany until afterDrawing runs it.
 */
import { useEffect, useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { FixedBtn } from '~/components/kit/buttons/FixedBtn'
import { Page } from '~/components/kit/chrome/Page'
import { Curtain, StatusBar } from '~/components/kit/chrome/StatusBar'
import { Banner } from '~/components/shell/Banner'
import { HOC } from '~/components/shell/HOC'
import { TabBar } from '~/components/shell/TabBar'
import { afterDrawing } from '~/platform/afterDrawing'
import { host } from '~/platform/host'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { hasRight } from '~/services/core/session/permissions'
import { Ahead } from './Ahead'
import { Company } from './Company'
import { completeOwnCompany } from './completeOwnCompany'
import styles from './home.module.css'
import { Products } from './Products'

export default HOC({ refreshUserInfo: true })(function QELindex() {
  // The user with whom the page was opened: a changed record must not send the requests below again.
  const [user] = useState(useUser())
  // What afterDrawing returns becomes the clean-up of this effect, so the return must stay. The
  // state keeps its first user, which is why user as a dependency does not start the effect again.
  useEffect(() => {
    QlpTrack('首页')
    host.registerPush({ personCode: user.Account })
    return afterDrawing(() => void completeOwnCompany(user))
  }, [user])
  return (
    <Page>
      <Banner panel={31} standard={`${settings.imageDomain}home_banner_20.jpg`} shaded className={styles.banner} />

      <Curtain />
      <StatusBar />
      <Company user={user} />
      <Products />
      <Ahead user={user} />
      {hasRight('ProductBooking_AI') && (
        <FixedBtn onClick={() => navigateTo({ url: '/pages/webview/aiagent/index' })} />
      )}
      <TabBar current={0} />
    </Page>
  )
})
