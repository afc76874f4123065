/*
 * Draws the last look at a flight booking or a change of tickets before it is sent.
 * FlightConfirmation is the model behind it: the cards read its store and the approval found by
 * its confirmation, while payment, agreement and submit go back to it. The components are
 * observers, so answers that arrive after the first drawing still show up.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { ApprovalCard } from '~/components/booking/form/ApprovalCard'
import { BreachNotice } from '~/components/booking/form/BreachNotice'
import { Airline } from '~/components/flights/Airline'
import { BookInfo } from '~/components/flights/booking/BookInfo'
import { AgreementItem } from '~/components/flights/terms/AgreementItem'
import { bottomEdge, Cards } from '~/components/kit/chrome/Page'
import { Form } from '~/components/kit/forms/Form'
import { useModel } from '~/components/kit/useModel'
import { OwnPaymentCard } from '~/components/payments/OwnPaymentCard'
import styles from './ConfirmationPage.module.css'
import { FlightConfirmation } from './FlightConfirmation'
import type { FilledFlights } from './filledFlights'
import { heldFlights } from './heldFlights'
import { RouteBox } from './RouteBox'

/** What the user confirms: how the trip is paid, its flights, and those that they replace. */
const Summary = observer(({ page }: { page: FlightConfirmation }) => {
  const { store } = page
  const { orderDetail, toChange } = store.props
  const flightType = store.isDomestic ? 'domestic' : 'intl'
  // Without the old order there is nothing to compare, so such a booking is drawn as a new one.
  // The check also narrows orderDetail for heldFlights below.
  if (!toChange || !orderDetail) {
    return (
      <>
        <OwnPaymentCard
          value={store.entries.payment}
          credit={(amount) => `（ 企业额度剩余: ￥${amount} ）`}
          cash={(amount) => `（ 账户余额: ￥${amount} )`}
          onChange={(payment) => page.setPayment(payment)}
        />
        <Airline flightList={store.flightList} flightType={flightType} tripType={store.tripType} />
      </>
    )
  }
  // A change shows no choice of payment: new flights come first, then any breach of policy, then
  // the flights they replace.
  return (
    <>
      <Airline flightList={store.flightList} flightType={flightType} leg="新" showDescribe />
      {store.IsContrPolicy && <BreachNotice chosen="航班" content={store.ContrContent} />}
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

export default observer(function ConfirmationPage(filled: FilledFlights) {
  const user = useUser()
  const page = useModel(
    () => new FlightConfirmation(filled, user),
    (made) => made.load(),
  )
  // The initializer keeps one Form across renders. BookInfo gets this form and the submit button
  // validates it, so a new one on each render would part the two.
  const [form] = useState(() => new Form())
  const { store, confirmation } = page
  // Submit goes to the model only if validateFields passes; the faults of the booking itself are
  // found after that.
  return (
    <>
      <Cards>
        {store.isPublic ? <Summary page={page} /> : <RouteBox booking={store} />}
        <BookInfo store={store} form={form} isEditing={false} />
        <ApprovalCard approval={confirmation.approval} />
      </Cards>
      {/* The tick stays in sight with the button that asks for it. */}
      <div className={bottomEdge}>
        <AgreementItem
          checked={store.agreement}
          customerRules={page.customerRules.rows}
          onChange={store.setAgreement}
        />
        <BookToolbar
          showZero
          store={store}
          title={store.props.toChange ? '改签费用' : '应付金额'}
          onSubmit={() => form.validateFields() && void page.submit()}
        />
      </div>
    </>
  )
})
