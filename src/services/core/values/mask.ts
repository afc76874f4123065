/** Personal data as the screens show it. What goes into a log is masked elsewhere, and harder. */

const hidden = '****'

/** Three digits, four stars, the rest from the eighth on: "138****0001". */
export const sensitiveInfoToHide = (text?: string): string => (text ? text.slice(0, 3) + hidden + text.slice(7) : '')

/** The same for a number of 11 digits; any other stays as it is. */
export const maskMobile = (text?: string | null): string =>
  text && /^\d{11}$/.test(text) ? sensitiveInfoToHide(text) : (text ?? '')

/** The first character, four stars, the rest from the sixth on: "z****yanqing@example.com". */
export const maskEmail = (text?: string | null): string => (text ? text.charAt(0) + hidden + text.slice(5) : '')

/** Stars for the four characters in the middle; a text of up to four characters is all stars. */
export function maskMiddleFourChars(text: string): string {
  if (text.length <= 4) return '*'.repeat(text.length)
  const start = Math.floor((text.length - 4) / 2)
  return text.slice(0, start) + hidden + text.slice(start + 4)
}

/** An identity number with its area, without the birthday: "11010********1234". */
export const getJmCard = (text: string): string => `${text.slice(0, 5)}********${text.slice(-4)}`

/** The first and the last two characters of a document number. */
export const proofsNrToHide = (text: string): string =>
  text.length < 3 ? text : text.charAt(0) + '*'.repeat(text.length - 3) + text.slice(-2)
