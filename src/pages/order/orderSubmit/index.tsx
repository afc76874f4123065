import { HOC } from '~/components/chrome/HOC'
import { OrderSubmitPage } from '~/components/orderSubmit/OrderSubmitPage'

export default HOC()(() => (
  <OrderSubmitPage waiting={({ Type }) => `正在努力为您${Type === 'Hotel' ? '订房' : '订座'}中，请稍等`} />
))
