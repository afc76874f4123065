/*
 * Shows the outcome page of a submitted flight order, with its own waiting text and policy note.
 */
import { OrderSubmitPage } from '~/components/booking/submitted/OrderSubmitPage'
import { HOC } from '~/components/shell/HOC'
import { bookingTexts } from '~/services/texts/bookingTexts'

export default HOC()(() => (
  <OrderSubmitPage
    waiting={() => bookingTexts.booking_you_are_working_for_a_reservation_please_wait}
    note="超出差旅政策限制的金额"
  />
))
