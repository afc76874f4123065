/*
 * Lists the fares for a whole trip abroad and takes a chosen one to the booking page. For a new
 * order the fares are read page by page, and a chosen one is checked for policy, seats and price,
 * in that order. For a change they come from the last selected flight, and the cost and the rules
 * of the change are fetched instead. Both ways end in the same hand-over, and news about a fare is
 * written back into the list.
 */
import { makeAutoObservable } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { navigateBack } from '~/platform/navigation'
import { hideLoading, showLoading } from '~/platform/overlay'
import { PagedList } from '~/services/core/async/PagedList'
import { answered, type Reply } from '~/services/core/backend/reply'
import { type FareOffer, readFares, toCabinFare, withNews } from '~/services/flights/fareOffers'
import { acceptsPrice, allowsBreach, changedFlights, checkFare } from '~/services/flights/fareQuestions'
import { type FlightBookingHandoff, openFlightPage } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { FlightInfo } from '~/services/flights/flights'
import { rulesOfFare } from '~/services/flights/rulesOfFare'
import { flightTexts } from '~/services/texts/flightTexts'

/** Agencies that say only on request what the change of a ticket costs. */
const silentAgencies = ['EKD', 'LH', 'AAA']

/** The fares of a whole trip abroad, and the way of a chosen one to the booking. */
export class SelectedIntlPrice {
  readonly fares: PagedList<FareOffer>
  readonly #booking
  readonly #use

