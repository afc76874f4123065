import { navigateTo, pageUrl } from '~/platform/navigation'
import { closeBooking } from '~/services/booking/orderSubmitted'

/** Ends a booking on the page of its result; `reserved` when a day was reserved for an order that stood already. */
export function openOrderResult(id: string, { reserved }: { reserved?: true } = {}): void {
  closeBooking()
  navigateTo({ url: pageUrl('/packageTravelProduct/pages/orderSubmit/orderSubmit', { id, reserved }) })
}
