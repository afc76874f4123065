/*
 * Shows the page on which a hotel stay is filled in, and the step to its confirmation. The booking
 * handed over by the hotel page becomes a Hotel store, loadStay fills it, and filledStay carries
 * it on to the confirmation.
 */
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { BookingForm } from '~/components/booking/form/BookingForm'
import { bookingSteps, confirmationPage, openConfirmation } from '~/components/booking/form/bookingSteps'
import { withHotelRecord } from '~/components/hotels/withHotelRecord'
import { type HotelDetailHandoff, hotelDetailHandOff } from '~/services/hotels/handOffs'
import { filledStay, Hotel } from './Hotel'
import { loadStay } from './loadStay'
import { RoomCard } from './RoomCard'
import { StayForm } from './StayForm'

function FillIn({ booking }: { booking: HotelDetailHandoff }) {
  const user = useUser()
  // The function form makes the store once; a new one at each drawing would lose what has been
  // typed.
  const [store] = useState(() => new Hotel(booking))
  return (
    <BookingForm
      store={store}
      load={() => loadStay(store, user)}
      head={<RoomCard store={store} />}
      onNext={() => void openConfirmation('/packageHotel/pages/hotel/booking/index', filledStay, store)}
    >
      {(form) => <StayForm store={store} form={form} isEditing />}
    </BookingForm>
  )
}

export default bookingSteps({
  Form: withHotelRecord('填写资料', hotelDetailHandOff, FillIn),
  record: filledStay,
  Confirmation: confirmationPage(() => import('./ConfirmStay')),
})
