/** The backend reads the names of fields in any letter case; of two that differ only in that, the later one counts. */
export function capitalised<T>(posted: unknown): T {
  if (Array.isArray(posted)) return posted.map(capitalised) as T
  if (typeof posted !== 'object' || posted === null) return posted as T
  const fields = Object.entries(posted).map(([name, value]) => [
    name.charAt(0).toUpperCase() + name.slice(1),
    capitalised(value),
  ])
  return Object.fromEntries(fields)
}
