/*
 * Converts accounts, employees and outside travellers into the records sent to clients. Small
 * converters for documents, contacts and mileage cards serve both the account record and the
 * employee record; the account record adds rights, policy, approval rule and a token. Related
 * records are looked up by id in the maps of World, and a missing one leads to an empty, undefined
 * or null field instead of an error. Outside travellers have a converter of their own, since their
 * entries also carry ids.
 */
import type {
  CustomerPermission,
  EmployeeProof,
  MilesCardRecord,
  PersonContact,
  PersonInfo,
  TokenUser,
} from '~/services/methods/account'
import type { EmployeeRecord, PassengerRecord } from '~/services/methods/company'
import { certificateTypes } from '../data/certificates'
import { table } from '../data/tables'
import { rightsOf } from '../rules/people'
import { makeToken } from '../rules/token'
import type { Document, MileageCard, OutsideTraveller, Person, World } from '../world/World'
import { toCondition, toPolicy, toRule } from './company'

const toProof = ({ type, number, issuer, issued, from, until }: Document): EmployeeProof => ({
  Name: type,
  Value: number,
  Issuer: issuer,
  IssuerDate: issued,
  StartDate: from,
  EndDate: until,
})

/**
 * The phone entry is present in both cases; the email entry is left out when there is no address,
 * so readers must not count on two entries.
 */
const toContacts = ({ phone, email }: Person): PersonContact[] =>
  email
    ? [
        { Name: 'PHONE', Value: phone },
        { Name: 'EMAIL', Value: email },
      ]
    : [{ Name: 'PHONE', Value: phone }]

const toMilesCard = ({ airline, number }: MileageCard): MilesCardRecord => {
  // An airline that is not in the table shows its code as the name and has no short name.
  const known = table('airlines').find(({ code }) => code === airline)
  return { Name: known?.name ?? airline, AirwayShortName: known?.short_name, Issuer: airline, Value: number }
}

export function toPermission(world: World, person: Person): CustomerPermission {
  const role = world.roles.get(person.role)
  // OptionSysKey is the part before the first underscore: order_list_view would give order, and a
  // key without one stays whole. A right makes one data permission but one AccessOUs row per
  // department, so two rights with two and no departments give two permissions and two rows.
  return {
    Role: { ID: person.role, RoleName: role?.name ?? '' },
    DataAccessPermissions: rightsOf(world, person).map(({ key, property }) => ({
      SysKey: key,
      OptionSysKey: key.split('_')[0],
      ResourcePropertyID: property,
    })),
    AccessOUs: rightsOf(world, person).flatMap(({ property, departments }) =>
      departments.map((code) => ({ ResourcePropertyID: property, OUCode: code })),
    ),
  }
}

/** The whole record of an account, with a fresh token for it. */
export function toPersonInfo(world: World, person: Person): PersonInfo {
  const company = world.companies.get(person.company)
  const department = world.departments.get(person.department)
  // null means that no policy is assigned. An id whose record is not found ends as undefined too,
  // and in both cases PolicyDetail is sent as null.
  const policy = person.policy === null ? undefined : world.policies.get(person.policy)
  const rule = person.approvalRule === null ? undefined : world.approvalRules.get(person.approvalRule)
  const costCentre = world.costCentres.get(person.costCentre)
  // Mobile keeps the phone even when BindAccountPhone is blank because the phone is unbound. In
  // ApproveRule the spread of toRule comes first, so ApproveContent and Roles set here win over
  // fields of the same name. Roles follows rule.orders one to one: a step whose role is not found
  // keeps its place with an empty name.
  return {
    Account: {
      AccountNo: person.userCode,
      PersonCode: person.personCode,
      Mobile: person.phone,
      Email: person.email,
      Sign: makeToken(world, person),
      OrganizaType: 'US4',
      BindAccountPhone: person.isPhoneUnbound ? '' : person.phone,
      BindAccountEmail: person.email,
      RoleID: person.role,
      RoleName: world.roles.get(person.role)?.name ?? '',
    },
    Company: {
      CompanyCode: person.company,
      CompanyName: company?.name ?? '',
      DepartmentCode: person.department,
      DepartmentName: department?.name ?? '',
      DepartmentRootName: company?.name ?? '',
      CompanyVipLevelDisplaName: company?.grade,
    },
    Information: {
      FullName: person.name,
      FirstNameEn: person.firstNameEn,
      LastNameEn: person.lastNameEn,
      Sex: person.isFemale ? 'F' : 'M',
      Birthday: person.birthday,
      NickName: person.nickName,
      CompanyApproveTypeID: company?.approvalType ?? 1,
      SignedCompanyCode: company?.signedCode ?? '',
    },
    Annts: toContacts(person),
    Proofs: person.documents.map(toProof),
    Milescards: person.cards.map(toMilesCard),
    CostDetail: costCentre ? { CostID: costCentre.id, CostName: costCentre.name } : null,
    PolicyDetail: policy ? toPolicy(policy) : null,
    CustomerPermission: toPermission(world, person),
    ApproveRule: rule
      ? {
          ...toRule(world, rule),
          ApproveContent: toCondition(rule),
          Roles: rule.orders.map(({ role }) => ({ Name: world.roles.get(role)?.name ?? '' })),
        }
      : null,
  }
}

