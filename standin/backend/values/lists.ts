/** One page of a list; pages count from 1. */
export function page<T>(rows: T[], size: number | undefined, number: number | undefined): T[] {
  const length = Number(size) || rows.length
  const start = (Math.max(1, Number(number) || 1) - 1) * length
  return rows.slice(start, start + length)
}

/** The codes of a text that joins them by commas. */
export const codesOf = (text: string | null | undefined): string[] => (text ?? '').split(',').filter(Boolean)

export function groupBy<T>(rows: T[], keyOf: (row: T) => string): T[][] {
  const groups = new Map<string, T[]>()
  for (const row of rows) {
    const key = keyOf(row)
    const group = groups.get(key)
    if (group) group.push(row)
    else groups.set(key, [row])
  }
  return [...groups.values()]
}
