import { isPhone, withEntry } from '~/services/account/contacts'
import { EmployeeInfo } from '~/services/company/company'
import { mapReply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { readSex } from '~/services/travellers/travellers'
import type { DocumentDraft, EditedTraveller, FilledDraft } from './EditedTraveller'
import type { NamedProof, TravellingEmployee } from './records'

function change(employee: TravellingEmployee, draft: FilledDraft, document: DocumentDraft): TravellingEmployee {
  const Proofs = withEntry<NamedProof>(
    employee.Proofs,
    ({ Name }) => Name === document.type,
    (own) => ({
      ...own,
      Name: document.type,
      CertificateName: document.typeName,
      Value: document.number,
      EndDate: document.endDate || null,
    }),
  )
  return {
    ...employee,
    PersonName: draft.name,
    PersonLastNameEN: draft.lastNameEn,
    PersonFirstNameEN: draft.firstNameEn,
    Sex: draft.sex,
    Nationality: draft.nationality,
    Birthday: draft.birthday,
    Proofs,
    Annts: withEntry(
      employee.Annts,
      ({ Name }) => isPhone(Name),
      (own) => ({ Name: 'PHONE', ...own, Value: draft.phone, CountryAreaCode: draft.areaCode }),
    ),
    defaultCertificate: Proofs.find(({ Name }) => Name === document.type),
  }
}

/** An employee's own record in the books of his company: who corrects it corrects it for every later trip. */
export function editedEmployee(
  employee: TravellingEmployee,
  use = { updateClientManInfo: EmployeeInfo.updateClientManInfo, getUserInfo: AccountInfo.getUserInfo },
): EditedTraveller<TravellingEmployee> {
  const phone = employee.Annts?.find(({ Name }) => isPhone(Name))
  return {
    draft: {
      name: employee.PersonName,
      lastNameEn: employee.PersonLastNameEN ?? '',
      firstNameEn: employee.PersonFirstNameEN ?? '',
      sex: readSex(employee.Sex),
      nationality: employee.Nationality || 'CN',
      phone: phone?.Value ?? '',
      areaCode: phone?.CountryAreaCode || '86',
      birthday: employee.Birthday?.slice(0, 10) ?? '',
    },
    certificates: employee.Proofs ?? [],
    async save(draft, document) {
      const saved = change(employee, draft, document)
      const { defaultCertificate, ServiceItem, ...record } = saved
      const reply = await use.updateClientManInfo({
        Person: employee.PersonCode,
        Account: employee.AccountCode,
        RoleID: [employee.RoleID ?? null],
        ApproveID: employee.ApproveID ?? null,
        ClientMan: {
          ...record,
          Name: draft.name,
          LastNameEn: draft.lastNameEn,
          FirstNameEn: draft.firstNameEn,
          Sex: draft.sex === 0 ? 'Female' : 'Male',
          OperateID: use.getUserInfo()?.Account ?? '',
        },
        operationLogRemark: `更新员工信息${new Date()}--src-layouts-selectStaff-stores-employee-edit`,
        operationLogBusinessType: '产品搜索首页-更新员工信息',
        operationLogAction: '更新',
      })
      return mapReply(reply, () => saved)
    },
  }
}
