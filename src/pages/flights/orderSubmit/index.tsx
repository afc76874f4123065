import { HOC } from '~/components/chrome/HOC'
import { OrderSubmitPage } from '~/components/orderSubmit/OrderSubmitPage'
import { bookingTexts } from '~/services/texts/bookingTexts'

export default HOC()(() => (
  <OrderSubmitPage
    waiting={() => bookingTexts.booking_you_are_working_for_a_reservation_please_wait}
    note="超出差旅政策限制的金额"
  />
))