  constructor(
    booking: FlightBookingHandoff,
    use = {
      readFares,
      allowsBreach,
      checkFare,
      acceptsPrice,
      verifyAirReshopServing: FlightInfo.verifyAirReshopServing,
      rulesOfFare,
      openFlightPage,
      showModal,
      showNotice,
      navigateBack,
    },
  ) {
    this.#booking = booking
    this.#use = use
    // Two fares count as the same when their FQKey is equal, so it has to be unique within the
    // list.
    this.fares = new PagedList({ read: (page) => this.#read(page), keyOf: ({ fare }) => fare.FQKey })
    makeAutoObservable(this, { fares: false }, { autoBind: true })
  }

  get flights(): FlightSelection[] {
    return this.#booking.selectedFlights ?? []
  }

  /** The agency of the whole trip: the one that sells its last flight. */
  get #agency(): string {
    return this.flights.at(-1)?.AgencyCode ?? ''
  }

  /** Whether the agency still has to be asked what the change to this fare costs. */
  isSilent({ fare }: FareOffer): boolean {
    // Once a fare has its cost, hasReissue is set and the agency is not asked a second time.
    return this.#booking.toChange && !fare.hasReissue && silentAgencies.includes(this.#agency)
  }

  /** The offer with what the change costs; nothing when that cannot be said. */
  async askPrice(offer: FareOffer): Promise<FareOffer | undefined> {
    if (!this.isSilent(offer)) return offer
    const { fare } = offer
    const [order] = this.#booking.orderDetail?.Trade.Orders ?? []
    showLoading({ title: '正在查询改期费用...' })
    const reply = await this.#use.verifyAirReshopServing({
      PNRNumber: order?.Ticket?.PNR ?? '',
      ChangeFQKey: fare.FQKey,
      OrderNumber: order?.Ticket?.AirPNR ?? '',
      PCC: order?.PCCNr ?? '',
      Agency: this.#agency,
    })
    hideLoading()
    // An answer without details counts as a failure, just like a refused one; of several details
    // the first is taken.
    const [cost] = (reply.ok && reply.value.Details) || []
    if (!reply.ok || !cost) {
      await this.#use.showNotice('获取改签费失败')
      return undefined
    }
    const { ReissueAmt, ReissueFee, DifferFare } = cost
    // The agency may answer with another key for the fare. It replaces the old one, so that later
    // steps use the key to which the cost belongs.
    const news = { ReissueAmt, ReissueFee, DifferFare, FQKey: reply.value.ChangeFQKey, hasReissue: true }
    this.fares.revise((offers) => withNews(offers, offer, news))
    // The caller still holds the offer without the cost, so the new one is returned as well as put
    // into the list.
    return { ...offer, fare: { ...fare, ...news } }
  }

  async book(offer: FareOffer): Promise<void> {
    if (this.#booking.toChange) return this.#change(offer)
    if (!(await this.#use.allowsBreach(offer, 'ViolateNoBooking_IntlAir'))) return
    const reply = await this.#use.checkFare(offer, this.#booking.param)
    if (!reply) return
    // The refusal's own message, if it has one, becomes the title above the general text.
    if (!reply.ok) return this.#tellGone('抱歉,验价失败', reply.message)
    const { flights, fullFlights, RawData, ReturnRawData } = reply.value
    const [first] = flights
    // Counts the parts of all flights, since fullFlights is measured against parts: with two
    // flights of 2 and 1 parts, 1 full means some and 3 mean all. An empty answer gives 0 and ends
    // with the text for no seats at all.
    const all = flights.flatMap(({ Segment }) => Segment.ClassAvail).length
    if (!first || fullFlights > 0) {
      const { flights_flightNotPartSeat: some, flights_flightNotSeat: none } = flightTexts
      return this.#tellGone(fullFlights < all ? some : none)
    }
    if (await this.#use.acceptsPrice(offer, first)) return this.#handOn(flights, { RawData, ReturnRawData })
    // The user declined the new price and stays here, so the row takes over the verified price and
    // tax.
    this.fares.revise((offers) => withNews(offers, offer, { Price: first.Price, Tax: first.Tax }))
  }

  async #tellGone(reason: string, title?: string): Promise<void> {
    const isLeaving = await this.#use.showModal({
      title: title || undefined,
      content: `${reason},请重新选择航班`,
      cancelText: '其他舱位',
      confirmText: flightTexts.flights_reFlight,
    })
    // Confirming means another flight, so the page goes back; cancelling leaves the user among the
    // other cabins.
    if (isLeaving) this.#use.navigateBack()
  }

  async #change(offer: FareOffer): Promise<void> {
    // The cost has to be known before the rules are fetched. When it cannot be had, askPrice has
    // already told the user, and the change ends here.
    const known = await this.askPrice(offer)
    if (!known) return
    showLoading({ title: '获取退改签...' })
    const rules = await this.#use.rulesOfFare(known, true)
    hideLoading()
    const PCC = this.#booking.orderDetail?.Trade.Orders[0]?.PCCNr
    const flights = changedFlights({ ...known, fare: { ...known.fare, ...rules } })
    if (flights.length > 0) await this.#handOn(flights.map((flight) => ({ ...flight, PCC })))
  }

  async #handOn(
    selectedFlights: FlightSelection[],
    texts?: Pick<FlightBookingHandoff, 'RawData' | 'ReturnRawData'>,
  ): Promise<void> {
    // The search and its query end here: the booking page gets the chosen flights without them.
    const { jobID: _, queryParam: __, ...booking } = this.#booking
    // The sequence and the flights come last in the record, so they win over those of the old
    // booking.
    await this.#use.openFlightPage('booking', { ...booking, ...texts, sequence: booking.sequence + 1, selectedFlights })
  }

  async #read(page: number): Promise<Reply<FareOffer[]> & { isLast?: boolean }> {
    // A change has no search that could be asked for fares: its flights came with them.
    return this.#booking.toChange
      ? { ...answered(this.#changeOffers), isLast: true }
      : this.#use.readFares(this.#booking, this.flights, page)
  }

  get #changeOffers(): FareOffer[] {
    // The fares of the last flight stand for the whole trip. Earlier classes K and L with an
    // offered Q give K+L+Q.
    const last = this.flights.at(-1)
    const earlier = this.flights
      .slice(0, -1)
      .flatMap(({ Segment }) => Segment.ClassAvail.map(({ Flight }) => Flight.FlightCOS))
    return (last?.BerthList ?? []).map((offered) => ({
      fare: toCabinFare({ ...offered, Cabin: [...earlier, offered.Cabin].join('+') }, this.#booking.param),
      flights: this.flights,
    }))
  }
}
