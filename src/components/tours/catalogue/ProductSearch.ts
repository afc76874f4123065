/*
 * Runs the live product search and keeps a stored list of the products that were opened. Typed
 * words pass through onSearch into productList, while goDetail and delHistory read the stored list
 * afresh, work out a new one and hand it to setHistory, which replaces the entries in memory and
 * in storage together. The fetch and the navigation come in through the constructor, so a caller
 * can replace them.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { navigateTo } from '~/platform/navigation'
import { storage } from '~/platform/storage'
import { AskedRows } from '~/services/core/async/AskedRows'
import type { ProductListItem } from '~/services/methods/travel'
import { product_fetch } from '~/services/tours/products'
import { productPage } from '~/services/tours/sales'

type Found = Pick<ProductListItem, 'ID' | 'Name' | 'PPSalesUnitCode'>
type SearchHistoryEntry = Found & { Date: number }

const KEY = 'travel_search_history'

const getHistory = () => storage.getList<SearchHistoryEntry>(KEY, { ID: '', Name: '' })

/** Finds products while the user types, and remembers those that were opened. */
export class ProductSearch {
  keyWords = ''
  readonly productList = new AskedRows<ProductListItem>()
  entries = getHistory()
  readonly #use

  constructor(use = { product_fetch, navigateTo }) {
    this.#use = use
    // The entries are tracked by reference, so a change is seen when the whole array is replaced,
    // not when something is pushed to it.
    makeAutoObservable(this, { productList: false, entries: observableRef }, { autoBind: true })
  }

  /** The newest first. */
  get history(): SearchHistoryEntry[] {
    return [...this.entries].reverse()
  }

  async onSearch(words: string): Promise<void> {
    const ProductName = words.trim()
    this.keyWords = ProductName
    if (!ProductName) return this.productList.clear()
    await this.productList.ask(() => this.#use.product_fetch({ PageSize: 5, PageCount: 1, ProductName }))
  }

  goDetail({ ID, Name, PPSalesUnitCode }: Found): void {
    // A search on a page above this one may have added to it.
    const kept = getHistory()
    const entry = { ID, Name, PPSalesUnitCode, Date: Date.now() }
    // A product that is already listed keeps its place and its old Date: with A, B stored, opening
    // A again writes A, B.
    this.setHistory(kept.some((each) => each.ID === ID) ? kept : [...kept, entry])
    this.#use.navigateTo({ url: productPage(entry) })
  }

  delHistory({ ID }: Found): void {
    this.setHistory(getHistory().filter((entry) => entry.ID !== ID))
  }

  setHistory(entries: SearchHistoryEntry[]): void {
    this.entries = entries
    storage.keep(KEY, entries)
  }
}
