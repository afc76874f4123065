import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { ExtrasFlight, ExtrasTraveller, TravellerExtras } from '~/components/travellers/extras'
import { readRows } from '~/services/core/backend/reply'
import { groupBy } from '~/services/core/values/lists'
import { sum } from '~/services/core/values/money'
import { joined } from '~/services/core/values/wording'
import { Service } from '~/services/flights/flights'
import type { PassengerType } from '~/services/methods/company'
import type { FlightExtra, SeatMapSeat } from '~/services/methods/flights'
import { getPassengerAgeSection } from '~/services/travellers/travellers'
import { seatLine, serviceLine } from './extrasLines'
import { type SeatGrid, seatGrid } from './seatMap'

interface Route {
  /** The flight's place among all of the booking. */
  FlightIndex: number
  DepartureName: string
  ArrivalName: string
}

/** An extra for one traveller on one flight. */
interface OfferedService extends FlightExtra {
  segment: Route
}

/** The same extra on several flights. */
export interface ServiceGroup {
  name: string
  /** In the order of the flights. */
  services: OfferedService[]
}

export interface ServicePassenger extends Pick<TravellerExtras, 'FirstName' | 'FamilyName' | 'PassengerIndex'> {
  /** The traveller's name as the airline knows it; the Chinese one where there is no English one yet. */
  name: string
  PassengerType: PassengerType
  ServiceList: ServiceGroup[]
}

export interface SeatMapLeg extends Route {
  cabins: SeatGrid[]
}

const passengerOf = (traveller: ExtrasTraveller) => ({
  FirstName: traveller.PersonFirstNameEN || traveller.FirstNameEn || undefined,
  FamilyName: traveller.PersonLastNameEN || traveller.LastNameEn || undefined,
  PassengerType: getPassengerAgeSection(traveller.Birthday || traveller.BirthDay),
})

/**
 * A traveller as the question for extras wants them: with both names, also where they are empty. The question for seats
 * leaves out missing ones.
 */
function namedPassengerOf(traveller: ExtrasTraveller) {
  const { FirstName = '', FamilyName = '', PassengerType } = passengerOf(traveller)
  return { FirstName, FamilyName, PassengerType }
}

function nameOf(traveller: ExtrasTraveller): string {
  const { FamilyName, FirstName } = passengerOf(traveller)
  return joined(' / ', FamilyName, FirstName) || traveller.PersonName || traveller.FullName || ''
}

const grouped = (services: OfferedService[]): ServiceGroup[] =>
  groupBy(services, ({ Name }) => Name).map((offers) => ({
    name: offers[0].Name,
    services: offers.sort((one, other) => one.segment.FlightIndex - other.segment.FlightIndex),
  }))

const seatKey = (passenger: number, { FlightIndex }: Route) => `${passenger} ${FlightIndex}`

/**
 * The extras and seats that an airline offers with the flights of a booking, and what the user has chosen of them. A
 * store made from another one offers the same, and asks only for what the other did not get; its choices are its own.
 */
export class FlightServices {
  /** How far the answers are. "seats": the extras can be chosen already, while the seats are still asked for. */
  state: 'loading' | 'failed' | 'seats' | 'loaded' = 'loading'
  /** The airline has said which seats there are, be it none. */
  hasSeatMap = false
  servicePassengers: ServicePassenger[] = []
  legs: SeatMapLeg[] = []
  chosen: ReadonlySet<OfferedService> = new Set()
  seats: ReadonlyMap<string, SeatMapSeat> = new Map()
  readonly #use

  constructor(earlier?: FlightServices, use: typeof Service = Service) {
    this.#use = use
    if (earlier) {
      const { hasSeatMap, servicePassengers, legs, chosen, seats } = earlier
      Object.assign(this, { state: 'loaded', hasSeatMap, servicePassengers, legs, chosen, seats })
    }
    const ref = observableRef
    makeAutoObservable(this, { servicePassengers: ref, legs: ref, chosen: ref, seats: ref }, { autoBind: true })
  }

  get isOffered(): boolean {
    return this.state === 'seats' || this.state === 'loaded'
  }

  /** Asks for whatever is not known yet. */
  async load(flights: readonly ExtrasFlight[], travellers: readonly ExtrasTraveller[]) {
    if (!this.isOffered) await this.getServiceList(flights, travellers)
    else if (!this.hasSeatMap) {
      this.state = 'seats'
      await this.#getSeatMapsServing(flights, travellers)
    }
  }

