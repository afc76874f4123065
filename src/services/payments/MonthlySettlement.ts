/*
 * Holds what is typed into a monthly payment request and sends it for one company. The setters
 * fill the two fields; `toApplyMonthlyInvoices` checks them, sends them through `submission` and
 * empties them only once that has succeeded.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Submission } from '~/services/core/async/Submission'
import { ServingClient } from '~/services/core/backend/ServingClient'

const apply = (companyCode: string, contact: string, phone: string) =>
  ServingClient.execute('QelApi.CRM.CompanyMonthyApprove', {
    CompanyCode: companyCode,
    MonthyApproveContactPerson: contact,
    MonthyApproveContactPhone: phone,
  })

/** A company's request to pay by the month, with a person to contact. */
export class MonthlySettlement {
  contacts = ''
  phone = ''
  readonly submission = new Submission()
  readonly #companyCode: string
  readonly #use

  constructor(companyCode: string, use = { apply, showToast }) {
    this.#companyCode = companyCode
    this.#use = use
    // `autoBind` lets the setters be handed over as bare callbacks without losing `this`.
    makeAutoObservable(this, { submission: false }, { autoBind: true })
  }

  setContacts(text: string): void {
    this.contacts = text
  }

  setPhone(text: string): void {
    this.phone = text
  }

  /** Answers whether the request has gone through; after a refusal everything typed is still there. */
  async toApplyMonthlyInvoices(): Promise<boolean> {
    // Trimmed copies are both checked and sent, so a contact of three blanks counts as missing and
    // no request is made. The fields themselves keep what was typed.
    const contact = this.contacts.trim()
    const phone = this.phone.trim()
    if (!contact || !phone) {
      const title = '月结申请对应公司名称、联系人、联系电话皆为必填数据，请确认数据填写且正确！'
      this.#use.showToast({ title, duration: 3000 })
      return false
    }
    const done = await this.submission.run('提交中...', () => this.#use.apply(this.#companyCode, contact, phone))
    // Leaving here, before the fields are cleared, is what keeps the input for another try.
    if (!done) return false
    this.#use.showToast({ title: '该公司月结申请提交成功', duration: 3000 })
    runInAction(() => {
      this.contacts = ''
      this.phone = ''
    })
    return true
  }
}
