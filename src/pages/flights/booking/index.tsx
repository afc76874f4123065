/*
 * Puts the booking page together from a form step and a confirmation step. A new booking starts in
 * FillInPage, whose FillIn object holds the store and the fees, and what it records in
 * filledFlights is what the confirmation works from. A change of tickets skips the form and gives
 * the booking itself to the same Confirmation.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { BookingForm } from '~/components/booking/form/BookingForm'
import { bookingSteps, confirmationPage } from '~/components/booking/form/bookingSteps'
import { BookInfo } from '~/components/flights/booking/BookInfo'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { Tips } from '~/components/kit/display/Tips'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import { FillIn } from './FillIn'
import { type FilledFlights, filledFlights } from './filledFlights'
import { RouteBox } from './RouteBox'

/**
 * Draws nothing unless loading the fees has failed; then it offers to load them again. The
 * observer makes it follow `fees.state` on its own.
 */
const MissingFees = observer(
  ({ fees }: Pick<FillIn, 'fees'>) =>
    fees.state === 'failed' && <Tips tone="red" text="未能取得服务费，暂时不能预订" onRetry={fees.load} />,
)

function FillInPage({ booking }: { booking: FlightBookingHandoff }) {
  const user = useUser()
  // The initialiser runs once for each mounted page, so entries survive rerenders. A later change
  // of `booking` or `user` does not build a new FillIn.
  const [page] = useState(() => new FillIn(booking, user))
  const { store, fees } = page
  return (
    <BookingForm
      showZero
      store={store}
      load={() => page.load()}
      head={<RouteBox booking={store} />}
      onNext={() => void page.next()}
    >
      {(form) => (
        <>
          <BookInfo store={store} form={form} isInsuranceLate={page.isInsuranceLate} />
          {/* It may come late, and goes with the next try: here it pushes nothing away. */}
          <MissingFees fees={fees} />
        </>
      )}
    </BookingForm>
  )
}

/**
 * Made once at module level, because a component created during a render would be a new type each
 * time and lose its state. The import loads the page only when it is needed.
 */
const Confirmation = confirmationPage<FilledFlights>(() => import('./ConfirmationPage'))

export default bookingSteps({
  // A change of tickets has nothing to fill in: it is confirmed at once.
  Form: withFlightBooking('填写资料', ({ booking }) =>
    booking.toChange ? <Confirmation props={booking} /> : <FillInPage booking={booking} />,
  ),
  record: filledFlights,
  Confirmation,
  track: '填写资料',
})
