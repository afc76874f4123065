/** What each entry stands for, one level deep: a list gives its entries, anything else itself. */
export const selectMany = <T, U>(list: readonly T[], select: (entry: T) => U | readonly U[]): U[] =>
  list.flatMap((entry) => select(entry))

/** Each entry once, in the order of first sight; a number and its text are the same. */
export const distinct = <T>(list: readonly T[]): T[] =>
  // biome-ignore lint/suspicious/noDoubleEquals: the backend writes one identifier as a number here and as a text there
  list.filter((entry, index) => !list.slice(0, index).some((earlier) => earlier == entry))

/** Two entries read the same. */
export const isRepeat = (list: readonly unknown[]): boolean => new Set(list.map(String)).size < list.length

/** The numbers that the entries begin with, added up; empty ones count as 0. Amounts go through `money`. */
export const sumOfNumbers = (list: readonly unknown[]): number =>
  list.reduce<number>((total, entry) => total + (entry ? Number.parseFloat(String(entry)) : 0), 0)

/** The field that holds a node's children, or the way to them. */
type Children<T> = keyof T | ((node: T) => readonly T[] | undefined)

export function getTreeChildren<T>(node: T, children = 'children' as Children<T>): readonly T[] {
  const found = typeof children === 'function' ? children(node) : node[children]
  return Array.isArray(found) ? found : []
}

/** The first node that is accepted; a parent comes before its children, and they before its next sibling. */
export function treeFind<T>(nodes: readonly T[], accepts: (node: T) => boolean, children?: Children<T>): T | undefined {
  for (const node of nodes) {
    const found = accepts(node) ? node : treeFind(getTreeChildren(node, children), accepts, children)
    if (found !== undefined) return found
  }
  return undefined
}

/** The entries that share a key, in the order of their first sight. */
export function groupBy<T>(list: readonly T[], keyOf: (entry: T) => unknown): [T, ...T[]][] {
  const groups = new Map<unknown, [T, ...T[]]>()
  for (const entry of list) {
    const key = keyOf(entry)
    groups.set(key, [...(groups.get(key) ?? []), entry] as [T, ...T[]])
  }
  return [...groups.values()]
}

/** The first entry of each key. */
export const firstOfEach = <T>(list: readonly T[], keyOf: (entry: T) => unknown): T[] =>
  groupBy(list, keyOf).map(([first]) => first)

/** In order, so many at a time; the last may be fewer. */
export const chunks = <T>(list: readonly T[], size: number): T[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, index) => list.slice(index * size, (index + 1) * size))
