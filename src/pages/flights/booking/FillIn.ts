import { Booking, type BookingEntries, type BookingTerms } from '~/components/flights/booking/Booking'
import { showNotice } from '~/platform/dialog'
import { hideLoading, showLoading } from '~/platform/overlay'
import { Asked } from '~/services/core/async/Asked'
import { PATIENCE } from '~/services/core/async/aside'
import { within } from '~/services/core/async/within'
import { mapReply } from '~/services/core/backend/reply'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import { bookingFault } from './bookingFault'
import { loadForm, loadServiceFees } from './loadForm'

/** What is to be confirmed: the chosen flights, and what the form has made of them. A change of tickets has no form. */
export interface FilledBooking {
  props: FlightBookingHandoff
  entries?: BookingEntries & BookingTerms
}

/** The hand-off of the search stands beside the entries: a confirmed booking never takes another trip's flights. */
export const bookingSnapshot = new HandOff<FilledBooking>('Booking')

/** The form of a flight booking, from what it begins with to the page that confirms it. */
export class FillIn {
  readonly store: Booking
  /** The booking, once the company has said what its form begins with. */
  readonly ready: Asked<Booking>
  /** Asked beside it: without the fees all can be filled in, but nothing ordered. */
  readonly fees: Asked<unknown>

  constructor(props: FlightBookingHandoff, user: AccountRecord) {
    this.store = new Booking(props)
    this.fees = new Asked(async () =>
      mapReply(await loadServiceFees(this.store, user), (serviceFeeConfig) => this.store.change({ serviceFeeConfig })),
    )
    this.ready = new Asked(async () => {
      const [form] = await Promise.all([loadForm(this.store, user), within(PATIENCE, this.fees.load())])
      return mapReply(form, (entries) => {
        this.store.change(entries)
        return this.store
      })
    })
  }

  async next(): Promise<void> {
    if (!this.store.serviceFeeConfig) {
      showLoading()
      await this.fees.load()
      hideLoading()
    }
    const fault = bookingFault(this.store)
    if (fault) return void showNotice(fault)
    const { props, entries } = this.store
    const request = JSON.stringify({ operate: 'confirm' })
    await bookingSnapshot.open('/pages/flights/booking/booking', { props, entries }, { request })
  }
}
