import { showToast } from '~/platform/overlay'
import { AskedRows } from '~/services/core/async/AskedRows'
import { Submission } from '~/services/core/async/Submission'
import { mapReply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { InvoiceInfo } from '~/services/invoices/invoices'
import type { InvoiceHead } from '~/services/methods/afterSales'

/** A title as it is edited: a new one has no id. */
export type InvoiceTitleDraft = Omit<InvoiceHead, 'ID'> & { ID?: number }

const { InvoiceHeadGet, InvoiceHeadAdd } = InvoiceInfo

/** The titles that the user has saved for his invoices. */
export class InvoiceTitles {
  readonly titles = new AskedRows<InvoiceHead>()
  readonly #submission = new Submission()
  readonly #use

  constructor(use = { InvoiceHeadGet, InvoiceHeadAdd, showToast }) {
    this.#use = use
  }

  get #user(): string {
    return AccountInfo.getUserInfo()?.Account ?? ''
  }

  load(): Promise<void> {
    return this.titles.ask(async () =>
      mapReply(await this.#use.InvoiceHeadGet({ UserCode: this.#user }), ({ Detail }) => Detail ?? []),
    )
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
    return { ...draft, ID: ID ?? done.value.ID ?? 0 }
  }
}
