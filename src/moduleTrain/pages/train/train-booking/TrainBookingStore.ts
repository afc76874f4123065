import { CUSTOM_REASON, reasonText, TrainBooking } from '~/components/trains/booking/TrainBooking'
import { showToast } from '~/platform/overlay'
import { Asked } from '~/services/core/async/Asked'
import { PATIENCE } from '~/services/core/async/aside'
import { within } from '~/services/core/async/within'
import { answered } from '~/services/core/backend/reply'
import { isMobile } from '~/services/core/values/checks'
import { addDays, earlierDay, laterDay, toDay } from '~/services/core/values/dates'
import type { TrainInsurance } from '~/services/methods/company'
import {
  alternatesOf,
  deadlineOf,
  hasAlternates,
  isWaiting,
  offersAlternates,
  setTrainRowData,
  TOO_LATE,
  verdictOf,
} from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { offeredInsurance } from '~/services/trains/booking/trainPrices'
import { codeOf, isEmployee, isOver14YearsOld, travellerFault } from '~/services/trains/passengers/trainTravellers'
import { barredText } from '~/services/trains/results/trainPurchase'
import { routeConfig } from '~/services/trains/routeConfig'
import {
  openTrainPage,
  type ReasonEntry,
  type ReservationAlternateData,
  type TrainCostCenter,
  type TrainTraveller,
  trainHandOff,
} from '~/services/trains/trainBooking'
import { qlpws } from '~/services/trains/trains'
import type { TrainUserRecord } from '~/services/trains/userStore'

const standardName = '华泰“安翔无忧”公共交通工具人身意外伤害保险'

/** The insurance that is offered where the backend refuses to tell the company's own. */
const standardInsurance: TrainInsurance = {
  IfGive: false,
  IfProductChecked: false,
  InsuredType: '',
  PlanCode: 'A',
  PlanName: standardName,
  ProductCode: 'AXWYB',
  ProductName: standardName,
  ProviderProductCode: 'AXWYB',
  ProductPrice: 2.6,
}

/**
 * The reason that the form begins with: an application's purpose, as one of the company's reasons or as the user's own;
 * else the company's first.
 */
function firstReason(reasons: readonly ReasonEntry[], purpose: string | undefined): ReasonEntry | undefined {
  if (!purpose) return reasons[0]
  const known = reasons.find(({ ReasonContent }) => ReasonContent === purpose)
  return { ID: CUSTOM_REASON, ReasonContent: '自定义', ...known, Content: purpose }
}

/** The form begins with the first traveller's cost centre, whose approvers are then asked; without one with the user's. */
function firstCentre({ employees: [first] }: ChosenTrain, { costs, CompanyCode }: TrainUserRecord): TrainCostCenter {
  if (!first?.CostCenterID) return costs
  return { CostID: first.CostCenterID, CostName: first.CostCenterName, CompanyCode }
}

/** Other days that can be chosen lie around the booked one, and within the application. */
const alternateDays = ({ travel_time, start, end }: ChosenTrain) => {
  const [first, last] = [addDays(travel_time, -4), addDays(travel_time, 5)]
  return { minDate: start ? laterDay(first, toDay(start)) : first, maxDate: end ? earlierDay(last, toDay(end)) : last }
}

const withDefaults = (chosen: ChosenTrain, user: TrainUserRecord): ChosenTrain => ({
  ...chosen,
  ...(!chosen.contactPerson && {
    contactPerson: user.FullName,
    contactMobile: user.PhoneNumber,
    contactEmail: user.Email,
  }),
  business: firstReason(user.reasons, chosen.businessPurpose),
  policy: user.policys[0],
  cost: chosen.costs ?? firstCentre(chosen, user),
  ...alternateDays(chosen),
  bunkSelections: undefined,
  configures: undefined,
})

const outside = { productConfigureGet: qlpws.api.order.productConfigureGet, openTrainPage, showToast }

/** The form of a train booking, from what it begins with to the page that confirms it. */
export class TrainBookingStore {
  readonly booking: TrainBooking
  /** The form waits for the insurance, which would push it down; but not for long. */
  readonly opening = new Asked(async () => {
    const isInTime = await within(
      PATIENCE,
      this.fetch().then(() => true),
    )
    this.isInsuranceLate = !isInTime
    return answered(true)
  })
  /** The insurance was not there when the form was drawn. */
  isInsuranceLate = false
  readonly #use

  constructor(chosen: ChosenTrain, user: TrainUserRecord, use = outside) {
    this.booking = new TrainBooking(withDefaults(chosen, user), user)
    this.#use = use
  }

  async fetch(): Promise<void> {
    if (!this.booking.filter.isChange) await this.get_product_configure()
  }

