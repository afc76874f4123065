import type { FilterOption } from '~/components/kit/filters/FilterSelection'

/** Each name once, standing for itself. */
export const optionsNamed = (names: readonly string[]): FilterOption[] =>
  [...new Set(names)].filter(Boolean).map((name) => ({ label: name, value: name }))

/** Without ticks everything passes, else what one of them accepts. */
export const passes = (ticked: readonly string[] | undefined, accepts: (value: string) => boolean): boolean =>
  !ticked?.length || ticked.some(accepts)
