/*
 * Holds one flight booking while the traveller takes a last look, and carries it to the order. The
 * constructor builds the booking store from the filled form and gives the Confirmation an
 * orderable view of that same store. After that, load fetches what the page needs, setPayment
 * writes the payment into the store and asks for the approvers again, and submit checks the store
 * before the Confirmation may order.
 */
import { Booking } from '~/components/flights/booking/Booking'
import type { AirlineCustomerRule } from '~/components/flights/terms/documentTitles'
import { showNotice } from '~/platform/dialog'
import { Confirmation } from '~/services/booking/Confirmation'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import { RuleInfo } from '~/services/flights/flights'
import type { AccountRecord } from '~/services/methods/account'
import type { PaymentPair } from '~/services/payments/paymentMethods'
import { categoryOf } from '~/services/travellers/travellers'
import { bookingFault } from './bookingFault'
import type { FilledFlights } from './filledFlights'
import { orderableFlights } from './orderableFlights'

/** The last look at a flight booking, or at a change of tickets. */
export class FlightConfirmation {
  readonly store: Booking
  readonly confirmation
  /** The airline's notes to its customers. */
  readonly customerRules = new AskedRows<AirlineCustomerRule>()

  constructor({ props, entries }: FilledFlights, user: AccountRecord) {
    this.store = new Booking(props, entries)
    this.confirmation = new Confirmation(orderableFlights(this.store, user))
  }

  async load(): Promise<void> {
    const { flightList, ticketType } = this.store
    // Only the airline of the first flight is asked for its notes, also on a trip with several
    // airlines.
    const asked = { CarrierCode: flightList[0]?.MarketingAirline ?? '' }
    // Both requests start together, and a rejection of either one rejects load.
    await Promise.all([
      this.confirmation.load(),
      this.customerRules.ask(async () =>
        mapReply(await RuleInfo.airwaysCustomerRuleGetByCarrierCode(asked), ({ CustomerRules }) =>
          (CustomerRules ?? []).filter(({ ProductCategoryID }) => sameId(ProductCategoryID, categoryOf(ticketType))),
        ),
      ),
    ])
  }

  setPayment(payment: PaymentPair): void {
    this.store.change({ payment })
    // Who approves can depend on who pays, so the approvers are asked for again.
    void this.confirmation.tryApproval()
  }

  async submit(): Promise<void> {
    // A fault in the booking is named before a missing agreement, and only one notice appears per
    // attempt. With either of them nothing is ordered.
    const fault = bookingFault(this.store) ?? (this.store.agreement ? undefined : '请阅读并同意条款')
    if (fault) void showNotice(fault)
    else await this.confirmation.submit()
  }
}
