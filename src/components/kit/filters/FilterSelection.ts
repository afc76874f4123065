import { makeAutoObservable, observableRef } from 'mobx'

export interface FilterOption {
  label: string
  value: string
  /** Address of a small picture, such as an airline's logo. */
  icon?: string
}

/** Options on one subject, any number of which may be chosen. */
interface FilterSet<Key extends string = string> {
  /** The chosen values stand under this key. */
  key: Key
  label?: string
  options: readonly FilterOption[]
}

/** A tab of the filter popup. */
export interface FilterGroup<Key extends string = string> {
  label: string
  sets: readonly FilterSet<Key>[]
}

/** The chosen values of each set. A set without any has no restriction. */
export type FilterChoice<Key extends string = string> = { readonly [K in Key]?: readonly string[] }

/** Whether any option is ticked. */
export const hasTicks = (chosen: FilterChoice): boolean => Object.values(chosen).some((values) => values?.length)

/** What is chosen while the filter popup is open: a list takes it over only when the user confirms. */
export class FilterSelection<Key extends string> {
  chosen: FilterChoice<Key>
  readonly groups: readonly FilterGroup<Key>[]

  constructor(groups: readonly FilterGroup<Key>[], chosen: FilterChoice<Key> = {}) {
    this.groups = groups
    this.chosen = chosen
    makeAutoObservable(this, { groups: false, chosen: observableRef }, { autoBind: true })
  }

  isChosen(key: Key, value: string): boolean {
    return this.chosen[key]?.includes(value) ?? false
  }

  isUnlimited(key: Key): boolean {
    return !this.chosen[key]?.length
  }

  /** The chosen options with the words that tell them apart outside their tab. */
  get selected(): { key: Key; value: string; text: string }[] {
    return this.groups.flatMap(({ sets }, group) =>
      sets.flatMap(({ key, options }, set) =>
        options
          .filter(({ value }) => this.isChosen(key, value))
          .map(({ label, value }) => ({
            key,
            value,
            text: group > 0 || sets.length === 1 ? label : `${set > 0 ? '抵达' : '出发'}：${label}`,
          })),
      ),
    )
  }

  toggle(key: Key, value: string): void {
    const values = this.chosen[key] ?? []
    const next = values.includes(value) ? values.filter((other) => other !== value) : [...values, value]
    this.chosen = { ...this.chosen, [key]: next }
  }

  /** The choice "不限": no value of this set counts. */
  unlimit(key: Key): void {
    this.chosen = { ...this.chosen, [key]: [] }
  }

  clear(): void {
    this.chosen = {}
  }
}
