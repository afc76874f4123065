import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { Navbar } from '~/components/chrome/Navbar'
import { Cards, Page } from '~/components/chrome/Page'
import { withRecord } from '~/components/chrome/withRecord'
import { Card } from '~/components/display/Card'
import { BookInfo } from '~/components/flightBooking/BookInfo'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { Form } from '~/components/forms/Form'
import { FailedState } from '~/components/lists/FailedState'
import { Skeleton } from '~/components/lists/Skeleton'
import { useCode } from '~/components/popups/useCode'
import { navigateBack } from '~/platform/navigation'
import { AccountInfo } from '~/services/AccountInfo'
import type { FlightBookingHandoff } from '~/services/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import { QlpAPI } from '~/services/QlpAPI'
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
  useEffect(() => void page.load(), [page])
  const { store, state } = page
  return (
    <Page>
      <Navbar>填写资料</Navbar>
      <Cards>
        <RouteBox booking={store} />
        {state === 'loading' && <Coming />}
        {state === 'failed' && <FailedState text={page.message} onRetry={page.load} />}
        {state === 'ready' && <BookInfo store={store} form={form} />}
      </Cards>
      {state === 'ready' && (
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
