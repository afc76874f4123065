import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ApproveItem } from '~/components/approvals/ApproveItem'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { Airline } from '~/components/flights/Airline'
import { BookInfo } from '~/components/flights/booking/BookInfo'
import { BreachNotice } from '~/components/flights/booking/BreachNotice'
import { AgreementItem } from '~/components/flights/terms/AgreementItem'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { bottomEdge, Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { PaymentCard } from '~/components/payments/PaymentCard'
import { ApproveStatus } from '~/services/codes/approvals'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import { Confirmation } from './Confirmation'
import styles from './ConfirmationPage.module.css'
import type { FilledBooking } from './FillIn'
import { heldFlights } from './heldFlights'
import { RouteBox } from './RouteBox'

/** What a business trip is confirmed by: how it is paid, its flights, and those that they replace. */
const Summary = observer(({ page }: { page: Confirmation }) => {
  const { store } = page
  const { orderDetail, toChange } = store.props
  const flightType = store.isDomestic ? 'domestic' : 'intl'
  if (!toChange || !orderDetail) {
    return (
      <>
        <PaymentCard value={store.paymentMethod} onChange={page.setPaymentType} />
        <Airline flightList={store.flightList} flightType={flightType} tripType={store.tripType} />
      </>
    )
  }
  return (
    <>
      <Airline flightList={store.flightList} flightType={flightType} leg="新" showDescribe />
      {store.IsContrPolicy && <BreachNotice content={store.ContrContent} />}
      <Airline
        flightList={heldFlights(orderDetail)}
        flightType={flightType}
        leg="旧"
        showDescribe
        className={styles.replaced}
      />
    </>
  )
})

export default observer(function ConfirmationPage({ booking }: { booking: FilledBooking }) {
  const [page] = useState(() => new Confirmation(booking, AccountInfo.getUserInfo() as AccountRecord))
  const [form] = useState(() => new Form())
  useEffect(() => void page.load(), [page])
  const { store, approval } = page
  return (
    <Page>
      <Navbar>确认资料</Navbar>
      <Cards>
        {store.isPublic ? <Summary page={page} /> : <RouteBox booking={store} />}
        <BookInfo store={store} form={form} isEditing={false} />
        {approval?.CustomerApproveStatusID === ApproveStatus.Needed && (
          <Card title="审批流程">
            <ApproveItem Approves={approval.Approves} Roles={approval.Roles} />
          </Card>
        )}
      </Cards>
      {/* The tick stays in sight with the button that asks for it. */}
      <div className={bottomEdge}>
        <AgreementItem checked={store.agreement} customerRules={page.customerRules} onChange={store.setAgreement} />
        <BookToolbar
          showZero
          store={store}
          title={store.props.toChange ? '改签费用' : '应付金额'}
          onSubmit={() => form.validateFields() && void page.submit()}
        />
      </div>
    </Page>
  )
})
