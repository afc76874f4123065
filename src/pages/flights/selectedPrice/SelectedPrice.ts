import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { getLegTitle } from '~/components/flights/legTitle'
import { showModal } from '~/platform/dialog'
import { navigateBack } from '~/platform/navigation'
import { isFreeOfPolicy } from '~/services/booking/flightConditions'
import { PagedList } from '~/services/core/async/PagedList'
import { poll } from '~/services/core/async/poll'
import { readRows } from '~/services/core/backend/reply'
import { yuan } from '~/services/core/values/money'
import { type FareOffer, flightsWith, readFares, toCabinFare, withNews } from '~/services/flights/fareOffers'
import { acceptsPrice, allowsBreach, changedFlights, checkFare } from '~/services/flights/fareQuestions'
import { type FlightBookingHandoff, openFlightPage } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { judgeByDepartureDate } from '~/services/flights/judgeByDepartureDate'
import { type CheaperFlights, getTimeLowTicket } from '~/services/flights/lowestPrice'
import type { BreachPolicyItem } from '~/services/methods/flights'
import { flightTexts } from '~/services/texts/flightTexts'

const groups = [
  { title: '经济舱', classes: 'YP' },
  { title: '公务/头等舱', classes: 'CF' },
]

/** How many fares are shown at once; a button shows more. */
const MANY = 20

/** The fares of the flight that was chosen for one leg, and the way of a chosen fare to the next leg or to the booking. */
export class SelectedPrice {
  activeTab = 0
  /** Set when the chosen fare breaks the policy: that fare, and flights that the user can take in its place. */
  against?: { flights: FlightSelection[]; rules: BreachPolicyItem[]; chosen: FareOffer }
  readonly fares: PagedList<FareOffer>
  /** How many fares of the open tab are shown. */
  count = MANY
  #stopPoll = () => {}
  readonly #booking
  readonly #use

  constructor(
    booking: FlightBookingHandoff,
    use = {
      readFares,
      getTimeLowTicket,
      judgeByDepartureDate,
      allowsBreach,
      checkFare,
      acceptsPrice,
      openFlightPage,
      showModal,
      navigateBack,
    },
  ) {
    this.#booking = booking
    this.#use = use
    this.fares = new PagedList({
      read: (page) => use.readFares(booking, this.flights.slice(-1), page),
      keyOf: ({ fare }) => fare.FQKey,
    })
    makeAutoObservable(this, { fares: false, against: observableRef }, { autoBind: true })
  }

  get title(): string {
    return getLegTitle(this.#booking.param, this.#booking.sequence)
  }

  /** The flights up to this leg, which is the last of them. */
  get flights(): FlightSelection[] {
    const { selectedFlights = [], sequence } = this.#booking
    return selectedFlights.slice(0, sequence + 1)
  }

  /** Whether fares are still arriving: new ones could change the order of those shown. */
  get isLoading(): boolean {
    return this.fares.state !== 'finished' && this.fares.state !== 'failed'
  }

  /** The tabs: groups of cabins that have fares, each with its cheapest price. */
  get tabs(): { title: string; text: string; offers: FareOffer[] }[] {
    return groups.flatMap(({ title, classes }) => {
      const offers = this.fares.rows
        .filter(({ fare }) => classes.includes(fare.Cabin))
        .sort((one, other) => (one.fare.Price ?? 0) - (other.fare.Price ?? 0))
      const [cheapest] = offers
      return cheapest ? { title, text: `${yuan(cheapest.fare.Price)}起`, offers } : []
    })
  }

  /** The open tab. When new fares have left it empty, the first one takes its place. */
  get #tab() {
    return this.tabs[this.activeTab] ?? this.tabs[0]
  }

