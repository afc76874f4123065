import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { PolicyProduct } from '~/services/codes/policies'
import { EmployeeInfo } from '~/services/company/company'
import { type DepartmentBranch, departmentList, readDepartmentTree } from '~/services/company/departmentTree'
import { AskedRows } from '~/services/core/async/AskedRows'
import { PATIENCE } from '~/services/core/async/aside'
import { PagedList } from '~/services/core/async/PagedList'
import { Submission } from '~/services/core/async/Submission'
import { within } from '~/services/core/async/within'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { reachedDepartments } from '~/services/core/session/permissions'
import type { AccountRecord } from '~/services/methods/account'
import type { EmployeeRecord } from '~/services/methods/company'
import type { PolicyContent, PolicyDetail } from '~/services/methods/policy'
import { hasPolicy, PolicyInfo } from '~/services/policies/policies'
import { getPolicyDetail } from '~/services/policies/policyTexts'
import { PassengerInfo, type TravellerSelection } from '~/services/travellers/travellers'

type Person = TravellerSelection[number]

interface EmployeeQuery {
  text: string
  departments: readonly string[]
  /** The travel policy to which the list is narrowed; empty once the filter was confirmed without one. */
  PolicyID: string | null
}

const none = '暂无数据'

/** The rules for a product: flights at home and abroad, hotels, trains. */
function policyText(rules: PolicyContent | undefined, productType?: number): string {
  const { PolicyDomestic, PolicyInternational, PolicyHotel, PolicyDomesticTrain } = rules ?? {}
  const lines = [
    PolicyDomestic && getPolicyDetail(PolicyProduct.DomesticFlight, PolicyDomestic),
    PolicyInternational && getPolicyDetail(PolicyProduct.InternationalFlight, PolicyInternational),
    PolicyHotel && getPolicyDetail(PolicyProduct.Hotel, PolicyHotel),
    PolicyDomesticTrain && getPolicyDetail(PolicyProduct.Train, PolicyDomesticTrain),
  ]
  return lines[productType ?? -1]?.join('\n') ?? none
}

const policyOf = ({ PolicyID }: Person): string => String(PolicyID ?? '')

const backend = {
  getEmployees: EmployeeInfo.getList,
  getRecent: PassengerInfo.getPSOPassengerByBookerID,
  getPolicies: PolicyInfo.getList,
  getPolicy: PolicyInfo.getPolicy,
  getDepartments: readDepartmentTree,
  showNotice,
}

/** The colleagues for whom the user may book, and those of them who were chosen. Each opened picker has its own. */
export class Employee {
  /** In the order in which they were ticked. */
  checkedData: TravellerSelection
  /** The latest travellers; undefined until they are there, or are no longer waited for. */
  PSOPassengerList: readonly EmployeeRecord[] | undefined
  readonly departments = new AskedRows<DepartmentBranch>()
  readonly policies = new AskedRows<PolicyDetail>()
  /** Ticks of the filter; they count when it is confirmed. */
  readonly checkedDepartments = new Set<string>()
  checkedPolicy: number | undefined
  /** The question that the list answers. */
  query: EmployeeQuery
  readonly employeeList = new PagedList<EmployeeRecord>({
    read: (page) => this.#readPage(page),
    keyOf: ({ PersonCode }) => PersonCode,
  })
  /** The departments for which the user books; without any, users book for themselves alone. */
  readonly #codes: readonly string[]
  readonly #user: AccountRecord
  readonly #productType: number | undefined
  readonly #submission = new Submission()
  readonly #policyTexts = new Map<string, string>()
  readonly #use
  #recent?: Promise<void>
  #timer?: ReturnType<typeof setTimeout>

