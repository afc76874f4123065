import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { AccountInfo } from '~/services/AccountInfo'
import { InvoiceInfo } from '~/services/afterSales'
import { Latest } from '~/services/latest'
import type { InvoiceHead } from '~/services/methods/afterSales'
import { Submission } from '~/services/Submission'

/** A title as it is edited: a new one has no id. */
export type InvoiceTitleDraft = Omit<InvoiceHead, 'ID'> & { ID?: number }

const { InvoiceHeadGet, InvoiceHeadAdd } = InvoiceInfo

/** The titles that the user has saved for his invoices. */
export class InvoiceTitles {
  titles: readonly InvoiceHead[] = []
  state: 'idle' | 'loading' | 'ready' | 'failed' = 'idle'
  /** Why the titles did not come. */
  message = ''
  readonly #submission = new Submission()
  readonly #question = new Latest()
  readonly #use

  constructor(use = { InvoiceHeadGet, InvoiceHeadAdd, showToast }) {
    this.#use = use
    makeAutoObservable(this, { titles: observableRef }, { autoBind: true })
  }

  get #user(): string {
    return AccountInfo.getUserInfo()?.Account ?? ''
  }

  async load(): Promise<void> {
    const isCurrent = this.#question.begin()
    this.state = 'loading'
    const reply = await this.#use.InvoiceHeadGet({ UserCode: this.#user })
    if (!isCurrent()) return
    runInAction(() => {
      this.state = reply.ok ? 'ready' : 'failed'
      if (reply.ok) this.titles = reply.value.Detail ?? []
      else this.message = reply.message
    })
  }

  /** Answers the title as it is kept, or nothing when it was refused. */
  async save(draft: InvoiceTitleDraft): Promise<InvoiceHead | undefined> {
    const { ID, Headline, ...others } = draft
    // A change sends the whole title: what is left out would be lost.
    const asked = { ...(ID && { ID }), UserCode: this.#user, HeadLine: Headline, ...others }
    const done = await this.#submission.run('保存中...', () => this.#use.InvoiceHeadAdd(asked))
    if (!done) return undefined
    this.#use.showToast({ title: ID ? '发票抬头编辑成功' : '发票抬头新增成功', duration: 3000 })
    void this.load()
    return { ...draft, ID: ID ?? done.value.ID }
  }
}