/**
 * Company and department names that cannot be found stay undefined here, where the account record
 * sends empty texts.
 */
export const toTokenUser = (world: World, person: Person): TokenUser => ({
  UserCode: person.userCode,
  StaffCode: person.personCode,
  CompanyCode: person.company,
  CompanyName: world.companies.get(person.company)?.name,
  DepartmentCode: person.department,
  DepartmentName: world.departments.get(person.department)?.name,
  FullName: person.name,
  Email: person.email,
  PhoneNumber: person.phone,
})

/**
 * Sex is 0 for a woman and 1 for a man, unlike the F and M of the account record. A missing
 * approval rule turns from null to undefined, while PolicyID keeps its null. Without a policy the
 * name is looked up under 0, so it stays undefined as long as no policy has that id.
 */
export const toEmployee = (world: World, person: Person): EmployeeRecord => ({
  PersonCode: person.personCode,
  PersonName: person.name,
  PersonLastNameEN: person.lastNameEn,
  PersonFirstNameEN: person.firstNameEn,
  Sex: person.isFemale ? 0 : 1,
  Birthday: person.birthday,
  Nationality: person.nationality,
  CompanyCode: person.company,
  CompanyName: world.companies.get(person.company)?.name,
  DepartmentCode: person.department,
  DepartmentName: world.departments.get(person.department)?.name ?? '',
  // Who is only entered cannot sign in yet.
  AccountCode: person.password ? person.userCode : undefined,
  RoleID: person.role,
  ApproveID: person.approvalRule ?? undefined,
  PolicyID: person.policy,
  PolicyName: world.policies.get(person.policy ?? 0)?.name,
  CostCenterID: person.costCentre,
  CostCenterName: world.costCentres.get(person.costCentre)?.name,
  Proofs: person.documents.map(toProof),
  Annts: toContacts(person),
  Milescards: person.cards.map(toMilesCard),
})

/**
 * Ids of contacts, documents and cards combine the traveller's code with the position, counted
 * from 1: code T5 gives T5-1 and T5-2. They shift when an earlier entry is removed, and the same
 * id can occur once in each of the three lists, so it identifies an entry only within its list. An
 * unknown document type leaves CertificateName undefined.
 */
export const toPassenger = (traveller: OutsideTraveller): PassengerRecord => ({
  PersonCode: traveller.code,
  AccountCode: traveller.owner,
  FullName: traveller.name,
  LastNameEn: traveller.lastNameEn,
  FirstNameEn: traveller.firstNameEn,
  BirthDay: traveller.birthday,
  Sex: traveller.isFemale ? 0 : 1,
  Nationality: traveller.nationality,
  Contacts: traveller.contacts.map(({ type, value, countryCode }, index) => ({
    AnntID: `${traveller.code}-${index + 1}`,
    PersonCode: traveller.code,
    AnntType: type,
    Annt: value,
    CountryAreaCode: countryCode,
  })),
  Credentials: traveller.documents.map(({ type, number, issuer, issued, from, until }, index) => ({
    ProofID: `${traveller.code}-${index + 1}`,
    ProofType: type,
    CertificateName: certificateTypes.find(({ code }) => code === type)?.name,
    Number: number,
    Issuer: issuer,
    IssuerDate: issued,
    StartDate: from,
    EndDate: until,
  })),
  Milescards: traveller.cards.map(({ airline, number }, index) => ({
    MilesCardID: `${traveller.code}-${index + 1}`,
    CardType: airline,
    MilesCardNo: number,
    Issuer: airline,
  })),
})
