import { showNotice } from '~/platform/dialog'
import { navigateTo, pageUrl, type Query } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { maskMiddleFourChars, sensitiveInfoToHide } from '~/services/core/values/mask'
import { FACE_CHECK, LoginCode, TrainLoginStore } from '~/services/trains/railwayAccount/TrainLoginStore'
import { routeConfig } from '~/services/trains/routeConfig'
import { userStore } from '~/services/trains/userStore'

/** The saved railway account that a ticket is to be bought through, and whether the railway lets it in. */
export class AccountCheck {
  readonly account = new Asked(() => {
    // The login page runs in a document of its own: only the backend knows which account was saved there.
    userStore.user12306 = undefined
    return userStore.getUserItems12306()
  })
  readonly #submission = new Submission()
  readonly #onLocked

  constructor(onLocked: () => void) {
    this.#onLocked = onLocked
  }

  get trainUserNr(): string {
    return maskMiddleFourChars(this.account.value?.AccountNr ?? '')
  }

  /** Tries to sign in to the saved account. The form stays usable whatever the railway says. */
  async login12306(): Promise<void> {
    const saved = await this.account.load()
    if (!saved) return
    const store = new TrainLoginStore()
    store.change({ accountNo: saved.AccountNr, accountPwd: saved.PWD })
    const answer = (await this.#submission.run('12306账户登录中...', store.login))?.value
    switch (answer?.msgCode) {
      case LoginCode.FaceCheck:
        return showToast({ title: FACE_CHECK })
      case LoginCode.PhoneCheck:
        // The number is masked: the address must not show the digits that the user is asked for.
        return this.openLogin({ mobileNo: sensitiveInfoToHide(answer.mobileNo) })
      case LoginCode.Locked:
        return this.#onLocked()
      case LoginCode.Failed:
        if (await showNotice(answer.msgInfo || '12306登录失败', { title: '提示', confirmText: '去登录' }))
          this.openLogin()
    }
  }

  openLogin(query?: Query): void {
    navigateTo({ url: pageUrl(routeConfig.routes.TrainLogin(), query) })
  }
}
