import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { settings } from '~/platform/settings'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { TicketType } from '~/services/codes/flightTrips'
import { ProductInfo } from '~/services/company/company'
import { aside } from '~/services/core/async/aside'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { ConfiguredInsurance } from '~/services/methods/company'
import { flightLine, type InsuranceChoice, type InsuranceProduct, tripLine } from './insuranceLines'

/** The choice of no insurance. */
interface NoCoverage {
  ProductName: '无保障'
  checked: boolean
  clearSelected: true
  ProductPrice?: undefined
  productBenefits?: undefined
  productFeatures?: undefined
}

export type InsuranceOffer = InsuranceProduct | NoCoverage

interface InsuredTrip {
  selectedFlights?: readonly FlightSelection[]
  param: Pick<FlightSearchCondition, 'ticketType' | 'departureDates' | 'arrivals'>
  /** What was offered before, as it was ticked. */
  offered?: readonly InsuranceProduct[]
}

/** Null: the user has not been asked yet. An empty list: they want none. */
type EarlierChoice = readonly InsuranceChoice[] | null | undefined

const catalogueCategories = '4,5,768,803,837,840,839,810,844,834,867,872,854,724'

interface Plan {
  ProductCode: string
  PlanCode: string
}

const isSamePlan = (one: Plan) => (other: Plan) =>
  one.ProductCode === other.ProductCode && one.PlanCode === other.PlanCode

const isIn = (choice: EarlierChoice, product: Plan) =>
  choice?.some(({ ProductCode, InsurancePlanCode }) =>
    isSamePlan(product)({ ProductCode, PlanCode: InsurancePlanCode }),
  ) ?? false

/** The insurances that go with the flights of a booking, and which of them the user has ticked. */
export class Insurance {
  isLoading = false
  products: readonly InsuranceProduct[]
  readonly #trip: InsuredTrip
  /** The insurers' names by their codes. Nobody waits for them: they may come after the products. */
  readonly #names = new Map<string, string>()
  readonly #use

  constructor(
    trip: InsuredTrip,
    use: Pick<
      typeof ProductInfo,
      'getProductConfigure' | 'getGoodOwners' | 'getRateByProductAndPlan' | 'productsMultiSearch'
    > = ProductInfo,
  ) {
    this.#trip = trip
    this.products = trip.offered ?? []
    this.#use = use
    makeAutoObservable(this, { products: observableRef }, { autoBind: true })
  }

