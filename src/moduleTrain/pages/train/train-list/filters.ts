import type { FilterOption } from '~/components/kit/filters/FilterSelection'

/** Options of a filter, one for each name. */
export const optionsNamed = (names: readonly string[]): FilterOption[] =>
  [...new Set(names)].filter(Boolean).map((name) => ({ label: name, value: name }))

/** Whether a filter lets something pass: without ticks it does, else one ticked value has to accept it. */
export const passes = (ticked: readonly string[] | undefined, accepts: (value: string) => boolean): boolean =>
  !ticked?.length || ticked.some(accepts)
