import { makeAutoObservable, observableRef } from 'mobx'
import type { AccountRecord } from '~/services/methods/account'
import type { TravellerSelection } from '~/services/travellers/travellers'

type Traveller = TravellerSelection[number]

/** The user among those for whom he books. */
const asTraveller = (user: AccountRecord): Traveller => ({
  PersonCode: user.EmpCode,
  PersonName: user.EmpName,
  PolicyID: user.PolicyDetail?.PolicyID ?? null,
  PolicyName: user.PolicyDetail?.PolicyName ?? '',
  DepartmentName: user.DeptName,
  AccountCode: user.Account,
  Sex: user.Sex === 'M' ? 1 : 0,
})

/** For whom a business trip is searched. They travel under one policy. */
export class TravellerChoice {
  staffData: TravellerSelection = []
  readonly #myself: Traveller

  constructor(user: AccountRecord) {
    this.#myself = asTraveller(user)
    makeAutoObservable(this, { staffData: observableRef }, { autoBind: true })
  }

  /** The user himself travels. */
  get forMyself(): boolean {
    return this.staffData.some(({ PersonCode }) => PersonCode === this.#myself.PersonCode)
  }

  get names(): string {
    return this.staffData.map(({ PersonName }) => PersonName).join('、')
  }

  setStaffData(travellers: TravellerSelection): void {
    this.staffData = travellers
  }

  /** The user joins the others or leaves them. When he joins, those stay who have his policy. */
  toggleMyself(): void {
    const me = this.#myself
    this.staffData = this.forMyself
      ? this.staffData.filter(({ PersonCode }) => PersonCode !== me.PersonCode)
      : [me, ...this.staffData.filter(({ PolicyID = null }) => PolicyID === me.PolicyID)]
  }
}
