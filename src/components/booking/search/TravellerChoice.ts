import { makeAutoObservable, observableRef } from 'mobx'
import type { AccountRecord } from '~/services/methods/account'
import type { TravellerSelection } from '~/services/travellers/travellers'

type Traveller = TravellerSelection[number]

/** The user among those for whom they book. */
const asTraveller = (user: AccountRecord): Traveller => ({
  PersonCode: user.EmpCode,
  PersonName: user.EmpName,
  PolicyID: user.PolicyDetail?.PolicyID ?? null,
  PolicyName: user.PolicyDetail?.PolicyName ?? '',
  DepartmentName: user.DeptName,
  AccountCode: user.Account,
  Sex: user.Sex === 'M' ? 1 : 0,
})

/** Where a product differs from the others. */
interface TravellerRules {
  /** The text between the names. */
  separator?: string
  /** A user who travels takes nobody along. */
  isMyselfAlone?: boolean
  /** A choice in the picker takes the tick from "为自己预订", also when the user is among the chosen. */
  unticksOnPick?: boolean
}

/** For whom a business trip is searched. They travel under one policy. */
export class TravellerChoice {
  staffData: TravellerSelection = []
  isUnticked = false
  readonly #myself: Traveller
  readonly #rules: TravellerRules

  constructor(user: AccountRecord, rules: TravellerRules = {}) {
    this.#rules = rules
    this.#myself = asTraveller(user)
    makeAutoObservable(this, { staffData: observableRef }, { autoBind: true })
  }

  /** The user travels too. */
  get forMyself(): boolean {
    return !this.isUnticked && this.staffData.some(({ PersonCode }) => PersonCode === this.#myself.PersonCode)
  }

  get names(): string {
    return this.staffData.map(({ PersonName }) => PersonName).join(this.#rules.separator ?? '、')
  }

  setStaffData(travellers: TravellerSelection): void {
    this.staffData = travellers
    this.isUnticked = this.#rules.unticksOnPick ?? false
  }

  /** Adds the user, and then keeps only others with the same policy, or takes the user out again. */
  toggleMyself(): void {
    const me = this.#myself
    const others = this.staffData.filter(({ PersonCode }) => PersonCode !== me.PersonCode)
    const companions = this.#rules.isMyselfAlone ? [] : others.filter(({ PolicyID = null }) => PolicyID === me.PolicyID)
    this.staffData = this.forMyself ? others : [me, ...companions]
    this.isUnticked = false
  }
}
