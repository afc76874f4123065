/*
 * Shows a product introduction made of six numbered pictures and leads on to the registration. The
 * button in the title bar, the last picture, the bar's back arrow and the back key all go through
 * register, so there is one place that decides where the user ends up.
 */
import { useEffect } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { keepBackKey } from '~/platform/layers'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import styles from './aboutQel.module.css'

const panel = (number: number) => (
  <img key={number} className={styles.panel} src={`${settings.imageDomain}aboutqel_${number}.jpg`} alt="" />
)

// This page has taken the place of the registration, so that going back leads there too.
function register(): void {
  // The query is read at the moment of leaving, and sharaCode is passed on in the new address,
  // since this page is replaced and its own query goes with it.
  const { sharaCode } = currentPage().query
  redirectTo({ url: pageUrl('/packageRegiste/pages/registered/index', { sharaCode }) })
}

export default function AboutQel() {
  useEffect(() => QlpTrack('关于Sorvik差旅'), [])
  useEffect(() => keepBackKey(register), [])
  return (
    <Page>
      <Navbar
        onBack={register}
        rightContent={
          <button type="button" className={styles.register} onClick={register}>
            快速注册
            <Iconfont icon="register-arrow" />
          </button>
        }
      >
        关于Sorvik差旅
      </Navbar>
      {[1, 2, 3, 4, 5].map(panel)}
      <button type="button" aria-label="立即注册" onClick={register}>
        {panel(6)}
      </button>
    </Page>
  )
}
