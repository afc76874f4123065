import { RecordAction } from '~/services/codes/recordActions'
import { sum } from '~/services/core/values/money'
import type { ExpenseCategoryDetail } from '~/services/methods/applications'

/** What the user enters of a budget line. */
export type BudgetEntry = Omit<ExpenseCategoryDetail, 'DisplayOrder' | 'Action'>

type Lines = readonly ExpenseCategoryDetail[]

export const shownLines = (lines: Lines): ExpenseCategoryDetail[] =>
  lines.filter(({ Action }) => Action !== RecordAction.Remove)

export const budgetTotal = (lines: Lines): number => sum(shownLines(lines).map(({ Amount }) => Amount))

export const addLine = (lines: Lines, entry: BudgetEntry): ExpenseCategoryDetail[] => [
  ...lines,
  { ...entry, DisplayOrder: 1, Action: RecordAction.Add },
]

/** A line that was never stored stays a new one. */
export const changeLine = (lines: Lines, line: ExpenseCategoryDetail, entry: BudgetEntry): ExpenseCategoryDetail[] =>
  lines.map((each) =>
    each === line
      ? { ...line, ...entry, Action: line.Action === RecordAction.Add ? RecordAction.Add : RecordAction.Change }
      : each,
  )

/** The backend learns which stored line goes; one that was never stored is simply gone. */
export const removeLine = (lines: Lines, line: ExpenseCategoryDetail): ExpenseCategoryDetail[] =>
  lines.flatMap((each) =>
    each !== line ? each : line.Action === RecordAction.Add ? [] : { ...line, Action: RecordAction.Remove },
  )
