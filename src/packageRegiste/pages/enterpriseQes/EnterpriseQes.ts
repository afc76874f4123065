/*
 * Holds the answers of a travel questionnaire and sends them. A share code in the page address is
 * looked up by start, which adds the salesperson and company codes to the same record that the
 * form controls edit through set and toggle. Saving checks the form, sends the record and moves on
 * to the feedback page with the number it got back.
 */
import { makeAutoObservable } from 'mobx'
import { Form } from '~/components/kit/forms/Form'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { AddCompanyStore } from '~/services/account/registration/AddCompanyStore'
import { Submission } from '~/services/core/async/Submission'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { loginPage } from '~/services/core/routes'
import type { QuestionnaireRecord } from '~/services/methods/registration'

/** What a company that may become a client tells of its travel, for the adviser who has sent the link. */
export class EnterpriseQes {
  field: QuestionnaireRecord = {
    TripFeeType: 1,
    TravelDestination: [],
    Airline: [],
    SpeciallyService: false,
    CompanyName: '',
    UserName: '',
    Phone: '',
    SharaCode: currentPage().query.sharaCode ?? '',
    Salesperson: '',
    SalesUserCode: '',
    ServerCode: '',
  }
  readonly form = new Form()
  readonly #submission = new Submission()

  constructor() {
    // Binding the methods lets the page pass set or onSave along by themselves without losing
    // this.
    makeAutoObservable(this, { form: false }, { autoBind: true })
  }

  async start(): Promise<void> {
    QlpTrack('问卷')
    const { SharaCode } = this.field
    // Without a share code, or when its lookup fails, the three sales fields stay empty and the
    // form still works.
    if (!SharaCode) return
    const reply = await AddCompanyStore.onGetAccountBySharaCode(SharaCode)
    if (!reply.ok || !reply.value) return
    const { PersonName, UserCode, CompanyCode } = reply.value
    this.set({ Salesperson: PersonName, SalesUserCode: UserCode, ServerCode: CompanyCode })
  }

  set(field: Partial<QuestionnaireRecord>): void {
    Object.assign(this.field, field)
  }

  /** Chooses a city or an airline, or takes it back. */
  toggle(question: 'TravelDestination' | 'Airline', code: string): void {
    const chosen = this.field[question]
    // Builds a new array each time: from BJS and SHA, toggling BJS leaves SHA, and toggling it
    // again puts BJS last.
    this.field[question] = chosen.includes(code) ? chosen.filter((other) => other !== code) : [...chosen, code]
  }

  async onSave(): Promise<void> {
    if (!this.form.validateFields()) return
    // A falsy result keeps the user on the page with the answers intact.
    const saved = await this.#submission.run('加载中', () => AddCompanyStore.onSaveQuestionnaire(this.field))
    if (!saved) return
    const query = { queCode: saved.value, sharacode: this.field.SharaCode }
    redirectTo({ url: pageUrl('/packageRegiste/pages/feedback/index', query) })
  }

  goToLogin(): void {
    redirectTo({ url: loginPage })
  }
}
