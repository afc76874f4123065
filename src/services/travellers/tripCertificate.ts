import { hongKongAndMacaoPermits, taiwanPermits } from '~/services/account/documentKinds'
import { TicketType } from '~/services/codes/flightTrips'
import { stringHelper } from '~/services/core/values/stringHelper'
import type { CertificateType } from '~/services/methods/company'
import type { FlightLeg } from '~/services/methods/flights'

/** A document as its holder has it. Employees have type and number under other names than outside travellers. */
export interface CertificateRecord {
  CertificateName?: string | null
  Name?: string | null
  ProofType?: string | null
  Number?: string | null
  Value?: string | null
  EndDate?: string | null
}

/** A document that the traveller has not entered yet, with the field names of employees and of outside travellers. */
export interface NewCertificate {
  CertificateName: string
  Name: string
  ProofType: string
  Number: null
  Value: null
  EndDate: null
}

export const typeOf = ({ Name, ProofType }: CertificateRecord): string => Name || ProofType || ''
export const numberOf = ({ Number: number, Value }: CertificateRecord): string => number || Value || ''

export const newCertificate = ({ TypeCode, Name }: CertificateType): NewCertificate => ({
  CertificateName: Name,
  Name: TypeCode,
  ProofType: TypeCode,
  Number: null,
  Value: null,
  EndDate: null,
})

/** The new document that a form offers to travellers without one for the trip. */
export const getDefaultProof = (ticketType: number): NewCertificate =>
  newCertificate(
    ticketType === TicketType.Domestic ? { TypeCode: 'ID', Name: '身份证' } : { TypeCode: 'PP', Name: '护照' },
  )

/** An order names the holders of these documents in Chinese, all others in English. */
export const isNamedInEnglish = (typeCode: string): boolean => typeCode !== '' && typeCode !== 'ID' && typeCode !== '10'

/**
 * Whether a product accepts a type of document. Where nobody knows it, at home every type counts, abroad none that has
 * only the Chinese name: no border is crossed on an identity card.
 */
export const validateCertificate = (
  typeCode: string,
  ticketType: number,
  accepted?: readonly CertificateType[],
): boolean =>
  accepted
    ? accepted.some(({ TypeCode }) => TypeCode === typeCode)
    : ticketType === TicketType.Domestic || isNamedInEnglish(typeCode)

/** Whether the English family or given name is missing for a type of document. Older records hold it in Chinese. */
export const needSupplement = (names: readonly (string | null | undefined)[], typeCode: string): boolean =>
  isNamedInEnglish(typeCode) && names.some((name) => !name || stringHelper.checkChinese(name))

/** The flights of a trip, as far as documents depend on them. */
type TripFlights = readonly {
  Segment: { ClassAvail: readonly { Flight: Pick<FlightLeg, 'DepartureInfo' | 'ArrivalInfo'> }[] }
}[]

/**
 * The permits that let mainlanders into Hong Kong, Macao and Taiwan, and people from there into the mainland, as far as
 * a trip needs them: first those of the place where it ends, unless it began there. Nothing where its airports don't tell.
 */
function tripPermits(ticketType: number, flights: TripFlights): string[] | undefined {
  const countries = flights
    .flatMap(({ Segment }) => Segment.ClassAvail)
    .flatMap(({ Flight }) => [Flight.DepartureInfo?.countryCode, Flight.ArrivalInfo?.countryCode])
  const isUnclear = countries.some((country) => !country) || countries.every((country) => country === 'CN')
  if (ticketType === TicketType.Domestic || isUnclear) return undefined
  // Whoever travels on from there needs a passport.
  if (!countries.every((country) => ['CN', 'HK', 'MO', 'TW'].includes(country))) return []
  const taiwan = countries.includes('TW') ? taiwanPermits : []
  const hongKongAndMacao = countries.includes('HK') || countries.includes('MO') ? hongKongAndMacaoPermits : []
  const end = countries.at(-1)
  const isForTaiwan = end === 'CN' || (end === 'TW') !== (end === countries[0])
  return isForTaiwan ? [...taiwan, ...hongKongAndMacao] : [...hongKongAndMacao, ...taiwan]
}

/**
 * The document on which somebody travels: the usual one of the trip, else the first that is accepted. Where none is
 * accepted, the traveller's first one shows what is wrong. Neither a document without a number counts nor a permit for
 * another place. `accepted` is missing where nobody knows it.
 */
export function getDefaultCertificate<Certificate extends CertificateRecord>(
  own: readonly Certificate[] | undefined,
  ticketType: number,
  accepted?: readonly CertificateType[],
  flights: TripFlights = [],
): Certificate | null {
  const permits = tripPermits(ticketType, flights)
  const others = [...taiwanPermits, ...hongKongAndMacaoPermits].filter((type) => permits && !permits.includes(type))
  const held = (own ?? []).filter((certificate) => numberOf(certificate) && !others.includes(typeOf(certificate)))
  const fitting = held.filter((certificate) => validateCertificate(typeOf(certificate), ticketType, accepted))
  const usualTypes = ticketType === TicketType.Domestic ? ['ID', '11', '12'] : [...(permits ?? []), 'PP']
  const [usual] = usualTypes.flatMap((type) => fitting.find((certificate) => typeOf(certificate) === type) ?? [])
  return usual ?? fitting[0] ?? held[0] ?? null
}

/** The documents with the names of their types. */
export const nameCertificates = <Certificate extends CertificateRecord>(
  own: readonly Certificate[] | null | undefined,
  types: readonly CertificateType[],
): Certificate[] =>
  (own ?? []).map((certificate) => {
    const type = types.find(({ TypeCode }) => TypeCode === typeOf(certificate))
    return type ? { ...certificate, CertificateName: type.Name } : certificate
  })

/** Whether somebody can travel on a document, and what is still missing; `accepted` is missing where nobody knows it. */
export function checkCertificate(
  certificate: CertificateRecord | null | undefined,
  englishNames: readonly (string | null | undefined)[],
  ticketType: number,
  accepted?: readonly CertificateType[],
): { isFitting: boolean; faults: string[] } {
  if (!accepted && ticketType === TicketType.Domestic) return { isFitting: Boolean(certificate), faults: [] }
  const type = certificate ? typeOf(certificate) : ''
  const isFitting = validateCertificate(type, ticketType, accepted)
  const faults = [
    !certificate && '证件不能为空，请补充',
    needSupplement(englishNames, type) && '英文姓或名不能为空，请补充',
    !isFitting && '没有符合行程的证件信息，请添加',
  ]
  return { isFitting, faults: faults.filter((fault) => fault !== false) }
}

/** The document with which a form begins: the one for the trip if it is accepted, else a new one of the usual type. */
export function certificateToEdit(
  certificate: CertificateRecord | null | undefined,
  ticketType: number,
  accepted?: readonly CertificateType[],
  flights: TripFlights = [],
): CertificateRecord {
  if (certificate && checkCertificate(certificate, [], ticketType, accepted).isFitting) return certificate
  const [permit] = tripPermits(ticketType, flights) ?? []
  const type = permit && accepted?.find(({ TypeCode }) => TypeCode === permit)
  return type ? newCertificate(type) : getDefaultProof(ticketType)
}
