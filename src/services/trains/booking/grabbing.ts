import { chinaTime, type Day, momentOf } from '~/services/core/values/dates'
import type { TrainSeat, TrainSeatOffer } from '~/services/methods/trains'
import { countOf } from '~/services/trains/results/seatCounts'
import type { ReservationAlternateData, TrainPolicyVerdict } from '~/services/trains/trainBooking'
import { getLocaleNewPolicy } from '~/services/trains/trainPolicy'
import { MOST_TRIES } from '~/services/trains/trainTimes'
import { arrivalOf, type ChosenTrain, departureOf, legsOf } from './trainLegs'

export const noAlternates: ReservationAlternateData = {
  selectedTravelTime: [],
  selectedTrainList: [],
  selectedSeats: [],
  deadlineMinute: 60,
}

export const alternatesOf = (booking: ChosenTrain): ReservationAlternateData =>
  booking.reservationAlternateData ?? noAlternates

/** Whether the user may name other days, trains or classes, because no ticket can be had now. */
export const offersAlternates = ({ preData, datas, isChange }: ChosenTrain): boolean =>
  Boolean(preData && datas && !isChange)

/** Whether the order keeps trying for more than the one train, class and day. */
export function hasAlternates(booking: ChosenTrain): boolean {
  const { selectedTravelTime, selectedTrainList, selectedSeats } = alternatesOf(booking)
  return offersAlternates(booking) && selectedTravelTime.length + selectedTrainList.length + selectedSeats.length > 0
}

/**
 * Whether the tickets cannot be had now: the order queues for them, or waits for their sale. A changed ticket does
 * neither.
 */
export const isWaiting = ({ isChange, transferDatas, items, preSaleDateTime }: ChosenTrain): boolean =>
  !isChange && !transferDatas && (items.canHb === 1 || momentOf(preSaleDateTime) > Date.now())

const orElse = <T>(chosen: readonly T[], booked: T): readonly T[] => (chosen.length > 0 ? chosen : [booked])

type SoldSeat = Pick<TrainSeat | TrainSeatOffer, 'SeatName' | 'SeatCnt' | 'Price' | 'CanHb'>

/** A train as it was booked, or as it stands in the list of alternates. */
export interface SeatedTrain {
  train_code: string
  trainSeatDetails: readonly SoldSeat[] | null
}

/**
 * What the order may try for: each train in each class on each day. Where no other days, trains or classes were named
 * the booked one stands, and a train without a class of that name is tried in the booked one.
 */
function combinationsOf(booking: ChosenTrain) {
  const { datas, items, travel_time } = booking
  if (!datas || !hasAlternates(booking)) return []
  const { selectedTravelTime, selectedTrainList, selectedSeats } = alternatesOf(booking)
  const classes = orElse(
    selectedSeats.map(({ seatName }): string | undefined => seatName),
    items.type,
  )
  const trains = selectedTrainList.length > 0 ? selectedTrainList : [datas.train_data]
  return trains.flatMap((train) => {
    const details: readonly SoldSeat[] = train.trainSeatDetails ?? []
    const sold = details.length > 0 ? details : [{ SeatName: items.type ?? '', Price: items.price, CanHb: 0 as const }]
    const named = (name: string | undefined) => sold.find(({ SeatName, Price }) => SeatName === name && Price > 0)
    const seats = new Set(classes.flatMap((name) => named(name) ?? named(items.type) ?? []))
    return [...seats].flatMap((seat) =>
      orElse<Day>(selectedTravelTime, travel_time).map((day) => ({ train, sold, seat, day })),
    )
  })
}

type Combination = ReturnType<typeof combinationsOf>[number]

const hasLeft = ({ train, day }: Combination): boolean => momentOf(departureOf({ ...train, day })) <= Date.now()

/** What the order tries for. Trains that have left take no place among the tries. */
const triesOf = (booking: ChosenTrain): Combination[] =>
  combinationsOf(booking)
    .filter((combination) => !hasLeft(combination))
    .slice(0, MOST_TRIES)

/** Said when the trains leave too soon for an order that waits for a ticket. */
export const TOO_LATE = '该车次即将发车，已过抢票截至时间，请选择其它日期或车次'

/** Whether all that the order was to try for has left. */
export function haveAllLeft(booking: ChosenTrain): boolean {
  const combinations = combinationsOf(booking)
  return combinations.length > 0 && combinations.every(hasLeft)
}

