import { makeAutoObservable, runInAction } from 'mobx'
import { currentPage, dropFromAddress, linkQuery, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { AccountInfo } from '~/services/AccountInfo'
import { pageAfterLogin } from '~/services/pageAfterLogin'
import { QlpTrack, setGlobalData } from '~/services/QlpTrack'
import type { Reply } from '~/services/reply'
import { Arrival } from './Arrival'
import { CodeForm } from './CodeForm'
import { dingTalkCode } from './dingTalk'
import { codeLogin, dingTalkLogin, oneKeyLogin, partnerLogin, passwordLogin, tokenLogin, type Visitor } from './logins'

export const tabs = [{ title: '一键登录' }, { title: '快速登录' }, { title: '账号登录' }]
const ACCOUNT_TAB = 2

/** The entry of the app: three ways in for the user, and those that a link asks for. */
export class Login {
  readonly #link = linkQuery()
  readonly #route = currentPage().query
  account = this.#route.loginName ?? ''
  password = ''
  tab = this.account ? ACCOUNT_TAB : 0
  /** The agreements are accepted anew at each opening. */
  hasAgreed = false
  /** "partner" while a partner platform's user is signed in; "leaving" for whoever is signed in already. */
  stage: 'form' | 'partner' | 'leaving' = this.#firstStage()
  readonly codeForm = new CodeForm()
  readonly arrival = new Arrival(() => this.leave())

  constructor() {
    makeAutoObservable(this, { codeForm: false, arrival: false }, { autoBind: true })
  }

  #firstStage() {
    if (this.#partnerToken) return 'partner'
    // A name comes from whoever has just registered, perhaps beside an older account.
    return this.#token || this.#route.corpId || this.account || !AccountInfo.getUserInfo(false) ? 'form' : 'leaving'
  }

  get #partnerToken(): string | undefined {
    return this.#link.otToken || this.#link.accessToken
  }

  get #token(): string | undefined {
    return this.#link.token || this.#route.token
  }

  /** Does what the link asks for. Whoever is signed in stays so until somebody else has been accepted. */
  async start(): Promise<void> {
    dropFromAddress('token', 'otToken', 'accessToken')
    if (this.#link.cid) setGlobalData('ShareCode', this.#link.cid)
    QlpTrack('登录页')
    const [partnerToken, token, { corpId }] = [this.#partnerToken, this.#token, this.#route]
    if (this.stage === 'leaving') this.#open(pageAfterLogin({}))
    else if (partnerToken) {
      if (await this.arrival.welcome(() => partnerLogin(partnerToken))) return
      runInAction(() => {
        this.stage = 'form'
      })
    } else if (token) await this.arrival.welcome(() => tokenLogin(token))
    else if (corpId) {
      const code = await dingTalkCode(corpId)
      if (code) await this.arrival.welcome(() => dingTalkLogin(code, corpId))
    }
  }

  showTab(tab: number): void {
    this.tab = tab
  }

  setAccount(text: string): void {
    this.account = text.trim()
  }

  setPassword(text: string): void {
    this.password = text
  }

  toggleAgreed(): void {
    this.hasAgreed = !this.hasAgreed
  }

  async loginByPhone(): Promise<void> {
    await this.#enter(oneKeyLogin)
  }

  async loginByCode(): Promise<void> {
    const { name, code } = this.codeForm
    if (!code) return showToast({ title: '验证码输入不正确' })
    await this.#enter(() => codeLogin(name, code))
  }

  async loginByPassword(): Promise<void> {
    const { account, password } = this
    if (!account || !password) return showToast({ title: '账号密码不能为空' })
    await this.#enter(() => passwordLogin(account, password))
  }

  async #enter(login: () => Promise<Reply<Visitor>>): Promise<void> {
    if (this.hasAgreed) await this.arrival.welcome(login)
    else showToast({ title: '请阅读以及同意我们的服务协议和隐私政策' })
  }

  private leave(): void {
    const { orderID, bookID } = this.#route
    this.#open(pageAfterLogin({ redirect_uri: this.#link.redirect_uri, orderID, bookID }))
  }

  /** The link has been served: the next page starts without it. */
  #open(url: string): void {
    dropFromAddress(...Object.keys(this.#link))
    redirectTo({ url })
  }

  /** The page is closed. */
  stop(): void {
    this.codeForm.countdown.stop()
  }
}
