import { makeAutoObservable, observableRef, runInAction, when } from 'mobx'
import { afterDrawing } from '~/platform/afterDrawing'
import { currentPosition } from '~/platform/host'
import { ProductCategory } from '~/services/codes/productCategory'
import { ProductType } from '~/services/codes/productTypes'
import { Asked } from '~/services/core/async/Asked'
import { AskedRows } from '~/services/core/async/AskedRows'
import { PATIENCE } from '~/services/core/async/aside'
import { within } from '~/services/core/async/within'
import type { CatalogCategory, ProductListItem } from '~/services/methods/travel'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { ALL_CATEGORIES, commonStore, type SurroundingDistrict } from '~/services/tours/commonStore'
import { product_fetch } from '~/services/tours/products'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import { Reminders } from '~/services/tours/Reminders'
import { readSales, type SaleRow } from '~/services/tours/sales'

export const CRUISES = QlpTravelApi.globalData.productCategoryEnums.YL

type Section = ProductType | 'cruises' | 'products' | 'district'
type Answer = { readonly state: Asked<unknown>['state']; readonly rows?: readonly unknown[] }

export const hasEnded = ({ state }: Answer): boolean => state === 'ready' || state === 'failed'
/** Only the products have something to say where there are none. */
const hasContent = (answer: Answer) => (answer.rows ? answer.rows.length > 0 : hasEnded(answer))

/** The front page of the catalogue. Its sections are asked for together. */
export class TravelIndexStore {
  readonly otherItems = [ProductType.Spike, ProductType.Group, ProductType.Advance].map((productType) => ({
    productType,
    datas: new AskedRows<SaleRow>(),
  }))
  readonly cruises = new AskedRows<ProductListItem>()
  readonly products = new Asked<ProductListItem[]>()
  readonly district = new AskedRows<SurroundingDistrict>()
  readonly reminders = new Reminders()
  citys: DestinationCity | undefined = undefined
  /**
   * The sections that are drawn, from above. Each waits for those over it, and one that takes too long comes last:
   * nothing moves under a thumb.
   */
  shown: readonly Section[] = []
  /** Whether further sections are on their way. */
  isComing = true
  #isBegun = false

  constructor() {
    makeAutoObservable(this, { otherItems: false, citys: observableRef, shown: observableRef }, { autoBind: true })
  }

  get cityName(): string {
    return this.citys?.cityName ?? this.district.rows[0]?.DistrictName ?? commonStore.defaultLocation.districtName
  }

  /** The kinds of product, with "all" as the last entry. */
  get categories(): CatalogCategory[] | undefined {
    const all = commonStore.categoryData.value
    return all && [...all.filter(({ ParentID }) => ParentID === ProductCategory.Tour), ALL_CATEGORIES]
  }

  async fetch(): Promise<void> {
    afterDrawing(this.#fetchLower)
    void this.#draw()
    await Promise.all([commonStore.categoryData.load(), this.fetchSales()])
  }

  /** Draws the sections one by one: the first is on the screen before the next is begun. */
  async #draw(): Promise<void> {
    if (this.#isBegun) return
    this.#isBegun = true
    const { otherItems, cruises, products, district } = this
    const sales = otherItems.map(({ productType, datas }): [Section, Answer] => [productType, datas])
    const sections: [Section, Answer][] = [
      ...sales,
      ['cruises', cruises],
      ['products', products],
      ['district', district],
    ]
    const latest = Date.now() + PATIENCE
    for (const [name, answer] of sections) {
      const coming = when(() => hasEnded(answer))
      await within(latest - Date.now(), coming)
      void when(() => hasContent(answer)).then(() => this.#show(name))
      if (hasContent(answer)) await new Promise<void>(afterDrawing)
    }
    await when(() => sections.every(([, answer]) => hasEnded(answer)))
    runInAction(() => {
      this.isComing = false
    })
  }

  #show(name: Section): void {
    runInAction(() => {
      this.shown = [...this.shown, name]
    })
  }

  /** Asks for the sections below the first screen. */
  readonly #fetchLower = (): void => {
    void this.cruises.ask(() => product_fetch({ ProductCategoryID: [String(CRUISES)], PageSize: 3 }))
    void this.#fetchProducts()
    // The places around come last: most of the requests are for them.
    if (this.district.rows.length === 0) void this.fetchDistrict()
  }

  async fetchSales(): Promise<void> {
    await Promise.all(this.otherItems.map(({ productType, datas }) => datas.ask(() => readSales(productType, 3))))
  }

  /** The places around the chosen city, else around the phone; around the default location when it does not say in time. */
  async fetchDistrict(): Promise<void> {
    const { citys } = this
    const here = citys?.cityCode ?? (await within(3000, currentPosition()))
    // If the user has chosen a city meanwhile, its places have been asked for already.
    if (citys === this.citys) await this.district.ask(() => commonStore.district(here))
  }

  async onBackCity(city: DestinationCity): Promise<void> {
    this.citys = city
    // Products and places of the city before must not stand under the new name.
    this.products.clear()
    this.district.clear()
    await Promise.all([this.#fetchProducts(), this.fetchDistrict()])
  }

  #fetchProducts() {
    return this.products.ask(() => product_fetch({ DistrictName: this.citys?.cityCode, PageSize: 5, pageCount: 1 }))
  }
}
