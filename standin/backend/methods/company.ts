/*
 * Answers the methods about a company's people, departments, cost centres and settings. New
 * employees, whether added by a manager or registered by invitation, go through newEmployee, which
 * adds the person and then fills in the record with write; later changes use write as well. The
 * methods open to anybody skip the check that call makes on the speaker, so each does its own, by
 * checkManager or by a posted code, before it changes anything. The remaining methods mostly read
 * the world or fixed tables.
 */
import type { ClientMan, EmployeeRecord } from '~/services/methods/company'
import { certificateTypes } from '../data/certificates'
import { insurers, productConfiguration } from '../data/products'
import { checkCode } from '../rules/codes'
import { addCostCentre, addPerson, checkManager } from '../rules/companies'
import { decryptPassword } from '../rules/password'
import { accountsOf, findRight } from '../rules/people'
import { refuse } from '../rules/refuse'
import { makeToken } from '../rules/token'
import { capitalised } from '../values/capitalised'
import { codesOf, page } from '../values/lists'
import { toEmployee } from '../views/person'
import type { Person, World } from '../world/World'
import { answer, answerAnybody } from './answer'

answer('QelApi.CRM.EmployeeByCondition', (asked, { world, caller, ok }) => {
  // An empty list of codes sets no condition, and neither does a missing policy, cost centre or
  // text. Only the company always counts: without a CompanyCode it is the caller's own.
  const persons = codesOf(asked.PersonCode)
  const departments = codesOf(asked.DepartmentCode)
  // The text may be any part of the name, the phone or the person's code, in either case. The
  // English name is joined with the family name first, so "li w" finds Li Wei but "wei l" does
  // not.
  const text = (asked.Condition ?? '').trim().toLowerCase()
  const found = [...world.persons.values()].filter(
    (person) =>
      !person.isCancelled &&
      (persons.length === 0 || persons.includes(person.personCode)) &&
      (departments.length === 0 || departments.includes(person.department)) &&
      person.company === (asked.CompanyCode || caller.company) &&
      (!asked.PolicyID || Number(asked.PolicyID) === person.policy) &&
      (!asked.CostCenterID || asked.CostCenterID === person.costCentre) &&
      (!text ||
        [person.name, `${person.lastNameEn} ${person.firstNameEn}`, person.phone, person.personCode].some((field) =>
          field.toLowerCase().includes(text),
        )),
  )
  const rows = page(found, asked.PageSize, asked.PageCount)
  return ok(
    { EmployeeInfos: rows.map((person) => toEmployee(world, person)), RowCount: found.length },
    { rowCount: found.length },
  )
})

/**
 * The same names arrive under two spellings, Name or PersonName for instance; write takes the
 * first that is present.
 */
type Written = Partial<ClientMan> &
  Partial<Pick<EmployeeRecord, 'PersonName' | 'PersonLastNameEN' | 'PersonFirstNameEN'>>

/** Fields that are not posted stay as they are. */
function write(world: World, person: Person, man: Written): void {
  const contact = (name: string) => man.Annts?.find((each) => each.Name.toUpperCase() === name)?.Value
  const { Name, PersonName, LastNameEn, PersonLastNameEN, FirstNameEn, PersonFirstNameEN } = man
  person.name = Name ?? PersonName ?? person.name
  person.lastNameEn = LastNameEn ?? PersonLastNameEN ?? person.lastNameEn
  person.firstNameEn = FirstNameEn ?? PersonFirstNameEN ?? person.firstNameEn
  person.nickName = man.PetName ?? person.nickName
  if (man.Sex) person.isFemale = man.Sex === 'Female'
  // Cuts off a time of day: 1990-05-01T00:00:00 is kept as 1990-05-01.
  person.birthday = man.Birthday?.slice(0, 10) ?? person.birthday
  person.nationality = man.Nationality ?? person.nationality
  person.department = man.DepartmentCode || person.department
  // A cost centre that the world does not know is passed over, and the old one stays.
  if (man.CostCenterID && world.costCentres.has(man.CostCenterID)) person.costCentre = man.CostCenterID
  // Tested against undefined and not for truth, so that a posted null or 0 is stored too.
  if (man.PolicyID !== undefined) person.policy = man.PolicyID
  if (man.Annts) {
    // The accounts of one human share their number.
    const phone = contact('PHONE') ?? person.phone
    // The list of accounts is complete before the first phone is changed, so the change cannot
    // disturb the search. The person is named as well, to be covered whatever accountsOf finds.
    for (const each of [person, ...accountsOf(world, person.userCode)]) each.phone = phone
    person.email = contact('EMAIL') ?? ''
  }
  // Posted documents replace the whole list, so one left out is removed, as is one without a
  // number. The cards below work the same way.
  if (man.Proofs)
    person.documents = man.Proofs.filter((proof) => proof.Value).map((proof) => ({
      type: proof.Name,
      number: proof.Value,
      issuer: proof.Issuer ?? undefined,
      issued: proof.IssuerDate ?? undefined,
      from: proof.StartDate ?? undefined,
      until: proof.EndDate ?? undefined,
    }))
  if (man.Milescards)
    person.cards = man.Milescards.flatMap(({ Issuer, Name, Value }) =>
      Value ? [{ airline: Issuer ?? Name ?? '', number: Value }] : [],
    )
}

