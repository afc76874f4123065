import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { withHotelRecord } from '~/components/hotels/withHotelRecord'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { AskedView } from '~/components/kit/lists/AskedView'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import { afterDrawing } from '~/platform/afterDrawing'
import { loadTripForm } from '~/services/booking/tripForm'
import { Asked } from '~/services/core/async/Asked'
import { mapReply } from '~/services/core/backend/reply'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { type HotelDetailHandoff, hotelDetailHandOff } from '~/services/hotels/handOffs'
import type { AccountRecord } from '~/services/methods/account'
import { bookingSnapshot } from './bookingSnapshot'
import { Hotel } from './Hotel'
import { RoomCard } from './RoomCard'
import { StayForm } from './StayForm'

const coming = (
  <Card>
    <Skeleton rows={5} avatar={false} />
  </Card>
)

// The form needs nothing of what confirms and builds the order.
const ConfirmStay = lazyPart(() => import('./ConfirmStay'), <Cards>{coming}</Cards>)

/** The stay, once the company has said what its form begins with. */
function beginning(store: Hotel): Asked<Hotel> {
  const { isPrivate, employee: travellers, param, businessInfo } = store.props
  const trip = {
    isPrivate,
    isAgainstPolicy: store.IsContrPolicy,
    travellers,
    application: param.BTANr,
    preset: businessInfo?.info,
  }
  return new Asked(async () =>
    mapReply(await loadTripForm(trip, AccountInfo.getUserInfo() as AccountRecord), (form) => {
      store.begin(form)
      afterDrawing(() => void store.setCertificateName())
      return store
    }),
  )
}

const FillIn = observer(({ booking: props }: { booking: HotelDetailHandoff }) => {
  const [store] = useState(() => new Hotel(props))
  const [ready] = useState(() => beginning(store))
  const [form] = useState(() => new Form())
  useEffect(() => void ready.load(), [ready])
  function next(): void {
    const request = JSON.stringify({ operate: 'confirm' })
    if (form.validateFields())
      void bookingSnapshot.open(
        '/packageHotel/pages/hotel/booking/index',
        { props, entries: store.entries },
        { request },
      )
  }
  return (
    <Page>
      <Navbar>填写资料</Navbar>
      <Cards>
        <RoomCard store={store} />
        <AskedView asked={ready} placeholder={coming}>
          {() => <StayForm store={store} form={form} isEditing />}
        </AskedView>
      </Cards>
      {ready.state === 'ready' && <BookToolbar isEditing store={store} onSubmit={next} />}
    </Page>
  )
})

const AfterRooms = withHotelRecord('填写资料', hotelDetailHandOff, FillIn)

const AfterForm = withHotelRecord('确认资料', bookingSnapshot, ({ booking }) => (
  <Page>
    <Navbar>确认资料</Navbar>
    <ConfirmStay {...booking} />
  </Page>
))

/** The form opens this page a second time: over it lies what it has entered, to be confirmed. */
export default function Index() {
  const [isConfirming] = useState(() => QlpAPI.getRouterParams<{ operate: string }>().operate === 'confirm')
  return isConfirming ? <AfterForm /> : <AfterRooms />
}
