import { makeAutoObservable, observableRef } from 'mobx'
import type { FlightLegs } from '~/components/booking/search/CitySearch'
import { TravellerChoice } from '~/components/booking/search/TravellerChoice'
import { showNotice } from '~/platform/dialog'
import { storage } from '~/platform/storage'
import { getTicketType, laterDate, resetDate, tripTypeOf } from '~/services/booking/flightConditions'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { getCabinList } from '~/services/codes/cabins'
import { TicketType, TripType } from '~/services/codes/flightTrips'
import { ProductCategory } from '~/services/codes/productCategory'
import { earlierDay, firstDay, formatTime, laterDay, toDay } from '~/services/core/values/dates'
import type { ChangedOrder } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { flightTexts } from '~/services/texts/flightTexts'

type Legs = Pick<FlightSearchCondition, 'departures' | 'arrivals' | 'departureDates'>

const HISTORY = 'searchHistoryV1'

const city = { cityCode: '', cityName: '' }
const storedHistory = () =>
  storage
    .getList<FlightSearchCondition>(HISTORY, {
      tripType: 0,
      departures: [city],
      arrivals: [city],
      departureDates: [''],
    })
    .filter(({ departures, arrivals, departureDates }) => departures[0] && arrivals[0] && departureDates[0])

/** The first day on which a flight from there can be booked. */
export const firstDayFrom = (departure?: DestinationCity) => firstDay(departure?.isDomestic === false)
const without = <T>(list: T[], place: number) => list.filter((_, index) => index !== place)
const isSame = (one?: DestinationCity, other?: DestinationCity) => one?.cityCode === other?.cityCode

const newRequest = ({ CorpCode }: AccountRecord): FlightSearchCondition => ({
  tripType: TripType.OneWay,
  ticketType: TicketType.Domestic,
  adultQty: 1,
  childQty: 0,
  isPrivate: true,
  berthType: 'Y',
  departures: [],
  arrivals: [],
  departureDates: [laterDate(undefined, 20), laterDate(undefined, 25)],
  officeIds: [CorpCode],
  clientCode: null,
})

/** The legs that a trip really has. The form keeps more of them, for users who change the kind of trip and back. */
function legsOf({ tripType, departures, arrivals, departureDates }: FlightSearchCondition): Legs {
  const [there = [], back = []] = [departures.slice(0, 1), arrivals.slice(0, 1)]
  if (tripType === TripType.OneWay)
    return { departures: there, arrivals: back, departureDates: departureDates.slice(0, 1) }
  if (tripType === TripType.MultiCity)
    return { departures, arrivals, departureDates: departureDates.slice(0, departures.length) }
  return {
    departures: [...there, ...back],
    arrivals: [...back, ...there],
    departureDates: departureDates.slice(0, 2),
  }
}

function tripOf(request: FlightSearchCondition): string {
  const { departures, arrivals, departureDates } = legsOf(request)
  return [request.tripType, ...[...departures, ...arrivals].map(({ cityCode }) => cityCode), ...departureDates].join()
}

/** The flight search that the form edits, and the searches before it. A new one is made for each visit. */
export class SearchAirRequest implements FlightLegs {
  request: FlightSearchCondition
  /** Earlier searches, the newest first. */
  records: FlightSearchCondition[] = []
  /** Whether tickets are changed: their travellers stay, on a private trip too. */
  toChange = false
  /** The last day of the application under which the flights are booked; no date is moved beyond it. */
  limitDate?: string | null
  readonly travellers: TravellerChoice
  readonly #user: AccountRecord
  readonly #showNotice

  constructor(user: AccountRecord, use = { showNotice }) {
    this.#user = user
    this.#showNotice = use.showNotice
    this.travellers = new TravellerChoice(user)
    this.request = newRequest(user)
    makeAutoObservable(
      this,
      { request: observableRef, records: observableRef, travellers: false, limitDate: false },
      { autoBind: true },
    )
  }

  get isPrivate(): boolean {
    return this.request.isPrivate
  }

  /** Whether the trip is domestic (0) or international (1): one city abroad is enough. */
  get ticketType(): 0 | 1 {
    return getTicketType(legsOf(this.request))
  }

  get cabinVal(): { value: FlightSearchCondition['berthType']; label: string }[] {
    return this.ticketType === TicketType.Domestic
      ? [...getCabinList(), { value: 'ALL', label: '全部舱位' }]
      : getCabinList()
  }

