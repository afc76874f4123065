/*
 * Draws the travellers of one journey with their ticks and, if the application is bookable, a
 * button that opens its booking page. The ticks live in the object that `tripTravellers` keeps for
 * the trip, so `MultiTraveler` changes the same choice that the click reads.
 */
import { Button } from '~/components/kit/buttons/Button'
import { showNotice } from '~/platform/dialog'
import { navigateTo, redirectTo } from '~/platform/navigation'
import { isBookable } from '~/services/applications/applications'
import { bookingPage } from '~/services/applications/bookingTripByDefault'
import type { RequestNote } from '~/services/methods/applications'
import styles from './ItineraryDetails.module.css'
import type { JourneyRow } from './journeyRows'
import { MultiTraveler } from './MultiTraveler'
import { tripTravellers } from './TripTravellers'

export interface JourneyBookingProps {
  row: JourneyRow
  detail: RequestNote
  /** "redirectTo" puts the booking page in the place of the shown one. */
  navigateType?: 'redirectTo'
}

/** Who travels on a journey, and the way to book it for some of them. */
export function JourneyBooking({ row, detail, navigateType }: JourneyBookingProps) {
  const { type, journey, trip } = row
  const travellers = tripTravellers(trip, detail)

  async function book(): Promise<void> {
    // Read at the click, not during drawing, so this component need not observe the ticks. Several
    // travellers without a tick give an empty list, and the page stays after the notice; a single
    // traveller passes without one.
    if (travellers.booked.length === 0) {
      await showNotice('请选择出差人')
      return
    }
    const open = navigateType === 'redirectTo' ? redirectTo : navigateTo
    open({ url: bookingPage(type, detail, journey, travellers.booked) })
  }

  return (
    <div className={styles.booking}>
      <MultiTraveler travellers={travellers} />
      {isBookable(detail) && (
        <Button kind="row" onClick={() => void book()}>
          {type === 'Car' ? '用车' : '预订'}
        </Button>
      )}
    </div>
  )
}
