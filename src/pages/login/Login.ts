import { makeAutoObservable, runInAction, when } from 'mobx'
import { afterDrawing } from '~/platform/afterDrawing'
import type { PageUrl } from '~/platform/navigation'
import { currentPage, dropFromAddress, linkQuery } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { QlpTrack, setGlobalData } from '~/services/core/logs/QlpTrack'
import { openSignedIn, pageAfterLogin } from '~/services/core/navigation/pageAfterLogin'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { sessionState } from '~/services/core/session/sessionState'
import { loginName } from '~/services/core/values/checks'
import { Arrival, loadLogins, type Way } from './Arrival'
import { CodeForm } from './CodeForm'
import { dingTalkCode } from './dingTalk'

export const tabs = [{ title: '一键登录' }, { title: '快速登录' }, { title: '账号登录' }]
const ACCOUNT_TAB = 2

/** The entry of the app: three ways to sign in by hand, and those that a link asks for. */
export class Login {
  readonly #link = linkQuery()
  readonly #route = currentPage().query
  readonly #personBefore = sessionState.person
  account = this.#route.loginName ?? ''
  password = ''
  tab = this.account ? ACCOUNT_TAB : 0
  /** The agreements are accepted anew at each opening. */
  hasAgreed = false
  /**
   * "partner" while the user of a partner platform is being signed in; "leaving" when the user is signed in already.
   */
  stage: 'form' | 'partner' | 'leaving' = this.#firstStage()
  #codeForm?: CodeForm
  #arrival?: Arrival

  constructor() {
    makeAutoObservable(this, { codeForm: false, arrival: false }, { autoBind: true })
  }

  /** The form for signing in by code, made when its tab is first shown. */
  get codeForm(): CodeForm {
    this.#codeForm ??= new CodeForm()
    return this.#codeForm
  }

  /** The way into the session, made once the form is drawn. */
  get arrival(): Arrival {
    this.#arrival ??= new Arrival(() => this.leave())
    return this.#arrival
  }

  #firstStage() {
    if (this.#partnerToken) return 'partner'
    // An account name in the link means somebody who has just registered, while an older account may still be signed
    // in.
    return this.#token || this.#route.corpId || this.account || !AccountInfo.getUserInfo(false) ? 'form' : 'leaving'
  }

  get #partnerToken(): string | undefined {
    return this.#link.otToken || this.#link.accessToken
  }

  get #token(): string | undefined {
    return this.#link.token || this.#route.token
  }

  /** Does what the link asks for. The signed-in user stays so until another one has been accepted. */
  async start(): Promise<void> {
    const [partnerToken, token, { corpId }] = [this.#partnerToken, this.#token, this.#route]
    if (partnerToken || token) dropFromAddress('token', 'otToken', 'accessToken')
    // Without a link the share code of the last one is forgotten.
    setGlobalData('ShareCode', this.#link.cid)
    QlpTrack('登录页')
    if (this.stage === 'leaving') this.#open(pageAfterLogin({}))
    else if (partnerToken) {
      if (await this.arrival.welcome(({ OtqueryAccessTokenLogin }) => OtqueryAccessTokenLogin(partnerToken))) return
      await when(() => !this.arrival.isChoosing)
      runInAction(() => {
        this.stage = 'form'
      })
    } else if (token) await this.arrival.welcome(({ queryAccessTokenLogin }) => queryAccessTokenLogin(token))
    else if (corpId) {
      const code = await dingTalkCode(corpId)
      if (code) await this.arrival.welcome(({ dingdingLogin }) => dingdingLogin(code, corpId))
    } else afterDrawing(() => void loadLogins().catch(() => undefined))
  }

  showTab(tab: number): void {
    this.tab = tab
  }

  setAccount(text: string): void {
    this.account = loginName(text)
  }

  setPassword(text: string): void {
    this.password = text
  }

  toggleAgreed(): void {
    this.hasAgreed = !this.hasAgreed
  }

  async aliCloundLogin(): Promise<void> {
    await this.#enter(({ oneKeyLogin }) => oneKeyLogin())
  }

  async fastType(): Promise<void> {
    const { name, code } = this.codeForm
    if (!code) return showToast({ title: '验证码输入不正确' })
    await this.#enter(({ codeLogin }) => codeLogin(name, code))
  }

  async loginEvent(): Promise<void> {
    const { account, password } = this
    if (!account || !password) return showToast({ title: '账号密码不能为空' })
    await this.#enter(({ toLoginEvent }) => toLoginEvent(account, password))
  }

  async #enter(login: Way): Promise<void> {
    if (this.hasAgreed) await this.arrival.welcome(login)
    else showToast({ title: '请阅读以及同意我们的服务协议和隐私政策' })
  }

  private leave(): void {
    const { orderID, bookID } = this.#route
    this.#open(pageAfterLogin({ redirect_uri: this.#link.redirect_uri, orderID, bookID }))
  }

  /** The link has been served: the next page starts without it. */
  #open(url: PageUrl): void {
    dropFromAddress(...Object.keys(this.#link))
    openSignedIn(url, this.#personBefore)
  }

  /** The page is closed. */
  stop(): void {
    this.#codeForm?.countdown.stop()
  }
}
