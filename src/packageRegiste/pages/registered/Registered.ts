import { makeAutoObservable, runInAction } from 'mobx'
import { PhoneProof } from '~/components/account/PhoneProof'
import { Form } from '~/components/kit/forms/Form'
import { holdPage } from '~/platform/layers'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { AddCompanyStore } from '~/services/account/registration/AddCompanyStore'
import { cardHandOff } from '~/services/account/registration/cardHandOff'
import { Submission } from '~/services/core/async/Submission'
import { type Reply, refused } from '~/services/core/backend/reply'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { loginPage } from '~/services/core/routes'
import { isPassword } from '~/services/core/values/checks'
import { stringHelper } from '~/services/core/values/stringHelper'

/** A new company opens a trial account by itself, for the person who registers it. */
export class Registered {
  field = { companyName: '', userName: '', pwd: '', sharaCode: '' }
  hasAgreed = false
  /** The phone number whose company has been registered: the form is not sent again. */
  registeredPhone = ''
  /** What could not be set up for the new company; mostly empty. */
  missing = ''
  isSuccessShown = false
  /** The open sheet: for sharing the page, or for reading a business card. No control opens either yet. */
  sheet?: 'share' | 'card'
  readonly proof = new PhoneProof()
  readonly form = new Form()
  readonly #submission = new Submission()

  constructor() {
    makeAutoObservable(this, { proof: false, form: false }, { autoBind: true })
  }

  /** Fills in what is known from a questionnaire or a business card. */
  async start(): Promise<void> {
    QlpTrack('新企业体验注册')
    const { sharaCode, queCode, BusinessCard } = currentPage().query
    if (isGiven(sharaCode)) this.set({ sharaCode })
    if (isGiven(queCode)) {
      const reply = await AddCompanyStore.onGetQuestionnaire(queCode)
      if (reply.ok && reply.value) this.#fill(reply.value)
    }
    if (!BusinessCard) return
    const picture = await cardHandOff.read()
    await cardHandOff.drop()
    if (picture) await this.readCard(picture)
  }

  /**
   * Fills in the form from a picture of a business card, a data URL. The backend takes it without the part before the
   * comma.
   */
  async readCard(picture: string): Promise<void> {
    this.showSheet()
    const read = await this.#submission.run('识别中...', async () => {
      const reply = await AddCompanyStore.onCardRecognition(picture.replace(/^data:[^,]*,/, ''))
      return reply.ok && reply.value ? reply : refused('名片识别失败，请手动填写')
    })
    if (read?.value) this.#fill({ ...read.value, UserName: read.value.Name })
  }

  /** Fills in only empty fields: what the user has typed stays. A business card may lack any of these. */
  #fill({ CompanyName, UserName, Phone }: { CompanyName?: string; UserName?: string; Phone?: string }): void {
    const { companyName, userName } = this.field
    this.set({ companyName: companyName || CompanyName || '', userName: userName || UserName || '' })
    if (!this.proof.phone) this.proof.setPhone(Phone ?? '')
  }

  set(field: Partial<Registered['field']>): void {
    Object.assign(this.field, field)
  }

  toggleAgreed(): void {
    this.hasAgreed = !this.hasAgreed
  }

  get isPasswordAccepted(): boolean {
    return isPassword(this.field.pwd) && this.field.pwd.length <= 18
  }

  async register(): Promise<void> {
    if (this.registeredPhone) return this.showSuccess(true)
    if (!this.hasAgreed) return showToast({ title: '请阅读以及同意我们的服务协议和隐私政策' })
    if (!this.form.validateFields()) return
    const { phone } = this.proof
    // The page is held: a company is made in several steps, and users who left between them would get one without
    // flights or hotels.
    const release = holdPage()
    const made = await this.#submission.run('加载中', () => this.#send(phone)).finally(release)
    if (!made) return
    runInAction(() => {
      this.registeredPhone = phone
      this.missing = made.message
    })
    this.showSuccess(true)
  }

  async #send(phone: string): Promise<Reply<unknown>> {
    const { verification } = this.proof
    const checked = await AddCompanyStore.onUserLoginBySecurityCode(phone, verification.vercode)
    if (!checked.ok) return checked.failure === 'unreachable' ? checked : refused('验证码不正确！')
    if (verification.sentTo !== phone) return refused(`验证码手机号${verification.sentTo}与该手机号${phone}不一样！`)
    const { companyName, userName } = this.field
    return AddCompanyStore.onFastRegitCompany({
      ...this.field,
      companyName: companyName.trim(),
      userName: userName.trim(),
      phone,
    })
  }

  showSuccess(isShown: boolean): void {
    this.isSuccessShown = isShown
  }

  showSheet(sheet?: Registered['sheet']): void {
    this.sheet = sheet
  }

  goToLogin(): void {
    redirectTo({ url: pageUrl(loginPage, { loginName: this.registeredPhone || undefined }) })
  }

  openAbout(): void {
    redirectTo({ url: pageUrl('/packageAboutQel/pages/aboutQel/index', { sharaCode: this.field.sharaCode }) })
  }
}

/** Links made by others carry "undefined" or "null" for what they do not have. */
const isGiven = (text: string | undefined): text is string => !stringHelper.isNullOrEmpty(text)
