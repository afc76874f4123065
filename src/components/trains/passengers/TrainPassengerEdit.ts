import { Form } from '~/components/kit/forms/Form'
import { TravellerEdit } from '~/components/travellers/TravellerEdit'
import { showToast } from '~/platform/overlay'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { typeOf } from '~/services/travellers/tripCertificate'
import type { EditedPerson } from './editedTravellers'

/** The editing of a traveller on a train's form, which checks little more than that nothing is missing. */
export class TrainPassengerEdit {
  readonly form: TravellerEdit<TrainTraveller | undefined>
  /** Checks the names in Latin letters, where they are asked for. */
  readonly names = new Form()
  readonly #person
  readonly #isNew
  readonly #say

  constructor(person: EditedPerson, isNew: boolean, say = (title: string) => showToast({ title })) {
    this.form = new TravellerEdit(person, person.certificate, undefined, say)
    this.#person = person
    this.#isNew = isNew
    this.#say = say
  }

  /** Whether the name in Latin letters is missing. Travellers without an identity card are booked under it. */
  get lacksEnglishName(): boolean {
    const { draft, certificates } = this.#person
    const hasCard = this.form.document.type === 'ID' || certificates.some((own) => typeOf(own) === 'ID')
    return !hasCard && !(draft.lastNameEn && draft.firstNameEn)
  }

  /** Whether the record does not say the sex: only then the form asks for it. */
  get lacksSex(): boolean {
    return this.#person.draft.sex === undefined
  }

  get isInDoubt(): boolean | undefined {
    return this.#person.isInDoubt
  }

  /** Number and expiry date follow the type; only what is typed for somebody new stays. */
  chooseType(type: string): void {
    const { number } = this.form.document
    this.form.chooseDocument(this.#person.certificates.find((own) => typeOf(own) === type) ?? { Name: type })
    if (this.#isNew) this.form.setNumber(number)
  }

  async handerSave(onSaved: (traveller: TrainTraveller | undefined) => void): Promise<void> {
    const { draft, document } = this.form
    if (!draft.name.trim()) return this.#say('请输入姓名')
    if (!draft.phone.trim()) return this.#say('请输入手机号码')
    if (!document.number) return this.#say('请输入身份证号码')
    if (!this.names.validateFields()) return
    const saved = await this.form.send()
    if (!saved) return
    this.#say('保存成功')
    onSaved(saved.value)
  }
}