/**
 * The phone is checked before addPerson, so a refusal leaves no half-made employee in the world.
 * An employee without a phone skips the check. The role is the one given, else the first that
 * belongs to the company, else 0.
 */
function newEmployee(world: World, man: ClientMan, role: number | undefined, approvalRule: number | null): Person {
  const phone = man.Annts?.find((each) => each.Name.toUpperCase() === 'PHONE')?.Value ?? ''
  if (phone && [...world.persons.values()].some((person) => person.phone === phone)) return refuse('该手机号已存在')
  const company = man.CompanyCode
  // Employees without a role of their own are of the staff.
  const given = role ?? [...world.roles.values()].find((each) => each.company === company)?.id ?? 0
  const person = addPerson(world, { company, role: given, approvalRule })
  write(world, person, man)
  return person
}

answerAnybody('QelApi.CRM.InsertClientManInfo', ({ ClientMan, RoleID, ApproveID }, { world, caller, ok }) => {
  // The caller may be undefined here, as the method is open. This check has to come before
  // newEmployee, which asks for no rights itself.
  checkManager(world, caller, ClientMan.CompanyCode, 'Employee_Add')
  return ok({ PersonCode: newEmployee(world, ClientMan, RoleID[0], ApproveID).personCode })
})

// Gives an account to somebody who is already recorded as an employee. Having a password is what
// marks an account as opened, so a second call for the same person is refused. The checks need no
// return because refuse throws.
answerAnybody('QelApi.CRM.ClientManNoInsert', ({ PersonCode, PassWord, Phone, Email }, { world, caller, ok }) => {
  const person = world.findPerson(PersonCode) ?? refuse('员工不存在')
  checkManager(world, caller, person.company, 'Employee_Add')
  if (person.password) refuse('该员工已开通账号')
  if (accountsOf(world, Phone).length > 0) refuse('该手机号已存在')
  person.password = decryptPassword(PassWord) ?? PassWord
  person.phone = Phone || person.phone
  person.email = Email || person.email
  return ok({ Account: person.userCode })
})

answer('QelApi.CRM.UpdateClientManInfo', (asked, { world, caller, ok, refuse }) => {
  const person = world.findPerson(asked.Person)
  if (!person) return refuse('员工不存在')
  // One human may have several accounts, so the phone decides whose record it is. It must be
  // compared before write, which can change that phone.
  const isOwn = person.phone === caller.phone
  const mayModify = findRight(world, caller, 'Employee_Modify') ?? findRight(world, caller, 'BookingFor_Organization')
  // Others need one of the two rights and must belong to the same company as the employee.
  if (!isOwn && !(mayModify && person.company === caller.company)) return refuse('您没有修改该员工的权限')
  write(world, person, capitalised(asked.ClientMan))
  // On their own record people cannot change their role or approval rule; posted values are
  // ignored without a refusal.
  if (!isOwn && asked.RoleID?.[0]) person.role = asked.RoleID[0]
  if (!isOwn && asked.ApproveID) person.approvalRule = asked.ApproveID
  return ok(null)
})

