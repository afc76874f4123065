/** The railway's count for "more than anybody needs". */
const PLENTY = 21

/** A number that came as a number or as text; not a number where there is none. */
export const readNumber = (value: unknown): number => Number.parseFloat(String(value))

/** The number of tickets left, which may come as a word. Nothing where the class is not on sale. */
export function countOf(count: unknown): number | undefined {
  if (count === undefined || count === null || count === '') return undefined
  if (count === '有') return PLENTY
  return Math.max(readNumber(count) || 0, 0)
}

/** The tickets left, as a list of trains says it. */
export const leftText = (count: number): string => (count > 10 ? '有' : count > 0 ? `${count}张` : '无')

/** The tickets left, as it stands beside a class that can be chosen; `few` comes before a small count. */
export function availabilityText(count: number | undefined, few: string): string {
  if (!count) return '无票'
  if (count === PLENTY) return '充足'
  return count < 10 ? `${few}${count}张` : '有票'
}

/** The classes that the lists count in fields of their own. */
export const countedClasses = [
  ['rz2_num', '二等座'],
  ['rz1_num', '一等座'],
  ['tdz_num', '特等座'],
  ['swz_num', '商务座'],
  ['yz_num', '硬座'],
  ['yw_num', '硬卧'],
  ['rw_num', '软卧'],
  ['gw_num', '高级软卧'],
  ['wz_num', '无座'],
] as const
