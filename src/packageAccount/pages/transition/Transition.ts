import { makeAutoObservable, runInAction } from 'mobx'
import { currentPage, dropFromAddress, linkQuery, reLaunch } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { LoginUtil } from '~/services/account/LoginUtil'
import { Submission } from '~/services/core/async/Submission'
import { openSignedIn, pageAfterLogin } from '~/services/core/navigation/pageAfterLogin'
import { loginPage } from '~/services/core/routes'
import { forgetAccount } from '~/services/core/session/accountData'
import { sessionState } from '~/services/core/session/sessionState'

const SIX_HOURS = 21_600

/** Signs in whom a link of another system or page names, and goes on to what the link is about. */
export class Transition {
  /** Why nobody is signed in. It stays on the page, since users who wait may look up too late for a toast. */
  failure = ''
  readonly #submission = new Submission((title) => this.#fail(title))

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async start(): Promise<void> {
    const { token, orderID, bookID } = currentPage().query
    const { redirect_uri } = linkQuery()
    dropFromAddress('token', 'redirect_uri')
    const { person } = sessionState
    // Whoever was signed in before is signed out first, whatever comes of the link: it is not meant for them.
    sessionState.end()
    await forgetAccount()
    if (!token) return this.goToLogin()
    const login = () => LoginUtil.loginByToken(token, { lifetime: SIX_HOURS })
    if (await this.#submission.run('登录中...', login)) {
      openSignedIn(pageAfterLogin({ redirect_uri, orderID, bookID }), person)
    }
  }

  #fail(title: string): void {
    showToast({ title })
    runInAction(() => {
      this.failure = title
    })
  }

  goToLogin(): void {
    reLaunch({ url: loginPage })
  }
}
