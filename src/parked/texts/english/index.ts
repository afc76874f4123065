import { changeTexts } from '~/parked/texts/changeTexts'
import { englishBookingTexts } from './bookingTexts'
import { englishCommonTexts } from './commonTexts'
import { englishFlightTexts } from './flightTexts'
import { englishFormTexts } from './formTexts'
import { englishGeneralTexts } from './generalTexts'
import { englishHomeTexts } from './homeTexts'
import { englishHotelTexts } from './hotelTexts'
import { englishPassengerTexts } from './passengerTexts'
import { englishTravelApplicationTexts } from './travelApplicationTexts'

/** What `setLocale` takes to switch to English. No page does so yet: none may load this. */
export const englishTexts = {
  lang: 'EN',
  ...englishHomeTexts,
  ...englishGeneralTexts,
  ...englishTravelApplicationTexts,
  ...englishCommonTexts,
  ...englishFlightTexts,
  ...englishBookingTexts,
  ...englishPassengerTexts,
  ...englishFormTexts,
  ...englishHotelTexts,
  // The ticket change was never translated.
  ...changeTexts,
}
