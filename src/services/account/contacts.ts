/** The kinds of contacts are spelled in any letter case, and an entry may have none. */
export const isKind = (name: string | null | undefined, kind: 'PHONE' | 'EMAIL'): boolean =>
  name?.toUpperCase() === kind

export const isPhone = (name: string | null | undefined): boolean => isKind(name, 'PHONE')

/**
 * The list with the first entry that `isMeant` changed and all others as they were; without such an entry it gets one
 * more.
 */
export function withEntry<Entry>(
  known: readonly Entry[] | null | undefined,
  isMeant: (entry: Entry) => boolean,
  change: (entry: Entry | undefined) => Entry,
): Entry[] {
  const entries = known ?? []
  const place = entries.findIndex(isMeant)
  if (place < 0) return [...entries, change(undefined)]
  return entries.map((entry, index) => (index === place ? change(entry) : entry))
}
