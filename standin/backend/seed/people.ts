/*
 * Fills the world with two companies and what hangs on them: departments, cost centres, persons,
 * roles, travel policies and approval rules. The steps share that world and run in a fixed order.
 * Departments come first, then persons, and the rules last, because department heads are picked
 * from the departments and persons already stored. Names come from a table, and entries for
 * numbered accounts override values otherwise derived from the account number.
 */
import { OLDER_APPLICATIONS } from '../../../src/services/codes/accounts'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { PASSWORD } from '../data/demo'
import { table } from '../data/tables'
import { addCompany } from '../rules/companies'
import { granted, signInRoles } from '../rules/rights'
import { chinaDay, DAY } from '../values/clock'
import { hashBetween } from '../values/hash'
import type { Document, Person, World } from '../world/World'
import { policies } from './policies'

/** The accounts that the README names; all others share the first one's role. */
const accounts: Record<string, Partial<Person> & { person?: string; roleName?: string }> = {
  '01': { person: 'P01', department: 'D8', policy: 11, approvalRule: 21, costCentre: 2 },
  '02': { person: 'P31', department: 'D7', policy: 12, approvalRule: 22, costCentre: 6, roleName: '部门经理' },
  '03': { person: 'P32', department: 'D5', policy: 12, approvalRule: 22, costCentre: 1, roleName: '差旅管理员' },
  '04': { person: 'P04', department: 'D12', policy: null, approvalRule: 22, costCentre: 8, roleName: '个人出行' },
  '05': { person: 'P33', department: 'D11', policy: 11, approvalRule: 23, costCentre: 10, roleName: '凭单出差' },
  '06': { documents: [], isPhoneUnbound: true },
  '07': { roleName: '办公采购' },
  '08': { department: 'D3' },
  '09': { department: 'D1', policy: 13 },
  '60': { isCancelled: true },
}

/**
 * The empty parent makes D1 the root: seedCompanies falls back to D1 with ??, which keeps an empty
 * string. Departments without an entry hang under D1.
 */
const departmentParents: Record<string, string> = { D1: '', D6: 'D15', D8: 'D7', D9: 'D7', D11: 'D10', D12: 'D10' }
const phoneOf = (number: string) => `138000000${number}`

/** An identity number with the check digit that forms test. */
export function identityNumber(birthday: string, isFemale: boolean, name: string): string {
  // Twenty is even, so the last addend alone sets the parity: odd for a man, even for a woman. The
  // largest value, 49 * 20 + 2 = 982, still fits three digits.
  const serial = hashBetween(0, 49, name) * 20 + (isFemale ? 2 : 1)
  const digits = `440301${birthday.replaceAll('-', '')}${String(serial).padStart(3, '0')}`
  // The weights are powers of two modulo 11, from 7 for the first digit down to 2 for the
  // seventeenth. A sum of 167 leaves 2, which picks X from the string below.
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (2 ** (17 - index) % 11), 0)
  return digits + '10X98765432'[sum % 11]
}

function makePerson(
  world: World,
  number: string,
  row: { id: string; name: string; pinyin: string; sex: string },
): Person {
  // roleName is split off because it only serves to look up the role id; the rest is spread last
  // over the defaults and so wins.
  const { roleName = '员工', ...own } = accounts[number] ?? {}
  const twoDigits = (value: number) => String(value).padStart(2, '0')
  const isFemale = row.sex === '女'
  // No day goes above 28, so the date exists in every month.
  const birthday = `${hashBetween(1966, 2001, row.id)}-${twoDigits(hashBetween(1, 12, row.id, 1))}-${twoDigits(hashBetween(1, 28, row.id, 2))}`
  const [lastNameEn = '', firstNameEn = ''] = row.pinyin.toUpperCase().split(' ')
  const documents: Document[] = [{ type: 'ID', number: identityNumber(birthday, isFemale, row.id) }]
  // The dates hang on the world's clock, so the passport is valid whenever the world starts. It
  // comes second, as toTraveller reads only the first document.
  if (number === '02' || number === '03') {
    documents.push({
      type: 'PP',
      number: `E${hashBetween(10_000_000, 99_999_999, row.id)}`,
      issuer: 'CN',
      issued: chinaDay(world.now - 900 * DAY),
      until: chinaDay(world.now + 2700 * DAY),
    })
  }
  // Without an entry in accounts the number decides: 17 gives department D3, policy 12 and cost
  // centre 8. A remainder of 4 on division by 5 means no policy.
  return {
    userCode: `U10${number}`,
    personCode: `P10${number}`,
    phone: phoneOf(number),
    email: `${row.pinyin.toLowerCase().replace(' ', '.')}@danchuan.example`,
    password: PASSWORD,
    name: row.name,
    lastNameEn,
    firstNameEn,
    nickName: '',
    isFemale,
    birthday,
    nationality: 'CN',
    documents,
    cards: [],
    // The first account has yet to upload one.
    picture: number === '01' ? '' : `/faces/U10${number}.png`,
    company: 'C01',
    department: `D${1 + (Number(number) % 15)}`,
    role: signInRoles[roleName]?.id ?? 1,
    policy: ([11, 11, 12, 53, null] as const)[Number(number) % 5] ?? null,
    costCentre: 1 + (Number(number) % 10),
    approvalRule: 21,
    partnerIds: [`ding-${number}`],
    isCancelled: false,
    ...own,
  }
}

