import type { SeatedTrain } from '~/services/trains/booking/grabbing'
import type { ReservationAlternateData } from '~/services/trains/trainBooking'

export type AlternateSeat = ReservationAlternateData['selectedSeats'][number]

const kinds: [title: string, numbers: RegExp][] = [
  ['选择高铁/动车座席', /^[GDC]/],
  ['选择普快/特快座席', /^[KTZ]/],
  ['选择座席', /^(?![GDCKTZ])/],
]

/** The seat classes of some trains, grouped by kind of train: each class once, at its highest price. */
export function getAllSeats(trains: readonly SeatedTrain[]): { title: string; seats: AlternateSeat[] }[] {
  return kinds.flatMap(([title, numbers]) => {
    const seats = new Map<string, AlternateSeat>()
    const sold = trains.flatMap((train) => (numbers.test(train.train_code) && train.trainSeatDetails) || [])
    for (const { SeatName: seatName, Price, SeatCnt, CanHb: canHb } of sold) {
      const price = Number(Price) || 0
      if (price > (seats.get(seatName)?.price ?? 0))
        seats.set(seatName, { seatName, price, seatCnt: SeatCnt ?? 0, canHb })
    }
    return seats.size > 0 ? { title, seats: [...seats.values()] } : []
  })
}
