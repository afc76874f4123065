import { makeAutoObservable, observableRef } from 'mobx'
import type { FilterChoice } from '~/components/kit/filters/FilterSelection'
import { ProductType, readProductType } from '~/services/codes/productTypes'
import { AskedRows } from '~/services/core/async/AskedRows'
import { PagedList } from '~/services/core/async/PagedList'
import type { CatalogProductQuery, ProductListItem } from '~/services/methods/travel'
import { product_fetch } from '~/services/tours/products'
import { Reminders } from '~/services/tours/Reminders'
import { readSales, type SaleRow } from '~/services/tours/sales'

export type FilterKey = 'categories' | 'labels' | 'destination'

const pageSize = 10
/** Links from outside may carry a missing value as the text "undefined" or "null". */
const given = (text: string | undefined) => (['', 'undefined', 'null'].includes(text ?? '') ? undefined : text)

/** The products that an address or the filter asks for, page by page; or the sales of one kind. */
export class TravelProductList {
  readonly productType
  readonly products
  readonly sales = new AskedRows<SaleRow>()
  readonly reminders = new Reminders()
  /** The choice that was last confirmed in the filter. */
  selectedItems: FilterChoice<FilterKey> = {}
  #filter: CatalogProductQuery

  constructor({ productType, key, categoryId, cityCode }: Record<string, string>, use = { product_fetch }) {
    this.productType = readProductType(productType)
    const category = given(categoryId)
    this.#filter = {
      Condition: given(key),
      ProductCategoryID: category ? [category] : undefined,
      DistrictName: given(cityCode),
    }
    this.products = new PagedList<ProductListItem>({
      keyOf: ({ ID }) => ID,
      read: async (pageCount) => {
        const reply = await use.product_fetch({ ...this.#filter, pageSize, pageCount })
        return { ...reply, isLast: reply.ok && reply.value.length < pageSize }
      },
    })
    makeAutoObservable(this, { selectedItems: observableRef }, { autoBind: true })
  }

  get isGeneral(): boolean {
    return this.productType === ProductType.General
  }

  get isFiltered(): boolean {
    return Object.values(this.selectedItems).some((values) => values.length > 0)
  }

  load(): Promise<void> {
    return this.isGeneral ? this.products.reload() : this.fetchSales()
  }

  async fetchSales(): Promise<void> {
    const { productType } = this
    if (productType !== ProductType.General) await this.sales.ask(() => readSales(productType, pageSize))
  }

  /** The filter takes the place of the address's category and city; its keyword stays. */
  menuSearch(selection: FilterChoice<FilterKey>): Promise<void> {
    this.selectedItems = selection
    const { categories = [], labels = [], destination = [] } = selection
    this.#filter = {
      Condition: this.#filter.Condition,
      ProductCategoryID: categories.map(Number),
      lableIDs: labels.map(Number),
      DistrictName: destination[0] ?? '',
    }
    return this.products.restart()
  }
}
