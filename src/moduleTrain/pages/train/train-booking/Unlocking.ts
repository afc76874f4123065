import { makeAutoObservable } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Countdown } from '~/services/core/async/Countdown'
import { Submission } from '~/services/core/async/Submission'
import { type Reply, refused } from '~/services/core/backend/reply'
import type { RailwayCallback } from '~/services/methods/railwayAccount'
import { CODE_PAUSE, judged, RailwaySms } from '~/services/trains/railwayAccount/railwayChecks'
import { TrainLoginStore } from '~/services/trains/railwayAccount/TrainLoginStore'
import { userStore } from '~/services/trains/userStore'

const NO_SUFFIX = '请输入证件号后4位'

type Question = (account: { userName: string; pwd: string }) => Promise<Reply<RailwayCallback>>

/** Frees the saved account, which the railway has locked, with a code that goes to its owner's phone. */
export class Unlocking {
  /** The last four characters of the owner's document. */
  idCard = ''
  code = ''
  readonly timer = new Countdown()
  readonly #login = new TrainLoginStore()
  readonly #submission = new Submission()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  change(fields: Partial<Pick<Unlocking, 'idCard' | 'code'>>): void {
    Object.assign(this, fields)
  }

  async #ask(question: Question): Promise<Reply<unknown>> {
    const saved = await userStore.getUserItems12306()
    if (!saved.ok) return saved
    if (!saved.value) return refused('请先登录12306账号')
    const { AccountNr, PWD } = saved.value
    this.#login.change({ accountNo: AccountNr, accountPwd: PWD })
    return judged(await question({ userName: AccountNr, pwd: PWD }), (code) => code === 1)
  }

  async handleGetCode(): Promise<void> {
    if (this.idCard.length !== 4) return showToast({ title: NO_SUFFIX })
    if (this.timer.isRunning) return
    this.timer.start(CODE_PAUSE - 1)
    const sent = await this.#ask((account) => RailwaySms.sendUnlockCode({ ...account, idNoSuffix: this.idCard }))
    if (!sent.ok) showToast({ title: sent.message })
  }

  async handleSubmit(onUnlocked: () => void): Promise<void> {
    if (this.idCard.length !== 4) return showToast({ title: NO_SUFFIX })
    if (!this.code) return showToast({ title: '请输入验证码' })
    const unlock: Question = (account) => RailwaySms.unlock({ ...account, mobileRandcode: this.code })
    if (!(await this.#submission.run('加载中...', () => this.#login.passes(() => this.#ask(unlock))))) return
    // The code is used up: the popup takes no more taps until it has closed.
    showToast({ title: '解封成功', mask: true })
    setTimeout(onUnlocked, 1500)
  }
}
