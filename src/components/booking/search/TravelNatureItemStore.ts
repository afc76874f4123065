import { makeAutoObservable } from 'mobx'
import { hasRight, type PermissionKey } from '~/services/core/session/permissions'

/** A kind of trip that the user may book. */
export interface TravelNatureOption {
  /** 0 on business, 1 privately. */
  value: 0 | 1
  label: string
  checked: boolean
}

/** Where a product differs from the others. */
export interface NatureRules {
  labels?: [business: string, personal: string]
  /** The rights of which any one allows business trips. */
  businessRights?: readonly PermissionKey[]
}

/** On business or privately: the user's rights decide what there is to choose. */
export class TravelNatureItemStore {
  isPrivate = false
  options: TravelNatureOption[] = []
  readonly #labels: [business: string, personal: string]
  readonly #businessRights: readonly PermissionKey[]

  constructor(
    labels: NatureRules['labels'] = ['因公', '因私'],
    businessRights: NatureRules['businessRights'] = ['BookingPermission_Public', 'BookingPermission_PublicBingTrip'],
  ) {
    this.#businessRights = businessRights
    this.#labels = labels
    makeAutoObservable(this, {}, { autoBind: true })
    this.getOptions()
  }

  getOptions(): void {
    const isOpen = [this.#businessRights.some(hasRight), hasRight('BookingPermission_Private')]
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
