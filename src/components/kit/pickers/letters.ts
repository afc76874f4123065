interface PickerEntry<Row> {
  row: Row
  /** Stands on the first row of each letter. */
  letter?: string
}

/** The rows in the order of their letters; without letters in their own. */
export function entriesOf<Row>(rows: readonly Row[], letterOf?: (row: Row) => string): PickerEntry<Row>[] {
  if (!letterOf) return rows.map((row) => ({ row }))
  const groups = new Map<string, Row[]>()
  for (const row of rows) {
    const letter = letterOf(row).toUpperCase()
    const group = groups.get(letter)
    if (group) group.push(row)
    else groups.set(letter, [row])
  }
  return [...groups.keys()]
    .sort()
    .flatMap((letter) => (groups.get(letter) ?? []).map((row, index) => (index === 0 ? { row, letter } : { row })))
}
