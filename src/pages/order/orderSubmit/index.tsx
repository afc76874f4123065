/*
 * Shows the page of a submitted order, whose waiting text says 订房 for a hotel and 订座 for every
 * other `Type`.
 */
import { OrderSubmitPage } from '~/components/booking/submitted/OrderSubmitPage'
import { HOC } from '~/components/shell/HOC'

export default HOC()(() => (
  <OrderSubmitPage waiting={({ Type }) => `正在努力为您${Type === 'Hotel' ? '订房' : '订座'}中，请稍等`} />
))