  constructor(staffData: TravellerSelection, user: AccountRecord, productType?: number, use = backend) {
    this.checkedData = staffData
    this.#user = user
    this.#productType = productType
    this.#use = use
    this.#codes = reachedDepartments(user, 'BookingFor')
    this.query = { text: '', departments: this.#codes, PolicyID: null }
    makeAutoObservable(
      this,
      {
        checkedData: observableRef,
        PSOPassengerList: observableRef,
        departments: false,
        policies: false,
        query: observableRef,
        employeeList: false,
      },
      { autoBind: true },
    )
  }

  /**
   * Loads the departments and policies that the filter offers, where they are missing: when the picker opens, and again
   * in the filter after a failure.
   */
  loadFilter(): void {
    const { getDepartments, getPolicies } = this.#use
    const CompanyCode = this.#user.CorpCode
    const isMissing = ({ state }: { state: string }) => state === 'idle' || state === 'failed'
    if (isMissing(this.departments)) void this.departments.ask(() => getDepartments(CompanyCode))
    if (isMissing(this.policies)) {
      void this.policies.ask(async () =>
        mapReply(await getPolicies({ CompanyCode }), ({ PolicyDetails }) => PolicyDetails ?? []),
      )
    }
  }

  /** Loads, when the picker opens, the choices of the filter. Returns the way to stop. */
  open(): () => void {
    this.loadFilter()
    return () => clearTimeout(this.#timer)
  }

  isChecked({ PersonCode }: Person): boolean {
    return this.checkedData.some((person) => person.PersonCode === PersonCode)
  }

  /** Whether somebody can be ticked: all travellers of a booking share the policy of the first, if there is one. */
  canCheck(person: Person): boolean {
    const [first] = this.checkedData
    const policy = first ? policyOf(first) : ''
    return policy === '' || policyOf(person) === policy || this.isChecked(person)
  }

  onChecked(person: Person): void {
    this.checkedData = this.isChecked(person)
      ? this.checkedData.filter(({ PersonCode }) => PersonCode !== person.PersonCode)
      : [...this.checkedData, person]
  }

  /** Asks when the typing pauses; an emptied field at once. */
  onInput(text: string): void {
    clearTimeout(this.#timer)
    this.#timer = setTimeout(() => this.onSearch(text), text ? 500 : 0)
  }

  onSearch(text: string): void {
    clearTimeout(this.#timer)
    if (text.trim() !== this.query.text) this.#ask({ text: text.trim() })
  }

  get isFiltered(): boolean {
    return Boolean(this.query.PolicyID) || this.query.departments !== this.#codes
  }

  isInScope({ DepartmentCode }: DepartmentBranch): boolean {
    return this.#codes.includes(DepartmentCode)
  }

  checkDepartment(code: string): void {
    if (!this.checkedDepartments.delete(code)) this.checkedDepartments.add(code)
  }

  checkPolicy(id: number): void {
    this.checkedPolicy = this.checkedPolicy === id ? undefined : id
  }

  getFilterData(): void {
    const codes = departmentList(this.departments.rows).map(({ DepartmentCode }) => DepartmentCode)
    const checked = codes.filter((code) => this.checkedDepartments.has(code))
    this.#ask({ departments: checked.length > 0 ? checked : this.#codes, PolicyID: String(this.checkedPolicy ?? '') })
  }

  /** Shows what a colleague's policy says about the product that is booked. */
  async showPolicy(person: Person): Promise<void> {
    const text = await this.#readPolicy(policyOf(person))
    if (text) await this.#use.showNotice(text, { title: '差旅政策' })
  }

  #ask(change: Partial<EmployeeQuery>): void {
    this.query = { ...this.query, ...change }
    void this.employeeList.restart()
  }

  /** Every question about colleagues stays within what the user may book. */
  #scope(departments: readonly string[]) {
    return this.#codes.length > 0 ? { DepartmentCode: departments.join(',') } : { PersonCode: this.#user.EmpCode }
  }

  async #readPage(page: number): Promise<Reply<EmployeeRecord[]>> {
    const { text, departments, PolicyID } = this.query
    // The latest travellers stand above the list, and would push it under a finger.
    this.#recent ??= this.#loadRecent()
    const [reply] = await Promise.all([
      this.#use.getEmployees({
        ...this.#scope(departments),
        CompanyCode: this.#user.CorpCode,
        QelcommissionerUserCode: null,
        Condition: text || undefined,
        PolicyID,
        CostCenterID: null,
        PageSize: 20,
        PageCount: page,
      }),
      this.#recent,
    ])
    return mapReply(reply, ({ EmployeeInfos }) => EmployeeInfos ?? [])
  }

  async #loadRecent(): Promise<void> {
    const recent = await within(PATIENCE, this.#readRecent())
    runInAction(() => {
      this.PSOPassengerList = recent ?? []
    })
  }

  /** Those who travelled on the user's latest orders. */
  async #readRecent(): Promise<EmployeeRecord[]> {
    const now = dayjs()
    const orders = await this.#use.getRecent({
      BookerID: this.#user.Account,
      StartDate: now.subtract(10, 'day').format(),
      EndDate: now.format(),
      PageSize: 3,
      PageCount: 1,
    })
    const codes = orders.ok ? (orders.value.PSOPassengerList ?? []).slice(0, 3).map(({ PersonCode }) => PersonCode) : []
    if (codes.length === 0) return []
    const reply = await this.#use.getEmployees({
      PersonCode: codes.join(','),
      ...this.#scope(this.#codes),
      CostCenterID: null,
      PageSize: 3,
      PageCount: 1,
    })
    const found = (reply.ok && reply.value.EmployeeInfos) || []
    return found.filter(({ PersonCode }) => codes.includes(PersonCode))
  }

  async #readPolicy(id: string): Promise<string | undefined> {
    if (!hasPolicy(id)) return none
    const known = this.#policyTexts.get(id)
    if (known !== undefined) return known
    const reply = await this.#submission.run('加载中...', () => this.#use.getPolicy({ PolicyID: Number(id) }))
    if (!reply) return undefined
    const text = policyText(reply.value.PolicyDetail?.PolicyContent, this.#productType)
    this.#policyTexts.set(id, text)
    return text
  }
}
