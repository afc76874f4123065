import type {
  DocumentDraft,
  EditedTraveller,
  FilledDraft,
  TravellerDraft,
} from '~/components/travellers/EditedTraveller'
import { isPhone, withEntry } from '~/services/account/contacts'
import { mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { toDay } from '~/services/core/values/dates'
import { getBirthdayFromIdCard } from '~/services/core/values/identityNumber'
import type { EmployeeRecord, PassengerRecord, TrainPassengerForm } from '~/services/methods/company'
import { employeeEditStore } from '~/services/trains/passengers/employeeStore'
import { passengerStore } from '~/services/trains/passengers/passengerStore'
import { passengerEditEnums } from '~/services/trains/passengers/passengers'
import { fromPassenger, isIdentityCard, mainProof, mobileOf } from '~/services/trains/passengers/trainTravellers'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { userStore } from '~/services/trains/userStore'
import { readSex } from '~/services/travellers/travellers'
import type { CertificateRecord } from '~/services/travellers/tripCertificate'

/** Saving somebody new gives no traveller: the list finds him when it is read again. */
export interface EditedPerson extends EditedTraveller<TrainTraveller | undefined> {
  /** The document that the form begins with. */
  certificate: CertificateRecord
}

/** Records without a birthday hold a date far in the past. */
const FIRST_BIRTHDAY = '1920-01-01'

const dayOf = (time: string | null | undefined) => toDay(time ?? '')

function formOf(person: Partial<TrainTraveller>): Omit<EditedPerson, 'save'> {
  const { PersonName = '', Sex, Birthday, Annts, Proofs = [] } = person
  const birthday = dayOf(Birthday)
  return {
    draft: {
      name: PersonName ?? '',
      sex: readSex(Sex),
      phone: mobileOf({ Annts }),
      birthday: birthday < FIRST_BIRTHDAY ? '' : birthday,
      lastNameEn: person.PersonLastNameEN ?? '',
      firstNameEn: person.PersonFirstNameEN ?? '',
      // The form of a train asks for neither.
      nationality: '',
      areaCode: '',
    },
    certificates: Proofs,
    certificate: mainProof({ Proofs }) ?? { Name: 'ID' },
  }
}

const fieldsOf = ({ name, phone }: TravellerDraft, { number, type, endDate }: DocumentDraft) => ({
  name,
  mobileNo: phone,
  certNo: number,
  certType: type,
  endDate,
})

/** What the railway has against a person comes inside an answer that the backend calls a success. */
function accepted(reply: Reply<unknown>): Reply<unknown> {
  const objection = reply.ok && (reply.value as { msgInfo?: string } | null)?.msgInfo
  return objection ? refused(objection) : reply
}

function passengerForm(
  passenger: PassengerRecord | undefined,
  draft: FilledDraft,
  document: DocumentDraft,
): TrainPassengerForm {
  const { type: proofType, number, endDate } = document
  const { lastNameEn, firstNameEn } = draft
  const isRenamed = lastNameEn !== (passenger?.LastNameEn ?? '') || firstNameEn !== (passenger?.FirstNameEn ?? '')
  const user = userStore.userInfo?.UserCode ?? ''
  const born = proofType === 'ID' && getBirthdayFromIdCard(number)
  return {
    ...fieldsOf(draft, document),
    sex: draft.sex,
    birthday: draft.birthday || born || dayOf(passenger?.BirthDay),
    ...(!passenger && { companyCode: '', departmentCode: '', operateID: '' }),
    ...((!passenger || isRenamed) && { lastNameEn, firstNameEn }),
    passengerCode: passenger?.PersonCode ?? '',
    AccountCode: user,
    Credentials: withEntry<TrainPassengerForm['Credentials'][number]>(
      passenger?.Credentials,
      ({ ProofType }) => ProofType === proofType,
      (own) => ({ ...own, proofType, number, endDate }),
    ),
    Contacts: withEntry<TrainPassengerForm['Contacts'][number]>(
      passenger?.Contacts,
      ({ AnntType }) => isPhone(AnntType ?? ''),
      (own) => ({ ...own, personCode: user, anntType: 'Phone', annt: draft.phone }),
    ),
  }
}

/** A traveller with what the form has changed. */
function changed(person: TrainTraveller, draft: FilledDraft, document: DocumentDraft) {
  const { type: Name, number: Value, endDate: EndDate } = document
  return {
    ...person,
    PersonName: draft.name,
    Sex: draft.sex,
    PersonLastNameEN: draft.lastNameEn,
    PersonFirstNameEN: draft.firstNameEn,
    Proofs: withEntry(
      person.Proofs,
      (proof) => proof.Name === Name,
      (own) => ({ ...own, Name, Value, EndDate }),
    ),
    Annts: withEntry(
      person.Annts,
      (contact) => isPhone(contact.Name),
      (own) => ({ Name: 'Phone', ...own, Value: draft.phone }),
    ),
  }
}

/** Somebody of the booker's own list; without a record a new one. */
export const editedPassenger = (passenger?: PassengerRecord, store = passengerStore): EditedPerson => ({
  ...formOf(passenger ? fromPassenger(passenger) : { Sex: 0 }),
  async save(draft, document) {
    const form = passengerForm(passenger, draft, document)
    const reply = accepted(await store.save(form))
    if (!reply.ok || !passenger) return mapReply(reply, () => undefined)
    const stored = await store.get(passenger.PersonCode)
    return mapReply(reply, () =>
      stored.ok
        ? fromPassenger(stored.value)
        : { ...changed(fromPassenger(passenger), draft, document), Birthday: form.birthday },
    )
  },
})

/** An employee's record in the books of his company. It is written as a whole, with his role and rules as they were. */
export function editedEmployee(employee: EmployeeRecord, store = employeeEditStore): EditedPerson {
  const { PersonCode, Annts, Proofs, AccountCode, RoleID } = employee
  const person = { Type: passengerEditEnums.PASSENGEREDIT, PersonCode, PersonName: '', Annts, Proofs: Proofs ?? [] }
  return {
    ...formOf({ ...employee, Proofs: person.Proofs }),
    async save(draft, document) {
      const saved = changed(person, draft, document)
      const born = getBirthdayFromIdCard(saved.Proofs.find(isIdentityCard)?.Value ?? '')
      const birthday = born || draft.birthday || dayOf(employee.Birthday)
      const reply = await store.update_man_info({
        Person: PersonCode,
        Account: AccountCode,
        RoleID: RoleID ? [RoleID] : null,
        ApproveID: employee.ApproveID,
        ClientMan: {
          ...fieldsOf(draft, document),
          sex: draft.sex === 1 ? 'Male' : 'Female',
          birthday,
          companyCode: employee.CompanyCode,
          departmentCode: employee.DepartmentCode,
          operateID: AccountCode,
          ThirdPartyID: employee.ThirdPartyID,
          CompanyCode: userStore.userInfo?.CompanyCode ?? employee.CompanyCode,
          PersonCode,
          Nationality: employee.Nationality,
          PolicyID: employee.PolicyID,
          CostCenterID: employee.CostCenterID,
          FirstNameEn: draft.firstNameEn || employee.PersonFirstNameEN,
          LastNameEn: draft.lastNameEn || employee.PersonLastNameEN,
          Annts: saved.Annts,
          Proofs: saved.Proofs,
        },
      })
      return mapReply(accepted(reply), () => ({ ...saved, Birthday: birthday }))
    },
  }
}

const _LoadEmployee = async (code: string) => mapReply(await employeeEditStore.get_employee(code), editedEmployee)

const _LoadPassenger = async (code: string) => mapReply(await passengerStore.get(code), editedPassenger)

/** Whom the form begins with, as the backend has him now. */
export const editData = (genre: TrainTraveller['Type'], code: string): Promise<Reply<EditedPerson>> =>
  genre === passengerEditEnums.PASSENGEREDIT ? _LoadEmployee(code) : _LoadPassenger(code)
