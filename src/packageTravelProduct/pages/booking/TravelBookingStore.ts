import { makeAutoObservable, observableRef, when } from 'mobx'
import type { PriceDetailLine } from '~/components/booking/BookToolbar'
import { AddressBook } from '~/components/places/addresses/AddressBook'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import type { BookingContact } from '~/services/booking/bookingForm'
import { ApproveStatus } from '~/services/codes/approvals'
import { ProductType } from '~/services/codes/productTypes'
import { Asked } from '~/services/core/async/Asked'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { hasRight } from '~/services/core/session/permissions'
import { multiply, subtract, sum } from '~/services/core/values/money'
import { stringHelper } from '~/services/core/values/stringHelper'
import { type BookedProduct, type CouponRecord, couponAmount } from '~/services/coupons/coupons'
import type { AccountRecord } from '~/services/methods/account'
import { getPaymentMethodByID, isSamePayment, type PaymentPair, PayWay } from '~/services/payments/paymentMethods'
import { type HeldPlace, heldPlaces } from '~/services/tours/booking/heldPlaces'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import { type BookingExpense, isByCourier, type TravelProductBookingItem } from '~/services/tours/travelProduct'
import { get_CustCompany } from './approvalRoles'
import { CouponGroup } from './CouponGroup'
import { getLedgers, type TourPayment } from './tourPayments'

const { WIFI, WFTX, JIEJI, SONGJI } = QlpTravelApi.globalData.productCategoryEnums
const devices: number[] = [WIFI, WFTX]
const transfers: number[] = [JIEJI, SONGJI]

const tourProduct = (item: TravelProductBookingItem, user: AccountRecord): BookedProduct => ({
  id: 'Tour',
  amount: sum(item.Expenses.map(({ SalesPrice }) => SalesPrice)),
  travelproduct: {
    traveldate: item.StartDate,
    productcode: item.Code,
    salemodeid: ProductType.General,
    subproductcategoryid: item.SubCategoryID,
    vendorcode: item.OriginalVendorCode,
  },
  receivecompany: user.MyInfo.Result.Information.SignedCompanyCode,
  sourcetypeid: 5,
  productcategoryid: item.CategoryID,
})

/** The form of a travel product: what is offered, what the user has entered, and what it comes to. */
export class TravelBookingStore {
  readonly item
  readonly user
  readonly product
  readonly coupons
  readonly ledgers
  readonly roles
  /** The addresses to deliver to, which the address rows load; only for goods that a courier brings. */
  readonly address
  expenses: readonly BookingExpense[]
  contact: BookingContact
  pickedPayment: PaymentPair | undefined = undefined
  /** What the order says of a place in a group; empty for pieces of a flash sale. Missing while nothing is taken. */
  held: HeldPlace['header'] | undefined

  constructor(item: TravelProductBookingItem, user: AccountRecord) {
    this.item = item
    this.user = user
    this.product = tourProduct(item, user)
    this.coupons = [new CouponGroup('cash', this.product), new CouponGroup('discount', this.product)]
    this.ledgers = new Asked(() => getLedgers(user.CorpCode))
    this.roles = new Asked(() => get_CustCompany(user))
    this.address = isByCourier(item) ? new AddressBook() : undefined
    const place = heldPlaces.find(item)
    this.expenses = place ? item.Expenses.map((each) => ({ ...each, Qty: place.Qty })) : item.Expenses
    this.held = place?.header
    this.contact = {
      ContactPerson: user.EmpName,
      ContactMobile: user.Phone || user.Tel,
      ContactEmail: user.Email,
      Remark: '',
    }
    makeAutoObservable(
      this,
      {
        item: false,
        user: false,
        product: false,
        coupons: false,
        ledgers: false,
        roles: false,
        address: false,
        expenses: observableRef,
        contact: observableRef,
        pickedPayment: observableRef,
        held: observableRef,
      },
      { autoBind: true },
    )
  }

  async fetch(): Promise<void> {
    const asked = [...this.coupons.map(({ offered }) => offered), this.ledgers, this.roles]
    await Promise.all(asked.map((each) => each.load()))
  }

  /** The quantity of each unit, with the limits of its stepper. */
  get quantities(): { label: string; value: number; min: number; max?: number }[] {
    const category = Number(this.item.SubCategoryID)
    const isDevice = devices.includes(category)
    const counted = isDevice ? '台数' : transfers.includes(category) ? '单数' : '份数'
    return this.expenses.map(({ Desc, Qty, LowestSalesQty, MaxQty }) => ({
      label: Desc?.trim() || counted,
      value: Qty,
      min: (isDevice && LowestSalesQty) || 1,
      max: MaxQty && MaxQty > 0 ? MaxQty : undefined,
    }))
  }

