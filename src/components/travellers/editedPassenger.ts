import { isPhone, withEntry } from '~/services/account/contacts'
import { mapReply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { PassengerContact, PassengerCredential, PassengerForm } from '~/services/methods/company'
import { getPassengerAgeSection, PassengerInfo, readSex } from '~/services/travellers/travellers'
import type { DocumentDraft, EditedTraveller, FilledDraft } from './EditedTraveller'
import type { TravellingPassenger } from './records'

const nobody: Omit<TravellingPassenger, 'PersonCode' | 'AccountCode' | 'FullName'> = {
  Nationality: 'CN',
  Sex: 0,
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

/** Every record is written with a card, be it an empty one. */
const noCard = { CardType: null, MilesCardNo: null, Issuer: null }

function change(
  passenger: typeof nobody & Partial<TravellingPassenger>,
  draft: FilledDraft,
  document: DocumentDraft,
  AccountCode: string,
): PassengerForm {
  const { defaultCertificate, ServiceItem, ...record } = passenger
  return {
    ...record,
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
      passenger.Credentials,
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

/** Somebody of the account's own list of outside travellers; without a passenger a new one. */
export function editedPassenger(
  passenger?: TravellingPassenger,
  use = {
    addPassenger: (form: PassengerForm) => PassengerInfo.addPassenger(form),
    updatePassenger: (form: PassengerForm & { PassengerCode: string }) => PassengerInfo.updatePassenger(form),
    getUserInfo: AccountInfo.getUserInfo,
  },
): EditedTraveller<TravellingPassenger> {
  const phone = passenger?.Contacts?.find(({ AnntType }) => isPhone(AnntType))
  return {
    draft: {
      name: passenger?.FullName ?? '',
      lastNameEn: passenger?.LastNameEn ?? '',
      firstNameEn: passenger?.FirstNameEn ?? '',
      sex: readSex((passenger ?? nobody).Sex),
      nationality: passenger?.Nationality || 'CN',
      phone: phone?.Annt ?? '',
      areaCode: phone?.CountryAreaCode || '86',
      birthday: passenger?.BirthDay?.slice(0, 10) ?? '',
    },
    certificates: passenger?.Credentials ?? [],
    async save(draft, document) {
      const form = change(passenger ?? nobody, draft, document, use.getUserInfo()?.Account ?? '')
      const saved = (PersonCode: string): TravellingPassenger => ({
        ...form,
        PersonCode,
        FullName: draft.name,
        defaultCertificate: form.Credentials?.find(({ ProofType }) => ProofType === document.type),
        ServiceItem: passenger?.ServiceItem,
      })
      if (!passenger) {
        // Somebody new has his birth date only under the name by which it is written.
        const reply = await use.addPassenger({ ...form, BirthDay: undefined })
        return mapReply(reply, ({ PassengerCode = '' }) => saved(PassengerCode))
      }
      const { PersonCode } = passenger
      return mapReply(await use.updatePassenger({ ...form, PassengerCode: PersonCode }), () => saved(PersonCode))
    },
  }
}
