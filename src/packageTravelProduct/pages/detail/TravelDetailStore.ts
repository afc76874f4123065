import { makeAutoObservable, runInAction, when } from 'mobx'
import { afterDrawing } from '~/platform/afterDrawing'
import { showToast } from '~/platform/overlay'
import { ProductType, readProductType } from '~/services/codes/productTypes'
import { Asked } from '~/services/core/async/Asked'
import { PATIENCE } from '~/services/core/async/aside'
import { within } from '~/services/core/async/within'
import { answered, guarded, mapReply, refused } from '~/services/core/backend/reply'
import { type Day, laterDay, toDay } from '~/services/core/values/dates'
import type { Presale, ProductDetail, ProductListItem, TeamBuyParticipant } from '~/services/methods/travel'
import { type CalendarRecord, PriceCalendar } from '~/services/tours/PriceCalendar'
import { product_fetch } from '~/services/tours/products'
import { catalogOwner, readProduct, TourInfo } from '~/services/tours/tours'
import { flashTree, presaleTree, pricingTree, type SalesUnitEntry } from './salesTree'
import { TeamChoice } from './TeamChoice'
import { UnitChoice } from './UnitChoice'

/** One product in one way of sale. It keeps day, packages and group buy in step with each other. */
export class TravelDetailStore {
  readonly filter
  readonly detail = new Asked<ProductDetail>()
  /** The path of the product manager's picture. */
  readonly staff = new Asked<string | undefined>()
  readonly presale = new Asked<Presale>()
  readonly participants = new Asked<TeamBuyParticipant[]>()
  readonly recommended = new Asked<ProductListItem[]>()
  readonly calendar = new PriceCalendar()
  readonly choice = new UnitChoice()
  readonly team = new TeamChoice()
  /**
   * Whether all that gives the page its height has come, or has taken too long: what lies under the product's head is
   * drawn then, so that no tap meets another package.
   */
  isWhole = false
  /** How many chains of requests are under way. Day, packages and prices fit each other only when none is. */
  unsettled = 0
  /** The sale or product whose calendar is loaded, and below it the day whose packages are. */
  #calendarOf = ''
  #pricedFor: Day | undefined
  /** The packages of the day that will most likely be the first, asked for ahead. */
  #early: { date: Day; pricing: ReturnType<typeof TourInfo.saleUnits> } | undefined

  readonly #toast

  /** `productId` names the sale that has led here, `skpid` the unit of a flash sale. */
  constructor(
    { id = '', productId = '', skpid = '', unitCode = '', productType }: Record<string, string>,
    toast = (title: string) => showToast({ title }),
  ) {
    this.#toast = toast
    this.filter = { id, productId, skpid, unitCode, productType: readProductType(productType) }
    makeAutoObservable(this, { filter: false }, { autoBind: true })
  }

  get isPresale(): boolean {
    return this.filter.productType === ProductType.Advance
  }

  get isFlash(): boolean {
    return this.filter.productType === ProductType.Spike
  }

  get isGroup(): boolean {
    return this.filter.productType === ProductType.Group
  }

  /** Asks at once for everything that needs only the address. */
  async fetch(): Promise<void> {
    const { id, productId } = this.filter
    if (this.isPresale) void this.presaleByID()
    if (this.isFlash) void this.saleUnits()
    if (this.isGroup) {
      void this.team.teamBuy(productId)
      void this.#teamByQty()
    }
    const product = await this.detail.ask(() => readProduct({ ProductID: id }))
    if (!product) return
    afterDrawing(() => {
      void this.recommended.ask(() => product_fetch({ PageSize: 4, PageCount: 1 }))
      if (product.UserCode) void this.#getAccount(product.UserCode)
    })
    const days = this.isPresale ? undefined : this.loadDays()
    const { team, participants } = this
    const parts = [team.Buy, team.Data, participants]
    const coming = when(() => this.unsettled === 0 && parts.every(({ state }) => state !== 'loading'))
    await within(PATIENCE, coming)
    runInAction(() => {
      this.isWhole = true
    })
    await days
  }

