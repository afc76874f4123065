import { openConfirmation } from '~/components/booking/form/bookingSteps'
import { Booking } from '~/components/flights/booking/Booking'
import { showNotice } from '~/platform/dialog'
import { hideLoading, showLoading } from '~/platform/overlay'
import { Asked } from '~/services/core/async/Asked'
import { PATIENCE } from '~/services/core/async/aside'
import { within } from '~/services/core/async/within'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import { bookingFault } from './bookingFault'
import { filledFlights } from './filledFlights'
import { loadForm, loadServiceFees } from './loadForm'

/** The form of a flight booking, from what it begins with to the page that confirms it. */
export class FillIn {
  readonly store: Booking
  /** The service fees, which the form does not wait for: without them all can be filled in, but nothing ordered. */
  readonly fees: Asked<unknown>
  /** The insurances were not there when the form was drawn. */
  isInsuranceLate = false
  readonly #user: AccountRecord

  constructor(props: FlightBookingHandoff, user: AccountRecord) {
    this.store = new Booking(props)
    this.#user = user
    this.fees = new Asked(async () =>
      mapReply(await loadServiceFees(this.store, user), (serviceFeeConfig) => this.store.change({ serviceFeeConfig })),
    )
  }

  async load(): Promise<Reply<unknown>> {
    const [form] = await Promise.all([
      loadForm(this.store, this.#user),
      within(PATIENCE, this.fees.load()),
      within(PATIENCE, this.store.loadInsurance()),
    ])
    this.isInsuranceLate = this.store.insurance.isLoading
    return mapReply(form, this.store.change)
  }

  async next(): Promise<void> {
    if (!this.store.entries.serviceFeeConfig) {
      showLoading()
      await this.fees.load()
      hideLoading()
    }
    // The insurers' names may have come since.
    if (this.store.insurance.products.some(({ checked }) => checked)) this.store.insure()
    const fault = bookingFault(this.store)
    if (fault) void showNotice(fault)
    else await openConfirmation('/pages/flights/booking/booking', filledFlights, this.store)
  }
}
