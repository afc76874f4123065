import { makeAutoObservable, observableRef } from 'mobx'
import { copyText } from '~/platform/clipboard'
import { showModal, showNotice } from '~/platform/dialog'
import { fullAddress, navigateBack } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { INVOICE_ISSUED } from '~/services/codes/invoices'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { answered, mapReply, NO_REASON, type Reply, refused } from '~/services/core/backend/reply'
import { getDocMgtReportByCondition, InvoiceInfo } from '~/services/invoices/invoices'
import type { InvoiceRecord } from '~/services/methods/afterSales'

const fileAddress = (path: string): string =>
  fullAddress(`${settings.invoiceImageHost.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`)

/** One invoice and the way to its files, which the user fetches in a browser. */
export class InvoiceDetailStore {
  /** The invoice; null when there is none of this number. */
  readonly detail = new Asked<InvoiceRecord | null>(() => this.#read())
  /** The files that are ticked while the chooser is open. */
  ticked: string[] = []
  showFloat = false
  readonly #submission = new Submission((reason) =>
    this.#use.showNotice(`下载失败，请稍后重试\n${reason === NO_REASON ? '' : reason}`),
  )
  readonly #number
  readonly #use

  constructor(DNr = '', use = { showModal, showNotice, showToast, copyText, navigateBack }) {
    this.#number = DNr
    this.#use = use
    makeAutoObservable(this, { detail: false, ticked: observableRef }, { autoBind: true })
  }

  /** The addresses of the invoice's files; none before it is issued. */
  get files(): string[] {
    const { DocStatusID, IMGPath } = this.detail.value ?? {}
    return DocStatusID === INVOICE_ISSUED && IMGPath ? IMGPath.split('&').filter(Boolean).map(fileAddress) : []
  }

  /** The kind of the files: "pic", or a file extension. */
  get suffix(): string {
    return this.detail.value?.ImagePathSuffix || 'pic'
  }

  get allChecked(): boolean {
    return this.ticked.length === this.files.length
  }

  async #read(): Promise<Reply<InvoiceRecord | null>> {
    // Without a number the backend would answer all invoices.
    const reply = this.#number ? await getDocMgtReportByCondition(this.#number) : answered([])
    if (reply.ok && reply.value.length === 0)
      void this.#use.showNotice('无法找到该发票详情').then(() => this.#use.navigateBack())
    return mapReply(reply, ([record]) => record ?? null)
  }

  /** Reads the invoice again when the user comes back, if it had no files yet. */
  comeBack(): void {
    if (this.detail.value && this.files.length === 0) void this.detail.load()
  }

  async download(): Promise<void> {
    if (this.files.length > 1) this.showFloat = true
    else await this.downloadFile(this.files)
  }

  closeChooser(): void {
    this.showFloat = false
  }

  toggle(file: string): void {
    this.ticked = this.files.filter((each) => this.ticked.includes(each) !== (each === file))
  }

  toggleAll(): void {
    this.ticked = this.allChecked ? [] : this.files
  }

  async downloadTicked(): Promise<void> {
    if (this.ticked.length === 0) return void this.#use.showNotice('请至少选择一张发票')
    this.closeChooser()
    await this.downloadFile(this.ticked)
  }

  private async downloadFile(urls: string[]): Promise<void> {
    const packed = await this.#submission.run(urls.length > 1 ? '正在打包文件中...' : '下载中...', async () => {
      const reply = await InvoiceInfo.getZipFile({ urls, DNr: this.#number })
      return reply.ok && !reply.value.FileName ? refused(NO_REASON) : reply
    })
    if (!packed) return
    const link = fullAddress(`${settings.backendUrl}invoice/download/${encodeURIComponent(packed.value.FileName)}`)
    const question = { title: '提示', content: '您需要复制链接，在浏览器打开并下载文件。', confirmText: '复制链接' }
    if (!(await this.#use.showModal(question))) return
    if (await this.#use.copyText(link)) this.#use.showToast({ title: '链接已复制' })
    else await this.#use.showNotice(`复制失败，请在浏览器打开：\n${link}`)
  }
}
