import { makeAutoObservable, observableRef, reaction } from 'mobx'
import type { ExtrasFlight, ExtrasTraveller, SeatLine, ServiceLine } from '~/components/travellers/extras'
import { showToast } from '~/platform/overlay'
import { sum } from '~/services/core/values/money'
import type { FlightServices } from './FlightServices'

type ExtrasLine = ServiceLine | SeatLine

/** What the extras need of a flight booking. The travellers get their own extras, the booking the lines of all. */
export interface ExtrasBooking {
  readonly flightList: readonly ExtrasFlight[]
  readonly entries: {
    readonly employeeList: readonly ExtrasTraveller[]
    readonly passengers: readonly ExtrasTraveller[]
    readonly serviceItems: ExtrasLine[]
  }
  change(values: { serviceItems: ExtrasLine[] }): void
}

/** The extras that a booking holds. They are priced for its travellers, and dropped when these change. */
export class BookedExtras {
  /** The choice as it was confirmed: the page of the extras begins with it when it opens again. */
  services: FlightServices | undefined
  readonly #booking: ExtrasBooking
  readonly #use
  #holders: ExtrasTraveller[] = []

  constructor(booking: ExtrasBooking, use = { showToast }) {
    this.#use = use
    this.#booking = booking
    makeAutoObservable(this, { services: observableRef }, { autoBind: true })
  }

  get travellers(): ExtrasTraveller[] {
    const { employeeList, passengers } = this.#booking.entries
    return [...employeeList, ...passengers]
  }

  get amount(): number {
    return sum(this.#booking.entries.serviceItems.map(({ Amount }) => Amount))
  }

  confirm(services: FlightServices) {
    const { extras } = services
    this.services = services
    this.#holders = this.travellers
    this.#holders.forEach((traveller, place) => {
      traveller.ServiceItem = extras[place]
    })
    this.#booking.change({ serviceItems: extras.flatMap(({ Seats, ServiceList }) => [...Seats, ...ServiceList]) })
  }

  delAdditionalStore() {
    this.services = undefined
    for (const traveller of [...this.#holders, ...this.travellers]) traveller.ServiceItem = undefined
    this.#holders = []
    this.#booking.change({ serviceItems: [] })
  }

  /** Drops the extras when anything changes that they were asked for. Returns the way to stop. */
  follow(): () => void {
    const asked = (traveller: ExtrasTraveller) => [
      traveller.PersonCode,
      traveller.PersonLastNameEN || traveller.LastNameEn,
      traveller.PersonFirstNameEN || traveller.FirstNameEn,
      traveller.Birthday || traveller.BirthDay,
    ]
    return reaction(
      () => JSON.stringify(this.travellers.map(asked)),
      () => {
        if (this.#booking.entries.serviceItems.length > 0)
          this.#use.showToast({ title: '旅客已变更，请重新选择附加服务', duration: 3000 })
        this.delAdditionalStore()
      },
    )
  }
}