  async getServiceList(flights: readonly ExtrasFlight[], travellers: readonly ExtrasTraveller[]) {
    this.state = 'loading'
    const { AgencyCode: Agency = '', FQKey = '', PCC = '' } = flights.at(-1) ?? {}
    const reply = await this.#use.getServiceListServing({
      PNRNumber: '',
      AirlinePNRNumber: '',
      OrderNumber: '',
      FQKey,
      Agency,
      PCC,
      Passengers: travellers.map(namedPassengerOf),
    })
    if (!reply.ok) {
      runInAction(() => {
        this.state = 'failed'
      })
      return
    }
    const { Passengers, Segments } = reply.value
    const routes = new Map(
      (Segments ?? [])
        .flatMap(({ Legs }) => Legs ?? [])
        .map((leg, FlightIndex) => [leg.LegID, { ...leg, FlightIndex }]),
    )
    runInAction(() => {
      this.state = 'seats'
      this.servicePassengers = travellers.map((traveller, PassengerIndex) => ({
        ...namedPassengerOf(traveller),
        name: nameOf(traveller),
        PassengerIndex,
        ServiceList: grouped(
          (Passengers?.[PassengerIndex]?.ServiceList ?? []).flatMap((service) => {
            const segment = routes.get(service.LegID)
            return segment ? { ...service, segment } : []
          }),
        ),
      }))
    })
    await this.#getSeatMapsServing(flights, travellers)
  }

  /** Asks for the seats. Not every flight has any to choose. */
  async #getSeatMapsServing(flights: readonly ExtrasFlight[], travellers: readonly ExtrasTraveller[]) {
    const { AgencyCode: Agency = '', FQKey = '', PCC = '' } = flights.at(-1) ?? {}
    const reply = await this.#use.getSeatMapsServing({
      Agency,
      FQKey,
      PCC,
      Passengers: travellers.map(passengerOf),
      Segments: flights
        .flatMap(({ Segment }) => Segment.ClassAvail)
        .map(({ Flight }) => ({
          Legs: [
            {
              Departure: Flight.DepartureInfo.cityIataCode,
              Arrival: Flight.ArrivalInfo.cityIataCode,
              DepartureDate: Flight.DepartureDate,
              ArrivalDate: Flight.ArrivalDate,
              Airline: Flight.MarketingAirline,
              FlightNumber: Flight.FlightNumber,
              Cabin: Flight.FlightCOS,
              Equipment: Flight.Equipment,
              OpAirline: null,
              OpFltno: null,
            },
          ],
        })),
    })
    const legs = ((reply.ok && reply.value.Segments) || []).flatMap(({ Legs }) => Legs ?? [])
    runInAction(() => {
      this.state = 'loaded'
      this.hasSeatMap = reply.ok
      this.legs = legs
        .map(({ DepartureName, ArrivalName, SeatMap }, FlightIndex) => ({
          FlightIndex,
          DepartureName,
          ArrivalName,
          cabins: readRows(SeatMap?.CabinCompartments, seatGrid).filter(({ rows }) => rows.length > 0),
        }))
        .filter(({ cabins }) => cabins.length > 0)
    })
  }

  /** Which of these services are chosen. */
  chosenOf(services: readonly OfferedService[]): OfferedService[] {
    return services.filter((service) => this.chosen.has(service))
  }

  /** What a traveller's extras cost, without the seats. */
  amountOf({ ServiceList }: ServicePassenger): number {
    return sum(ServiceList.flatMap(({ services }) => this.chosenOf(services)).map(({ TotalAmount }) => TotalAmount))
  }

  /** What all that has been chosen costs. */
  get amount(): number {
    return sum([...this.chosen, ...this.seats.values()].map(({ TotalAmount }) => TotalAmount))
  }

  choose(services: readonly OfferedService[], isWanted: boolean) {
    const chosen = new Set(this.chosen)
    for (const service of services) {
      if (isWanted) chosen.add(service)
      else chosen.delete(service)
    }
    this.chosen = chosen
  }

  seatOf({ PassengerIndex }: ServicePassenger, leg: Route): SeatMapSeat | undefined {
    return this.seats.get(seatKey(PassengerIndex, leg))
  }

  /** The seats on a flight that the other travellers of the booking have chosen. */
  seatsBeside({ PassengerIndex }: ServicePassenger, leg: Route): SeatMapSeat[] {
    return this.servicePassengers
      .filter((other) => other.PassengerIndex !== PassengerIndex)
      .flatMap((other) => this.seatOf(other, leg) ?? [])
  }

  chooseSeat({ PassengerIndex }: ServicePassenger, leg: Route, seat: SeatMapSeat | undefined) {
    const seats = new Map(this.seats)
    if (seat) seats.set(seatKey(PassengerIndex, leg), seat)
    else seats.delete(seatKey(PassengerIndex, leg))
    this.seats = seats
  }

  /** All that has been chosen, as the order takes it, one record for each traveller. */
  get extras(): TravellerExtras[] {
    return this.servicePassengers.map((passenger) => {
      const { FirstName, FamilyName, PassengerType, PassengerIndex, ServiceList } = passenger
      const services = ServiceList.flatMap((group) => this.chosenOf(group.services))
      return {
        FirstName,
        FamilyName,
        PassengerType,
        PassengerIndex,
        ServiceList: services.map((service) => serviceLine(service, PassengerIndex, service.segment.FlightIndex)),
        Seats: this.legs.flatMap((leg) => {
          const seat = this.seatOf(passenger, leg)
          return seat ? seatLine(seat, PassengerIndex, leg.FlightIndex) : []
        }),
      }
    })
  }
}
