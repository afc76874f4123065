import { lazySheet } from '~/components/kit/popups/lazySheet'
import { daysLeftOf } from '~/services/booking/daysLeftOf'
import { firstDay } from '~/services/core/values/dates'
import type { HotelTrip } from '~/services/hotels/handOffs'
import { type Stay, sellsLastNight } from '~/services/hotels/search/stay'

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
export function StayCalendar({ stay, businessInfo, onChange, onClose }: StayCalendarProps) {
  const today = firstDay(stay.isAbroad)
  return (
    <Calendar
      labels={['入住', '退房']}
      dates={[stay.CheckInDate, stay.CheckOutDate]}
      isDefault={false}
      isInSmallhours={sellsLastNight(stay)}
      today={today}
      {...daysLeftOf(businessInfo?.detail, today)}
      onChange={([CheckInDate = '', CheckOutDate = '']) => {
        onClose()
        onChange({ CheckInDate, CheckOutDate })
      }}
      onClose={onClose}
    />
  )
}
