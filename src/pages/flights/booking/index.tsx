import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { PaymentCard } from '~/components/booking/PaymentCard'
import { Navbar } from '~/components/chrome/Navbar'
import { Cards, Page } from '~/components/chrome/Page'
import { Card } from '~/components/display/Card'
import { BookInfo } from '~/components/flightBooking/BookInfo'
import { BreachNotice } from '~/components/flightBooking/BreachNotice'
import { AgreementItem } from '~/components/flightBooking/terms/AgreementItem'
import { Airline } from '~/components/flights/Airline'
import { withFlightBooking, withRecord } from '~/components/flights/withFlightBooking'
import { Form } from '~/components/forms/Form'
import { FailedState } from '~/components/lists/FailedState'
import { Skeleton } from '~/components/lists/Skeleton'
import { navigateBack } from '~/platform/navigation'
import { AccountInfo } from '~/services/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import { QlpAPI } from '~/services/QlpAPI'
import { BookingPage, bookingSnapshot, type OpenedBooking } from './BookingPage'
import { heldFlights } from './heldFlights'
import { RouteBox } from './RouteBox'

/** What a business trip is confirmed by: how it is paid, its flights, and those that they replace. */
const Summary = observer(({ page }: { page: BookingPage }) => {
  const { store } = page
  const { orderDetail, toChange } = store.props
  const flightType = store.isDomestic ? 'domestic' : 'intl'
  return (
    <>
      {!toChange && <PaymentCard value={store.paymentMethod} onChange={page.setPaymentType} />}
      <Airline
        flightList={store.flightList}
        flightType={flightType}
        tripType={store.tripType}
        leg={toChange ? '新' : undefined}
        showDescribe={toChange || undefined}
      />
      {toChange && store.IsContrPolicy && <BreachNotice content={store.ContrContent} />}
      {toChange &&
        orderDetail &&
        heldFlights(orderDetail).map((flight, place) => (
          <Airline key={place} flightList={[flight]} flightType={flightType} leg="旧" showDescribe />
        ))}
    </>
  )
})

const Content = observer(({ opened }: { opened: OpenedBooking }) => {
  const [page] = useState(() => new BookingPage(opened, AccountInfo.getUserInfo() as AccountRecord))
  const [form] = useState(() => new Form())
  useEffect(() => void page.load(), [page])
  const { store, isEditing, state } = page
  const { toChange } = store.props

  function go(): void {
    if (!form.validateFields()) return
    void (isEditing ? page.next() : page.submit())
  }

  return (
    <Page>
      <Navbar>{isEditing ? '填写资料' : '确认资料'}</Navbar>
      <Cards>
        {!isEditing && store.isPublic ? <Summary page={page} /> : <RouteBox booking={store} />}
        {state === 'loading' && (
          <Card>
            <Skeleton rows={5} avatar={false} />
          </Card>
        )}
        {state === 'failed' && <FailedState text={page.message} onRetry={page.load} />}
        {state === 'ready' && <BookInfo store={store} form={form} isEditing={isEditing} />}
        {!isEditing && (
          <AgreementItem checked={store.agreement} customerRules={page.customerRules} onChange={store.setAgreement} />
        )}
      </Cards>
      {state === 'ready' && (
        <BookToolbar
          showZero
          store={store}
          title={toChange ? '改签费用' : '应付金额'}
          isEditing={isEditing}
          onSubmit={go}
        />
      )}
    </Page>
  )
})

const FillIn = withFlightBooking('填写资料', ({ booking }) => <Content opened={{ props: booking }} />)

const Confirm = withRecord(
  '确认资料',
  {
    read: () => bookingSnapshot.read(),
    track: '填写资料',
    gone: { text: '填写的资料已失效，请返回重新填写', action: '返回填写', leave: () => navigateBack() },
  },
  ({ booking }) => <Content opened={booking} />,
)

/** The form opens this page a second time: over it lies what it has entered, to be confirmed. */
export default function FlightBooking() {
  const [isConfirming] = useState(() => QlpAPI.getRouterParams<{ operate: string }>().operate === 'confirm')
  return isConfirming ? <Confirm /> : <FillIn />
}