  /** Changes the quantity of a unit. Once stock or a place in a group has been taken for it, the quantity stays. */
  setQuantity(Qty: number, index: number): void {
    if (!this.held) this.expenses = this.expenses.map((each, place) => (place === index ? { ...each, Qty } : each))
  }

  /** Stores the stock or the place in a group that was taken. */
  hold(header: HeldPlace['header'], until = this.item.SaleEnd): void {
    this.held = header
    heldPlaces.keep(this.item, { Qty: this.expenses[0]?.Qty ?? 1, header, until })
  }

  changeContact(contact: BookingContact): void {
    this.contact = contact
  }

  /** The one traveller of a tour is its contact. */
  getPassengers() {
    const { ContactEmail: Email, ContactPerson: PassengerName, ContactMobile } = this.contact
    return [{ PassengerIndex: 0 as const, Email, PassengerName, ContactMobile }]
  }

  /** How the order is paid: as the user has chosen, else in the last way that is offered. */
  get paymentMethod(): TourPayment | undefined {
    const { pickedPayment, ledgers } = this
    const offered = ledgers.state === 'failed' ? [] : (ledgers.value ?? [])
    return offered.find((each) => pickedPayment && isSamePayment(each, pickedPayment)) ?? offered.at(-1)
  }

  choosePayment(payment: PaymentPair): void {
    this.pickedPayment = payment
  }

  get chosenCoupons(): CouponRecord[] {
    return this.coupons.flatMap(({ chosen }) => chosen)
  }

  /** The price of goods and courier, before coupons. */
  get getTotalPrice(): number {
    const goods = sum(this.expenses.map(({ SalesPrice, Qty }) => multiply(SalesPrice, Qty)))
    return sum([Math.max(goods, 0), this.item.ExpressCharge])
  }

  get getCouponPrice(): number {
    return couponAmount(this.chosenCoupons)
  }

  /** The amount on the page and on the order. */
  get payable(): number {
    return Math.max(subtract([this.getTotalPrice, this.getCouponPrice]), 0)
  }

  get priceLines(): PriceDetailLine[] {
    const line = (title: string, price: number, number = 1) => ({ title, price, number })
    return [
      ...this.expenses.map(({ Desc, SalesPrice, Qty }) => line(Desc?.trim() || this.item.Name, SalesPrice, Qty)),
      ...this.coupons
        .filter(({ chosen }) => chosen.length > 0)
        .map(({ kind, chosen }) => line(kind === 'cash' ? '现金券' : '优惠券', -couponAmount(chosen))),
      ...(this.address ? [line('快递费', this.item.ExpressCharge)] : []),
    ]
  }

  /** Why the form cannot be confirmed; missing when it can. */
  get formFault(): string | undefined {
    if (!this.contact.ContactPerson?.trim()) return '请输入联系人姓名'
    if (!this.contact.ContactMobile?.trim()) return '请输入联系人号码'
    // Numbers abroad and of landlines are written with marks between the digits.
    if (!stringHelper.checkIsMobile(this.contact.ContactMobile.replace(/[\s()+-]/g, '')))
      return '请输入正确的联系人号码'
    return this.address && !this.address.chosen ? '请填写配送地址' : undefined
  }

  /**
   * Why the order cannot be paid; missing when it can. Where the company keeps its balance secret, the order system
   * decides.
   */
  get paymentFault(): string | undefined {
    const { paymentMethod, ledgers } = this
    if (ledgers.state === 'failed') return '支付方式加载失败，请重试'
    if (!ledgers.value) return '支付方式加载中，请稍候'
    if (!paymentMethod) return '暂无可用的支付方式，请联系贵公司的差旅管理员'
    const { balance, refusal } = paymentMethod.limit ?? {}
    return typeof balance === 'number' && this.getTotalPrice > balance ? refusal : undefined
  }

  /** Whether no approval is needed: users pay for themselves, and their company demands none for that. */
  get isOwnAffair(): boolean {
    const { paymentMethod } = this
    return Boolean(paymentMethod && getPaymentMethodByID(paymentMethod) === PayWay.Now && !hasRight('PersonalPayment'))
  }

  /** Who has to approve; missing while the levels of approval are not known. */
  get approval(): BookingApproval | undefined {
    const Roles = this.isOwnAffair ? [] : this.roles.value
    if (!Roles) return undefined
    const CustomerApproveStatusID = Roles.length > 0 ? ApproveStatus.Needed : ApproveStatus.NotNeeded
    return { CustomerApproveStatusID, Approves: [], Roles }
  }

  /**
   * Waits for the levels of approval, and asks once more after a failure: without them an order would pass its
   * approvers by.
   */
  async awaitApproval(): Promise<Reply<BookingApproval>> {
    await when(() => this.approval !== undefined || this.roles.state !== 'loading')
    if (!this.approval) await this.roles.load()
    return this.approval ? answered(this.approval) : refused('审批流程获取失败，订单未提交，请检查网络后重试')
  }
}
