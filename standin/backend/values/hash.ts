type Name = (string | number)[]

/**
 * A number from 0 up to 1 that follows from a name. Nothing here is random: a price, seat or locator stays the same
 * today and after a restart.
 */
export function hash(...name: Name): number {
  // FNV-1a, then the last steps of Murmur 3: names that differ in one digit lie far apart.
  let value = 0x811c9dc5
  for (const character of name.join('\n')) value = Math.imul(value ^ (character.codePointAt(0) ?? 0), 0x01000193)
  value = Math.imul(value ^ (value >>> 16), 0x85ebca6b)
  value = Math.imul(value ^ (value >>> 13), 0xc2b2ae35)
  return ((value ^ (value >>> 16)) >>> 0) / 2 ** 32
}

/** A whole number from `low` to `high`, both included. */
export const hashBetween = (low: number, high: number, ...name: Name) =>
  low + Math.floor(hash(...name) * (high - low + 1))

export function hashPick<T>(list: readonly T[], ...name: Name): T {
  const picked = list[Math.floor(hash(...name) * list.length)]
  if (picked === undefined) throw new Error(`Nothing to pick for ${name.join(' ')}`)
  return picked
}

/** A code such as a locator, without letters and digits that are mistaken for each other. */
export const hashCode = (length: number, ...name: Name) =>
  Array.from({ length }, (_, place) => hashPick([...'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'], ...name, place)).join('')

/** A GUID in small letters. */
export function hashGuid(...name: Name): string {
  const digits = [0, 1, 2, 3]
    .map((place) => Math.floor(hash(...name, place) * 2 ** 32))
    .map((part) => part.toString(16))
  const text = digits.map((part) => part.padStart(8, '0')).join('')
  return `${text.slice(0, 8)}-${text.slice(8, 12)}-4${text.slice(13, 16)}-8${text.slice(17, 20)}-${text.slice(20)}`
}
