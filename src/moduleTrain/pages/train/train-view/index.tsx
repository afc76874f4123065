/*
 * Asks for the back office address of the order named in the page's query, then passes it to
 * `leaveFor` and shows it in a WebView as well.
 */
import { useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { WebView } from '~/components/kit/chrome/WebView'
import { AskedView } from '~/components/kit/lists/AskedView'
import { withTrainUser } from '~/components/trains/withTrainBooking'
import { currentPage, leaveFor } from '~/platform/navigation'
import { Asked } from '~/services/core/async/Asked'
import { backOfficeOrder } from './backOfficeOrder'

function BackOffice({ url }: { url: string }) {
  useEffect(() => leaveFor(url), [url])
  return <WebView src={url} title="订单详情" />
}

/** Hands the user over to the back office, which shows one order. */
export default withTrainUser('订单详情', '火车票外链视图', function TrainView() {
  // The initializer runs once, so one Asked lasts as long as the page. A new one on each render
  // would set off the effect below every time.
  const [url] = useState(() => new Asked(() => backOfficeOrder(currentPage().query)))
  useEffect(() => void url.load(), [url])
  return (
    <Page>
      <Navbar>订单详情</Navbar>
      <AskedView asked={url}>{(address) => <BackOffice url={address} />}</AskedView>
    </Page>
  )
})
