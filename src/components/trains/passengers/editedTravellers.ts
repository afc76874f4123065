/*
 * Outside travellers and employees are turned into one editable shape here, so that the same form
 * can serve both although their records and write calls differ. A loaded record supplies the
 * opening draft and stays behind in the closure of `save`. Saving hands the typed values to
 * saveEdited with functions that read the current record, convert it and write it, so the request
 * is built on that record and not on the one the form opened with. Somebody new has no record to
 * read and goes through SentOnce instead.
 */
import type {
  DocumentDraft,
  EditedTraveller,
  FilledDraft,
  TravellerDraft,
} from '~/components/travellers/EditedTraveller'
import { saveEdited, type Typed } from '~/components/travellers/saveEdited'
import { isPhone, withEntry } from '~/services/account/contacts'
import { SentOnce } from '~/services/core/async/SentOnce'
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
import { findPassenger, readBirthday, readSex } from '~/services/travellers/travellers'
import type { CertificateRecord } from '~/services/travellers/tripCertificate'

/** Saving somebody new gives no traveller: the list finds them when it is read again. */
export interface EditedPerson extends EditedTraveller<TrainTraveller | undefined> {
  /** The document that the form begins with. */
  certificate: CertificateRecord
}

/**
 * A missing time has to become an empty string first: toDay called without a value gives the
 * current day, which would then pass for a birthday or similar date.
 */
const dayOf = (time: string | null | undefined) => toDay(time ?? '')

/**
 * Accepts an empty object for somebody new, who then starts with blank fields and an empty
 * document of type ID. The default for Proofs covers undefined but not null, so callers must
 * replace a null list themselves.
 */
