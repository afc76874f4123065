/*
 * Shows the last page before a train order, from the ways of paying down to the approval, with the
 * button that submits it. The page builds one `TrainComfirmStore` from the chosen train, the train
 * user and the signed-in account; its `fetch` loads the payments and the approval, and the cards
 * follow as observers. A choice in the payment card goes to `setPayment`, which asks for the
 * approval again, and the toolbar calls `handleSubmit`. The journey appears either as a timetable
 * or, where the order may take other trains, days or seats, as a list of these.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { ApprovalCard } from '~/components/booking/form/ApprovalCard'
import { ContactCard } from '~/components/booking/form/ContactCard'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { PaymentCard } from '~/components/payments/PaymentCard'
import { FreeVerfy } from '~/components/trains/booking/FreeVerfy'
import { InsurItem } from '~/components/trains/booking/InsurItem'
import { TimeTable } from '~/components/trains/booking/TimeTable'
import { TrainPolicyCard } from '~/components/trains/booking/TrainPolicyCard'
import { TrainToolbar } from '~/components/trains/booking/TrainToolbar'
import { EmployeeItem } from '~/components/trains/passengers/EmployeeItem'
import { TrainNumber } from '~/components/trains/TrainNumber'
import { type ChosenTrainProps, withChosenTrain } from '~/components/trains/withTrainBooking'
import { units } from '~/platform/units'
import { formatTime, toDay } from '~/services/core/values/dates'
import { alternatesOf, hasAlternates } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { chosenInsurance } from '~/services/trains/booking/trainPrices'
import { isEmployee } from '~/services/trains/passengers/trainTravellers'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { TrainComfirmStore } from './TrainComfirmStore'
import styles from './train-comfirm.module.css'
import { mostOptions } from './trainPayments'

/** The heights of a card's head and of a row to tick. */
const [HEAD, ROW] = [84, 96]

/** The ways of paying. They have their place before they have come: what stands below must not move under a finger. */
const Payments = observer(({ store }: { store: TrainComfirmStore }) => {
  const { value, state, message } = store.ledgers
  // Counted from the booking and the user alone, so the number is known before the accounts have
  // come and the space can be held for them.
  const rows = mostOptions(store.booking.filter, store.booking.user)
  // A failure is shown while there is no value; ways of paying that are already there win over it.
  if (!value && state === 'failed')
    return (
      <Card title="支付方式">
        <FailedState text={message} onRetry={store.loadPayments} />
      </Card>
    )
  // This must come after the failure: `handleSubmit` refuses to order without the accounts, so the
  // retry has to be reachable even where no row is expected.
  if (rows === 0) return null
  // Two rows hold 84 + 2 × 96 = 276 units. It is a minimum: a taller card can still grow, and
  // fewer options than expected leave the space as it is.
  return (
    <div className={styles.payments} style={{ minHeight: units(HEAD + rows * ROW) }}>
      {!value && (
        <Card title="支付方式" rows>
          <Skeleton rows={rows} lines={1} avatar={false} />
        </Card>
      )}
      {value && value.options.length > 0 && (
        <PaymentCard options={value.options} value={store.payment} onChange={store.setPayment} />
      )}
    </div>
  )
})

/**
 * The year is left out while it is the current one: 05月01日 this year, but with its year for a day
 * in the next, as when booking in December for January.
 */
const dayText = (day: string) =>
  formatTime(day, day.slice(0, 4) === toDay().slice(0, 4) ? 'MM月DD日' : 'YYYY年MM月DD日')

/** The booked train, and the other trains, days and seats that the order may take. */
function Alternates({ filter }: { filter: ChosenTrain }) {
  const { selectedTrainList, selectedTravelTime, selectedSeats } = alternatesOf(filter)
  // The keys are the labels on the page and appear in this order. A row without values is skipped
  // below.
  const rows = {
    原座席: [filter.items.type],
    备选车次: selectedTrainList.map(({ train_code }) => train_code),
    备选日期: selectedTravelTime.map(dayText),
    备选座席: selectedSeats.map(({ seatName }) => seatName),
  }
  return (
    <Card rows>
      <div className={styles.train}>
        {filter.datas && <TrainNumber trainDate={filter.travel_time} billing={filter.datas} />}
      </div>
      {Object.entries(rows).map(
        ([label, values]) => values.length > 0 && <InfoItem key={label} label={label} text={values.join(',')} />,
      )}
    </Card>
  )
}

function SeatWishes({ filter: { bunkSelections = [], transferDatas } }: { filter: ChosenTrain }) {
  // An entry can exist for a train on which nothing was ticked. Such entries are dropped, and
  // without any left the card disappears.
  const wishes = bunkSelections.filter(({ seats }) => seats.length > 0)
  // Counts from 1, so the second train of a transfer reads 第2程. The place is shown for journeys
  // with a transfer alone.
  const placeOf = (code: string) => (transferDatas?.datas.findIndex(({ train_code }) => train_code === code) ?? 0) + 1
  if (wishes.length === 0) return null
  return (
    <Card rows>
      <InfoItem label="选座">
        <span>
          {wishes.map(({ key, trainCode, seats }) => (
            <span key={key} className={styles.wish}>
              {transferDatas && `第${placeOf(trainCode)}程 ${trainCode}：`}
              {seats.join(',')}
            </span>
          ))}
        </span>
      </InfoItem>
    </Card>
  )
}

const TrainComfirm = observer(({ chosen: filter, user }: ChosenTrainProps) => {
  const account = useUser()
  const store = useModel(
    () => new TrainComfirmStore(filter, user, account),
    (made) => made.fetch(),
  )
  // The initialiser runs once, so the policy card and the contact card share one form for as long
  // as the page lives. A plain `new Form()` would make another on each render.
  const [form] = useState(() => new Form())
  const { booking, confirmation } = store
  // An empty group gives `false`, which React renders as nothing, so a trip of employees alone has
  // no card for outsiders.
  const travellers = (title: string, employees: TrainTraveller[]) =>
    employees.length > 0 && (
      <EmployeeItem {...{ title, employees }} text={`${employees.length}人`} CabinLevel={filter.items.type} />
    )
  // The methods of the store are handed on bare. This works because the store binds them with
  // `autoBind`; otherwise they would lose `this`.
  return (
    <Page>
      <Navbar>确认资料</Navbar>
      <Cards>
        <Payments store={store} />
        {hasAlternates(filter) ? <Alternates filter={filter} /> : <TimeTable filter={filter} />}
        {travellers('出差员工', filter.employees.filter(isEmployee))}
        {travellers(
          '非员工旅客',
          filter.employees.filter((traveller) => !isEmployee(traveller)),
        )}
        <TrainPolicyCard store={booking} form={form} isEditing={false} />
        <SeatWishes filter={filter} />
        <FreeVerfy filter={filter} />
        <InsurItem insurance={chosenInsurance(filter)} />
        <ContactCard
          isRemarkLong
          contact={booking.contact}
          form={form}
          isEditing={false}
          onChange={booking.changeContact}
        />
        <ApprovalCard approval={confirmation.approval} />
      </Cards>
      <TrainToolbar store={booking} onSubmit={store.handleSubmit} />
    </Page>
  )
})

/**
 * The wrapper hands in `chosen` and `user`, from which the store is built.
 */
export default withChosenTrain('确认资料', '火车票确认资料', TrainComfirm)
