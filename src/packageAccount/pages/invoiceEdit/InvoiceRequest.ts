/*
 * Holds the state of one invoice request and carries it from the checks to the reply. submit
 * checks the entries, holds the page and runs #send; that registers the invoice through SentOnce,
 * which also gets #find as the way to look the invoice up among the records. The dialogs and the
 * way back come in through use, so they can be replaced.
 */
import { makeAutoObservable } from 'mobx'
import { Form } from '~/components/kit/forms/Form'
import { showNotice } from '~/platform/dialog'
import { holdPage } from '~/platform/layers'
import { navigateBack } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { reportProblem } from '~/platform/problems'
import { TitleKind } from '~/services/codes/invoices'
import { NewRows } from '~/services/core/async/NewRows'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { Invoice } from '~/services/invoices/Invoice'
import { getDocMgtReportByCondition, invoiceHandOff, orderNumbersOf } from '~/services/invoices/invoices'
import type { InvoiceDoc, InvoiceHead } from '~/services/methods/afterSales'

/** Asks for one invoice over the product orders that the user has ticked. */
export class InvoiceRequest {
  readonly store = new Invoice()
  readonly form = new Form()
  isBookOpen = false
  /**
   * The arrow reads #use only when a message comes. Field initialisers run before the constructor
   * body, when #use is still undefined.
   */
  readonly #submission = new Submission((message) => this.#use.showNotice(message))
  readonly #invoices = new NewRows(getDocMgtReportByCondition, ({ DNr }) => DNr)
  readonly #once = new SentOnce()
  readonly #docs
  readonly #use

  constructor(docs: InvoiceDoc[], use = { showNotice, showToast, navigateBack }) {
    this.#docs = docs
    this.#use = use
    // autoBind lets the page pass chooseTitle and submit as bare callbacks.
    makeAutoObservable(this, { store: false, form: false }, { autoBind: true })
  }

  /** Reads which invoices there are before this one. */
  begin(): Promise<void> {
    return this.#invoices.begin()
  }

  setBookOpen(isOpen: boolean): void {
    this.isBookOpen = isOpen
  }

  /**
   * A special invoice refuses a personal title and returns early, which leaves the book open for
   * another choice.
   */
  chooseTitle(title: InvoiceHead): void {
    if (this.store.isSpecial && title.InvoiceTypeID === TitleKind.Personal) {
      void this.#use.showNotice('当前发票类型不支持该抬头')
      return
    }
    this.store.takeTitle(title)
    this.isBookOpen = false
  }

  /**
   * The checks run one after another and the first that fails ends the call, so the user sees one
   * message at a time.
   */
  async submit(): Promise<void> {
    const { store } = this
    if (store.isSpecial && !store.isReaded)
      return this.#use.showToast({ title: '请勾选我已阅读并同意《开具增值税专用发票确认书》', duration: 2000 })
    if (!this.form.validateFields()) return
    if (store.isPaper && !store.area) return void this.#use.showNotice('请选择收票人地区')
    // The page is held: the list under it would still show these orders as they were, and ticked.
    const release = holdPage()
    // The release sits in finally, so the page is let go after a failure too. Without success the
    // user stays here with the entries intact.
    const done = await this.#submission.run('加载中...', () => this.#send()).finally(release)
    if (!done) return
    await this.#use.showNotice('发票申请提交成功', { title: '温馨提示' })
    this.#use.navigateBack()
  }

  async #send(): Promise<Reply<unknown>> {
    const { invoice, area, delivery } = this.store
    const reply = await this.#once.send(
      [invoice, area, delivery],
      async () => {
        // Has to come before registering: read afterwards, the new invoice would count among the
        // earlier ones.
        await this.begin()
        return this.store.HBInvoiceRegister(this.#docs)
      },
      () => this.#find(),
    )
    // Dropping the record tells the list under this page that these orders are invoiced, or may be.
    if (reply.ok || this.#once.isInDoubt) await invoiceHandOff.drop().catch(reportProblem)
    return reply
  }

  /**
   * One shared order number is enough for a match: a request over A1 and A2 finds a record that
   * lists A2 and A9. Without a match the mapped value is undefined.
   */
  async #find(): Promise<Reply<unknown>> {
    return mapReply(await this.#invoices.read(), (records) =>
      records.find((record) => this.#docs.some(({ OrderNr }) => orderNumbersOf(record).includes(OrderNr))),
    )
  }
}
