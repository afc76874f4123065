import { makeAutoObservable, runInAction } from 'mobx'
import { Booking, type BookingEntries, type BookingTerms } from '~/components/flights/booking/Booking'
import { showNotice } from '~/platform/dialog'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import { bookingFault } from './bookingFault'
import { loadForm } from './loadForm'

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
  state: 'loading' | 'ready' | 'failed' = 'loading'
  /** Why the form did not come. */
  message = ''
  readonly #user: AccountRecord
  readonly #use

  constructor(props: FlightBookingHandoff, user: AccountRecord, use = { loadForm, showNotice }) {
    this.store = new Booking(props)
    this.#user = user
    this.#use = use
    makeAutoObservable(this, { store: false }, { autoBind: true })
  }

  async load(): Promise<void> {
    this.state = 'loading'
    const form = await this.#use.loadForm(this.store, this.#user)
    runInAction(() => {
      this.state = form.ok ? 'ready' : 'failed'
      if (form.ok) this.store.change(form.value)
      else this.message = form.message
    })
  }

  async next(): Promise<void> {
    const fault = bookingFault(this.store)
    if (fault) return void this.#use.showNotice(fault)
    const { props, entries } = this.store
    const request = JSON.stringify({ operate: 'confirm' })
    await bookingSnapshot.open('/pages/flights/booking/booking', { props, entries }, { request })
  }
}
