/*
 * Shows the product's logo, version and label, with entries for the guide, the introduction and
 * the service telephone. It keeps no state: the version details are read from storage at each
 * render, and the entries open other pages, show a message or call the service desk.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Logo } from '~/components/kit/display/Logo'
import { EntryBar } from '~/components/kit/forms/EntryBar'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { packagedUpdates, type VersionInfo } from '~/platform/version'
import { tell } from '~/services/account/tell'
import { callServiceDesk } from '~/services/messages/customerService'
import styles from './about.module.css'

/** The version that is shown until the host has named its own. */
const BUILD_VERSION = '2.6.20'

export default function AboutSVK() {
  // The stored details may be missing or null; the empty object and the empty os let the page
  // render all the same, with BUILD_VERSION as the number. An os without an entry in
  // packagedUpdates leaves the label as a bare "v".
  const { version, os = '' } = storage.get<VersionInfo>('versionInfo', {}) ?? {}
  return (
    <Page>
      <Navbar>关于Sorvik差旅</Navbar>
      <Cards>
        <section className={styles.product}>
          <Logo className={styles.logo} />
          <h2>Sorvik差旅</h2>
          <p>版本号</p>
          <p>Build：v{version || BUILD_VERSION}</p>
          <p>Label：v{packagedUpdates[os]?.Label}</p>
        </section>
        <Card rows>
          <EntryBar label="使用指南" onClick={() => navigateTo({ url: '/packageAccount/pages/useGuide/index' })} />
          <EntryBar label="检查更新" onClick={() => tell('当前已是最新版本!')} />
        </Card>
        <Card rows>
          <EntryBar
            label="Sorvik差旅介绍"
            onClick={() => navigateTo({ url: '/packageAccount/pages/introduceSVK/index' })}
          />
          <EntryBar label="24小时服务电话" rightText={settings.serviceHotline} onClick={callServiceDesk} />
        </Card>
      </Cards>
    </Page>
  )
}
