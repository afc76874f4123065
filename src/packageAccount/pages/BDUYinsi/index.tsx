import { useEffect } from 'react'
import { Prose, Sections } from '~/components/account/Prose'
import { Page } from '~/components/kit/chrome/Page'
import { StatusBar } from '~/components/kit/chrome/StatusBar'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { introduction, sections } from './privacyPolicy'

/** The privacy policy of the product for private travellers. Links from outside lead here, so it has no title bar. */
export default function Xieyi() {
  useEffect(() => QlpTrack('Brindu隐私政策'), [])
  return (
    <Page>
      <Prose>
        <StatusBar />
        <p>生效日期：2020年08月10日</p>
        <p>{introduction}</p>
        <Sections sections={sections} />
      </Prose>
    </Page>
  )
}
