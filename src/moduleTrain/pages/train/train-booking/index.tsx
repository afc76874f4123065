import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ComingCards } from '~/components/booking/form/BookingForm'
import { ContactCard } from '~/components/booking/form/ContactCard'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Tips } from '~/components/kit/display/Tips'
import { Form } from '~/components/kit/forms/Form'
import { AskedView } from '~/components/kit/lists/AskedView'
import { useModel } from '~/components/kit/useModel'
import { FreeVerfy } from '~/components/trains/booking/FreeVerfy'
import { InsurItem } from '~/components/trains/booking/InsurItem'
import { TimeTable } from '~/components/trains/booking/TimeTable'
import { TrainPolicyCard } from '~/components/trains/booking/TrainPolicyCard'
import { TrainToolbar } from '~/components/trains/booking/TrainToolbar'
import { type ChosenTrainProps, withChosenTrain } from '~/components/trains/withTrainBooking'
import { offersAlternates } from '~/services/trains/booking/grabbing'
import { offeredInsurance } from '~/services/trains/booking/trainPrices'
import { globalData } from '~/services/trains/globalData'
import { AccountRow } from './AccountRow'
import { BunkSelection } from './BunkSelection'
import { Grabbing } from './Grabbing'
import { getBunkSegments } from './seatWishes'
import { TrainBookingStore } from './TrainBookingStore'
import { Travellers } from './Travellers'

/** The one supplier that seats larger parties. */
const SEATS_PARTIES = 'JX'

const TrainBookingPage = observer(({ chosen, user }: ChosenTrainProps) => {
  const store = useModel(
    () => new TrainBookingStore(chosen, user),
    ({ opening }) => opening.load(),
  )
  const [form] = useState(() => new Form())
  const { booking } = store
  const { filter } = booking
  const insurance = <InsurItem insurance={offeredInsurance(filter)} onToggle={() => store.toggleInsurance()} />
  return (
    <Page>
      <Navbar>填写资料</Navbar>
      <Cards>
        {offersAlternates(filter) ? <Grabbing store={store} /> : <TimeTable filter={filter} />}
        <AskedView asked={store.opening} placeholder={<ComingCards />}>
          {() => (
            <>
              {filter.items.flag === globalData.ticketTypesEnums.VERIFIBUY && !filter.isChange && <AccountRow />}
              <Travellers store={store} />
              <TrainPolicyCard store={booking} form={form} />
              <FreeVerfy filter={filter} />
              {!store.isInsuranceLate && insurance}
              <BunkSelection
                value={getBunkSegments(filter)}
                employeesCount={filter.employees.length}
                onChange={(bunkSelections) => booking.change({ bunkSelections })}
              />
              {filter.employees.length > 5 && filter.gdsCode !== SEATS_PARTIES && (
                <Tips tone="amber" text="超过5位乘车人时，暂不支持选座服务。" />
              )}
              <ContactCard isRemarkLong contact={booking.contact} form={form} onChange={booking.changeContact} />
              {/* Here it pushes nothing away. */}
              {store.isInsuranceLate && insurance}
            </>
          )}
        </AskedView>
      </Cards>
      {store.opening.value && (
        <TrainToolbar isEditing store={booking} onSubmit={() => void store.handleSubmit(form.refuse)} />
      )}
    </Page>
  )
})

export default withChosenTrain('填写资料', '火车票订票', TrainBookingPage)
