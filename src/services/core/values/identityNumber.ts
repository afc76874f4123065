import { toDay } from './dates'

const day = '(0[1-9]|[12]\\d|3[01])'
const month = '(0[1-9]|1[0-2])'
const current = new RegExp(`^[1-9]\\d{5}(18|19|20)\\d{2}${month}${day}\\d{3}[\\dXx]$`)
const old = new RegExp(`^[1-9]\\d{5}\\d{2}${month}${day}\\d{3}$`)

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

/** A resident identity number after GB 11643-1999, or one of the old 15 digits, which have no check character. */
export function checkIdNo(text: string): boolean {
  if (old.test(text)) return true
  if (!current.test(text)) return false
  const sum = weights.reduce((total, weight, index) => total + weight * Number(text.charAt(index)), 0)
  return '10X98765432'.charAt(sum % 11) === text.charAt(17).toUpperCase()
}

/** The birthday inside an identity number as "YYYY-MM-DD"; empty for anything else. */
export function getBirthdayFromIdCard(text = ''): string {
  const digits = text.length === 18 ? text.slice(6, 14) : text.length === 15 ? `19${text.slice(6, 12)}` : ''
  const birthday = digits.replace(/^(\d{4})(\d\d)(\d\d)$/, '$1-$2-$3')
  // The 31st of a shorter month becomes another day.
  return toDay(birthday) === birthday ? birthday : ''
}

/** The sex inside an identity number of 18 characters: 0 female, 1 male; nothing for anything else. */
export function getSexFromIdCard(text: string): number | undefined {
  const [, digit] = /^\d{16}(\d).$/.exec(text) ?? []
  return digit && getBirthdayFromIdCard(text) ? Number(digit) % 2 : undefined
}

/** A certificate as a credential or as a person's proof. */
export type Certificate = { ProofType: string; Number: string; Name?: string } | { Name: string; Value: string }

/** Only identity cards can be checked; every other certificate passes. */
export function getCardNoStatus(certificate: Certificate): boolean {
  if ('Value' in certificate) return certificate.Name !== 'ID' || checkIdNo(certificate.Value)
  return certificate.ProofType !== 'ID' || checkIdNo(certificate.Number)
}
