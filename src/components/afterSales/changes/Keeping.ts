/*
 * Leads from a prompt through the choice of travellers to the choice of flights, then applies to
 * have those tickets kept. The constructor picks the keepable flights; `showPassengers`,
 * `setTicketInfo` and `cancelPNR` are the steps in order, with `toggle` changing the marks before
 * the last. Requests go out per reservation, although the user marks whole product orders.
 * `TicketRequests` also tells `close` whether the order must be read again.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { AfterSales } from '~/services/afterSales/afterSales'
import { TicketRequests } from '~/services/afterSales/changes/TicketRequests'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { isKeepable, setPlaneInfo, type TicketedFlight, type TicketLine } from '~/services/afterSales/order/flightView'
import { namesOf, type Order } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { Submission } from '~/services/core/async/Submission'
import { idOf, sameId } from '~/services/core/values/ids'
import { firstOfEach, groupBy } from '~/services/core/values/lists'
import type { LabelledLeg } from './LegSheet'
import { waysOf } from './Rebooking'

/** The flights of one product order, with those of its travellers who were chosen. */
type Row = readonly LabelledLeg[]

/**
 * The unit in which seats are given up: lines with equal keys share one request.
 */
const reservationOf = ({ PNR, PSOShortNr }: TicketLine) => `${PNR}/${PSOShortNr}`

const isKept = (leg: TicketedFlight) => leg.CustomerDocStatusID === OrderStatus.TicketKept

const keptLines = (order: Order) =>
  setPlaneInfo(order)
    .flat()
    .filter(isKept)
    .flatMap(({ Passenger }) => Passenger)

/** Each traveller of these flights, once. */
const setPassenageInfo = (legs: readonly TicketedFlight[]) =>
  firstOfEach(
    legs.flatMap(({ Passenger }) => Passenger),
    ({ PassengerInfoID }) => idOf(PassengerInfoID),
  )

/** An application to keep tickets for later: their seats are given up. */
export class Keeping {
  step: 'prompt' | 'passengers' | 'flights' = 'prompt'
  ticketInfo: readonly Row[] = []
  /**
   * Those rows of `ticketInfo` that will be sent; at first all of them.
   */
  marked: readonly Row[] = []
  /** Each traveller who holds a first ticket that is still current. */
  readonly passenageInfo: readonly TicketLine[]
  readonly #legs: TicketedFlight[]
  readonly #store: OrderDetailStore
  readonly #onClose: () => void
  readonly #use
  /**
   * The arrow reads `#use` and `#requests` when it is called, by which time the constructor has
   * set them.
   */
  readonly #submission = new Submission((message) =>
    this.#use.showNotice(message, { title: this.#requests.isInDoubt ? '留用票申请结果未知' : '留用票申请未完成' }),
  )
  readonly #requests

  constructor(store: OrderDetailStore, onClose: () => void, use = { showToast, showNotice }) {
    this.#store = store
    this.#requests = new TicketRequests(store)
    this.#onClose = onClose
    this.#use = use
    this.#legs = store.planeTicket.flat().filter(isKeepable)
    this.passenageInfo = setPassenageInfo(this.#legs)
    makeAutoObservable(
      this,
      { passenageInfo: false, ticketInfo: observableRef, marked: observableRef },
      { autoBind: true },
    )
  }

  /**
   * With nobody to choose from, it says so and ends through `#onClose` directly: nothing has been
   * sent, so no reload is due.
   */
  showPassengers(): void {
    if (this.passenageInfo.length > 0) this.step = 'passengers'
    else {
      this.#say('未选择旅客或者该旅客名下没有可留用的航段票据！')
      this.#onClose()
    }
  }

  /** Whoever shares a reservation with those chosen loses the seat, too: the flights name them all. */
  setTicketInfo(chosen: readonly TicketLine[]): void {
    const isChosen = (line: TicketLine) =>
      chosen.some(({ PassengerInfoID }) => sameId(PassengerInfoID, line.PassengerInfoID))
    // If A is chosen and holds `X/1`, `given` is ['X/1'], and B's line under `X/1` passes the
    // filter below as well.
    const given = this.#legs.flatMap(({ Passenger }) => Passenger.filter(isChosen).map(reservationOf))
    // The flights are copied, so `#legs` stays complete for another choice of travellers.
    const legs = this.#legs
      .map((leg) => ({ ...leg, Passenger: leg.Passenger.filter((line) => given.includes(reservationOf(line))) }))
      .filter(({ Passenger }) => Passenger.length > 0)
    this.ticketInfo = groupBy(waysOf(legs, true), ({ PSOID }) => idOf(PSOID))
    this.marked = this.ticketInfo
    this.step = 'flights'
  }

  toggle(row: Row): void {
    // A row stays if exactly one holds: it was marked, or it is the tapped one. So the tapped row
    // flips and the others keep their state, in the order of `ticketInfo`. Rows are compared by
    // identity: pass one taken from there.
    this.marked = this.ticketInfo.filter((each) => this.marked.includes(each) !== (each === row))
  }

  async cancelPNR(): Promise<void> {
    if (this.marked.length === 0) return this.#say('请先选择航班！')
    if (!this.#store.isBooker) return this.#say('只有订票人可以申请留用票')
    const lines = this.marked.flat().flatMap(({ Passenger }) => Passenger)
    // Two travellers on two flights, all under `X/1`, make four lines but one group, hence one
    // `keepTicket`. Any line of a group can supply the numbers, so the first does.
    const done = await this.#submission.run('申请留用票中...', () =>
      this.#requests.send(groupBy(lines, reservationOf), {
        keyOf: ([line]) => reservationOf(line),
        nameOf: (holders) => namesOf(firstOfEach(holders, ({ PassengerInfoID }) => PassengerInfoID)),
        send: ([{ PNR, PSOShortNr }]) => AfterSales.keepTicket({ PNRNumber: PNR, PSONr: PSOShortNr }),
        // Looks for a kept ticket under the same `PSOShortNr`; the PNR is not compared.
        hasArrived: ([line], now) => keptLines(now).some(({ PSOShortNr }) => PSOShortNr === line.PSOShortNr),
      }),
    )
    // Otherwise the step and the marks stay as they are, and the dialog remains open.
    if (!done) return
    this.#say('该订单留用票申请完成！')
    this.close()
  }

  close(): void {
    // Applies to leaving early, too: a request may have changed the order even though the whole
    // was not completed.
    if (this.#requests.mayOrderHaveChanged) this.#store.reloadAfter(0)
    this.#onClose()
  }

  #say(title: string): void {
    this.#use.showToast({ title, duration: 3000 })
  }
}
