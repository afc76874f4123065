import { makeAutoObservable } from 'mobx'
import { sendChange } from '~/services/core/async/sendChange'
import { explained, mapReply, type Reply } from '~/services/core/backend/reply'
import type { ResultOf } from '~/services/methods/index'
import { qlpws } from '~/services/trains/trains'
import { userStore } from '~/services/trains/userStore'

/** `msgCode`: how the railway answers a login. */
export const LoginCode = { In: '100', PhoneCheck: '472', FaceCheck: '474', Locked: '475', Failed: '500' } as const

export const FACE_CHECK = '当前登录需先于12306app完成人脸识别'

export type RailwayAnswer = ResultOf<'QelApi.Train.TCLogin'> & { isSaved: boolean }

const RAILWAY_PLATFORM = 1

/** Signs in to the user's account with the railway. Its password leaves the memory only in these requests. */
export class TrainLoginStore {
  /** `loginModel` is "2" once a phone check was submitted. */
  readonly filter = { accountNo: '', accountPwd: '', loginModel: '0', captchaCode: '', mobileNo: '' }
  readonly #api

  constructor(api = qlpws.api) {
    this.#api = api
    makeAutoObservable(this, {}, { autoBind: true })
  }

  change(fields: Partial<typeof this.filter>): void {
    Object.assign(this.filter, fields)
  }

  /** Signs in, and saves an account that has got in. */
  async login(): Promise<Reply<RailwayAnswer>> {
    const { mobileNo, ...fields } = this.filter
    const reply = await this.#api.train.loginTc(fields)
    const msgCode = reply.ok ? String(reply.value.msgCode) : ''
    const isSaved = msgCode === LoginCode.In && (await this.platformInfo()).ok
    return mapReply(reply, (answer) => ({ ...answer, msgCode, isSaved }))
  }

  /** Saves the account with the user's record, which is where every other page finds it. */
  async platformInfo(): Promise<Reply<unknown>> {
    const { accountNo: AccountNr, accountPwd: PWD } = this.filter
    const PersonCode = userStore.userInfo?.StaffCode ?? ''
    const reply = await sendChange(
      () => this.#api.person.personPlatformInfo({ CooPlatformID: RAILWAY_PLATFORM, AccountNr, PWD, PersonCode }),
      async () => {
        userStore.user12306 = undefined
        const saved = await userStore.getUserItems12306()
        return saved.ok && saved.value?.AccountNr === AccountNr && saved.value.PWD === PWD
      },
    )
    return reply.ok || reply.failure !== 'refused' ? reply : explained(reply, '12306账号保存失败，请重新登录')
  }

  /**
   * Sends a check by text message. One without an answer may have passed, and its code is used up then: whether the
   * account gets in tells.
   */
  async passes(check: () => Promise<Reply<unknown>>): Promise<Reply<unknown>> {
    const reply = await check()
    if (reply.ok || reply.failure !== 'unreachable') return reply
    const login = await this.login()
    return login.ok && login.value.msgCode === LoginCode.In ? login : reply
  }

  verifyMobile() {
    const { accountNo, accountPwd, mobileNo, captchaCode: captcha } = this.filter
    return this.#api.train.verifyMobile({ accountNo, accountPwd, mobileNo, captcha })
  }
}
