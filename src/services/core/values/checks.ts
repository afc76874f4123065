/** A mainland mobile number: 11 digits, 1 and then 3 to 9. */
export const isMobile = (text: string): boolean => /^1[3-9]\d{9}$/.test(text)

/**
 * What somebody signs in with. Phones fill in and paste a mobile number as "+86 138 0000 0001", contacts copy it with
 * marks that nobody sees, and Chinese keyboards may write wide digits.
 */
export function loginName(typed: string): string {
  const text = typed.replace(/\p{Cf}/gu, '').trim()
  const digits = text.normalize('NFKC').replace(/[\s-]/g, '').replace(/^\+86/, '')
  return isMobile(digits) ? digits : text
}

/** A mobile number under a calling code: 11 digits in China, 5 to 15 elsewhere. */
export const isMobileOf = (text: string, areaCode: string): boolean =>
  (areaCode === '86' ? /^\d{11}$/ : /^\d{5,15}$/).test(text)

const word = "\\w+(?:(?:-+|[+.'])\\w+)*-*"
const host = '\\w+(?:(?:-+|\\.)\\w+)*\\.\\w{2,}'
const email = new RegExp(`^${word}@${host}$`)

export const isEmail = (text: string): boolean => email.test(text)

/** What the account services take as a password: 8 characters and more, of four kinds. */
export const isPassword = (text: string): boolean =>
  text.length >= 8 && [/[a-z]/, /[A-Z]/, /\d/, /[!@#$%^&*]/].every((kind) => kind.test(text))

/** A whole number, or one with decimals that is not negative. */
export const isAmount = (text: string): boolean => /^(-?\d+|\d+\.\d*)$/.test(text)
