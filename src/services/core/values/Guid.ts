// Not crypto.randomUUID: a phone on the local network is no secure context.
const draw = (count: number) => [...crypto.getRandomValues(new Uint16Array(count))]

/** So many groups of four hexadecimal digits. */
const generateGuidSegment = (count: number): string =>
  draw(count)
    .map((group) => group.toString(16).padStart(4, '0'))
    .join('')

/** A new identifier, drawn from the platform's random source: 8-4-4-4-12 hexadecimal digits. */
export const newGuid = (): string => [2, 1, 1, 1, 3].map(generateGuidSegment).join('-')

/** From `min` up to, but not, `max`. Nothing is named by it: that is what `newGuid` is for. */
export const randomNum = (min = 0, max = 15): number => min + Math.random() * (max - min)

export const Guid = {
  generateGuidSegment,
  newGuid,
  empty: '00000000-0000-0000-0000-000000000000',
  full: 'ffffffff-ffff-ffff-ffff-ffffffffffff',
  isEmpty: (text: string): boolean => text === Guid.empty,
  isFull: (text: string): boolean => text === Guid.full,
  isValid: (text: string): boolean => /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(text),
}
