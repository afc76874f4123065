import { makeAutoObservable, runInAction } from 'mobx'
import { navigateBack } from '~/platform/navigation'
import { showLoading, showToast } from '~/platform/overlay'
import { Countdown } from '~/services/core/async/Countdown'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import type { ResultOf } from '~/services/methods'
import { passengerStore } from '~/services/trains/passengers/passengerStore'
import {
  CHECK_FAILED,
  CODE_PAUSE,
  judged,
  RailwayRequestPoll,
  RailwaySms,
} from '~/services/trains/railwayAccount/railwayChecks'
import {
  FACE_CHECK,
  LoginCode,
  type RailwayAnswer,
  TrainLoginStore,
} from '~/services/trains/railwayAccount/TrainLoginStore'
import { userStore } from '~/services/trains/userStore'

/** `Code` of a submitted check: its outcome follows later, or it has passed at once. */
const Verified = { Later: 0, AtOnce: 100 }

const WAITING = '等待结果中...'

function reasonOf({ msgCode, isLogin, msgInfo }: RailwayAnswer): string {
  if (msgCode === LoginCode.FaceCheck) return FACE_CHECK
  return isLogin === 0 ? '登录超时,请重新登录' : msgInfo || '登录失败，请重试'
}

const outside = {
  ...RailwaySms,
  getCallBackTable: passengerStore.getCallBackTable,
  savedAccount: userStore.getUserItems12306,
  navigateBack,
  showToast,
}

/** Signs the user in to their railway account, through whatever check the railway asks for, and closes the page. */
export class Login {
  checked = false
  /** The mobile number that the railway wants checked; missing while it asks for no check. */
  numberToCheck: string | undefined = undefined
  /** The account is locked: the form asks for the code that lets it in. */
  showVerify = false
  readonly sms = { idCard: '', code: '' }
  readonly timer = new Countdown()
  readonly stores: TrainLoginStore
  readonly #poll = new RailwayRequestPoll()
  readonly #submission = new Submission((title) => this.#say(title))
  readonly #use

  constructor(stores = new TrainLoginStore(), use = outside) {
    this.stores = stores
    this.#use = use
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Another page has tried the saved account and was asked for the phone check. */
  async beginWithCheck(mobileNo: string): Promise<void> {
    const saved = (await this.#submission.run('加载中...', this.#use.savedAccount))?.value
    if (!saved) return
    runInAction(() => {
      this.stores.change({ accountNo: saved.AccountNr, accountPwd: saved.PWD })
      this.numberToCheck = mobileNo
    })
  }

  toggleAgreement(): void {
    this.checked = !this.checked
  }

  changeSms(fields: Partial<typeof this.sms>): void {
    Object.assign(this.sms, fields)
  }

  async handleLogin(): Promise<void> {
    const { accountNo, accountPwd } = this.stores.filter
    if (!accountNo.trim()) return this.#say('请输入账户')
    if (!accountPwd) return this.#say('请输入密码')
    if (!this.checked) return this.#say('请同意12306会员授权协议')
    const answer = (await this.#submission.run('登录中...', this.stores.login))?.value
    if (!answer) return
    if (answer.msgCode === LoginCode.In) return this.#finish('登录中...', () => this.#saved(answer))
    runInAction(() => {
      if (answer.msgCode === LoginCode.PhoneCheck && answer.mobileNo) this.numberToCheck = answer.mobileNo
      else if (answer.msgCode === LoginCode.Locked) this.showVerify = true
      else this.#say(reasonOf(answer))
    })
  }

  async handlerSubmitVerify(phone: string, captchaCode: string): Promise<void> {
    if (!/^\d{4}$/.test(phone)) return this.#say('请完善手机号码')
    const known = this.numberToCheck ?? ''
    this.stores.change({ mobileNo: known.slice(0, 3) + phone + known.slice(7, 11), captchaCode, loginModel: '2' })
    await this.#finish(WAITING, async () => {
      const checked = await this.stores.passes(async () =>
        this.#outcomeOf(await this.stores.verifyMobile(), this.#loadingSms),
      )
      return checked.ok ? this.stores.platformInfo() : checked
    })
  }

  async handleCode(): Promise<void> {
    const idNoSuffix = this.sms.idCard
    if (!idNoSuffix) return this.#say('请输入登陆账号绑定的证件号后4位')
    if (this.timer.isRunning) return
    this.timer.start(CODE_PAUSE - 1)
    const { accountNo, accountPwd } = this.stores.filter
    const reply = await this.#use.sendLoginCode({ accountNo, accountPwd, RequestType: 2, idNoSuffix })
    const sent = judged(reply, (code) => code === 0)
    if (!sent.ok) this.#say(sent.message)
  }

  async handlComfirm(): Promise<void> {
    const { code: captcha, idCard } = this.sms
    if (!captcha) return this.#say('请输入验证码')
    if (!idCard) return this.#say('请输入证件号码后4位')
    const { accountNo, accountPwd } = this.stores.filter
    await this.#finish(WAITING, async () => {
      const checked = await this.stores.passes(async () =>
        this.#outcomeOf(await this.#use.verifyLoginCode({ accountNo, accountPwd, captcha }), this.#loadingSmsLogin),
      )
      if (!checked.ok) return checked
      showLoading({ title: '核验成功,请稍后...' })
      await this.stores.platformInfo()
      const login = await this.stores.login()
      if (!login.ok) return login
      return login.value.msgCode === LoginCode.In ? this.#saved(login.value) : refused(reasonOf(login.value))
    })
  }

  closeSms(): void {
    this.timer.stop()
    this.showVerify = false
  }

  close(): void {
    this.timer.stop()
    this.#poll.stop()
  }

  readonly #loadingSms = async (id: string) =>
    judged(await this.#poll.wait(() => this.#use.getCallBackTable(id, 'SmsLog')), (code) => code === 1)

  readonly #loadingSmsLogin = async (RequestId: string) =>
    judged(await this.#poll.wait(() => this.#use.getOutcome({ RequestId, TablesName: 'SmsLog' })), (code) => code >= 0)

  async #outcomeOf(
    submitted: Reply<ResultOf<'QelApi.Train.TCVerifyMobile'>>,
    waitFor: (id: string) => Promise<Reply<unknown>>,
  ): Promise<Reply<unknown>> {
    // The answer's `Code` may stand in the envelope, where it reads as a refusal.
    if (!submitted.ok) return submitted.code === Verified.AtOnce ? answered(null) : submitted
    const { Code = Verified.Later, RequestId, msgInfo } = submitted.value
    if (Number(Code) === Verified.AtOnce) return submitted
    return Number(Code) === Verified.Later && RequestId ? waitFor(RequestId) : refused(msgInfo || CHECK_FAILED)
  }

  /** The account has to be saved: the booking would go on with the one that was saved before. */
  async #saved({ isSaved }: RailwayAnswer): Promise<Reply<unknown>> {
    return isSaved ? answered(null) : this.stores.platformInfo()
  }

  /** The page closes only after `send`: closing it would break off a call that is under way. */
  async #finish(title: string, send: () => Promise<Reply<unknown>>): Promise<void> {
    if (!(await this.#submission.run(title, send))) return
    const { accountNo: AccountNr, accountPwd: PWD } = this.stores.filter
    userStore.user12306 = { AccountNr, PWD }
    this.#use.navigateBack()
  }

  #say(title: string): void {
    this.#use.showToast({ title })
  }
}
