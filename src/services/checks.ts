/** A mainland mobile number: 11 digits, 1 and then 3 to 9. */
export const isMobile = (text: string): boolean => /^1[3-9]\d{9}$/.test(text)

const word = "\\w+(?:[-+.']\\w+)*"
const host = '\\w+(?:[-.]\\w+)*\\.\\w{2,}'
const email = new RegExp(`^${word}@${host}$`)

export const isEmail = (text: string): boolean => email.test(text)