  /** Asks for the company's insurance. */
  async get_product_configure(): Promise<void> {
    const reply = await this.#use.productConfigureGet({ CompanyCode: this.booking.user.CompanyCode })
    if (!reply.ok) return this.#offer(reply.failure === 'refused' ? standardInsurance : undefined)
    const offered = (reply.value.ProductConfigures ?? []).map(({ ProductConfigure }) => ProductConfigure?.Train)
    this.#offer(offered.find((each) => each?.ProductCode && Number.isFinite(Number(each.ProductPrice ?? Number.NaN))))
  }

  #offer(Train: TrainInsurance | undefined): void {
    this.booking.change({ configures: Train && [{ ProductConfigure: { Train } }] })
  }

  toggleInsurance(): void {
    const insurance = offeredInsurance(this.booking.filter)
    if (insurance) this.#offer({ ...insurance, IfProductChecked: !insurance.IfProductChecked })
  }

  changeAlternates(changes: Partial<ReservationAlternateData>): void {
    this.booking.change({ reservationAlternateData: { ...alternatesOf(this.booking.filter), ...changes } })
  }

  /** Adds the travellers who are new and refreshes those who are there. */
  compontPassenger(taken: readonly TrainTraveller[]): void {
    let travellers = this.booking.filter.employees
    const namesakes: string[] = []
    for (const traveller of taken) {
      const known = travellers.find((other) => codeOf(other) === codeOf(traveller))
      if (known) travellers = travellers.map((other) => (other === known ? { ...known, ...traveller } : other))
      // Two travellers of one name cannot share an order: the supplier assigns seats by name.
      else if (travellers.some(({ PersonName }) => PersonName === traveller.PersonName))
        namesakes.push(traveller.PersonName)
      else travellers = [...travellers, traveller]
    }
    this.#setTravellers(travellers)
    if (namesakes.length > 0)
      this.#use.showToast({ title: `已有同名乘客${namesakes.join('、')}，同名乘客请分开下单`, duration: 3000 })
  }

  handlePassengerDel(codes: readonly string[]): void {
    const { employees, isChange } = this.booking.filter
    if (!isChange) this.#setTravellers(employees.filter((traveller) => !codes.includes(codeOf(traveller))))
  }

  /** Seat wishes fit a number of travellers: when it changes, they are made anew. */
  #setTravellers(employees: TrainTraveller[]): void {
    const isSameNumber = employees.length === this.booking.filter.employees.length
    this.booking.change({ employees, ...(!isSameNumber && { bunkSelections: undefined }) })
    void trainHandOff.amend(this.booking.filter)
  }

  /** What is wrong in the form, and in which row. */
  #fault(): [message: string | undefined, label?: string] {
    const { employees, contactPerson, contactMobile, business, isPrivate, isChange } = this.booking.filter
    if (employees.length === 0) return ['请选择出行人']
    if (employees.some(({ Proofs }) => !Proofs?.length)) return ['请完善乘客证件信息']
    if (employees.some(isEmployee) && !contactPerson?.trim()) return ['请输入联系人姓名', '姓名']
    if (!isMobile(contactMobile ?? '')) return ['请输入正确的手机号码', '联系号码']
    if (!isPrivate && !isChange && !reasonText(business).trim()) return ['请选择出差原因', '出差原因']
    if (!isOver14YearsOld(employees)) return ['未满14周岁的儿童应当随同成人旅客旅行']
    const waitingFault = this.#waitingFault()
    if (waitingFault) return [waitingFault]
    // The travellers are checked here, where they can be corrected. A change takes them from the order as they are.
    return [isChange ? undefined : employees.map(travellerFault).find(Boolean)]
  }

  /** Why the order cannot wait for tickets; missing when it can, or need not wait. */
  #waitingFault(): string | undefined {
    const { filter } = this.booking
    if (!isWaiting(filter) && !hasAlternates(filter)) return undefined
    if (deadlineOf(filter) === undefined) return TOO_LATE
    if (!hasAlternates(filter)) return undefined
    if (setTrainRowData(filter).length === 0) return `所选备选车次没有${filter.items.type}，请选择备选座席`
    return barredText(verdictOf(filter).contentStatus)
  }

  async handleSubmit(refuse: (message: string, label?: string) => void): Promise<void> {
    const [fault, label] = this.#fault()
    if (fault) return refuse(fault, label)
    const { filter } = this.booking
    const { deadlineMinute } = alternatesOf(filter)
    this.changeAlternates({ deadlineMinute: deadlineOf(filter) ?? deadlineMinute })
    // Without other trains, seats or days to try, the order waits for the one train, as an ordinary one.
    if (offersAlternates(filter)) this.booking.change({ preData: hasAlternates(filter) })
    await this.#use.openTrainPage(routeConfig.routes.TrainComfirm(), this.booking.filter)
  }
}