  get #flights(): readonly FlightSelection[] {
    return this.#trip.selectedFlights ?? []
  }

  get #isAbroad(): boolean {
    return this.#trip.param.ticketType === TicketType.International
  }

  /** The offers; within the country "无保障" stands among them. */
  get multInsurances(): readonly InsuranceOffer[] {
    if (this.#isAbroad || this.products.length === 0) return this.products
    const isDeclined = !this.products.some(({ checked }) => checked)
    return [{ ProductName: '无保障', checked: isDeclined, clearSelected: true }, ...this.products]
  }

  /** A tap on an offer. `alone`: only one can be chosen, and a tap on "无保障" chooses none. */
  tick(offer: InsuranceOffer, alone = false) {
    this.products = this.products.map((product) => ({
      ...product,
      checked: product === offer ? !product.checked : product.checked && !alone,
    }))
  }

  /** What can be insured on this trip. */
  load(choice: EarlierChoice): Promise<void> {
    return this.#isAbroad ? this.getProducts(choice) : this.getDomesticInsure(8, choice)
  }

  /**
   * What the company offers with its domestic flights. The company's own preset counts until the user has chosen once.
   * The product type makes no difference so far.
   */
  async getDomesticInsure(_productType: number, choice: EarlierChoice): Promise<void> {
    this.isLoading = true
    void aside(this.#use.getGoodOwners({ GoodTypeCode: 'I', PageIndex: 1, PageSize: 100 })).then((found) => {
      for (const { GoodOwnerCode, OwnerNameCn } of found?.GoodOwners ?? []) this.#names.set(GoodOwnerCode, OwnerNameCn)
    })
    const configuration = await this.#use.getProductConfigure({
      CompanyCode: AccountInfo.getUserInfo()?.CorpCode ?? '',
    })
    const agency = this.#flights[0]?.AgencyCode
    const [first] = (configuration.ok && configuration.value.ProductConfigures) || []
    const configured = (first?.ProductExtraContent?.DomesticInsures ?? [])
      // An insurance without a price is left out: it would be ordered as if it were free.
      .filter(({ GDSCode, IfGive, ProductPrice }) => GDSCode === agency && (IfGive || (ProductPrice ?? null) !== null))
      .map((product) => {
        const earlier = choice?.filter(({ GDSCode }) => GDSCode === agency)
        return { ...product, checked: isIn(earlier, product) || (!choice && product.IfProductChecked) }
      })
    const products = await this.#priced(configured)
    runInAction(() => {
      this.isLoading = false
      if (configuration.ok) this.products = products
    })
  }

  /** Add-ons for a trip abroad, the cheapest first. */
  async getProducts(choice: EarlierChoice): Promise<void> {
    const { param } = this.#trip
    const legs = this.#flights.map(({ Segment }) => Segment.ClassAvail.map(({ Flight }) => Flight))
    this.isLoading = true
    const reply = await this.#use.productsMultiSearch({
      OfficeID: settings.insuranceOfficeId,
      TravelStartDate: param.departureDates[0] ?? '',
      TravelEndDate: param.departureDates.at(-1) ?? '',
      DestinationIataCode: param.arrivals[0]?.cityCode ?? '',
      ProductCategoryID: catalogueCategories,
      TrafficAir: {
        Departures: legs.map((flights) => flights[0]?.DepartureInfo.cityCode ?? ''),
        Arrivals: legs.map((flights) => flights.at(-1)?.ArrivalInfo.cityCode ?? ''),
        DepartureDates: legs.map((flights) => flights[0]?.DepartureDate ?? ''),
      },
    })
    runInAction(() => {
      this.isLoading = false
      if (!reply.ok) return
      const rates = reply.value.Insurances ?? []
      this.products = rates
        .filter(({ InsuredType, Premium }) => InsuredType === 'IND' && (Premium ?? null) !== null)
        .map(({ InsuredType, ...adult }) => {
          const child = rates.find((rate) => rate.InsuredType === 'CHD' && isSamePlan(adult)(rate))
          return {
            ...adult,
            checked: isIn(choice, adult),
            ChildPremium: child?.Premium || adult.Premium,
            VendorUnitChildPrice: child?.Cost || adult.Cost,
          }
        })
        .sort((one, other) => one.Premium - other.Premium)
    })
  }

  /** The lines that the booking keeps and orders; an empty list says that no insurance is wanted. */
  getInsuranceResult(): InsuranceChoice[] {
    const ticked = this.products
      .filter(({ checked }) => checked)
      .map((product) => ({ ...product, ProviderName: this.#names.get(product.Provider) ?? product.ProviderName }))
    const flights = this.#flights.map((flight, FlightIndex) => ({ ...flight, FlightIndex }))
    if (!this.#isAbroad) return flights.flatMap((flight) => ticked.map((product) => flightLine(product, flight)))
    return ticked.map((product) => tripLine(product, flights, this.#trip.param.departureDates))
  }

  /**
   * Adds to the company's products what the insurers ask for them and what they cover. A plan without a rate for adults
   * is not sold.
   */
  async #priced(configured: (ConfiguredInsurance & { checked: boolean })[]): Promise<InsuranceProduct[]> {
    if (configured.length === 0) return []
    const { departureDates } = this.#trip.param
    const reply = await this.#use.getRateByProductAndPlan({
      StartDate: departureDates[0] ?? '',
      EndDate: departureDates.at(-1) ?? '',
      Plans: configured.map(({ ProductCode, PlanCode }) => ({ ProductCode, PlanCode })),
    })
    if (!reply.ok) {
      // Without the insurer's rates the company's own price still holds.
      const unknown = { ProviderName: '', ProductDescribe: '', Premium: 0, ChildPremium: 0 }
      return configured.map((product) => ({ ...unknown, ...product }))
    }
    const { ProductPlans, ProductBenefits, ProductFeatures } = reply.value
    return configured.flatMap((product) => {
      const rates = (ProductPlans ?? []).filter(isSamePlan(product))
      const adult = rates.find(({ InsuredType }) => InsuredType === 'IND')
      if (!adult) return []
      const { InsuredType, ...rate } = adult
      return {
        ...product,
        ...rate,
        // The company's code, not the rate's: the confirmation finds the chosen product by it.
        GDSCode: product.GDSCode,
        ChildPremium: rates.find(({ InsuredType }) => InsuredType === 'CHD')?.Premium ?? 0,
        productBenefits: ProductBenefits?.filter(isSamePlan(product)),
        productFeatures: ProductFeatures?.filter(({ ProductCode }) => ProductCode === product.ProductCode),
      }
    })
  }
}
