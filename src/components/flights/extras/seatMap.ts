import type { SeatMapCompartment, SeatMapSeat } from '~/services/methods/flights'

/** A part of the cabin as it is drawn. */
export interface SeatGrid {
  /** The letters from left to right, and 0 where an aisle lies between two of them. */
  columns: (string | 0)[]
  /** A seat for each column; nothing at aisles and where there is none. */
  rows: (SeatMapSeat | undefined)[][]
}

/** The seats of a cabin in rows and columns. Where the airline names no rows or letters, those of the seats count. */
export function seatGrid(cabin: SeatMapCompartment): SeatGrid {
  const all = (cabin.Seats ?? []).filter(({ RowNumber, ColumnCode }) => RowNumber && ColumnCode)
  const numbers = all.map(({ RowNumber }) => RowNumber)
  const first = cabin.FirstRowNumber ?? Math.min(...numbers)
  const last = cabin.LastRowNumber ?? Math.max(...numbers)
  const letters = cabin.ColumnCodes ?? [...new Set(all.map(({ ColumnCode }) => ColumnCode))].sort()
  const besideAisle = new Set(
    all.filter(({ Characteristics }) => Characteristics?.[0] === 'A').map(({ ColumnCode }) => ColumnCode),
  )
  const columns = letters.flatMap((letter, place) => {
    const next = letters[place + 1]
    return next && besideAisle.has(letter) && besideAisle.has(next) ? [letter, 0 as const] : [letter]
  })
  const seats = new Map(all.map((seat) => [`${seat.RowNumber}${seat.ColumnCode}`, seat]))
  const rows = Array.from({ length: last - first + 1 }, (_, row) =>
    columns.map((letter) => seats.get(`${first + row}${letter}`)),
  )
  return { columns, rows }
}

/** "C32". */
export const seatName = ({ ColumnCode, RowNumber }: SeatMapSeat): string => `${ColumnCode}${RowNumber}`
