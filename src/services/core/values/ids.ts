export type Id = string | number | null | undefined

/** The backend writes one identifier in capitals here and in small letters there. */
export const idOf = (id: Id): string => String(id ?? '').toLowerCase()
export const sameId = (one: Id, other: Id): boolean => idOf(one) !== '' && idOf(one) === idOf(other)
