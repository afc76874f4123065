/*
 * Derives the paid extras and the seat map of a flight by hashing its details, so nothing about
 * them has to be stored. The keys of both begin with the flight's journey code, followed by the
 * extra's name or the seat. The aircraft's size selects the cabin layouts, and each layout becomes
 * one compartment.
 */
import type { FlightExtra, SeatMapCompartment } from '~/services/methods/flights'
import { aircraftSizes } from '../data/tables'
import { hash, hashBetween } from '../values/hash'
import { journeyCode } from './journeys'
import type { Flight } from './schedule'

interface Extra {
  name: string
  kind: string
  code: string
  text: string
  /**
   * The ends are multiples of five, so rounding to five cannot carry a price drawn between them
   * past either.
   */
  price: [low: number, high: number]
}

/**
 * Names must stay unique: the two baggage entries share kind and code, and only the name tells
 * their service keys apart.
 */
const extras: Extra[] = [
  {
    name: '额外托运行李 20公斤',
    kind: '额外行李',
    code: 'BG',
    text: '在免费行李额之外增加一件，不超过20公斤。',
    price: [260, 680],
  },
  {
    name: '额外托运行李 32公斤',
    kind: '额外行李',
    code: 'BG',
    text: '在免费行李额之外增加一件，不超过32公斤。',
    price: [480, 990],
  },
  { name: '优先登机', kind: '优先服务', code: 'PB', text: '', price: [60, 120] },
  {
    name: '机场贵宾休息室',
    kind: '贵宾服务',
    code: 'LG',
    text: '起飞前3小时内可用，含简餐和饮品。',
    price: [180, 320],
  },
  { name: '素食套餐', kind: '机上餐食', code: 'ML', text: '须在起飞前24小时预订。', price: [45, 95] },
]

/** Names a flight in the keys of its extras and seats. */
const nameOf = (flight: Flight) => journeyCode([flight])

/** What an airline offers beside the ticket; not everything on every flight. */
export const extrasOf = (flight: Flight, LegID: string): FlightExtra[] =>
  extras
    .filter(({ name }) => hash('offered', name, flight.airline, flight.number) < 0.8)
    .map(({ name, kind, code, text, price: [low, high] }) => ({
      Name: name,
      TypeName: kind,
      TypeCode: code,
      Description: text,
      TotalAmount: Math.round(hashBetween(low, high, name, flight.airline, flight.from.code, flight.to.code) / 5) * 5,
      LegID,
      ServiceKey: `${nameOf(flight)}:${name}`,
    }))

interface Layout {
  /**
   * From one side to the other; the first and last letters count as window seats.
   */
  columns: string
  /** The seats beside an aisle. */
  aisle: string
  /**
   * Both ends are included.
   */
  rows: [first: number, last: number]
}

/**
 * Also serves an aircraft of unknown size.
 */
const narrow: Layout = { columns: 'ABCDEF', aisle: 'CD', rows: [31, 58] }
const economy: Record<string, Layout[]> = {
  小: [{ columns: 'ACDF', aisle: 'CD', rows: [11, 32] }],
  大: [
    { columns: 'ABCDEFGHJ', aisle: 'CDFG', rows: [31, 58] },
    { columns: 'ACDEFGJ', aisle: 'CDFG', rows: [59, 66] },
  ],
}
const narrowFront: Layout = { columns: 'ACDF', aisle: 'CD', rows: [1, 2] }
const front: Record<string, Layout> = {
  大: { columns: 'ACDFGJ', aisle: 'CDFG', rows: [1, 7] },
}

/** The cabins that a ticket is good for. A wide body narrows towards its tail. */
export function seatMapOf(flight: Flight, isFront: boolean): SeatMapCompartment[] {
  const size = aircraftSizes.get(flight.aircraft) ?? ''
  // The front is one compartment, while a wide body's economy gives two, rows 31 to 58 and 59 to
  // 66. Their rows must not overlap, or two seats would share a key.
  const layouts = isFront ? [front[size] ?? narrowFront] : (economy[size] ?? [narrow])
  return layouts.map((layout) => compartmentOf(flight, layout, isFront))
}

/** The seats of a cabin, the same for everybody who looks; the first rows cost more, and there is no row 44. */
function compartmentOf(flight: Flight, { columns, aisle, rows }: Layout, isFront: boolean): SeatMapCompartment {
  const [first, last] = rows
  // Rows 31 to 58 make 28 numbers, 27 once 44 is dropped.
  const numbers = Array.from({ length: last - first + 1 }, (_, row) => first + row).filter((number) => number !== 44)
  return {
    FirstRowNumber: first,
    LastRowNumber: last,
    ColumnCodes: [...columns],
    Seats: numbers.flatMap((row) =>
      [...columns].map((column, place) => {
        const key = `${nameOf(flight)}:${row}${column}`
        // One draw decides the status: below 0.06 gives C, from there to below 0.45 gives B, the
        // rest F.
        const chance = hash('seat', key)
        const isWindow = place === 0 || place === columns.length - 1
        // Counted from the start of each compartment, so rows 59 to 62 of a wide body are dearer
        // too. This price goes before the others: in the narrow layout 32B costs 180, 36A 60 and
        // 36B 30.
        const isNearDoor = row - first < 4
        return {
          RowNumber: row,
          ColumnCode: column,
          Status: chance < 0.06 ? 'C' : chance < 0.45 ? 'B' : 'F',
          Characteristics: [aisle.includes(column) ? 'A' : isWindow ? 'W' : '9'],
          TotalAmount: isFront ? 0 : isNearDoor ? 180 : isWindow || aisle.includes(column) ? 60 : 30,
          PassengerSeatKeys: [{ SeatKey: key }],
        }
      }),
    ),
  }
}