  /** Loads the first calendar and the packages of its first day; after a failure, the calendar that is missing. */
  loadDays(): Promise<void> {
    return this.#settling(async () => {
      const { calendar } = this
      if (calendar.chosen) return this.handleUnit()
      const { id, productId, productType } = this.filter
      if (productType === ProductType.General) {
        // Most products are sold from their first possible day on: its packages are asked for together with the
        // calendar.
        const date = laterDay(toDay(), toDay(this.detail.value?.MinTravelStartDate ?? ''))
        this.#early = { date, pricing: this.#askPackages(date) }
      }
      await this.#loadCalendar(productType, productType === ProductType.General ? id : productId)
      // The sale of an old link may be over: the product is still sold on its ordinary days.
      if (calendar.asked.state === 'ready' && !calendar.chosen) await this.#loadCalendar(ProductType.General, id)
      await this.chooseDate()
    })
  }

  /** Loads the packages of the day that is now chosen in the calendar. */
  chooseDate(): Promise<void> {
    return this.#settling(async () => {
      const day = this.calendar.chosen
      if (!day || !(await this.saleUnits())) return
      if (this.isFlash) return
      const { choice, filter } = this
      if (choice.renew(day.PPSUCode, choice.current ? undefined : filter.unitCode))
        this.#toast('套餐已随日期变更，请确认')
      await this.handleUnit()
    })
  }

  /** Asks for the packages of the chosen day; answers whether they have come, and are still the wanted ones. */
  async saleUnits(): Promise<boolean> {
    const { skpid: SKPID } = this.filter
    const date = this.calendar.chosen?.date
    const early = this.#early?.date === date ? this.#early?.pricing : undefined
    this.#early = undefined
    this.#pricedFor = date
    const sales = await this.choice.sales.ask(async () =>
      this.isFlash
        ? mapReply(await TourInfo.skillUnit({ SKPID, Date: date ?? null }), (sale) =>
            flashTree(sale.SKPSalesUnits?.[0]),
          )
        : mapReply(await (early ?? this.#askPackages(date)), (pricing) => pricingTree(pricing.PPProductSales ?? [])),
    )
    if (this.isFlash) this.choice.preselect(sales?.[0]?.CommonUnits[0]?.Code)
    return sales !== undefined
  }

  /** Loads what belongs to the current unit: its group buy, and the calendar of the sale that it is in. */
  handleUnit(): Promise<void> {
    return this.#settling(async () => {
      if (this.isPresale) return
      const unit = this.choice.current
      const team = unit?.team?.isStarted ? unit.team : undefined
      void this.team.teamBuy(team?.id, unit?.Code)
      if (!unit) return
      if (team) await this.#loadCalendar(ProductType.Group, team.id)
      else if (unit.kill?.isStarted) await this.#loadCalendar(ProductType.Spike, unit.kill.id)
      else await this.#loadCalendar(ProductType.General, this.filter.id)
      // The new calendar may lack the chosen day: then the same units are priced for its first one.
      if (this.calendar.chosen?.date === this.#pricedFor) return
      if (this.calendar.isOwn) this.#toast('该套餐在所选日期不可预订，请确认日期')
      await this.saleUnits()
    })
  }

  presaleByID(): Promise<void> {
    return this.#settling(async () => {
      const { id, productId, unitCode } = this.filter
      await this.choice.sales.ask(async () => {
        const reply = await TourInfo.presaleByID({ ID: productId, PSPSUCode: unitCode })
        if (!reply.ok) return reply
        const presale = reply.value.Presale
        if (!presale) return refused('预售活动不存在')
        this.presale.set(presale)
        return answered(presaleTree(presale, id))
      })
      this.choice.renew(unitCode)
    })
  }

  /** Asks for the packages again: after a failure, or because their prices are out of date. */
  retryUnits(): Promise<void> {
    return this.isPresale ? this.presaleByID() : this.chooseDate()
  }

  /** A calendar of how many pieces of a presale's unit can be reserved on each day. */
  handlePresaleQty(unit: SalesUnitEntry): PriceCalendar {
    const stock = new PriceCalendar()
    void stock.load(this.#record(ProductType.Advance, unit.ID))
    return stock
  }

  async #settling(steps: () => Promise<void>): Promise<void> {
    runInAction(() => this.unsettled++)
    await steps().finally(() => runInAction(() => this.unsettled--))
  }

  #askPackages(TravelDate = '') {
    return guarded(() => TourInfo.saleUnits({ ...catalogOwner(), ProductID: this.filter.id, TravelDate }))
  }

  #teamByQty() {
    return this.participants.ask(async () =>
      mapReply(await TourInfo.teamByQty({ TBAID: this.filter.productId, PageSize: 3 }), ({ Items }) => Items ?? []),
    )
  }

  #record(RecordTypeID: ProductType, RecordID: string): CalendarRecord {
    return { RecordTypeID, RecordID, StartDate: this.detail.value?.MinTravelStartDate }
  }

  async #loadCalendar(type: ProductType, id: string): Promise<void> {
    const name = `${type} ${id}`
    if (name === this.#calendarOf && this.calendar.asked.state !== 'failed') return
    this.#calendarOf = name
    await this.calendar.load(this.#record(type, id))
  }

  #getAccount(UserCodes: string) {
    return this.staff.ask(async () =>
      mapReply(await TourInfo.getAccount({ UserCodes }), (found) => found?.AccountInfos?.[0]?.UserLogo),
    )
  }
}