  /** How many legs the form shows. */
  get legCount(): number {
    return this.request.tripType === TripType.MultiCity ? Math.max(this.request.departures.length, 1) : 1
  }

  get employee() {
    return this.request.isPrivate && !this.toChange ? [] : this.travellers.staffData
  }

  /** Why the search cannot begin; missing when it can. */
  get problem(): string | undefined {
    const { tripType, departures, arrivals, departureDates: dates } = this.request
    for (let leg = 0; leg < this.legCount; leg++) {
      const [departure, arrival, next] = [departures[leg], arrivals[leg], leg + 1]
      if (!departure) return flightTexts.flights_please_select_departure
      if (!arrival) return flightTexts.flights_please_select_arrival
      if ((dates[leg] ?? '') < firstDayFrom(departure)) return flightTexts.flights_DepartureTimeLtNowTime
      if (isSame(departure, arrival)) return flightTexts.flights_cityNotTheSame
      if (tripType === TripType.OneWay || (tripType === TripType.MultiCity && next === this.legCount)) continue
      if ((dates[next] ?? '') < (dates[leg] ?? '')) {
        return tripType === TripType.Return
          ? '返程时间不能早于去程时间'
          : `航段${next + 1}的出发时间不能早于航段${next}`
      }
      const isRepeated = arrivals[next] && isSame(departure, departures[next]) && isSame(arrival, arrivals[next])
      if (tripType === TripType.MultiCity && isRepeated) return `航段${next}与航段${next + 1}不能相同`
    }
    return undefined
  }

  validate(): boolean {
    if (this.problem) void this.#showNotice(this.problem)
    return this.problem === undefined
  }

  /** Fills the form with a whole search; `isPrivate` stays as the page has it. */
  setRequest(request: FlightSearchCondition): void {
    // A day that is over cannot be searched any more. West of China an application may end before its tomorrow begins.
    const lastDay = toDay(this.limitDate ?? '')
    const departureDates = request.departureDates.map((date, leg) =>
      laterDay(earlierDay(lastDay, firstDayFrom(request.departures[leg])), toDay(date)),
    )
    this.request = { ...request, isPrivate: this.isPrivate, departureDates }
  }

  setPrivate(isPrivate: boolean): void {
    this.request = { ...this.request, isPrivate }
  }

  setTripType(tripType: FlightSearchCondition['tripType']): void {
    this.#change({ tripType })
  }

  setBerthType(berthType: FlightSearchCondition['berthType']): void {
    this.request = { ...this.request, berthType }
  }

  /** Sets the date of a leg; a second date is that of the next leg, the way back. */
  setDepartureDates(leg: number, first: string, second?: string): void {
    const dates = [...this.request.departureDates]
    dates[leg] = first
    if (second) dates[leg + 1] = second
    this.request = { ...this.request, departureDates: resetDate(dates, leg, this.limitDate) }
  }

  setDepartures(leg: number, side: 0 | 1, city: DestinationCity): void {
    const [departures, arrivals] = [[...this.request.departures], [...this.request.arrivals]]
    if (side === 0) departures[leg] = city
    else arrivals[leg] = city
    // The next leg begins where this one ends.
    if (side === 1 && leg < departures.length - 1) departures[leg + 1] = city
    this.#change({ departures, arrivals }, true)
  }

  swapCities(leg: number): void {
    const [departures, arrivals] = [[...this.request.departures], [...this.request.arrivals]]
    const [departure, arrival] = [departures[leg], arrivals[leg]]
    if (!departure || !arrival) return
    departures[leg] = arrival
    arrivals[leg] = departure
    this.request = { ...this.request, departures, arrivals }
  }

  addLeg(): void {
    if (!this.validate()) return
    const { departures, arrivals, departureDates } = this.request
    this.request = {
      ...this.request,
      departures: [...departures, ...arrivals.slice(departures.length - 1, departures.length)],
      departureDates: [...departureDates, laterDate(departureDates.at(-1), 5, this.limitDate)],
    }
  }

