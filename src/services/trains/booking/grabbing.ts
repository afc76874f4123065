import type { ReservationAlternateData } from '~/services/trains/trainBooking'
import { arrivalOf, type ChosenTrain, departureOf } from './trainLegs'

/** The railway tries no more combinations of trains, classes and days. */
export const MOST_TRIES = 20

export const noAlternates: ReservationAlternateData = {
  selectedTravelTime: [],
  selectedTrainList: [],
  selectedSeats: [],
  deadlineMinute: 60,
}

export const alternatesOf = (booking: ChosenTrain): ReservationAlternateData =>
  booking.reservationAlternateData ?? noAlternates

/** No ticket can be had now, and other days, trains or classes may be named. */
export const offersAlternates = ({ preData, datas, isChange }: ChosenTrain): boolean =>
  Boolean(preData && datas && !isChange)

/** The order keeps trying for more than the one train, class and day. */
export function isGrabbing(booking: ChosenTrain): boolean {
  const { selectedTravelTime, selectedTrainList, selectedSeats } = alternatesOf(booking)
  return offersAlternates(booking) && selectedTravelTime.length + selectedTrainList.length + selectedSeats.length > 0
}

const orElse = <T>(chosen: readonly T[], booked: T): readonly T[] => (chosen.length > 0 ? chosen : [booked])

/** What the order tries for: each train in each class on each day. A kind without alternates stands as it is booked. */
export function setTrainRowData(booking: ChosenTrain) {
  const { datas, items, travel_time, form_city, arrivel_city } = booking
  if (!datas || !isGrabbing(booking)) return []
  const { selectedTravelTime, selectedTrainList, selectedSeats } = alternatesOf(booking)
  const classes = orElse(
    selectedSeats.map(({ seatName }): string | undefined => seatName),
    items.type,
  )
  const trains = selectedTrainList.length > 0 ? selectedTrainList : [datas.train_data]
  const rows = trains.flatMap(
    ({ trainSeatDetails, train_code, from_station, arrive_station, from_time, cost_time }) => {
      const sold = trainSeatDetails?.length ? trainSeatDetails : [{ SeatName: items.type, Price: items.price }]
      const named = (name: string | undefined) => sold.find(({ SeatName, Price }) => SeatName === name && Price > 0)
      return classes
        .flatMap((name) => named(name) ?? named(items.type) ?? [])
        .flatMap(({ SeatName, Price }) =>
          orElse(selectedTravelTime, travel_time).map((day) => ({
            RouteName: `${from_station}-${arrive_station}`,
            OriginDate: day,
            TrainNr: train_code,
            CabinClass: SeatName,
            Seat: '',
            DepartureCity: form_city,
            ArrivalCity: arrivel_city,
            DepartureTrainStationName: from_station,
            ArrivalTrainStationName: arrive_station,
            DepartureDate: departureOf({ day, from_time, cost_time }),
            ArrivalDate: arrivalOf({ day, from_time, cost_time }),
            ElapsedTime: cost_time,
            TicketPrice: Number(Price),
          })),
        )
    },
  )
  return rows.slice(0, MOST_TRIES)
}
