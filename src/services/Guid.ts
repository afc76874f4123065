const groups = [8, 4, 4, 4, 12]
const filledWith = (digit: string) => groups.map((length) => digit.repeat(length)).join('-')

/** A new identifier, drawn from the platform's random source: 8-4-4-4-12 hexadecimal digits. */
export function newGuid(): string {
  // Not crypto.randomUUID: a phone on the local network is no secure context.
  const digits = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0'))
  return digits.join('').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}

export const Guid = {
  newGuid,
  empty: filledWith('0'),
  full: filledWith('f'),
  isEmpty: (text: string): boolean => text === Guid.empty,
  isFull: (text: string): boolean => text === Guid.full,
  isValid: (text: string): boolean => /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(text),
}
