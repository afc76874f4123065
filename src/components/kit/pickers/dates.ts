import { chinaNow } from '~/services/core/values/dates'
import { formatNumber } from '~/services/core/values/wording'
/** What is chosen: a day, a day with its time, or a time alone. */
export type DateMode = 'date' | 'datetime' | 'time'

export interface WheelEntry {
  value: number
  label: string
}

interface Unit {
  name: string
  first: number
  last: number
}

// Parts of a date in the order of its text.
const units: Unit[] = [
  { name: '年', first: 1900, last: 2100 },
  { name: '月', first: 1, last: 12 },
  { name: '日', first: 1, last: 31 },
  { name: '点', first: 0, last: 23 },
  { name: '分', first: 0, last: 59 },
]
// A moment with its time lies near today; a date may be a birthday.
const nearYears = { name: '年', first: 1970, last: 2070 }
const shown: Record<DateMode, [from: number, to: number]> = { date: [0, 3], datetime: [0, 5], time: [3, 5] }

export const unitNames = (mode: DateMode): string[] => units.slice(...shown[mode]).map(({ name }) => name)

const daysOf = (year: number, month: number): number => new Date(year, month, 0).getDate()
/** The numbers of a text such as "2024-03-05 08:07", "2024/3/5" or "08:07"; nothing when it is no date of this kind. */
export function readDate(text: string | undefined | null, mode: DateMode): number[] | undefined {
  const numbers = text?.match(/\d+/g)?.map(Number) ?? []
  const [from, to] = shown[mode]
  const parts = mode === 'datetime' && numbers.length === 3 ? [...numbers, 0, 0] : numbers.slice(0, to - from)
  const isWhole = parts.length >= to - from && parts.every((part, index) => part <= (units[from + index]?.last ?? 0))
  return isWhole ? parts.slice(0, to - from) : undefined
}

/** "YYYY-MM-DD", "YYYY-MM-DD HH:mm" or "HH:mm". */
export function writeDate(parts: number[], mode: DateMode): string {
  const texts = parts.map(formatNumber)
  if (mode === 'time') return texts.join(':')
  const day = texts.slice(0, 3).join('-')
  return mode === 'date' ? day : `${day} ${texts.slice(3).join(':')}`
}

interface DateLimits {
  mode: DateMode
  min?: number[]
  max?: number[]
}

/**
 * The entries of each wheel, and the chosen parts, each brought among its wheel's entries: the 31st becomes the last day
 * of a shorter month.
 */
export function dateWheels(chosen: number[], { mode, min, max }: DateLimits) {
  const wheels: WheelEntry[][] = []
  const parts: number[] = []
  let isEarliest = min !== undefined
  let isLatest = max !== undefined
  for (const [index, unit] of units.slice(...shown[mode]).entries()) {
    const { name, first, last } = mode === 'datetime' && index === 0 ? nearYears : unit
    const [year = 0, month = 0] = parts
    const natural = name === '日' ? daysOf(year, month) : last
    const from = isEarliest ? (min?.[index] ?? first) : first
    const to = Math.max(from, isLatest ? Math.min(max?.[index] ?? last, natural) : natural)
    const part = Math.min(Math.max(chosen[index] ?? from, from), to)
    wheels.push(
      Array.from({ length: to - from + 1 }, (_, step) => ({ value: from + step, label: `${from + step}${name}` })),
    )
    parts.push(part)
    isEarliest &&= part === from
    isLatest &&= part === to
  }
  return { wheels, parts }
}

export function now(mode: DateMode): number[] {
  const date = chinaNow()
  const all = [date.year(), date.month() + 1, date.date(), date.hour(), date.minute()]
  return all.slice(...shown[mode])
}
