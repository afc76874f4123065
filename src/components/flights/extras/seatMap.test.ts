/*
 * Checks how `seatGrid` lays out a cabin: which letters it has, where the aisles go and which seat
 * stands under which letter. The `cabin` helper builds the input from two strings, the letters and
 * those beside an aisle, so that a case fits on one line.
 */
import { expect, test } from 'vitest'
import type { SeatMapSeat } from '~/services/methods/flights'
import { seatGrid, seatName } from './seatMap'

/** Row 12 is full and row 14 has its first two seats; there is no row 13. */
const cabin = (letters: string, aisle: string) => ({
  FirstRowNumber: 12,
  LastRowNumber: 14,
  ColumnCodes: [...letters],
  Seats: [...letters, ...letters.slice(0, 2)].map(
    (ColumnCode, place) =>
      ({
        ColumnCode,
        RowNumber: place < letters.length ? 12 : 14,
        Characteristics: aisle.includes(ColumnCode) ? ['A', 'W'] : ['W', 'A'],
      }) as SeatMapSeat,
  ),
})

// The rows run from the lowest to the highest row of the seats, 12 to 14, which makes three
// although 13 has no seats. Without seats the computed length is negative, and `Array.from` then
// gives no rows.
test('a cabin that names neither its rows nor its letters has those of its seats', () => {
  const { Seats } = cabin('ABCDEF', 'CD')
  const { columns, rows } = seatGrid({ Seats, FirstRowNumber: null, ColumnCodes: null })
  expect([columns.join(''), rows.length]).toEqual(['ABC0DEF', 3])
  expect(seatGrid({ Seats: null })).toEqual({ columns: [], rows: [] })
})

// An aisle needs two neighbouring letters that both lie beside one: C and D do, C and F do not.
// Only the first characteristic counts, so the other seats carry the same 'A' in second place.
test.each([
  ['one aisle', 'ABCDEF', 'CD', 'ABC0DEF'],
  ['two aisles', 'ABCDEFGHJK', 'CDGH', 'ABC0DEFG0HJK'],
  ['aisle seats that are no neighbours', 'ABCDEF', 'CF', 'ABCDEF'],
])('the cabin shows %s, and every seat under its letter', (_, letters, aisle, columns) => {
  const grid = seatGrid(cabin(letters, aisle))
  expect(grid.columns.join('')).toBe(columns)
  const names = grid.rows.map((row) => row.map((seat) => seat && seatName(seat)))
  expect(names[0]).toEqual([...columns].map((letter) => (letter === '0' ? undefined : `${letter}12`)))
  expect(names[1]?.filter(Boolean)).toEqual([])
  expect(names[2]?.slice(0, 3)).toEqual(['A14', 'B14', undefined])
})
