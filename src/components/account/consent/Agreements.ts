import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { AccountServices } from '~/services/account/account'
import type { RequestOf, ResultOf } from '~/services/methods'

export type Agreement = 'agreement' | 'policy'
export type AgreementSource = RequestOf<'services/staticData'>

/** Service agreement and privacy policy as the backend keeps them, one version for each kind of client. */
export class Agreements {
  texts?: ResultOf<'services/staticData'>['homeData']
  failure = ''
  readonly #source
  readonly #use

  constructor(source: AgreementSource, use = { askTexts: AccountServices.RequestStaticData }) {
    this.#source = source
    this.#use = use
    makeAutoObservable(this, { texts: observableRef }, { autoBind: true })
  }

  async load(): Promise<void> {
    this.failure = ''
    const reply = await this.#use.askTexts(this.#source)
    runInAction(() => {
      if (!reply.ok) this.failure = reply.message
      else if (reply.value.homeData?.policy && reply.value.homeData.agreement) this.texts = reply.value.homeData
      else this.failure = '协议内容获取失败，请稍后重试'
    })
  }
}
