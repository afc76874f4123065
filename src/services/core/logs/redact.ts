import { parseJson } from '~/platform/request'

const HIDDEN = '***'
const secret =
  /token$|^sign$|passw(or)?d$|pwd$|^pw$|captcha(code)?$|^idnosuffix$|^ticket$|^randstr$|(security|veri?fi?|ver)code$/i
const personal =
  /phone|mobile|^tel$|birthday$|^contactperson$|(passenger|booker|person|full)name$|(cert|identity|passport|credential|proof|id_?card|passenger_id)\w*?_?(nr|no|num\w*)$/i
// The entries of these lists name the kind in one field and hold the number in another.
const numbered = /^(proofs|credentials|annts|contacts|milescards)$/i
const telling = /^(value|number|annt|milescardno)$/i

// Mobile and identity numbers, e-mail addresses, bearer tokens and secrets of an address, wherever a text holds them.
const patterns: [RegExp, string][] = [
  [/(?<!\d)(1[3-9]\d{9}|\d{17}[\dXx])(?!\d)/g, HIDDEN],
  [/[\w.+'-]{1,64}@[\w-]+(?:\.[\w-]+)+/g, HIDDEN],
  [/\beyJ[\w-]+\.[\w-]+\.[\w-]*/g, HIDDEN],
  [/([?&]\w*(?:token|password|code)=)[^&#\s]+/gi, `$1${HIDDEN}`],
]

function redactText(text: string): string {
  const inner = /^\s*[[{]/.test(text) ? parseJson<object>(text) : undefined
  if (inner) return redact(inner)
  return patterns.reduce((shown, [pattern, mask]) => shown.replace(pattern, mask), text)
}

const withoutNumbers = (entry: object) =>
  Object.fromEntries(Object.entries(entry).map(([key, value]) => [key, telling.test(key) ? HIDDEN : value]))

function redactField(key: string, part: unknown): unknown {
  if (part === null || part === undefined || part === '') return part
  if (typeof part === 'object') {
    return numbered.test(key) && Array.isArray(part) ? part.map((entry) => withoutNumbers(Object(entry))) : part
  }
  if (secret.test(key) || personal.test(key)) return HIDDEN
  return typeof part === 'string' ? redactText(part) : part
}

/**
 * The only way into a log: whatever it is as text, without passwords, tokens, codes, and without the numbers of people's
 * phones and documents.
 */
export function redact(value: unknown): string {
  if (typeof value === 'string') return redactText(value)
  if (value instanceof Error) return redactText(value.message)
  try {
    return JSON.stringify(value, redactField) ?? ''
  } catch {
    // A record that holds itself has no text, and a log never makes its caller fail.
    return HIDDEN
  }
}