function seedCompanies(world: World): void {
  const names = new Map(table('names').map(({ id, name }) => [id, name]))
  addCompany(world, 'C01', names.get('C01') ?? '', {
    grade: 'V2',
    ageLimits: { lower: 16, upper: 70 },
    cash: 200_000_00,
    credit: 500_000_00,
    logo: '/logo/C01.png',
  })
  addCompany(world, 'C02', names.get('C02') ?? '', {
    approvalType: OLDER_APPLICATIONS,
    hasAuthorisedPayment: true,
    cash: 30_000_00,
    credit: 100_000_00,
    logo: '/logo/C02.png',
  })
  for (const { kind, id, name } of table('names')) {
    if (kind === 'department') {
      // Number() drops leading zeros, so an id like D08 would become D8, the form that
      // departmentParents and accounts use.
      const code = `D${Number(id.slice(1))}`
      world.departments.set(code, { code, company: 'C01', parent: departmentParents[code] ?? 'D1', name })
    }
    if (kind === 'costcenter') {
      const number = Number(id.slice(1))
      world.costCentres.set(number, { id: number, company: 'C01', name, approvalRule: number === 5 ? 24 : null })
    }
  }
  world.departments.set('S1', { code: 'S1', company: 'C02', parent: '', name: '总经理办公室' })
  world.departments.set('S2', { code: 'S2', company: 'C02', parent: 'S1', name: '数据平台部' })
  world.costCentres.set(21, { id: 21, company: 'C02', name: '平台建设费用', approvalRule: null })
}

function seedRules(world: World): void {
  for (const policy of policies) world.policies.set(policy.id, { ...policy, company: 'C01' })
  // The rules object is shared with policy 11, so changing it in place would alter both.
  world.policies.set(61, { id: 61, company: 'C02', name: '数据公司差旅标准', rules: policies[0]?.rules ?? {} })

  const reached = ['D7', 'D8', 'D9', 'D10', 'D11', 'D12']
  for (const [name, { id, rights }] of Object.entries(signInRoles))
    world.roles.set(id, { id, company: 'C01', name, rights: granted(rights, reached), holders: [] })

  // These roles live in the same map as the sign-in roles, so an id used twice would replace the
  // earlier role.
  const approver = (id: number, name: string, holders: { userCode: string; department: string }[]) =>
    world.roles.set(id, { id, company: 'C01', name, rights: [], holders })
  // In the call for role 12 below, U1002 heads D7 to D9 and the second company. Elsewhere it is
  // the first stored person of the department, leaving out U1003 to U1005, or else U1009.
  approver(11, '财务', [{ userCode: 'U1008', department: '' }])
  approver(
    12,
    '部门负责人',
    [...world.departments.values()].map(({ code }) => ({
      userCode:
        ['D7', 'D8', 'D9'].includes(code) || code.startsWith('S')
          ? 'U1002'
          : ([...world.persons.values()].find(
              (person) => person.department === code && !['U1003', 'U1004', 'U1005'].includes(person.userCode),
            )?.userCode ?? 'U1009'),
      department: code,
    })),
  )
  approver(13, '总经理', [{ userCode: 'U1009', department: '' }])

  const rule = (id: number, name: string, conditions: string[], orders: number[], applications: number[] = []) => {
    // The place in the list becomes the level: [12, 11] gives role 12 order 1 and role 11 order 2.
    const levels = (roles: number[]) => roles.map((role, index) => ({ order: index + 1, role }))
    world.approvalRules.set(id, {
      id,
      company: 'C01',
      name,
      conditions,
      orders: levels(orders),
      byProduct: [],
      applications: levels(applications),
    })
  }
  rule(21, '超标或月结审批', ['ViolationApproval', 'CompanyMonthPayment'], [12, 11], [12])
  rule(22, '无需审批', ['NoNeed'], [])
  rule(23, '出差申请审批', [], [], [12, 13])
  rule(24, '研发项目审批', ['ViolationApproval', 'CompanyMonthPayment', 'CompanyCashAccount'], [13])
  world.companyApprovals.push({
    company: 'C01',
    products: [ProductCategory.InternationalFlight],
    travellers: ['P1036'],
    levels: [['U1002'], ['U1009']],
  })
  const project = world.approvalRules.get(24)
  const { DomesticFlight, InternationalFlight, Hotel, Train } = ProductCategory
  if (project)
    project.byProduct = [DomesticFlight, InternationalFlight, Hotel, Train].map((category) => ({
      category,
      levels: [{ order: 1, role: 13 }],
    }))
}

export function seedPeople(world: World): void {
  seedCompanies(world)
  const people = table('names').filter(({ kind }) => kind === 'person')
  // Only accounts with a fixed person enter this map; their rows are kept out of others, so nobody
  // gets two numbers.
  const known = new Map(Object.entries(accounts).flatMap(([number, { person }]) => (person ? [[number, person]] : [])))
  const others = people.filter(({ id }) => ![...known.values()].includes(id))
  for (let index = 1; index <= people.length; index++) {
    const number = String(index).padStart(2, '0')
    // A number without a fixed person matches no row and takes the next of the others, in table
    // order.
    const row = people.find(({ id }) => id === known.get(number)) ?? others.shift()
    if (!row) continue
    const person = makePerson(world, number, row)
    world.persons.set(person.userCode, person)
  }
  // U2001 keeps the name, phone, password and documents of U1001 but belongs to the second
  // company. Its policy 61 is only created by seedRules, further down.
  const first = world.persons.get('U1001')
  if (first)
    world.persons.set('U2001', {
      ...first,
      userCode: 'U2001',
      personCode: 'P2001',
      email: 'zhou.yanqing@shuoyu.example',
      company: 'C02',
      department: 'S2',
      policy: 61,
      costCentre: 21,
      approvalRule: 22,
    })
  seedRules(world)
}
