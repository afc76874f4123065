/*
 * Checks which Action mark a budget line carries after it is changed or removed, and that totals
 * skip removed lines.
 */
import { expect, test } from 'vitest'
import type { ExpenseCategoryDetail } from '~/services/methods/applications'
import { addLine, type BudgetEntry, budgetTotal, changeLine, removeLine, shownLines } from './budget'

const entry = (Amount: number): BudgetEntry => ({
  ExpenseCategoryID: 1,
  ExpenseCategoryCode: 'CL00001',
  ExpenseCategoryCName: '打车',
  Amount,
  IsCompanyPay: false,
})
type Action = ExpenseCategoryDetail['Action']

const line = (Amount: number, Action: Action = 0): ExpenseCategoryDetail => ({
  ...entry(Amount),
  DisplayOrder: 1,
  Action,
})

// Columns: the mark before, the mark after a change, and the marks left in the list after removal.
test.each<[Action, Action, number[]]>([
  [0, 2, [0, 3]],
  [2, 2, [0, 3]],
  // Never stored.
  [1, 1, [0]],
])('a line marked %i is marked %i when it changes; removed it leaves %o', (before, changed, left) => {
  const edited = line(200.5, before)
  // Lines are matched by identity, so the edited object itself must be in the list.
  const lines = [line(100), edited]
  expect(changeLine(lines, edited, entry(12.5))[1]).toMatchObject({ Amount: 12.5, Action: changed })
  expect(removeLine(lines, edited).map(({ Action }) => Action)).toEqual(left)
})

test('removed lines count no longer', () => {
  // The line marked 3 drops out: 100.1 and 0.2 remain.
  const lines = addLine([line(100.1), line(200.5, 3)], entry(0.2))
  expect([shownLines(lines).length, budgetTotal(lines)]).toEqual([2, 100.3])
})
