import type { Reply } from '~/services/core/backend/reply'
import { type CertificateRecord, numberOf, typeOf } from '~/services/travellers/tripCertificate'

/** What the form knows of a person. Employees and outside travellers keep it under names of their own. */
export interface TravellerDraft {
  name: string
  lastNameEn: string
  firstNameEn: string
  /** 0 female, 1 male; nothing where the record does not say it. */
  sex?: number
  nationality: string
  phone: string
  areaCode: string
  /** "YYYY-MM-DD". */
  birthday: string
}

/** Whether a name can stand on a ticket in Latin letters, as far as it is known. */
export const isEnglishName = (name: string): boolean => /^[A-Za-z .'-]*$/.test(name)

export interface DocumentDraft {
  type: string
  typeName: string
  number: string
  endDate: string
}

export const readDocument = (certificate: CertificateRecord): DocumentDraft => ({
  type: typeOf(certificate),
  typeName: certificate.CertificateName ?? '',
  number: numberOf(certificate),
  endDate: certificate.EndDate?.slice(0, 10) ?? '',
})

/** What is saved: the form has asked for what was not known. */
export type FilledDraft = Required<TravellerDraft>

/** A person as the form begins, and the way to save what was changed in their record. */
export interface EditedTraveller<Traveller> {
  draft: TravellerDraft
  certificates: readonly CertificateRecord[]
  /** Answers the record as it was saved, with the document as the one for the trip. */
  save: (draft: FilledDraft, document: DocumentDraft) => Promise<Reply<Traveller>>
  /** Somebody new may have been added although no answer has come. */
  readonly isInDoubt?: boolean
}
