import { makeAutoObservable, observableRef } from 'mobx'
import { InvoiceKind, TitleKind } from '~/services/codes/invoices'
import { type Reply, withFallback } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { sum } from '~/services/core/values/money'
import type { InvoiceApplication, InvoiceDoc, InvoiceHead } from '~/services/methods/afterSales'
import type { Area } from '~/services/methods/company'
import { InvoiceInfo } from './invoices'

/** How a paper invoice can be sent; the recipient pays. */
export const deliveryMethod = [
  { name: '顺丰快递到付', price: 20 },
  { name: '普通快递到付(随机中通等)', price: 10 },
] as const

type Delivery = (typeof deliveryMethod)[number]

const noTitle = {
  Headline: '',
  TaxpayerIDNr: '',
  RegistAddress: '',
  RegistTel: '',
  IssueBankName: '',
  InvoiceAccountNr: '',
}

function freshApplication(): InvoiceApplication {
  const { CorpCode = '', Account = '', EmpCode = '' } = AccountInfo.getUserInfo() ?? {}
  return {
    OwnerTypeID: 1,
    DocTypeID: 2,
    CompanyCode: CorpCode,
    UserCode: Account,
    StaffCode: EmpCode,
    TotalAmount: 0,
    DocTotalAmount: 0,
    HeadlineTypeID: TitleKind.Personal,
    OwnerCompanyCode: '',
    DocNatureID: InvoiceKind.Electronic,
    ...noTitle,
    ContactPerson: '',
    ContactPhone: '',
    ContactEmail: '',
    ContactAddress: '',
    InvoiceDocs: [],
    IsApprove: 0,
  }
}

/** An application for an invoice while it is filled in. */
export class Invoice {
  invoice = freshApplication()
  /** Where a paper invoice goes, and how. */
  area: Area | undefined = undefined
  delivery: Delivery = deliveryMethod[0]
  /** Whether the user agrees to the statement that goes with a special invoice. */
  isReaded = false

  constructor(title?: InvoiceHead) {
    if (title) this.takeTitle(title)
    makeAutoObservable(
      this,
      { invoice: observableRef, area: observableRef, delivery: observableRef },
      { autoBind: true },
    )
  }

  get isPaper(): boolean {
    return this.invoice.DocNatureID === InvoiceKind.Paper
  }

  get isSpecial(): boolean {
    return this.invoice.DocNatureID === InvoiceKind.Special
  }

  get isCompany(): boolean {
    return this.invoice.HeadlineTypeID === TitleKind.Company
  }

  change(part: Partial<InvoiceApplication>): void {
    this.invoice = { ...this.invoice, ...part }
  }

  /** Sets the kind of the invoice, which empties the form. A special invoice is always a company's. */
  setKind(DocNatureID: InvoiceApplication['DocNatureID']): void {
    if (DocNatureID === this.invoice.DocNatureID) return
    const HeadlineTypeID = DocNatureID === InvoiceKind.Special ? TitleKind.Company : TitleKind.Personal
    this.change({ ...freshApplication(), DocNatureID, HeadlineTypeID })
  }

  setTitleKind(HeadlineTypeID: InvoiceApplication['HeadlineTypeID']): void {
    if (HeadlineTypeID === this.invoice.HeadlineTypeID) return
    this.change({ ...freshApplication(), DocNatureID: this.invoice.DocNatureID, HeadlineTypeID })
  }

  /** Fills in a saved title. Fields that it lacks must not be left over from the one before. */
  takeTitle(title: InvoiceHead): void {
    this.change({ ...noTitle, ...title, HeadlineTypeID: title.InvoiceTypeID })
  }

  setArea(area: Area): void {
    this.area = area
  }

  setDelivery(delivery: Delivery): void {
    this.delivery = delivery
  }

  toggleReaded(): void {
    this.isReaded = !this.isReaded
  }

  async HBInvoiceRegister(InvoiceDocs: InvoiceDoc[]): Promise<Reply<null>> {
    const { invoice, area, delivery } = this
    const amount = sum(InvoiceDocs.map(({ DocAmount }) => DocAmount))
    const reply = await InvoiceInfo.HBInvoiceRegister({
      ...invoice,
      InvoiceDocs,
      ContactAddress: [area?.ProvinceName, area?.CityName, area?.DistrictName, invoice.ContactAddress].join(''),
      TotalAmount: amount,
      DocTotalAmount: amount,
      ...(this.isPaper && { Remark: `${delivery.name} ￥${delivery.price}元` }),
    })
    return withFallback(reply, '发票申请提交失败，请确保网络正常后重试')
  }
}
