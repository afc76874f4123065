import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { closeCamera, openCamera } from '~/platform/camera'
import { showNotice } from '~/platform/dialog'
import { currentPage, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { encodePicture, readAsDataUrl } from '~/platform/pictures'
import { cardHandOff } from '~/services/account/registration/cardHandOff'
import { QlpTrack } from '~/services/core/logs/QlpTrack'

const REGISTRATION = '/packageRegiste/pages/registered/index'
/** The longest side of a picture, in pixels: small print stays readable, and a photo is a few hundred kilobytes. */
const LONGEST = 1600

/** Takes a picture of a business card, from which the registration page fills in its form. */
export class RegisteredScaning {
  /**
   * What the camera sees; missing where the page cannot use the camera. The phone's own camera app then takes the
   * picture.
   */
  stream?: MediaStream
  #isClosed = false

  constructor() {
    makeAutoObservable(this, { stream: observableRef }, { autoBind: true })
  }

  async start(): Promise<void> {
    QlpTrack('扫描名片')
    if ((await this.#openCamera()) !== 'refused' || this.#isClosed) return
    await showNotice('如需正常使用此小程序功能，请您按确定并在设置页面授权用户信息', { title: '请求授权您的摄像头' })
    if ((await this.#openCamera()) === 'allowed') showToast({ title: '授权成功' })
  }

  async #openCamera(): Promise<'allowed' | 'refused' | undefined> {
    const stream = await openCamera()
    if (!stream || stream === 'refused') return stream
    if (this.#isClosed) closeCamera(stream)
    else
      runInAction(() => {
        this.stream = stream
      })
    return 'allowed'
  }

  stop(): void {
    this.#isClosed = true
    if (this.stream) closeCamera(this.stream)
  }

  /** Hands a chosen picture on, or what the camera shows now. */
  async use(source: Blob | HTMLVideoElement): Promise<void> {
    const picture = await encodePicture(source, { longest: LONGEST })
    if (!picture) return showToast({ title: '图片无法读取，请换一张' })
    await cardHandOff.open(
      REGISTRATION,
      await readAsDataUrl(picture),
      { sharaCode: currentPage().query.sharaCode },
      redirectTo,
    )
  }

  cancel(): void {
    redirectTo({ url: REGISTRATION })
  }
}
