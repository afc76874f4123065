import { lazySheet } from '~/components/kit/popups/lazySheet'
import { daysLeftOf } from '~/services/booking/daysLeftOf'
import type { HotelTrip } from '~/services/hotels/handOffs'
import { isInSmallhours, type Stay } from '~/services/hotels/search/stay'

const Calendar = lazySheet(async () => ({ default: (await import('~/components/kit/calendar/Calendar')).Calendar }))

interface StayCalendarProps {
  stay: Stay
  /** A stay under an application lies within its days. */
  businessInfo: HotelTrip['businessInfo']
  /** Called after the calendar has asked its owner to close it. */
  onChange: (days: Stay) => void
  onClose: () => void
}

/** Chooses the nights of a stay; drawn while it is open. */
export const StayCalendar = ({ stay, businessInfo, onChange, onClose }: StayCalendarProps) => (
  <Calendar
    labels={['入住', '退房']}
    dates={[stay.CheckInDate, stay.CheckOutDate]}
    isDefault={false}
    isInSmallhours={isInSmallhours()}
    {...daysLeftOf(businessInfo?.detail)}
    onChange={([CheckInDate = '', CheckOutDate = '']) => {
      onClose()
      onChange({ CheckInDate, CheckOutDate })
    }}
    onClose={onClose}
  />
)
