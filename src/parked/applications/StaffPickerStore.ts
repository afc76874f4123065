/*
 * Holds the state of the employee picker: the path of opened departments, the employees on view
 * and the ticks. All departments are read at once by load, and the tree is derived from their
 * parent codes. Opening or going back replaces the trail and then asks for the employees of its
 * last department, which are remembered per department. Call load first, since subDepartments has
 * nothing to filter before it.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { RowSearch } from '~/components/kit/pickers/RowSearch'
import { DepartmentInfo, EmployeeInfo } from '~/services/company/company'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import type { DepartmentRecord, EmployeeRecord } from '~/services/methods/company'

async function readDepartments(): Promise<Reply<DepartmentRecord[]>> {
  const CompanyCode = sessionState.record?.CorpCode ?? ''
  const reply = await DepartmentInfo.getList({ IsEmployee: false, DepartmentInvalid: false, CompanyCode })
  return mapReply(reply, ({ Deparments }) => Deparments ?? [])
}

/**
 * Asks for a single page of 100. The department is named when browsing and omitted when searching
 * by name.
 */
async function readEmployees(asked: { Condition: string; DepartmentCode?: string }): Promise<Reply<EmployeeRecord[]>> {
  const reply = await EmployeeInfo.getList({ ...asked, PageSize: 100, PageCount: 1 })
  return mapReply(reply, ({ EmployeeInfos }) => EmployeeInfos ?? [])
}

/** Colleagues out of the company's directory: all who are chosen travel under one policy. */
export class StaffPickerStore {
  readonly departments = new AskedRows<DepartmentRecord>()
  /** The employees of the opened department or those found, and those who are ticked, wherever they were found. */
  readonly people = new RowSearch<EmployeeRecord>({
    keyOf: ({ PersonCode }) => PersonCode,
    // Nothing is filtered on this side; the typed name goes to the backend as Condition.
    matches: () => true,
    search: (Condition) => readEmployees({ Condition }),
  })
  /** The opened departments, the top one first. */
  trail: readonly DepartmentRecord[] = []
  /**
   * Keeps promises instead of replies, so reopening a department while its read is under way joins
   * that read.
   */
  readonly #known = new Map<string, Promise<Reply<EmployeeRecord[]>>>()

  constructor() {
    // The trail is watched by reference: replace the array, as a push into it would go unnoticed.
    // Binding lets the views pass methods around as bare functions.
    makeAutoObservable(this, { departments: false, people: false, trail: observableRef }, { autoBind: true })
  }

  /**
   * Given D1 without a parent and D2 below D1, an empty trail yields D1 and the trail D1 yields
   * D2. A department lacking a parent code counts as a top one.
   */
  get subDepartments(): readonly DepartmentRecord[] {
    const parent = this.trail.at(-1)?.DepartmentCode ?? ''
    return this.departments.rows.filter(({ ParentDepartmentCode }) => (ParentDepartmentCode || '') === parent)
  }

  load(): void {
    void this.departments.ask(readDepartments)
    this.people.all.set([])
  }

  open(department: DepartmentRecord): void {
    this.#show([...this.trail, department])
  }

  /** Back to a department of the trail, counted from 1; 0 is the whole company. */
  goBack(count: number): void {
    this.#show(this.trail.slice(0, count))
  }

  /**
   * The first ticked employee sets the policy for the rest; while nobody is ticked, everyone fits.
   */
  canCheck({ PolicyID }: EmployeeRecord): boolean {
    const [first] = this.people.chosen
    return !first || first.PolicyID === PolicyID
  }

  #show(trail: readonly DepartmentRecord[]): void {
    this.trail = trail
    const code = trail.at(-1)?.DepartmentCode
    // Rows of the department just left must not stand under the new trail while the next read
    // runs.
    this.people.all.clear()
    if (code) void this.people.all.ask(() => this.#employeesOf(code))
    else this.people.all.set([])
  }

  /** Each department is read once. */
  async #employeesOf(DepartmentCode: string): Promise<Reply<EmployeeRecord[]>> {
    const asked = this.#known.get(DepartmentCode) ?? readEmployees({ Condition: '', DepartmentCode })
    this.#known.set(DepartmentCode, asked)
    const reply = await asked
    // A failed reply is forgotten, otherwise a retry would get the same failure again.
    if (!reply.ok) this.#known.delete(DepartmentCode)
    return reply
  }
}
