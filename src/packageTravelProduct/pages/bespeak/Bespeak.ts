/*
 * Lets the user pick a day for a presale purchase and passes both on to the bebook page. Loading
 * the product first reads the purchase, then the product, and finally starts the calendar, which
 * needs both answers. onSubmit sends the purchase with the chosen day as JSON in the page query.
 */
import { makeAutoObservable } from 'mobx'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { Asked } from '~/services/core/async/Asked'
import { daysOfUse, type ReservationHandoff, reserveBooking } from '~/services/tours/booking/presalePurchase'
import { PriceCalendar } from '~/services/tours/PriceCalendar'
import { readProduct } from '~/services/tours/tours'

/** The choice of the day on which a presale purchase is used. */
export class Bespeak {
  readonly calendar = new PriceCalendar()
  readonly product
  readonly #purchase: Omit<ReservationHandoff, 'date' | 'qty'>

  constructor({ psoid = '', orderId = '', shortNr = '', passengerInfoOption }: Record<string, string | undefined>) {
    this.#purchase = { psoid, orderId, shortNr, passengerInfoOption }
    this.product = new Asked(async () => {
      const book = await reserveBooking(psoid)
      if (!book.ok) return book
      const product = await readProduct({ ProductCode: book.value.ProductCode })
      if (product.ok) void this.calendar.load(daysOfUse(book.value, product.value.MinTravelStartDate))
      return product
    })
    // The button receives onSubmit as a bare function, so autoBind is needed to keep its access to
    // the purchase and the calendar.
    makeAutoObservable(this, { calendar: false, product: false }, { autoBind: true })
  }

  onSubmit(): void {
    const day = this.calendar.chosen
    if (!day || day.StockQty === 0) {
      showToast({ title: day ? '选择预约的时间库存不足' : '请选择预约使用时间' })
      return
    }
    const data: ReservationHandoff = { ...this.#purchase, date: day.date, qty: 1 }
    navigateTo({ url: pageUrl('/packageTravelProduct/pages/bebook/bebook', { data: JSON.stringify(data) }) })
  }
}
