/*
 * Makes an employee's record editable: it gives the form its first values and a `save` that goes
 * through `saveEdited`. That function gets the means to read the record, turn it into form values,
 * write it and build the traveller to return. The sent record and the returned one both come from
 * `change`, so a new field of the form belongs there and in `draftOf`.
 */
import { isPhone, withEntry } from '~/services/account/contacts'
import { EmployeeInfo, readEmployee } from '~/services/company/company'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { EmployeeRecord } from '~/services/methods/company'
import { readBirthday, readSex } from '~/services/travellers/travellers'
import type { DocumentDraft, EditedTraveller, FilledDraft, TravellerDraft } from './EditedTraveller'
import type { NamedProof, TravellingEmployee } from './records'
import { saveEdited } from './saveEdited'

/** The empty frequent-flyer card of a person who has none: every record is written with a card. */
const noCard = { Name: null, Value: null, Issuer: null }

/**
 * Missing texts become empty strings, as the inputs need a value. Nationality and area code use
 * `||`, so that an empty string, too, falls back to 'CN' or '86'.
 */
function draftOf(employee: EmployeeRecord): TravellerDraft {
  const phone = employee.Annts?.find(({ Name }) => isPhone(Name))
  return {
    name: employee.PersonName ?? '',
    lastNameEn: employee.PersonLastNameEN ?? '',
    firstNameEn: employee.PersonFirstNameEN ?? '',
    sex: readSex(employee.Sex),
    nationality: employee.Nationality || 'CN',
    phone: phone?.Value ?? '',
    areaCode: phone?.CountryAreaCode || '86',
    birthday: readBirthday(employee.Birthday),
  }
}

/**
 * Lays the typed values over a copy of the record; what the form does not show is carried along.
 */
function change(employee: EmployeeRecord, draft: FilledDraft, document: DocumentDraft): TravellingEmployee {
  // An empty last day is turned into null in all documents, not just the edited one: '' becomes
  // null, '2030-01-01' stays.
  const Proofs = withEntry<NamedProof>(
    employee.Proofs?.map((own) => ({ ...own, EndDate: own.EndDate || null })),
    ({ Name }) => Name === document.type,
    (own) => ({
      ...own,
      Name: document.type,
      CertificateName: document.typeName,
      Value: document.number,
      EndDate: document.endDate || null,
    }),
  )
  // The spread must come first, or old values would overrule the typed ones. For the phone it is
  // the other way round with `Name`: 'PHONE' stands before `...own`, so an existing entry keeps
  // its own name.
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

/** An employee's own record in the company's books: a correction holds for every later trip, too. */
export function editedEmployee(
  employee: TravellingEmployee,
  use = {
    readEmployee,
    updateClientManInfo: EmployeeInfo.updateClientManInfo,
    getUserInfo: AccountInfo.getUserInfo,
  },
): EditedTraveller<TravellingEmployee> {
  // Serves both the opening of the form and `saveEdited`, so both see a record in the same shape.
  const formOf = (record: EmployeeRecord) => ({ draft: draftOf(record), certificates: record.Proofs ?? [] })
  return {
    ...formOf(employee),
    save: (...typed) =>
      saveEdited(typed, {
        known: employee,
        read: () => use.readEmployee(employee.PersonCode),
        formOf,
        write(now, draft, document) {
          // `change` adds `defaultCertificate` for the booking; it is taken out here so that it is
          // not sent with the record.
          const { defaultCertificate, ...record } = change(now, draft, document)
          // The fields after `...record` overrule it: `Sex` goes out as a word, 'Female' for 0 and
          // otherwise 'Male'. A missing or empty list of cards is replaced by one empty card.
          return use.updateClientManInfo({
            Person: now.PersonCode,
            Account: now.AccountCode,
            RoleID: [now.RoleID ?? null],
            ApproveID: now.ApproveID ?? null,
            ClientMan: {
              ...record,
              Milescards: record.Milescards?.length ? record.Milescards : [noCard],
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
        },
        // `ServiceItem` comes from the employee with whom the form was opened, whatever record
        // `change` started from.
        savedOf: (...saved) => ({ ...change(...saved), ServiceItem: employee.ServiceItem }),
      }),
  }
}
