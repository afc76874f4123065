import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { BookInfo } from '~/components/flights/booking/BookInfo'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tips } from '~/components/kit/display/Tips'
import { Form } from '~/components/kit/forms/Form'
import { AskedView } from '~/components/kit/lists/AskedView'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useCode } from '~/components/kit/popups/useCode'
import { withRecord } from '~/components/shell/withRecord'
import { navigateBack } from '~/platform/navigation'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import { bookingSnapshot, type FilledBooking, FillIn } from './FillIn'
import { RouteBox } from './RouteBox'

// The form needs nothing of what confirms and builds the order.
const loadConfirmation = () => import('./ConfirmationPage')

const Coming = () => (
  <Card>
    <Skeleton rows={5} avatar={false} />
  </Card>
)

const FillInPage = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const [page] = useState(() => new FillIn(booking, AccountInfo.getUserInfo() as AccountRecord))
  const [form] = useState(() => new Form())
  useEffect(() => void page.ready.load(), [page])
  const { store, ready, fees } = page
  return (
    <Page>
      <Navbar>填写资料</Navbar>
      <Cards>
        {ready.state === 'ready' && fees.state === 'failed' && (
          <Tips tone="red" text="未能取得服务费，暂时不能预订" onRetry={fees.load} />
        )}
        <RouteBox booking={store} />
        <AskedView asked={ready} placeholder={<Coming />}>
          {() => <BookInfo store={store} form={form} />}
        </AskedView>
      </Cards>
      {ready.state === 'ready' && (
        <BookToolbar showZero isEditing store={store} onSubmit={() => form.validateFields() && void page.next()} />
      )}
    </Page>
  )
})

function Confirming({ booking }: { booking: FilledBooking }) {
  const { Component: ConfirmationPage, isFailed, retry } = useCode(loadConfirmation)
  if (ConfirmationPage) return <ConfirmationPage booking={booking} />
  return (
    <Page>
      <Navbar>确认资料</Navbar>
      <Cards>{isFailed ? <FailedState onRetry={retry} /> : <Coming />}</Cards>
    </Page>
  )
}

/** A change of tickets has nothing to fill in. */
const AfterFares = withFlightBooking('填写资料', ({ booking }) =>
  booking.toChange ? <Confirming booking={{ props: booking }} /> : <FillInPage booking={booking} />,
)

const AfterForm = withRecord(
  '确认资料',
  {
    read: () => bookingSnapshot.read(),
    track: '填写资料',
    gone: { text: '填写的资料已失效，请返回重新填写', action: '返回填写', leave: () => navigateBack() },
  },
  Confirming,
)

/** The form opens this page a second time: over it lies what it has entered, to be confirmed. */
export default function FlightBooking() {
  const [isConfirming] = useState(() => QlpAPI.getRouterParams<{ operate: string }>().operate === 'confirm')
  return isConfirming ? <AfterForm /> : <AfterFares />
}
