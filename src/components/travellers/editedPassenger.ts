/*
 * Makes an outside traveller editable, or a new one if none is given. A known passenger is saved
 * through `saveEdited`, which gets the means to read, write and rebuild the record. A new one goes
 * through `add`, where one SentOnce accompanies all attempts of this edit. On both ways `change`
 * builds the form to send and `savedOf` turns that form into the traveller for the booking.
 */
import { isPhone, withEntry } from '~/services/account/contacts'
import { SentOnce } from '~/services/core/async/SentOnce'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { PassengerContact, PassengerCredential, PassengerForm, PassengerRecord } from '~/services/methods/company'
import {
  findPassenger,
  getPassengerAgeSection,
  PassengerInfo,
  readBirthday,
  readPassenger,
  readSex,
} from '~/services/travellers/travellers'
import type { DocumentDraft, EditedTraveller, FilledDraft, TravellerDraft } from './EditedTraveller'
import type { TravellingPassenger } from './records'
import { saveEdited } from './saveEdited'

/**
 * The record from which a new passenger starts. Name, sex and account are left out because
 * `change` fills them in; the `PersonCode` is known only after the adding.
 */
const nobody: Omit<TravellingPassenger, 'PersonCode' | 'AccountCode' | 'FullName' | 'Sex'> = {
  Nationality: 'CN',
  IsSelf: true,
  Contacts: [{ AnntID: null, PersonCode: null, AnntType: 'PHONE', Annt: null }],
  Credentials: [],
  Milescards: [
    {
      MilesCardID: null,
      CardType: null,
      MilesCardNo: null,
      Issuer: null,
      IssuerDate: null,
      StartDate: null,
      EndDate: null,
    },
  ],
}

/** The empty frequent-flyer card of a person who has none: every record is written with a card. */
const noCard = { CardType: null, MilesCardNo: null, Issuer: null }

/**
 * Builds the form to send from a record, or from `nobody`, and the typed values. The input is not
 * altered, and fields that the form does not show are carried along.
 */
function change(
  passenger: typeof nobody & Partial<PassengerRecord>,
  draft: FilledDraft,
  document: DocumentDraft,
  AccountCode: string,
): PassengerForm {
  // Order matters in the entries below. `ProofID: null` stands before `...own`, so a known
  // document keeps its ID and a new one gets null, while number, type and last day stand after it
  // and replace the old values. The birthday is written under both spellings and also determines
  // the age section.
  return {
    ...passenger,
    AccountCode,
    Name: draft.name,
    LastNameEn: draft.lastNameEn,
    FirstNameEn: draft.firstNameEn,
    Sex: draft.sex,
    Nationality: draft.nationality,
    Birthday: draft.birthday,
    BirthDay: draft.birthday,
    PassengerAgeSection: getPassengerAgeSection(draft.birthday),
    Milescards: passenger.Milescards?.length ? passenger.Milescards : [noCard],
    Contacts: withEntry<PassengerContact>(
      passenger.Contacts,
      ({ AnntType }) => isPhone(AnntType),
      (own) => ({ AnntID: null, AnntType: 'PHONE', ...own, Annt: draft.phone, CountryAreaCode: draft.areaCode }),
    ),
    Credentials: withEntry<PassengerCredential>(
      passenger.Credentials?.map((own) => ({ ...own, EndDate: own.EndDate || null })),
      ({ ProofType }) => ProofType === document.type,
      (own) => ({
        ProofID: null,
        ...own,
        ProofType: document.type,
        CertificateName: document.typeName,
        Number: document.number,
        EndDate: document.endDate || null,
      }),
    ),
  }
}

/**
 * Without a passenger this gives the empty form: blank texts, 'CN' and '86'. The name is read from
 * `FullName`, though `change` writes it as `Name`.
 */
function draftOf(passenger?: PassengerRecord): TravellerDraft {
  const phone = passenger?.Contacts?.find(({ AnntType }) => isPhone(AnntType))
  return {
    name: passenger?.FullName ?? '',
    lastNameEn: passenger?.LastNameEn ?? '',
    firstNameEn: passenger?.FirstNameEn ?? '',
    sex: readSex(passenger?.Sex),
    nationality: passenger?.Nationality || 'CN',
    phone: phone?.Annt ?? '',
    areaCode: phone?.CountryAreaCode || '86',
    birthday: readBirthday(passenger?.BirthDay),
  }
}

/** An outside traveller from the account's own list; without a passenger a new one. */
export function editedPassenger(
  passenger?: TravellingPassenger,
  use = {
    readPassenger,
    findPassenger,
    addPassenger: (form: PassengerForm) => PassengerInfo.addPassenger(form),
    updatePassenger: (form: PassengerForm & { PassengerCode: string }) => PassengerInfo.updatePassenger(form),
    getUserInfo: AccountInfo.getUserInfo,
  },
): EditedTraveller<TravellingPassenger> {
  // Read once, when the editing begins; the adding, the search and the update all use this
  // account.
  const account = use.getUserInfo()?.Account ?? ''
  // Must outlive a single call of `save`: `add` and `isInDoubt` have to share the same object.
  const adding = new SentOnce()
  const formOf = (record?: PassengerRecord) => ({ draft: draftOf(record), certificates: record?.Credentials ?? [] })
  // The form lacks what the booking reads, so `FullName` is copied from `Name`, and the document
  // of the edited type becomes the default one. A new passenger has no `ServiceItem`.
  const savedOf = (form: PassengerForm, PersonCode: string, { type }: DocumentDraft): TravellingPassenger => ({
    ...form,
    PersonCode,
    FullName: form.Name,
    defaultCertificate: form.Credentials?.find(({ ProofType }) => ProofType === type),
    ServiceItem: passenger?.ServiceItem,
  })

  // Adds a new passenger. The code of the person comes from the reply to the adding or from the
  // search in the account's list; everything else in the result comes from the form.
  async function add(draft: FilledDraft, document: DocumentDraft): Promise<Reply<TravellingPassenger>> {
    const form = change(nobody, draft, document, account)
    // Draft and document identify what is being sent. The first function adds the passenger; the
    // second looks for one by account, name and document, and passes on an empty result if there
    // is none.
    return adding.send(
      [draft, document],
      async () =>
        mapReply(
          // A new record has the birth date only under the name by which it is written.
          await use.addPassenger({ ...form, BirthDay: undefined }),
          ({ PassengerCode = '' }) => savedOf(form, PassengerCode, document),
        ),
      async () =>
        mapReply(
          await use.findPassenger(account, draft.name, document),
          (found) => found && savedOf(form, found.PersonCode, document),
        ),
    )
  }

  return {
    ...formOf(passenger),
    // A getter, so that each reading asks `adding` anew. Copying this object with a spread would
    // freeze the answer of that moment.
    get isInDoubt() {
      return adding.isInDoubt
    },
    save(draft, document) {
      if (!passenger) return add(draft, document)
      const { PersonCode } = passenger
      return saveEdited([draft, document], {
        known: passenger as PassengerRecord,
        // Reads the record by its code, so that a save need not rely on the copy with which the
        // form was opened.
        read: () => use.readPassenger(PersonCode),
        formOf,
        // `now` is the record that `saveEdited` hands in, and the typed values are laid over it.
        // The update also needs `PassengerCode`, which `change` does not set.
        write: (now, ...typed) => use.updatePassenger({ ...change(now, ...typed, account), PassengerCode: PersonCode }),
        savedOf: (now, ...typed) => savedOf(change(now, ...typed, account), PersonCode, typed[1]),
      })
    },
  }
}
