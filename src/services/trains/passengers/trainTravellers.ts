import { isPhone } from '~/services/account/contacts'
import { ageOf } from '~/services/core/values/dates'
import { getBirthdayFromIdCard } from '~/services/core/values/identityNumber'
import type { EmployeeProof } from '~/services/methods/account'
import type { PassengerRecord } from '~/services/methods/company'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { computeYear, passengerEditEnums } from './passengers'

const IDENTITY_CARD = 'ID'

export const isEmployee = ({ Type }: TrainTraveller): boolean => Type === passengerEditEnums.PASSENGEREDIT

/** The code by which a traveller is known. Passengers of a ticket change have the one that their order gives them. */
export const codeOf = ({ PassengerCode, PersonCode }: TrainTraveller): string => PassengerCode ?? PersonCode ?? ''

export const isIdentityCard = (proof: EmployeeProof | undefined): boolean => proof?.Name === IDENTITY_CARD

/** The document on which somebody travels: their identity card, else their first document. */
export const mainProof = ({ Proofs }: Pick<TrainTraveller, 'Proofs'>): EmployeeProof | undefined =>
  Proofs?.find(isIdentityCard) ?? Proofs?.[0]

export const mobileOf = ({ Annts }: Pick<TrainTraveller, 'Annts'>): string =>
  Annts?.find(({ Name }) => isPhone(Name))?.Value ?? ''

/** A traveller's birthday. An identity card holds it in its number, and that one counts. */
export function birthdayOf(traveller: TrainTraveller): string | undefined {
  const proof = mainProof(traveller)
  return isIdentityCard(proof) ? getBirthdayFromIdCard(proof?.Value ?? '') : traveller.Birthday
}

export const ageKind = (traveller: TrainTraveller): '成人' | '儿童' => computeYear(birthdayOf(traveller))

/** Whether one of the travellers is 14 or older; a traveller without a birthday is taken for old enough. */
export const isOver14YearsOld = (travellers: readonly TrainTraveller[]): boolean =>
  !travellers.every((traveller) => ageOf(birthdayOf(traveller)) < 14)

/** A traveller made from the booker's own list of passengers. */
export const fromPassenger = (passenger: PassengerRecord): TrainTraveller => ({
  Type: passengerEditEnums.EMPLOYEEEDIT,
  PersonCode: passenger.PersonCode,
  PersonName: passenger.FullName,
  PersonLastNameEN: passenger.LastNameEn ?? undefined,
  PersonFirstNameEN: passenger.FirstNameEn ?? undefined,
  Birthday: passenger.BirthDay ?? undefined,
  Sex: passenger.Sex,
  Proofs: (passenger.Credentials ?? []).map(({ ProofType, Number: Value, ...more }) => ({
    ...more,
    Name: ProofType,
    Value: Value ?? '',
  })),
  Annts: (passenger.Contacts ?? []).map(({ AnntType, Annt, ...more }) => ({
    ...more,
    Name: AnntType,
    Value: Annt ?? '',
  })),
})

/** What an order needs to know of a traveller and does not, as a sentence. */
export function travellerFault(traveller: TrainTraveller): string | undefined {
  const proof = mainProof(traveller)
  const isNamed = isIdentityCard(proof) || (traveller.PersonLastNameEN && traveller.PersonFirstNameEN)
  const lack = !proof?.Value ? '证件号码' : !mobileOf(traveller) ? '手机号码' : !isNamed ? '英文姓名' : undefined
  return lack && `出差员工错误请检查员工信息：${traveller.PersonName}缺少${lack}`
}
