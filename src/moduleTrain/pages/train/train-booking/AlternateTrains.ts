/*
 * Lists the other trains of the day for an order that waits for tickets, and keeps the ones the
 * user picks. searchTrain fills the rows; the booked train, the recommended ones and the others
 * are computed from them. The picks start from those already on the booking and change here
 * through toggle, without being written back to it.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showToast } from '~/platform/overlay'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import type { TrainLeftTicket, TrainSeat } from '~/services/methods/trains'
import { alternatesOf } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { MOST_TRIES } from '~/services/trains/trainTimes'

type Named = Partial<
  Pick<TrainLeftTicket, 'train_code' | 'from_station' | 'arrive_station' | 'start_station' | 'end_station'>
>

/**
 * The train's own end stations come before those of the trip, so a train keeps its key whether the
 * search named a city or a station.
 */
export const getTrainKey = (train: Named): string =>
  [train.train_code, train.start_station || train.from_station, train.end_station || train.arrive_station].join('_')

/**
 * A missing or unreadable count becomes NaN and then 0, so such a seat counts as sold out.
 */
export const ticketsLeft = ({ SeatCnt }: TrainSeat): number => Number.parseInt(SeatCnt ?? '', 10) || 0

export const hasTickets = ({ trainSeatDetails }: TrainLeftTicket): boolean =>
  (trainSeatDetails ?? []).some((seat) => ticketsLeft(seat) > 0)

/**
 * The waiting list is named before any count, and a missing count differs from zero: 11 gives 有,
 * 10 gives 10张, 0 gives 无 and no count gives (停售).
 */
export function getSeatClassFromTrain(seat: TrainSeat): string {
  if (String(seat.CanHb) === '1') return '候补'
  if (seat.SeatCnt === undefined || seat.SeatCnt === null) return '(停售)'
  const count = ticketsLeft(seat)
  return count > 10 ? '有' : count > 0 ? `${count}张` : '无'
}

/**
 * Minutes since midnight: 23:30 gives 23 × 60 + 30 = 1410. An empty time gives 0.
 */
function minuteOf({ start_time, from_time }: TrainLeftTicket): number {
  const [hour = 0, minute = 0] = (start_time || from_time || '').split(':').map(Number)
  return hour * 60 + minute
}

/** The other trains of the day, and those among them that would do as well as the booked one. */
export class AlternateTrains {
  readonly trains = new AskedRows<TrainLeftTicket>()
  chosen: TrainLeftTicket[]
  readonly #booking: ChosenTrain
  readonly #use

  constructor(booking: ChosenTrain, use = { showToast }) {
    this.#booking = booking
    this.#use = use
    this.chosen = alternatesOf(booking).selectedTrainList
    // The picks are observed by reference, so they must be replaced and not changed in place.
    // Binding lets the methods be handed over as callbacks.
    makeAutoObservable(this, { trains: false, chosen: observableRef }, { autoBind: true })
  }

  searchTrain(): Promise<void> {
    const { from_station, arrive_station, travel_time } = this.#booking
    return this.trains.ask(async () =>
      mapReply(
        await ServingClient.execute('QelApi.Train.QueryLeftTicket', { from_station, arrive_station, travel_time }),
        // An order cannot wait for tickets of a train whose departure is not known.
        ({ train_data }) => (train_data ?? []).filter(({ from_time }) => from_time),
      ),
    )
  }

  /** The booked train as this list has it, with its stations: the search may have named only cities. */
  get booked(): TrainLeftTicket | undefined {
    const key = getTrainKey(this.#booking.datas?.train_data ?? {})
    return this.trains.rows.find((train) => getTrainKey(train) === key)
  }

  /** The five trains with tickets that leave nearest in time to the booked one. */
  get getRecommendedTrains(): TrainLeftTicket[] {
    const { booked } = this
    if (!booked) return []
    const distance = (train: TrainLeftTicket) => Math.abs(minuteOf(train) - minuteOf(booked))
    // The filter returns a new array, so sorting it leaves the rows in their own order. Trains
    // equally far away keep the order of the search.
    return this.trains.rows
      .filter((train) => train !== booked && hasTickets(train))
      .sort((one, other) => distance(one) - distance(other))
      .slice(0, 5)
  }

  get getOtherTrains(): TrainLeftTicket[] {
    const { booked, getRecommendedTrains: recommended } = this
    // Trains without tickets and those beyond the nearest five end up here. Until the booked train
    // is found nothing is recommended, and this list holds the first hundred rows.
    return this.trains.rows.filter((train) => train !== booked && !recommended.includes(train)).slice(0, 100)
  }

  isChosen(train: TrainLeftTicket): boolean {
    return this.chosen.some((other) => getTrainKey(other) === getTrainKey(train))
  }

  toggle(train: TrainLeftTicket): void {
    // Days times trains must stay within the tries, with the booked day and the booked train
    // counted in. With 20 tries and four further days, 20 / 5 = 4 trains are possible, which
    // leaves 3 beside the booked one. Taking a train off is possible even at the limit.
    const most = Math.floor(MOST_TRIES / (alternatesOf(this.#booking).selectedTravelTime.length + 1)) - 1
    if (this.isChosen(train)) this.chosen = this.chosen.filter((other) => getTrainKey(other) !== getTrainKey(train))
    else if (this.chosen.length < most) this.chosen = [...this.chosen, train]
    else this.#use.showToast({ title: `最多可选${most}个备选车次（笛卡尔积不超过20）` })
  }
}
