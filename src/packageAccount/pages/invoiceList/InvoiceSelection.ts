import { makeAutoObservable, observableRef } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { PagedList } from '~/services/core/async/PagedList'
import { sum } from '~/services/core/values/money'
import { getQelSalesOrderByCondition, invoiceHandOff } from '~/services/invoices/invoices'
import type { ProductOrderSummary } from '~/services/methods/orders'
import type { ListedOrder } from '~/services/orders/salesOrders'

/** Which product orders go on one invoice: all of them are paid in the same way. */
export class InvoiceSelection {
  readonly salesOrders: PagedList<ListedOrder>
  /** The ticked product orders, in the order of the list. */
  ticked: ProductOrderSummary[] = []
  #hasHandedOver = false
  readonly #use

  constructor(SOShortNr?: string, use = { getQelSalesOrderByCondition, showNotice }) {
    this.#use = use
    this.salesOrders = new PagedList({
      read: (page) => use.getQelSalesOrderByCondition(SOShortNr, page),
      keyOf: (order) => order.SOShortNr,
      isShown: ({ ProductSalesOrders }) => ProductSalesOrders.length > 0,
    })
    makeAutoObservable(this, { salesOrders: false, ticked: observableRef }, { autoBind: true })
  }

  get amount(): number {
    return sum(this.ticked.map(({ TotalAmount }) => TotalAmount))
  }

  isDisabled({ PaymentMethodID }: ProductOrderSummary): boolean {
    return this.ticked.some((row) => row.PaymentMethodID !== PaymentMethodID)
  }

  /** Whether everything is ticked that can be, of one row or of all rows of a card. */
  isChecked(rows: ProductOrderSummary[]): boolean {
    const enabled = rows.filter((row) => !this.isDisabled(row))
    return enabled.length > 0 && enabled.every((row) => this.ticked.includes(row))
  }

  load(): Promise<void> {
    this.ticked = []
    this.salesOrders.revise(() => [])
    return this.salesOrders.reload()
  }

  /**
   * When the user comes back from the invoice form: ordered invoices take their orders off the list, otherwise the
   * ticks stay.
   */
  async comeBack(): Promise<void> {
    if (!this.#hasHandedOver || (await invoiceHandOff.read())) return
    this.#hasHandedOver = false
    await this.load()
  }

  /** Ticks or unticks one row, or all rows of a card. */
  toggle(rows: ProductOrderSummary[]): void {
    const first = rows.find((row) => !this.isDisabled(row))
    if (!first) {
      void this.#use.showNotice('不能同时勾选结算类型不同的订单')
      return
    }
    const meant = rows.filter(({ PaymentMethodID }) => PaymentMethodID === first.PaymentMethodID)
    const ticks = !this.isChecked(rows)
    this.ticked = this.salesOrders.rows
      .flatMap(({ ProductSalesOrders }) => ProductSalesOrders)
      .filter((row) => (meant.includes(row) ? ticks : this.ticked.includes(row)))
  }

  async toInvoice(): Promise<void> {
    if (this.ticked.length === 0) return void this.#use.showNotice('请选择订单进行开票')
    const InvoiceDocs = this.ticked.map(({ ID, PSOShortNr, TotalAmount }) => ({
      OrderID: ID,
      OrderNr: PSOShortNr,
      Amount: TotalAmount,
      DocAmount: TotalAmount,
    }))
    if (await invoiceHandOff.open('/packageAccount/pages/invoiceEdit/index', { InvoiceDocs }))
      this.#hasHandedOver = true
  }
}
