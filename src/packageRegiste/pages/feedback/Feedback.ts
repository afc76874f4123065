import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { AddCompanyStore } from '~/services/account/registration/AddCompanyStore'
import { faceUrl } from '~/services/company/faces'
import { loginPage } from '~/services/core/routes'

/** The adviser whom an interested company can ask. */
interface SalesAdviserCard {
  /** The picture of the code by which the adviser is found in WeChat. */
  wx_url: string
  logo_url: string
  userName: string
  phone: string
}

/** A questionnaire has been sent: its number, the adviser who takes care of it, and the way to a trial account. */
export class Feedback {
  readonly queCode = currentPage().query.queCode ?? ''
  readonly sharacode = currentPage().query.sharacode ?? ''
  /**
   * The adviser to whom the share code belongs. Without a code, or when its adviser cannot be read, the general one.
   */
  card?: SalesAdviserCard
  video_url = settings.introductionVideo
  isLoading = this.sharacode !== ''

  constructor() {
    makeAutoObservable(this, { queCode: false, sharacode: false, card: observableRef }, { autoBind: true })
    if (!this.sharacode) this.#showStandard()
  }

  #showStandard(): void {
    this.card = {
      wx_url: settings.adviserQrCode,
      logo_url: settings.adviserPicture,
      userName: settings.adviserName,
      phone: settings.adviserPhone,
    }
  }

  async start(): Promise<void> {
    if (!this.sharacode) return
    const reply = await AddCompanyStore.onGetAccountBySharaCode(this.sharacode)
    runInAction(() => {
      this.isLoading = false
      if (!reply.ok) return this.#showStandard()
      const adviser = reply.value
      if (!adviser) return
      this.card = {
        wx_url: adviser.WeChatQRCodeURL && `${settings.faceImageHost}${adviser.WeChatQRCodeURL}`,
        logo_url: adviser.UserLogo && faceUrl(adviser.UserLogo),
        userName: adviser.PersonName,
        phone: adviser.Phone,
      }
      this.video_url = adviser.Introductionurl || this.video_url
    })
  }

  register(): void {
    const query = { sharaCode: this.sharacode || settings.referrerShareCode, queCode: this.queCode }
    redirectTo({ url: pageUrl('/packageRegiste/pages/registered/index', query) })
  }

  goToLogin(): void {
    redirectTo({ url: loginPage })
  }
}
