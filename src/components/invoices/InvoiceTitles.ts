import { showModal, showNotice } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { AskedRows } from '~/services/core/async/AskedRows'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { sendChange } from '~/services/core/async/sendChange'
import { mapReply, type Reply, withFallback } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { InvoiceInfo } from '~/services/invoices/invoices'
import type { InvoiceApplication, InvoiceHead } from '~/services/methods/afterSales'

/** A title as it is edited: a new one has no id. */
export type InvoiceTitleDraft = Omit<InvoiceHead, 'ID'> & { ID?: number }

/** Whether a title is kept with all this. */
const holds = (kept: InvoiceHead, fields: Partial<InvoiceHead>): boolean =>
  Object.entries(fields).every(([name, value]) => (kept[name as keyof InvoiceHead] ?? '') === (value ?? ''))

const { InvoiceHeadGet, InvoiceHeadAdd, InvoiceHeadDelete } = InvoiceInfo

/** The titles that users have saved for their invoices. */
export class InvoiceTitles {
  readonly titles = new AskedRows<InvoiceHead>()
  readonly #submission = new Submission()
  readonly #editing = new Submission((message) => this.#use.showNotice(message))
  readonly #adding = new SentOnce()
  /** What was typed into the new title that was sent last. */
  #added: Partial<InvoiceHead> = {}
  readonly #use

  constructor(use = { InvoiceHeadGet, InvoiceHeadAdd, InvoiceHeadDelete, showToast, showModal, showNotice }) {
    this.#use = use
  }

  get #user(): string {
    return AccountInfo.getUserInfo()?.Account ?? ''
  }

  load(): Promise<void> {
    return this.titles.ask(() => this.#read())
  }

  /** Answers the title as it is kept, or nothing when it was refused. */
  async save(draft: InvoiceTitleDraft): Promise<InvoiceHead | undefined> {
    const { ID } = draft
    const done = await this.#submission.run('保存中...', () => this.#post(draft))
    void this.load()
    if (!done) return undefined
    this.#use.showToast({ title: ID ? '发票抬头编辑成功' : '发票抬头新增成功', duration: 3000 })
    return { ...draft, ID: ID ?? done.value?.ID ?? 0 }
  }

  /** Saves the title that stands in an invoice form; with `ID` in the place of that one. */
  addHeadline(form: InvoiceApplication, ID?: number): Promise<boolean> {
    const { HeadlineTypeID, Headline, TaxpayerIDNr, RegistAddress, RegistTel, IssueBankName, InvoiceAccountNr } = form
    const texts = { Headline, TaxpayerIDNr, RegistAddress, RegistTel, IssueBankName, InvoiceAccountNr }
    return this.#edit('保存', () => this.#post({ ID, InvoiceTypeID: HeadlineTypeID, ...texts, IsDefault: false }))
  }

  async deleteInvoiceHeadD(ID: number): Promise<boolean> {
    if (!(await this.#use.showModal({ content: '是否删除当前发票抬头？' }))) return false
    const remove = () => this.#use.InvoiceHeadDelete({ UserCode: this.#user, ID })
    return this.#edit('删除', () =>
      sendChange(remove, async () => {
        const now = await this.#read()
        return now.ok && !now.value.some((title) => title.ID === ID)
      }),
    )
  }

  async #read(): Promise<Reply<InvoiceHead[]>> {
    return mapReply(await this.#use.InvoiceHeadGet({ UserCode: this.#user }), ({ Detail }) => Detail ?? [])
  }

  #post(draft: InvoiceTitleDraft): Promise<Reply<{ ID?: number } | undefined>> {
    const { ID, Headline, ...others } = draft
    const title = { UserCode: this.#user, HeadLine: Headline, ...others }
    if (ID)
      return sendChange(
        // A change sends the whole title: what is left out would be lost.
        () => this.#use.InvoiceHeadAdd({ ID, ...title }),
        async () => {
          const now = await this.#read()
          return now.ok && now.value.some((kept) => holds(kept, draft))
        },
      )
    // Which title is the default one, the backend may decide.
    const { IsDefault: _, ...typed } = others
    this.#added = { Headline, ...typed }
    return this.#adding.send(
      undefined,
      () => this.#use.InvoiceHeadAdd(title),
      async () => mapReply(await this.#read(), (titles) => titles.find((kept) => holds(kept, this.#added))),
    )
  }

  async #edit(verb: string, send: () => Promise<Reply<unknown>>): Promise<boolean> {
    const done = await this.#editing.run('加载中...', async () =>
      withFallback(await send(), `发票抬头${verb}失败，请确保网络正常后重试`),
    )
    // Also after a failure: nobody may know whether the title has arrived, and the user will look.
    void this.load()
    if (!done) return false
    await this.#use.showNotice(`发票抬头${verb}成功`)
    return true
  }
}
