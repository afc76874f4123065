import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { host } from '~/platform/host'
import { storage } from '~/platform/storage'
import { AccountServices } from '~/services/AccountServices'
import type { StaticText } from '~/services/methods/account'
import type { Reply } from '~/services/reply'

const AGREED = 'AgreePrivacy'

interface Use {
  host: Pick<typeof host, 'setUserAgreePrivacy' | 'exitApp'>
  askTexts: () => Promise<Reply<{ homeData: Agreements }>>
}

interface Agreements {
  policyTitle: string
  policy: StaticText[]
  agreement: StaticText[]
}

/** Whether the user has accepted the agreements on this phone; without that the app is closed. */
export class Consent {
  isAsked = !storage.get(AGREED)
  /** The text that the user reads before the answer. */
  opened?: 'agreement' | 'policy'
  texts?: Agreements
  failure = ''
  readonly #use

  constructor(use: Use = { host, askTexts: () => AccountServices.RequestStaticData('qel5') }) {
    this.#use = use
    makeAutoObservable(this, { texts: observableRef }, { autoBind: true })
  }

  accept(): void {
    // First of all: the user goes on, whatever becomes of the rest.
    this.isAsked = false
    storage.set(AGREED, 'true')
    this.#use.host.setUserAgreePrivacy()
  }

  refuse(): void {
    this.#use.host.exitApp()
  }

  read(which: 'agreement' | 'policy'): void {
    this.opened = which
    if (!this.texts) void this.load()
  }

  closeText(): void {
    this.opened = undefined
  }

  async load(): Promise<void> {
    this.failure = ''
    const reply = await this.#use.askTexts()
    runInAction(() => {
      if (reply.ok) this.texts = reply.value.homeData
      else this.failure = reply.message
    })
  }
}