/** The registration by invitation: the new colleague is signed in at once. */
answerAnybody('services/fastRegitEmployee', ({ ClientMan, RoleID, ApproveID, verifiCode }, { world, ok, refuse }) => {
  const phone = ClientMan.Annts.find(({ Name }) => Name.toUpperCase() === 'PHONE')?.Value
  // The code is checked first, so nothing is said about the phone or the invitation until it has
  // been accepted.
  checkCode(world, phone, verifiCode)
  if (accountsOf(world, phone).length > 0) return refuse('该手机号已注册，请直接登录')
  if (!world.companies.has(ClientMan.CompanyCode)) return refuse('邀请已失效')
  const person = newEmployee(world, ClientMan as unknown as ClientMan, RoleID[0], ApproveID)
  person.password = decryptPassword(ClientMan.Password) ?? ClientMan.Password
  return ok({ AccessToken: makeToken(world, person) })
})

// The request comes in two shapes, with the company's code under either spelling. For one read by
// readPosted both spellings find the same key, so either branch gives the same value.
answer('QelApi.CRM.DeparmentGetList', (request, { world, ok }) =>
  ok({
    Deparments: [...world.departments.values()]
      .filter(({ company }) => company === ('companyCode' in request ? request.companyCode : request.CompanyCode))
      .map(({ code, parent, name }) => ({ DepartmentCode: code, ParentDepartmentCode: parent, NameCn: name })),
  }),
)

answer('QelApi.CRM.QLP.OnlineStaffProfileGet', ({ UserCount }, { world, ok }) =>
  ok({
    StaffContacts: world.advisers.slice(0, UserCount).map(({ userCode, name, score, comments }) => ({
      UserCode: userCode,
      StaffName: name,
      UserCommentScore: { ObjectAVGScore: score },
      UserServiceCount: { CustomerServiceCount: comments * 7, FormulaCount: comments * 3 },
    })),
  }),
)

// Without a category all certificate types are listed.
answer('QelApi.CRM.ProofTypeGet', ({ ProductCategoryID }, { ok }) =>
  ok({
    ProofTypes: certificateTypes
      .filter(({ categories }) => !ProductCategoryID || categories.includes(Number(ProductCategoryID)))
      .map(({ code, name }) => ({ TypeCode: code, Name: name, Invalid: 0 })),
  }),
)

/**
 * Shared by the list and the single query, so that both name a cost centre alike.
 */
const toCostCentre = ({ id, name }: { id: number; name: string }) => ({ CostID: id, CostName: name })

answer('QelApi.CRM.CostGetList', ({ CompanyCode }, { world, ok }) =>
  ok({
    CostDetails: [...world.costCentres.values()].filter(({ company }) => company === CompanyCode).map(toCostCentre),
  }),
)

answerAnybody('QelApi.CRM.CostInsert', ({ CompanyCode, CostName }, { world, caller, ok }) => {
  // As an open method this one gets no check from call, so the right to manage the company is
  // tested here before anything is added.
  checkManager(world, caller, CompanyCode)
  return ok({ CostID: addCostCentre(world, CompanyCode, CostName) })
})

// An unknown cost centre gives an empty result and no refusal. An approval rule of null is left
// undefined.
answer('QelApi.CRM.CostByIDGet', ({ CostID }, { world, ok }) => {
  const centre = world.costCentres.get(Number(CostID))
  return ok(centre ? { CostDetail: { ...toCostCentre(centre), ApproveID: centre.approvalRule ?? undefined } } : {})
})

// A company without age limits, or an unknown one, answers false with both limits at 0; the zeros
// mean something only while IsAgeLimit is true.
answer('QelApi.CRM.ClientCompanyGet', ({ CompanyCode }, { world, ok }) => {
  const limits = world.companies.get(CompanyCode)?.ageLimits
  return ok({
    QelCompany: { IsAgeLimit: Boolean(limits), AgeLowerLimit: limits?.lower ?? 0, AgeUpperLimit: limits?.upper ?? 0 },
  })
})

answer('QelApi.CRM.ProductConfigureGet', (_, { ok }) => ok({ ProductConfigures: [productConfiguration] }))
answer('QelApi.CRM.GoodOwnersGet', (_, { ok }) =>
  ok({ GoodOwners: insurers.map(({ code, name }) => ({ GoodOwnerCode: code, OwnerNameCn: name })) }),
)

answer('QelApi.CRM.QELCompanyLogoGet', ({ CompanyCode }, { world, ok }) =>
  ok({ LogoPicUrl: world.companies.get(CompanyCode)?.logo ?? '' }),
)
