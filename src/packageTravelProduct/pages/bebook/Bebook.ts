import { makeAutoObservable, observableRef } from 'mobx'
import type { TravellingPassenger } from '~/components/travellers/records'
import { showModal } from '~/platform/dialog'
import { holdPage } from '~/platform/layers'
import { showToast } from '~/platform/overlay'
import { TicketType } from '~/services/codes/flightTrips'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { multiply } from '~/services/core/values/money'
import { stringHelper } from '~/services/core/values/stringHelper'
import type { AccountRecord } from '~/services/methods/account'
import { openOrderResult } from '~/services/tours/booking/openOrderResult'
import { DocumentRule, type ReservationHandoff } from '~/services/tours/booking/presalePurchase'
import type { TravellerSelection } from '~/services/travellers/travellers'
import { type CertificateRecord, getDefaultCertificate, numberOf, typeOf } from '~/services/travellers/tripCertificate'
import type { Surcharge } from './begunSurcharges'
import { type Reservation, type Reserver, readReservable } from './reservation'
import { TravelReserveStore } from './TravelReserveStore'

/** The types of document that a presale asks for. One that says nothing takes either. */
const documents: Record<number, string[]> = { [DocumentRule.IdentityCard]: ['ID'], [DocumentRule.Passport]: ['PP'] }

/** "ZHANG/SAN"; empty where a part is not known. */
const englishName = (parts: (string | null | undefined)[]): string =>
  parts.every((part) => stringHelper.checkEn(part ?? '')) ? parts.join('/') : ''

/** The form that reserves a day for what a presale has sold: how many pieces, for whom, and who reserves. */
export class Bebook {
  readonly book
  readonly store = new TravelReserveStore()
  wanted: number
  /** The colleagues who come along, and all others. */
  passengers: TravellerSelection = []
  guests: TravellingPassenger[] = []
  contact: Reserver
  ruleChecked = false
  readonly #rule
  readonly #sending = new Submission()

  constructor(handoff: ReservationHandoff, user: AccountRecord) {
    this.book = new Asked(() => readReservable(handoff))
    this.wanted = Math.max(Math.floor(handoff.qty) || 1, 1)
    this.#rule = Number(handoff.passengerInfoOption)
    this.contact = { ContactPerson: user.EmpName, ContactMobile: user.Phone || user.Tel, ContactEmail: user.Email }
    makeAutoObservable(
      this,
      { book: false, store: false, passengers: observableRef, guests: observableRef, contact: observableRef },
      { autoBind: true },
    )
  }

  get qty(): number {
    return Math.min(this.wanted, this.book.value?.unit.BalanceQty ?? 1)
  }

  /** Whether the quantity is fixed: the day's stock has been taken for it. */
  get isQtyFixed(): boolean {
    return this.store.stepsDone > 0
  }

  get difference(): number {
    return multiply(this.book.value?.price ?? 0, this.qty)
  }

  setQty(qty: number): void {
    if (!this.isQtyFixed) this.wanted = qty
  }

  setPassengers(passengers: TravellerSelection): void {
    this.passengers = passengers
  }

  setGuests(guests: TravellingPassenger[]): void {
    this.guests = guests
  }

  changeContact(changes: Partial<Reserver>): void {
    this.contact = { ...this.contact, ...changes }
  }

  toggleRule(): void {
    this.ruleChecked = !this.ruleChecked
  }

  /** Whether travellers need a document for abroad, as the cards for travellers have it. */
  get ticketType(): number {
    return this.#rule === DocumentRule.Passport ? TicketType.International : TicketType.Domestic
  }

  /** All who come along, colleagues first, under the names that the page shows. */
  get people() {
    return [
      ...this.passengers.map((employee) => ({
        shown: employee.PersonName,
        chinese: employee.PersonIDCardName || employee.PersonName,
        english: englishName([employee.PersonLastNameEN, employee.PersonFirstNameEN]),
        certificate: this.#certificateOf(employee.Proofs),
      })),
      ...this.guests.map((guest) => ({
        shown: guest.FullName,
        chinese: guest.FullName,
        english: englishName([guest.LastNameEn, guest.FirstNameEn]),
        // The card of the guests shows the document that was chosen for the trip.
        certificate: this.#certificateOf([guest.defaultCertificate]) ?? this.#certificateOf(guest.Credentials),
      })),
    ]
  }

  get travellers(): Reservation['travellers'] {
    return this.people.map(({ chinese, english, certificate }) => {
      const CertTypeCode = certificate && typeOf(certificate) === 'ID' ? 'ID' : 'PP'
      return {
        PassengerName: (CertTypeCode === 'PP' && english) || chinese,
        CertTypeCode,
        CertNr: certificate ? numberOf(certificate) : '',
      }
    })
  }

  get fault(): string | undefined {
    const { ContactPerson, ContactMobile, ContactEmail } = this.contact
    if (!this.ruleChecked) return '请勾选规则'
    if (this.people.length !== this.qty) return `请选择${this.qty}个出行人`
    if (stringHelper.isNullOrWhiteSpace(ContactPerson)) return '请输入预约人姓名'
    if (!stringHelper.checkIsMobile(ContactMobile)) return '请输入预约人有效的手机号码'
    if (!stringHelper.checkIsEmail(ContactEmail)) return '请输入预约人有效的邮箱'
    return this.#documentFault()
  }

  async submit(): Promise<void> {
    const { fault, qty, contact, travellers } = this
    const offer = this.book.value
    if (fault) return showToast({ title: fault })
    if (!offer) return
    const reservation = { ...offer, qty, contact, travellers }
    const ready = await this.#sending.run('预约提交中...', () => this.store.takeUp(reservation))
    if (!ready || (ready.value && !(await this.#acceptsAnother(ready.value)))) return
    const done = await this.#sending.run('预约提交中...', () => {
      // The page is held: users who left between two steps would have a surcharge to pay, but no reservation.
      const release = holdPage()
      return this.store.write(reservation).finally(release)
    })
    if (done) openOrderResult(offer.shortNr, { reserved: true })
  }

  #acceptsAnother({ date }: Surcharge): Promise<boolean> {
    const change = date === this.book.value?.date ? '人数' : '日期'
    return showModal({ content: `该订单已有一笔差价，改约其他${change}需另付差价，是否继续？` })
  }

  /** The document that the reservation names: at home rather the identity card. */
  #certificateOf(own: readonly (CertificateRecord | null | undefined)[] | null | undefined) {
    const accepted = documents[this.#rule] ?? ['ID', 'PP']
    const held = (own ?? []).flatMap((each) => (each && accepted.includes(typeOf(each)) ? each : []))
    return getDefaultCertificate(held, this.ticketType)
  }

  #documentFault(): string | undefined {
    const { people } = this
    const lacking = people.filter(({ certificate }) => !certificate).map(({ shown }) => shown)
    if (this.#rule === DocumentRule.IdentityCard) {
      const isNamed = people.every(({ chinese }) => stringHelper.checkChinese(chinese))
      return isNamed && lacking.length === 0 ? undefined : '出行人信息必须是中文姓名+身份证'
    }
    if (this.#rule === DocumentRule.Passport) {
      const isNamed = people.every(({ english }) => english)
      return isNamed && lacking.length === 0 ? undefined : '出行人信息必须是英文名+护照'
    }
    return lacking.length > 0 ? `${lacking.join('、')}缺少身份证或护照信息，请先补充` : undefined
  }
}
