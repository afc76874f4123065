import type { CustomerPermission, PersonInfo } from '~/services/methods/account'
import { rightsOf } from '../people'
import { makeToken } from '../token'
import type { Person, World } from '../world'

export function toPermission(world: World, person: Person): CustomerPermission {
  const role = world.roles.get(person.role)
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
  const policy = person.policy === null ? undefined : world.policies.get(person.policy)
  const costCentre = world.costCentres.get(person.costCentre)
  return {
    Account: {
      AccountNo: person.userCode,
      PersonCode: person.personCode,
      Mobile: person.phone,
      Email: person.email,
      Sign: makeToken(world, person),
      OrganizaType: 'US4',
      RoleID: person.role,
      RoleName: world.roles.get(person.role)?.name ?? '',
    },
    Company: {
      CompanyCode: person.company,
      CompanyName: company?.name ?? '',
      DepartmentCode: person.department,
      DepartmentName: department?.name ?? '',
      DepartmentRootName: company?.name ?? '',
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
    Annts: [{ Name: 'PHONE', Value: person.phone }, ...(person.email ? [{ Name: 'EMAIL', Value: person.email }] : [])],
    Proofs: person.documents.map(({ type, number }) => ({ Name: type, Value: number })),
    Milescards: person.cards.map(({ airline }) => ({ Name: airline, AirwayShortName: airline, Issuer: airline })),
    CostDetail: costCentre ? { CostID: costCentre.id, CostName: costCentre.name } : null,
    PolicyDetail: policy ? { PolicyID: policy.id, PolicyName: policy.name } : null,
    CustomerPermission: toPermission(world, person),
  }
}
