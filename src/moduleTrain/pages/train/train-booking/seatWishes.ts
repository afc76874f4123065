import { type ChosenTrain, legsOf } from '~/services/trains/booking/trainLegs'
import type { BunkSelectionEntry, TrainSeatFare } from '~/services/trains/trainBooking'

type Mode = BunkSelectionEntry['mode']
export type Berth = keyof NonNullable<BunkSelectionEntry['bunks']>

/** What can be wished for in each seat class. The first row counts that matches its code or its name. */
const modes: [Mode, codes: string[], name: RegExp][] = [
  ['hardSleeper', ['ywx', 'yw'], /硬卧/],
  ['softSleeper', ['rwx', 'gwx', 'rw'], /软卧/],
  // The berths of fast trains are called first and second class too, but have no seat letters.
  ['seat', ['dw1', 'dw2'], /卧/],
  ['business', ['swz', 'tdz'], /商务|特等/],
  ['first', ['rz1'], /一等/],
  ['second', ['rz2'], /^(?!.*硬座).*二等/],
]

const getSeatMode = ({ code = '', type = '' }: Partial<TrainSeatFare>): Mode =>
  modes.find(([, codes, name]) => codes.includes(code.toLowerCase()) || name.test(type))?.[0] ?? 'seat'

/** The letters of a row on both sides of the aisle. */
export const seatRows: Partial<Record<Mode, [string, string]>> = {
  business: ['AC', 'F'],
  first: ['AC', 'DF'],
  second: ['ABC', 'DF'],
}

const noBerths: Partial<Record<Mode, BunkSelectionEntry['bunks']>> = {
  hardSleeper: { lower: 0, middle: 0, upper: 0 },
  softSleeper: { lower: 0, upper: 0 },
}

export const berthNames: Record<Berth, string> = { lower: '下铺', middle: '中铺', upper: '上铺' }

/** The wishes so far, or an empty entry for each train that takes wishes: fast trains, and sleepers on any train. */
export function getBunkSegments(booking: ChosenTrain): BunkSelectionEntry[] {
  if (booking.bunkSelections) return booking.bunkSelections
  return legsOf(booking)
    .map(({ train_code: trainCode, queryKey, seat }, place) => {
      const mode = getSeatMode(seat)
      const key = booking.transferDatas ? (queryKey ? `${queryKey}-${place}` : place) : trainCode
      return { key, trainCode, seatCode: seat.code, seatType: seat.type, mode, bunks: noBerths[mode] ?? null }
    })
    .filter(({ trainCode, bunks }) => bunks || /^[GDC]/i.test(trainCode))
    .map((entry, index) => ({ ...entry, index, seats: [] }))
}

/** Ticks or unticks a seat. When there are as many as travellers, a new one takes the place of the first. */
export function handleSeatToggle(entry: BunkSelectionEntry, seat: string, travellers: number): BunkSelectionEntry {
  const { seats } = entry
  if (seats.includes(seat)) return { ...entry, seats: seats.filter((other) => other !== seat) }
  return { ...entry, seats: [...seats, seat].slice(-travellers) }
}

/** How many berths of one kind can still be wished for: one for each traveller without a berth of another kind. */
export function getSleeperMax({ bunks }: BunkSelectionEntry, berth: Berth, travellers: number): number {
  const others = Object.entries(bunks ?? {}).reduce((all, [kind, count]) => (kind === berth ? all : all + count), 0)
  return travellers > 0 ? Math.max(0, travellers - others) : Number.POSITIVE_INFINITY
}

export function handleSleeperChange(
  entry: BunkSelectionEntry,
  berth: Berth,
  count: number,
  travellers: number,
): BunkSelectionEntry {
  if (!entry.bunks) return entry
  const bunks = { ...entry.bunks, [berth]: Math.min(count, getSleeperMax(entry, berth, travellers)) }
  const seats = (['middle', 'upper', 'lower'] as const).flatMap((kind) =>
    bunks[kind] ? `${bunks[kind]}${berthNames[kind]}` : [],
  )
  return { ...entry, bunks, seats }
}
