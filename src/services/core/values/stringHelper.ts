import { isEmail } from './checks'
import { newGuid } from './Guid'

const trim = (value: unknown): string => (typeof value === 'string' ? value.trim() : String(value ?? ''))

/** Tests of values that come from addresses, storages and forms, where "undefined" and "null" may stand as texts. */
export const stringHelper = {
  trim,

  /** Also true for 0, false, an empty list, and the texts "undefined" and "null"; not for blanks. */
  isNullOrEmpty: (value: unknown): boolean =>
    !value || (Array.isArray(value) && value.join() === '') || value === 'undefined' || value === 'null',

  isNullOrWhiteSpace: (value: unknown): boolean => trim(value) === '',

  isEmptyObject: (value: object | null | undefined): boolean => Object.keys(value ?? {}).length === 0,

  /** The words of a rich text, without tags, blanks and line ends. */
  removeHTMLTag: (text: string | undefined): string =>
    trim(text?.replace(/<[^>]*>/g, '').replace(/[ |]*\n|&nbsp;|[ \r]/g, '')),

  checkIsEmail: isEmail,
  checkIsEmailCode: (text: string): boolean => /^\d{6}$/.test(text),

  /** A number of any country; `isMobile` tests mainland ones. */
  checkIsMobile: (text: string): boolean => /^\d{8,}$/.test(text),

  checkChinese: (text: string): boolean => /[\u4e00-\u9fff]/.test(text),
  checkEn: (text: string): boolean => /[a-z]/i.test(text),
  newGuid,
}