/** The tries as the order system takes them. */
export const setTrainRowData = (booking: ChosenTrain) =>
  triesOf(booking).map(({ train, seat, day }) => {
    const { train_code, from_station, arrive_station, from_time, cost_time } = train
    return {
      RouteName: `${from_station}-${arrive_station}`,
      OriginDate: day,
      TrainNr: train_code,
      CabinClass: seat.SeatName,
      Seat: '',
      DepartureCity: booking.form_city,
      ArrivalCity: booking.arrivel_city,
      DepartureTrainStationName: from_station,
      ArrivalTrainStationName: arrive_station,
      DepartureDate: departureOf({ day, from_time, cost_time }),
      ArrivalDate: arrivalOf({ day, from_time, cost_time }),
      ElapsedTime: cost_time,
      TicketPrice: Number(seat.Price),
    }
  })

/** Judges a class of a train that was not chosen on its own page. */
const judge = ({ userPolicy, isAccompanyingLeader }: ChosenTrain, name: string, sold: readonly SoldSeat[]) =>
  getLocaleNewPolicy(
    userPolicy,
    name,
    sold.map(({ SeatName, SeatCnt }) => ({ SeatName, SeatCnt: countOf(SeatCnt) })),
    isAccompanyingLeader,
  )

/** The policy's word on a class: whether it breaks the policy on one of the trains that sell it. */
export function alternateVerdict(
  booking: ChosenTrain,
  name: string,
  trains: readonly SeatedTrain[],
): TrainPolicyVerdict {
  const verdicts = trains.flatMap(({ trainSeatDetails }) =>
    trainSeatDetails?.some(({ SeatName }) => SeatName === name) ? judge(booking, name, trainSeatDetails) : [],
  )
  return verdicts.find(({ contentStatus }) => contentStatus) ?? { contentStatus: false }
}

/**
 * The policy's word on the whole order, which is judged by the booked class and all that it tries for: the dearest
 * breach counts.
 */
export function verdictOf(booking: ChosenTrain): TrainPolicyVerdict {
  const { contentStatus, contentPolicy, price } = booking.items
  const tried = triesOf(booking).map(({ seat, sold }) => ({
    ...judge(booking, seat.SeatName, sold),
    price: Number(seat.Price),
  }))
  const [worst] = [{ contentStatus, contentPolicy, price }, ...tried]
    .filter((verdict) => verdict.contentStatus)
    .sort((one, other) => other.price - one.price)
  return { contentStatus: worst !== undefined, contentPolicy: worst?.contentPolicy }
}

const deadlines = [
  { title: '发车前20分钟', minutes: 20 },
  { title: '发车前30分钟', minutes: 30 },
  { title: '发车前1个小时', minutes: 60 },
  { title: '发车前2个小时', minutes: 120 },
]

/** The time at which the waiting ends: so many minutes before the last train that would do. */
function limitAt(booking: ChosenTrain, minutes: number): string {
  const booked = legsOf(booking).map((leg) => departureOf({ ...leg, day: leg.from_date }))
  const last = [...booked, ...setTrainRowData(booking).map(({ DepartureDate }) => DepartureDate)].sort().at(-1)
  return chinaTime(momentOf(last) - minutes * 60_000).slice(0, 16)
}

/** The ends of the waiting among which the user can still choose. */
export const openDeadlines = (booking: ChosenTrain) =>
  deadlines.filter(({ minutes }) => momentOf(limitAt(booking, minutes)) > Date.now())

/**
 * The end of the waiting that was chosen, or the nearest that is left; nothing when it is too late to wait for a
 * ticket.
 */
export function deadlineOf(booking: ChosenTrain): number | undefined {
  if (haveAllLeft(booking)) return undefined
  const left = openDeadlines(booking)
  const { deadlineMinute } = alternatesOf(booking)
  return (left.find(({ minutes }) => minutes === deadlineMinute) ?? left.at(-1))?.minutes
}

/** Until when the order keeps trying; nothing for one that has its tickets at once. */
export const ticketTimeLimit = (booking: ChosenTrain): string | undefined =>
  isWaiting(booking) || hasAlternates(booking) ? limitAt(booking, alternatesOf(booking).deadlineMinute) : undefined
