import { makeAutoObservable } from 'mobx'
import { hasRight } from '~/services/core/session/permissions'

/** A kind of trip that the user may book. */
export interface TravelNatureOption {
  /** 0 on business, 1 privately. */
  value: 0 | 1
  label: string
  checked: boolean
}

/** On business or privately: the user's rights decide what there is to choose. */
export class TravelNatureItemStore {
  isPrivate = false
  options: TravelNatureOption[] = []
  readonly #labels: [business: string, personal: string]

  constructor(labels: [business: string, personal: string] = ['因公', '因私']) {
    this.#labels = labels
    makeAutoObservable(this, {}, { autoBind: true })
    this.getOptions()
  }

  getOptions(): void {
    const isOpen = [
      hasRight('BookingPermission_Public') || hasRight('BookingPermission_PublicBingTrip'),
      hasRight('BookingPermission_Private'),
    ]
    if (isOpen[0] !== isOpen[1]) this.isPrivate = isOpen[1] ?? false
    const checked = this.isPrivate ? 1 : 0
    this.options = ([0, 1] as const)
      .filter((value) => isOpen[value])
      .map((value) => ({ value, label: this.#labels[value], checked: value === checked }))
  }

  /** Changes to the other kind, if there is one. */
  switch(): boolean {
    if (this.options.length < 2) return false
    this.isPrivate = !this.isPrivate
    this.getOptions()
    return true
  }
}
