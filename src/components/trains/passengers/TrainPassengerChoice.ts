import { makeAutoObservable, observableRef } from 'mobx'
import { isPhone } from '~/services/account/contacts'
import { AskedRows } from '~/services/core/async/AskedRows'
import { isMobile } from '~/services/core/values/checks'
import { getCardNoStatus } from '~/services/core/values/identityNumber'
import type { PassengerRecord } from '~/services/methods/company'
import { passengerStore } from '~/services/trains/passengers/passengerStore'
import { userStore } from '~/services/trains/userStore'

/** What the railway will refuse about a passenger. They can be chosen all the same, and corrected on the form. */
export function warningsOf({ Credentials, Contacts }: PassengerRecord): string[] {
  const proof = Credentials?.[0]
  const phone = Contacts?.find(({ AnntType }) => isPhone(AnntType ?? ''))
  const warnings = proof && !getCardNoStatus({ ...proof, Number: proof.Number ?? '' }) ? ['*证件信息无效'] : []
  if (!Contacts?.length) return [...warnings, '*缺少联系方式']
  if (!phone) return [...warnings, '*手机号码参数为空']
  return isMobile(phone.Annt ?? '') ? warnings : [...warnings, '*手机号码参数无效']
}

/** The booker's own list of outside travellers, and who of them comes on the train. */
export class TrainPassengerChoice {
  readonly passengers = new AskedRows<PassengerRecord>()
  /** The person codes of those who are ticked. */
  checked: readonly string[]
  readonly #before: readonly string[]

  constructor(checked: readonly string[]) {
    this.checked = this.#before = checked
    makeAutoObservable(this, { passengers: false, checked: observableRef }, { autoBind: true })
  }

  get selectPassengers(): PassengerRecord[] {
    return this.passengers.rows.filter(({ PersonCode }) => this.checked.includes(PersonCode))
  }

  /** The codes of those who were ticked when the list opened, and no longer are. */
  get unticked(): string[] {
    return this.#before.filter((code) => !this.checked.includes(code))
  }

  handleRefresh(): Promise<void> {
    return this.passengers.ask(() => passengerStore.fetch(userStore.userInfo?.UserCode ?? ''))
  }

  toggle({ PersonCode }: PassengerRecord): void {
    const others = this.checked.filter((code) => code !== PersonCode)
    this.checked = others.length < this.checked.length ? others : [...others, PersonCode]
  }
}
