import type { SeatMapCompartment, SeatMapSeat } from '~/services/methods/flights'

/** A part of the cabin as it is drawn. */
export interface SeatGrid {
  /** The letters from left to right, and 0 where an aisle lies between two of them. */
  columns: (string | 0)[]
  /** A seat for each column; nothing at aisles and where there is none. */
  rows: (SeatMapSeat | undefined)[][]
}

export function seatGrid({ FirstRowNumber, LastRowNumber, ColumnCodes, Seats }: SeatMapCompartment): SeatGrid {
  const besideAisle = new Set(
    (Seats ?? []).filter(({ Characteristics }) => Characteristics?.[0] === 'A').map(({ ColumnCode }) => ColumnCode),
  )
  const columns = ColumnCodes.flatMap((letter, place) => {
    const next = ColumnCodes[place + 1]
    return next && besideAisle.has(letter) && besideAisle.has(next) ? [letter, 0 as const] : [letter]
  })
  const seats = new Map((Seats ?? []).map((seat) => [`${seat.RowNumber}${seat.ColumnCode}`, seat]))
  const rows = Array.from({ length: LastRowNumber - FirstRowNumber + 1 }, (_, row) =>
    columns.map((letter) => seats.get(`${FirstRowNumber + row}${letter}`)),
  )
  return { columns, rows }
}

/** "C32". */
export const seatName = ({ ColumnCode, RowNumber }: SeatMapSeat): string => `${ColumnCode}${RowNumber}`