function formOf(person: Partial<TrainTraveller>): Omit<EditedPerson, 'save'> {
  const { PersonName = '', Sex, Birthday, Annts, Proofs = [] } = person
  return {
    draft: {
      name: PersonName ?? '',
      sex: readSex(Sex),
      phone: mobileOf({ Annts }),
      birthday: readBirthday(Birthday),
      lastNameEn: person.PersonLastNameEN ?? '',
      firstNameEn: person.PersonFirstNameEN ?? '',
      // The form of a train asks for neither nationality nor calling code.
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
  // The value may be null, as after a plain save, and an absent or empty msgInfo leaves the reply
  // untouched. A text such as 证件未通过核验 turns the success into a refusal with that text.
  const objection = reply.ok && (reply.value as { msgInfo?: string } | null)?.msgInfo
  return objection ? refused(objection) : reply
}

/**
 * Entries of the record that do not match the edited document or the phone are kept, and matching
 * ones keep their other keys. Names in Latin letters are sent for somebody new or when they differ
 * from the record, where a missing name equals an empty one.
 */
function passengerForm(
  passenger: PassengerRecord | undefined,
  draft: FilledDraft,
  document: DocumentDraft,
): TrainPassengerForm {
  const { type: proofType, number, endDate } = document
  const { lastNameEn, firstNameEn } = draft
  const isRenamed = lastNameEn !== (passenger?.LastNameEn ?? '') || firstNameEn !== (passenger?.FirstNameEn ?? '')
  const user = userStore.userInfo?.UserCode ?? ''
  // False for other documents, so the birthday falls through to the stored one when the draft has
  // none. With 11010519491231002X and an empty draft it is 1949-12-31.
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
  // The order of the spreads differs on purpose of the result: a document takes the typed values
  // over its own, while a phone keeps its stored name. {Name: PHONE, Value: 138} with 139 typed
  // stays PHONE, and only a newly added contact is called Phone.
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

/** An outside traveller from the booker's own list; without a record a new one. */
export function editedTrainPassenger(
  passenger?: PassengerRecord,
  store = { ...passengerStore, findPassenger },
): EditedPerson {
  // Created once per edited person and outside `save`, so that what it knows of an earlier attempt
  // is still there when the user tries again.
  const adding = new SentOnce()
  const formOfRecord = (record: PassengerRecord) => formOf(fromPassenger(record))
  const write = async (now: PassengerRecord | undefined, ...typed: Typed) =>
    accepted(await store.save(passengerForm(now, ...typed)))
  return {
    ...(passenger ? formOfRecord(passenger) : formOf({})),
    // Has to stay a getter, since the doubt arises only after this object is built. Copying the
    // object with a spread would freeze the value of that moment.
    get isInDoubt() {
      return adding.isInDoubt
    },
    async save(draft, document) {
      if (!passenger) {
        // Looks in the user's own list for the typed name and document, which is how a person can
        // be recognised whose code is not known yet.
        const find = () => store.findPassenger(userStore.userInfo?.UserCode ?? '', draft.name, document)
        const add = () => write(undefined, draft, document)
        return mapReply(await adding.send<unknown>([draft, document], add, find), () => undefined)
      }
      const saved = await saveEdited([draft, document], {
        known: passenger,
        read: () => store.get(passenger.PersonCode),
        formOf: formOfRecord,
        write,
        // The birthday is computed by the same function that fills the request, so the traveller
        // handed back agrees with what was sent.
        savedOf: (now, ...typed) => ({
          ...changed(fromPassenger(now), ...typed),
          Birthday: passengerForm(now, ...typed).birthday,
        }),
      })
      if (!saved.ok) return saved
      // Reads once more to return the traveller as stored. If that read fails the save has still
      // succeeded, so the version built from the typed values is returned and no error is
      // reported.
      const stored = await store.get(passenger.PersonCode)
      return stored.ok ? mapReply(stored, fromPassenger) : saved
    },
  }
}

/** An identity card holds the birthday in its number, and that one counts. */
function employeeBirthday({ Proofs, Birthday }: EmployeeRecord, draft: FilledDraft, document: DocumentDraft): string {
  // With a passport on the form, the card in the record still decides. A number that yields no
  // birthday, such as 1101, leaves the choice to the draft and then to the record.
  const number = document.type === 'ID' ? document.number : Proofs?.find(isIdentityCard)?.Value
  return getBirthdayFromIdCard(number ?? '') || draft.birthday || dayOf(Birthday)
}

/**
 * Serves only as input for `changed`, which overwrites the empty name and adds the sex. It should
 * not be shown or returned by itself.
 */
const travellerOf = ({ PersonCode, Annts, Proofs }: EmployeeRecord): TrainTraveller => ({
  Type: passengerEditEnums.PASSENGEREDIT,
  PersonCode,
  PersonName: '',
  Annts,
  Proofs: Proofs ?? [],
})

/** An employee's record in the company's books. It is written as a whole, with role and rules as they are now. */
export function editedTrainEmployee(employee: EmployeeRecord, store = employeeEditStore): EditedPerson {
  const { PersonCode } = employee
  const formOfRecord = (record: EmployeeRecord) => formOf({ ...record, Proofs: record.Proofs ?? [] })
  return {
    ...formOfRecord(employee),
    save: (...typed) =>
      saveEdited(typed, {
        known: employee,
        read: () => store.get_employee(PersonCode),
        formOf: formOfRecord,
        async write(now, draft, document) {
          const { Annts, Proofs } = changed(travellerOf(now), draft, document)
          // Whatever the form does not ask for is copied from `now`; a field left out here would
          // not be sent. RoleID 4 travels as [4], and a missing or zero role as null. Empty Latin
          // names fall back to the stored ones, so clearing them on the form does not erase them.
          const reply = await store.update_man_info({
            Person: PersonCode,
            Account: now.AccountCode,
            RoleID: now.RoleID ? [now.RoleID] : null,
            ApproveID: now.ApproveID,
            ClientMan: {
              ...fieldsOf(draft, document),
              sex: draft.sex === 1 ? 'Male' : 'Female',
              birthday: employeeBirthday(now, draft, document),
              companyCode: now.CompanyCode,
              departmentCode: now.DepartmentCode,
              operateID: now.AccountCode,
              ThirdPartyID: now.ThirdPartyID,
              CompanyCode: userStore.userInfo?.CompanyCode ?? now.CompanyCode,
              PersonCode,
              Nationality: now.Nationality,
              PolicyID: now.PolicyID,
              CostCenterID: now.CostCenterID,
              FirstNameEn: draft.firstNameEn || now.PersonFirstNameEN,
              LastNameEn: draft.lastNameEn || now.PersonLastNameEN,
              Annts,
              Proofs,
            },
          })
          return accepted(reply)
        },
        savedOf: (now, ...typed) => ({
          ...changed(travellerOf(now), ...typed),
          Birthday: employeeBirthday(now, ...typed),
        }),
      }),
  }
}

const _LoadEmployee = async (code: string) => mapReply(await employeeEditStore.get_employee(code), editedTrainEmployee)

/**
 * Reached for every genre but PASSENGEREDIT, which stands for employees here. The record read now
 * is also the `known` one of the later save.
 */
const _LoadPassenger = async (code: string) => mapReply(await passengerStore.get(code), editedTrainPassenger)

/** Loads the person with whom the form begins, as the backend has them now. */
export const editData = (genre: TrainTraveller['Type'], code: string): Promise<Reply<EditedPerson>> =>
  genre === passengerEditEnums.PASSENGEREDIT ? _LoadEmployee(code) : _LoadPassenger(code)