  get #offers(): FareOffer[] {
    return this.#tab?.offers ?? []
  }

  get shown(): FareOffer[] {
    return this.isLoading ? [] : this.#offers.slice(0, this.count)
  }

  /** The text of the button that shows more fares; missing when there are no more. */
  get moreText(): string | undefined {
    const isMore = !this.isLoading && this.#offers.length > this.count
    return isMore ? `更多${this.#tab?.title}` : undefined
  }

  onTabClick(tab: number): void {
    this.activeTab = tab
    this.count = MANY
  }

  showMore(): void {
    this.count += MANY
  }

  /** Reads all fares anew, page by page. */
  load(): void {
    this.stop()
    let read = this.fares.reload
    this.#stopPoll = poll(
      async () => {
        await read()
        read = this.fares.loadMore
        return !this.isLoading
      },
      { every: 500 },
    )
  }

  stop(): void {
    this.#stopPoll()
  }

  async book(chosen: FareOffer): Promise<void> {
    const { param, jobID } = this.#booking
    const cheaper =
      isFreeOfPolicy(param) || !jobID
        ? undefined
        : await this.#use.getTimeLowTicket({ JobId: jobID, FQKey: chosen.fare.FQKey })
    const flights = cheaper ? this.#alternatives(cheaper) : []
    if (!cheaper || flights.length === 0) return this.#jumpToNextStep(chosen)
    if (chosen.flights[0]?.isInsisted) return this.#insist(chosen, cheaper.rules)
    runInAction(() => {
      this.against = { flights, rules: cheaper.rules, chosen }
    })
  }

  /** Goes on with another flight and its fare, or with the first choice when none is given. */
  async answerAgainst(flight?: FlightSelection): Promise<void> {
    if (!this.against) return
    const { rules, chosen } = this.against
    this.closeAgainst()
    if (flight?.selectedCabin) return this.#jumpToNextStep({ fare: flight.selectedCabin, flights: [flight] })
    await this.#insist(chosen, rules)
  }

  closeAgainst(): void {
    this.against = undefined
  }

  /** Goes on with the first choice, and notes the rules that it breaks. */
  async #insist({ fare, flights }: FareOffer, rules: readonly BreachPolicyItem[]): Promise<void> {
    await this.#jumpToNextStep({ flights, fare: { ...fare, BreachPolicy: [...(fare.BreachPolicy ?? []), ...rules] } })
  }

  /** The flights that can be taken instead, each with its recommended fare. */
  #alternatives({ flights, fares }: CheaperFlights): FlightSelection[] {
    return readRows(flights, (flight) => {
      const price = fares.find(
        ({ SegmentFlightCabins }) => SegmentFlightCabins?.[0]?.SegmentCode === flight.Segment.SegmentCode,
      )
      return price && flightsWith({ fare: toCabinFare(price, this.#booking.param), flights: [flight] })[0]
    })
  }

  async #jumpToNextStep(offer: FareOffer): Promise<void> {
    const [flight] = offer.flights
    if (!flight || !(await this.#use.judgeByDepartureDate(flight, this.flights.at(-2)))) return
    if (!(await this.#use.allowsBreach(offer, 'ViolateNoBooking_DomesticAir'))) return
    // The cost of a change came with the fare, so it is not checked again.
    const chosen = this.#booking.toChange ? changedFlights(offer)[0] : await this.#verify(offer)
    if (chosen) await this.#handOn(chosen)
  }

  /** The flight at its real price; nothing when the user has to choose again. */
  async #verify(offer: FareOffer): Promise<FlightSelection | undefined> {
    const reply = await this.#use.checkFare(offer, this.#booking.param)
    if (!reply) return undefined
    const flight = reply.ok && reply.value.fullFlights === 0 && reply.value.flights[0]
    if (reply.ok && flight) {
      const { RawData, ReturnRawData } = reply.value
      if (await this.#use.acceptsPrice(offer, flight)) return { ...flight, RawData, ReturnRawData }
      this.fares.revise((offers) => withNews(offers, offer, { Price: flight.Price, Tax: flight.Tax }))
      return undefined
    }
    const isRefreshed = await this.#use.showModal({
      title: reply.message || '价格或舱位已变动',
      content: '抱歉，您选择的行程价格或舱位发生变动，请点击下面刷新按钮重新获取数据',
      cancelText: flightTexts.flights_reFlight,
      confirmText: '刷新数据',
    })
    if (isRefreshed) this.load()
    else this.#use.navigateBack()
    return undefined
  }

  async #handOn(flight: FlightSelection): Promise<void> {
    // The next leg has a search of its own.
    const { jobID: _, queryParam: __, ...booking } = this.#booking
    const sequence = booking.sequence + 1
    const isLast = sequence >= booking.param.departureDates.length
    const selectedFlights = [...this.flights.slice(0, -1), flight]
    await this.#use.openFlightPage(isLast ? 'booking' : 'domesticList', { ...booking, sequence, selectedFlights })
  }
}