  removeLeg(leg: number): void {
    const { departures, arrivals, departureDates, customerPSONr } = this.request
    const dates = without(departureDates, leg)
    this.#change({
      departures: without(departures, leg),
      arrivals: without(arrivals, leg),
      // The form always keeps a day to come back on.
      departureDates: dates.length > 1 ? dates : [...dates, laterDate(dates[0], 5, this.limitDate)],
      customerPSONr: customerPSONr && without(customerPSONr, leg),
    })
  }

  /**
   * Changes the trip, and resets the cabin when its cities change: only flights within the country can be searched for
   * all cabins.
   */
  #change(changes: Partial<FlightSearchCondition>, hasNewCity = false): void {
    const before = this.ticketType
    this.request = { ...this.request, ...changes }
    if (hasNewCity || this.ticketType !== before)
      this.setBerthType(this.ticketType === TicketType.Domestic ? 'ALL' : 'Y')
  }

  /** The search as it is sent. */
  dataTransfer(): FlightSearchCondition {
    const { request, ticketType, employee } = this
    const isDomestic = ticketType === TicketType.Domestic
    return {
      ...request,
      ...legsOf(request),
      ticketType,
      clientCode: request.isPrivate ? this.#user.EmpCode : (employee[0]?.PersonCode ?? request.clientCode),
      officeIds: [this.#user.CorpCode],
      // Within the country a search asks for the prices of one adult and one child, whoever travels.
      adultQty: isDomestic ? 1 : Math.max(employee.length, 1),
      childQty: isDomestic ? 1 : 0,
    }
  }

  /** Fills the form with the flights of an order, to find others for its tickets. */
  initCondition({ Trade }: ChangedOrder): void {
    const [order] = Trade.Orders
    const segments = order?.Ticket?.Segments ?? []
    const isDomestic = order?.OrderType === ProductCategory.DomesticFlight
    const city = ({ CityCode, CityName }: { CityCode: string; CityName: string }) => ({
      cityCode: CityCode,
      cityName: CityName,
      isDomestic,
    })
    const departures = segments.map(({ DepartureCity }) => city(DepartureCity))
    const arrivals = segments.map(({ ArrivalCity }) => city(ArrivalCity))
    this.toChange = true
    this.request = {
      ...newRequest(this.#user),
      tripType: tripTypeOf(departures, arrivals),
      isPrivate: order?.TravelNatureCode === 'Private',
      departures,
      arrivals,
      // The day of a ticket that was kept may be over.
      departureDates: segments.map(({ DepartureDate }, leg) =>
        laterDay(firstDayFrom(departures[leg]), toDay(DepartureDate)),
      ),
    }
  }

  /** Fills the form with the latest search. */
  getHistory(): void {
    this.records = storedHistory()
    if (this.records[0]) this.setCurrentHistory(this.records[0])
  }

  setCurrentHistory(record: FlightSearchCondition): void {
    this.setRequest(record)
    this.setBerthType(this.ticketType === TicketType.Domestic ? 'ALL' : 'Y')
  }

  saveHistory(): void {
    const { customerPSONr, allowedCities, ...request } = this.request
    const isLong = request.tripType === TripType.MultiCity
    const cities = legsOf({ ...request, tripType: isLong ? 2 : 1 })
    const entry: FlightSearchCondition = {
      ...request,
      ...cities,
      departureDates: isLong ? request.departureDates : cities.departureDates,
      berthType: 'Y',
      isPrivate: false,
    }
    // Searches of the same trip would read the same in the history: only the newest of them is kept.
    const others = storedHistory().filter((record) => tripOf(record) !== tripOf(entry))
    this.records = [entry, ...others].slice(0, 10)
    storage.keep(HISTORY, this.records)
  }

  clearHistory(): void {
    storage.remove(HISTORY)
    this.records = []
  }
}

/** An earlier search in one line. */
export function getHistoryItemText(request: FlightSearchCondition): string {
  const { tripType } = request
  const { departures, arrivals, departureDates } = legsOf(request)
  const kind = [
    flightTexts.flights_tabbar_oneway,
    flightTexts.flights_tabbar_roundtrip,
    flightTexts.flights_tabbar_multitrip,
  ][tripType]
  const legs = tripType === TripType.MultiCity ? departures.length : 1
  const names = departures.slice(0, legs).flatMap((city, leg) => [city.cityName, arrivals[leg]?.cityName ?? ''])
  const route = names.filter((name, index) => name !== names[index - 1]).join('-')
  const dates = departureDates.length === 1 ? departureDates : [departureDates[0], departureDates.at(-1)]
  return [kind, route, dates.map((date) => formatTime(date, 'M.D')).join('-')].join(' ')
}
