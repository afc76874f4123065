/*
 * Shapes train offers and two-train transfers into the records that the client reads: rows of a
 * search result, transfer itineraries and the detail of one train. Moments become text through
 * `chinaTime`, and spans become whole units by dividing by `MINUTE` or `DAY`. Whether tickets are
 * on sale depends on the `now` that the caller passes in, so nothing here reads a clock or keeps
 * state.
 */
import type {
  TrainData,
  TrainLeftTicket,
  TrainSeat,
  TrainSeatOffer,
  TransferItinerary,
  TransferLeg,
} from '~/services/methods/trains'
import { codeOfStation } from '../offers/timetable'
import { type SeatOffer, seatNames, type TrainOffer, type Transfer } from '../offers/trains'
import { chinaDay, chinaTime, DAY, dayStart, MINUTE } from '../values/clock'

/**
 * Cuts "08:30" out of "2026-05-06 08:30:00"; the positions hold only while a ten-character date
 * and one separator come first.
 */
const clock = (time: number) => chinaTime(time).slice(11, 16)
const minutes = ({ off, on }: TrainOffer) => (on - off) / MINUTE
/**
 * The moment `saleFrom` itself already counts as on sale.
 */
const isOnSale = ({ saleFrom }: TrainOffer, now: number) => now >= saleFrom

/**
 * Before the sale `SeatCnt` is absent instead of "0", because spreading `false` adds nothing, and
 * `CanHb` is "0" even where `canWait` is set.
 */
const toSeat = ({ code, price, count, canWait }: SeatOffer, onSale: boolean): TrainSeat => ({
  SeatName: seatNames[code],
  ...(onSale && { SeatCnt: String(count) }),
  Price: price,
  CanHb: onSale && canWait ? '1' : '0',
})

/** "rz2_num" and the like, for the classes that have such a field. */
const countsOf = (seats: SeatOffer[]) =>
  Object.fromEntries(seats.flatMap(({ code, count }) => (code.startsWith('dw') ? [] : [[`${code}_num`, count]])))

/**
 * Keys are the bare codes, so a price under "rz2" stands beside the count under "rz2_num" when
 * both are spread into one record. Codes that begin with "dw" get neither and show up only in the
 * seat details.
 */
const faresOf = (seats: SeatOffer[]) =>
  Object.fromEntries(seats.flatMap(({ code, price }) => (code.startsWith('dw') ? [] : [[code, price]])))

export function toLeftTicket(offer: TrainOffer, now: number): TrainLeftTicket {
  const { train, from, to, off, on, seats } = offer
  const onSale = isOnSale(offer, now)
  return {
    train_code: train.code,
    from_station: from.station,
    arrive_station: to.station,
    from_time: clock(off),
    arrive_time: clock(on),
    start_station: from.station,
    start_time: clock(off),
    end_station: to.station,
    end_time: clock(on),
    cost_time: minutes(offer),
    canBook: onSale ? '1' : '0',
    preSaleDateTime: chinaTime(offer.saleFrom),
    trainSeatDetails: seats.map((seat) => toSeat(seat, onSale)),
    ...countsOf(seats),
    ...faresOf(seats),
  }
}

const toLeg = ({ train, from, to, seats }: TrainOffer, index: number): TransferLeg => ({
  index,
  train_code: train.code,
  from_station: from.station,
  arrive_station: to.station,
  end_station: to.station,
  ...countsOf(seats),
})

/**
 * `mid_start_time` is the first train's arrival and `mid_end_time` the second one's departure:
 * 10:00 and 10:45 give a `change_time` of 45. `day` compares starts of days, not hours, so leaving
 * at 23:00 and arriving at 01:00 counts as 1.
 */
export const toItinerary = ({ first, second }: Transfer): TransferItinerary => ({
  from_time: chinaTime(first.off),
  from_station: first.from.station,
  arrive_time: chinaTime(second.on),
  arrive_station: second.to.station,
  mid_station: second.from.station,
  mid_start_time: chinaTime(first.on),
  mid_end_time: chinaTime(second.off),
  change_time: (second.off - first.on) / MINUTE,
  cost_time: (second.on - first.off) / MINUTE,
  day: (dayStart(second.on) - dayStart(first.off)) / DAY,
  is_same_station: first.to.station === second.from.station,
  legs: [toLeg(first, 1), toLeg(second, 2)],
})

/** Holds what is needed to find the ride and its price again. */
export const rideKey = ({ train, from, to, off }: TrainOffer): string =>
  [train.code, from.station, to.station, chinaDay(off)].join('.')

/**
 * Unlike the search row, seats here carry `SeatCnt` and `CanHb` as numbers, whether or not the
 * sale has begun. `DownPrice` repeats the price only for a class with an upper berth; otherwise
 * `upper` is 0 and so is `DownPrice`.
 */
export function toTrainDetail(offer: TrainOffer, now: number): TrainData {
  const { train, from, to, off, on, seats, saleFrom } = offer
  return {
    train_code: train.code,
    from_station: from.station,
    arrive_station: to.station,
    train_pro1: codeOfStation(from.station),
    train_pro2: codeOfStation(to.station),
    from_date: chinaDay(off),
    from_time: clock(off),
    arrive_time: clock(on),
    cost_time: minutes(offer),
    canBook: isOnSale(offer, now) ? '1' : '0',
    preSaleDateTime: chinaTime(saleFrom),
    trainSeatDetails: seats.map(
      ({ code, price, middle = 0, upper = 0, count, canWait }): TrainSeatOffer => ({
        SeatName: seatNames[code],
        SeatCnt: count,
        Price: price,
        FQKey: `${rideKey(offer)}.${code}`,
        DownPrice: upper && price,
        MidPrice: middle,
        UpPrice: upper,
        CanHb: canWait ? 1 : 0,
      }),
    ),
  }
}
