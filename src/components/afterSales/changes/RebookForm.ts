/*
 * Keeps the answers of one change or refund as MobX state, which `RebookSteps` draws and
 * `Rebooking` reads. Its methods move `step` from the notice to the flights, the travellers and
 * the confirmation, with `checkedIn` as an aside after the travellers. Nothing is sent from here;
 * the form only tells the user why a step cannot be taken or why flights were marked together.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showToast } from '~/platform/overlay'
import type { TicketLine } from '~/services/afterSales/order/flightView'
import { ProductCategory } from '~/services/codes/productCategory'
import { sameId } from '~/services/core/values/ids'
import type { LabelledLeg } from './LegSheet'
import type { Request } from './passengerRules'

/** The questions before flights are changed or given back: which flight, for whom, and why. */
export class RebookForm {
  step: 'notice' | 'legs' | 'passengers' | 'checkedIn' | 'confirmation' = 'notice'
  marked: readonly LabelledLeg[] = []
  chosen: readonly TicketLine[] = []
  isVoluntary = true
  reason = ''
  readonly legs: readonly LabelledLeg[]
  readonly request: Request
  readonly #say: (title: string) => void
  #hasReminded = false

  constructor(
    legs: readonly LabelledLeg[],
    request: Request,
    say = (title: string) => showToast({ title, duration: 3000 }),
  ) {
    this.legs = legs
    this.request = request
    this.#say = say
    // `autoBind` lets the views pass methods such as `form.showLegs` as bare handlers. The two
    // lists are observed by reference, so they have to be replaced, not changed in place.
    makeAutoObservable(
      this,
      { legs: false, request: false, marked: observableRef, chosen: observableRef },
      { autoBind: true },
    )
  }

  /**
   * Stands for all marked flights: its travellers are the ones offered. Undefined until something
   * is marked.
   */
  get leg(): LabelledLeg | undefined {
    return this.marked[0]
  }

  showLegs(): void {
    if (this.legs.length === 1) this.marked = this.legs
    this.step = 'legs'
  }

  /** Marks the tapped flight. Abroad all flights of its product order are marked with it. */
  tap(leg: LabelledLeg): void {
    const { OrderType = ProductCategory.DomesticFlight } = this.request
    const isWhole = OrderType !== ProductCategory.DomesticFlight
    const together = this.legs.filter((each) => each === leg || (isWhole && sameId(each.PSOID, leg.PSOID)))
    // A tap replaces the marks rather than adding to them, and a tap on a marked flight clears all
    // of them.
    this.marked = this.marked.includes(leg) ? [] : together
    // The reminder comes once per form, and only where a tap concerns several flights.
    if (together.length === 1 || this.#hasReminded) return
    this.#hasReminded = true
    this.#say('国际机票同一产品单只能同时进行退改！')
  }

  showPassengers(): void {
    if (this.leg?.Passenger.length) this.step = 'passengers'
    else this.#say('请先选择航班！')
  }

  choose(lines: readonly TicketLine[]): void {
    this.chosen = lines
  }

  remindOfCheckIn(): void {
    this.step = 'checkedIn'
  }

  showConfirmation(): void {
    // A reason typed at an earlier confirmation is dropped, while `isVoluntary` keeps its last
    // value.
    this.reason = ''
    this.step = 'confirmation'
  }

  setVoluntary(isVoluntary: boolean): void {
    this.isVoluntary = isVoluntary
  }

  setReason(reason: string): void {
    this.reason = reason
  }
}
