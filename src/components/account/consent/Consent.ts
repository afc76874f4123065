import { makeAutoObservable } from 'mobx'
import { host } from '~/platform/host'
import { storage } from '~/platform/storage'
import type { Agreement } from './Agreements'

const AGREED = 'AgreePrivacy'

/** Whether the user has accepted the agreements on this phone; without that the app is closed. */
export class Consent {
  isAsked = !storage.get(AGREED)
  /** The text that the user reads before the answer. */
  opened?: Agreement
  readonly #host

  constructor(use: Pick<typeof host, 'setUserAgreePrivacy' | 'exitApp'> = host) {
    this.#host = use
    makeAutoObservable(this, {}, { autoBind: true })
  }

  accept(): void {
    // The question closes first: the user goes on, whatever becomes of the rest.
    this.isAsked = false
    storage.keep(AGREED, 'true')
    this.#host.setUserAgreePrivacy()
  }

  refuse(): void {
    this.#host.exitApp()
  }

  read(which?: Agreement): void {
    this.opened = which
  }
}
