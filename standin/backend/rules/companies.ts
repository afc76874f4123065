import type { Company, Person, World } from '../world/World'
import { findRight } from './people'
import { refuse } from './refuse'

const reasons = {
  trip: ['拜访客户', '参加会议', '项目实施', '培训学习', '探亲休假'],
  breach: ['无符合标准的航班或房源', '客户指定行程', '会议时间紧急', '与客户同行'],
}

/** A company with the reasons that every one begins with; without more it pays at once and has no limits. */
export function addCompany(world: World, code: string, name: string, more: Partial<Company> = {}): void {
  if ([...world.companies.values()].some((company) => company.name === name)) refuse('该公司已注册')
  world.companies.set(code, {
    code,
    name,
    signedCode: code,
    approvalType: 1,
    grade: 'V0',
    ageLimits: null,
    hasAuthorisedPayment: false,
    cash: 0,
    credit: 0,
    logo: '',
    ...more,
  })
  for (const kind of ['trip', 'breach'] as const)
    for (const text of reasons[kind]) world.reasons.push({ id: world.next('reason', 301), company: code, kind, text })
}

export function addDepartment(world: World, company: string, name: string): string {
  const code = `${company}-${world.next(`department of ${company}`)}`
  world.departments.set(code, { code, company, parent: '', name })
  return code
}

export function addCostCentre(world: World, company: string, name: string): number {
  const id = world.next('cost centre', 31)
  world.costCentres.set(id, { id, company, name, approvalRule: null })
  return id
}

/** A new person, who cannot sign in without a password. */
export function addPerson(world: World, known: Pick<Person, 'company' | 'role'> & Partial<Person>): Person {
  const number = world.next('employee', 3001)
  const person: Person = {
    userCode: `U${number}`,
    personCode: `P${number}`,
    phone: '',
    email: '',
    password: '',
    name: '',
    lastNameEn: '',
    firstNameEn: '',
    nickName: '',
    isFemale: false,
    birthday: '',
    nationality: 'CN',
    documents: [],
    cards: [],
    picture: '',
    department: '',
    policy: null,
    costCentre: 0,
    approvalRule: null,
    partnerIds: [],
    isCancelled: false,
    ...known,
  }
  world.persons.set(person.userCode, person)
  return person
}

/** A company is changed by its own people who have the right to, and by anybody while it is being set up. */
export function checkManager(world: World, caller: Person | undefined, company: string, right?: string): void {
  if (world.settingUp.has(company)) return
  if (!caller) refuse('登录信息已失效，请重新登录', `no valid token, and ${company} is not being set up`, -2)
  if (caller.company !== company || (right && !findRight(world, caller, right)))
    refuse('您没有该操作的权限', `${caller.userCode} needs ${right ?? 'to belong'} in ${company}`)
}
