import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { Submission } from '~/services/core/async/Submission'
import { refused } from '~/services/core/backend/reply'
import { getBirthdayFromIdCard, getSexFromIdCard } from '~/services/core/values/identityNumber'
import { sameId } from '~/services/core/values/ids'
import type { Nationality } from '~/services/methods/places'
import { NationalityInfo } from '~/services/places/places'
import { type CertificateRecord, numberOf, typeOf } from '~/services/travellers/tripCertificate'
import {
  type DocumentDraft,
  type EditedTraveller,
  isEnglishName,
  readDocument,
  type TravellerDraft,
} from './EditedTraveller'

/** A person and one of their documents, to be entered or corrected. Their record changes only when that was saved. */
export class TravellerEdit<Traveller> {
  draft: TravellerDraft
  document: DocumentDraft
  countries: readonly Nationality[] = []
  readonly submission: Submission
  /** The documents that were begun under other types: they are still there when the user comes back to a type. */
  readonly #begun = new Map<string, DocumentDraft>()
  /** The types of documents for which the user has entered a last day. */
  readonly #dated = new Set<string>()
  readonly #edited: EditedTraveller<Traveller>
  readonly #use

  constructor(
    edited: EditedTraveller<Traveller>,
    certificate: CertificateRecord,
    use = { getNationalities: NationalityInfo.getList },
    tell: (refusal: string) => unknown = showNotice,
  ) {
    this.submission = new Submission(tell)
    this.#edited = edited
    this.#use = use
    this.draft = edited.draft
    this.document = readDocument(certificate)
    makeAutoObservable(this, { countries: observableRef, submission: false }, { autoBind: true })
  }

  /** The name of the country; its code until the names are loaded. */
  get countryName(): string {
    const { nationality } = this.draft
    return this.countries.find(({ Code }) => Code === nationality)?.CName ?? nationality
  }

  async loadCountries() {
    const reply = await this.#use.getNationalities({})
    if (!reply.ok) return
    runInAction(() => {
      this.countries = reply.value.NationalityList ?? []
    })
  }

  change(fields: Partial<TravellerDraft>) {
    Object.assign(this.draft, fields)
  }

  setEndDate(date: string) {
    this.document.endDate = date
    this.#dated.add(this.document.type)
  }

  /**
   * Another number is another document: the last day of the old one does not hold for it. A whole identity number tells
   * birthday and sex.
   */
  setNumber(number: string) {
    const { type } = this.document
    this.document.number = number
    if (!this.#dated.has(type)) {
      // Records may hold blanks, which the field drops.
      const own = this.#edited.certificates.find(
        (each) => typeOf(each) === type && sameId(numberOf(each).replace(/\s/g, ''), number),
      )
      this.document.endDate = own ? readDocument(own).endDate : ''
    }
    if (type !== 'ID' || number.length !== 18) return
    this.draft.birthday = getBirthdayFromIdCard(number) || this.draft.birthday
    this.draft.sex = getSexFromIdCard(number) ?? this.draft.sex
  }

  chooseDocument(certificate: CertificateRecord) {
    this.#begun.set(this.document.type, this.document)
    this.document = this.#begun.get(typeOf(certificate)) ?? readDocument(certificate)
  }

  /** The record as it was saved; nothing when it was not. */
  async save(): Promise<Traveller | undefined> {
    return (await this.send())?.value
  }

  /**
   * Saves like `save`, and answers a reply: where a saving gives no record, only that tells whether it has succeeded.
   */
  send() {
    const { sex, lastNameEn, firstNameEn } = this.draft
    const known = this.#edited.draft
    // A name that was refused may be left in a row that the form no longer shows.
    const names = {
      lastNameEn: isEnglishName(lastNameEn) ? lastNameEn : known.lastNameEn,
      firstNameEn: isEnglishName(firstNameEn) ? firstNameEn : known.firstNameEn,
    }
    return this.submission.run('保存中...', async () =>
      sex === undefined
        ? refused('请选择性别')
        : this.#edited.save({ ...this.draft, ...names, sex }, { ...this.document }),
    )
  }
}
