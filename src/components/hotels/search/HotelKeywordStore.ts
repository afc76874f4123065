import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { hideLoading, showLoading } from '~/platform/overlay'
import { storage } from '~/platform/storage'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import {
  convertSearchReq,
  type HotelKeywordFilter,
  type KeywordChoice,
  type KeywordCity,
  type KeywordRow,
} from '~/services/hotels/search/keywords'
import type { SearchedKeyword } from '~/services/methods/hotels'
import { DestInfo } from '~/services/places/places'
import { destinationsOf } from '~/services/places/searchFullTextDestn'

const HISTORY = 'hotels-key-words-history-v1'

const hotKinds = ['HotKeywords', 'HotelNames', 'Businesses', 'Areas', 'Brands', 'Groups'] as const
export type HotKind = (typeof hotKinds)[number]

/** The kind of a keyword by its `Type`, in a list that mixes them. */
const kindOfType: Record<number, HotKind> = { 1: 'Groups', 2: 'Brands', 3: 'Businesses', 4: 'Areas', 5: 'HotelNames' }

export interface HotGroup {
  kind: HotKind
  choices: KeywordChoice[]
}

function hotFilter(kind: HotKind | undefined, item: SearchedKeyword): HotelKeywordFilter | undefined {
  const { ID, Code, Name, CName, Latitude, Longitude } = item
  if (kind === 'HotelNames') return { Keyword: Name || CName, Latitude, Longitude }
  const code = kind === 'Brands' || kind === 'Groups' ? ID || Code : Code
  return kind && code ? { [kind === 'Areas' ? 'Regions' : kind]: [code] } : undefined
}

/** Where a bare word is looked for while the form has no city. */
const standardCity = { cityCode: 'CNCAN', cityName: '广州' }

export const getKeywordName = ({ keyWords, city }: KeywordChoice): string => keyWords ?? city?.cityName ?? ''

const getHistory = () => storage.getList<KeywordChoice>(HISTORY, {}).filter((choice) => getKeywordName(choice))

/** The keywords that a hotel search is offered: earlier ones, those of its city, and what a typed text can mean. */
export class HotelKeywordStore {
  /** What is typed. */
  condition = ''
  /** Newest first. */
  historyList: readonly KeywordChoice[] = getHistory()
  readonly hot = new AskedRows<HotGroup>()
  readonly searchResult = new AskedRows<KeywordRow>()
  #timer?: ReturnType<typeof setTimeout>
  readonly #city
  readonly #use

  constructor(city: KeywordCity | undefined, use = { ...DestInfo, showModal }) {
    this.#city = city
    this.#use = use
    makeAutoObservable(this, { historyList: observableRef, hot: false, searchResult: false }, { autoBind: true })
  }

  searchLog(): Promise<void> {
    const city = this.#city
    const toChoice = (kind: HotKind, item: SearchedKeyword): KeywordChoice | undefined => {
      const filter = hotFilter(kind === 'HotKeywords' ? kindOfType[item.Type] : kind, item)
      const keyWords = item.CName || item.Label || item.Name
      return filter && keyWords ? { keyWords, filter: { ...filter, city }, city } : undefined
    }
    return this.hot.ask(async () => {
      const UserCode = AccountInfo.getUserInfo()?.Account ?? ''
      const reply = await this.#use.searchLog({ CityCode: city?.cityCode, UserCode, OnlyShowSearch: true })
      return mapReply(reply, ({ Result }) =>
        hotKinds
          .map((kind) => ({ kind, choices: readRows(Result?.[kind], (item) => toChoice(kind, item)) }))
          .filter(({ choices }) => choices.length > 0),
      )
    })
  }

  /** The backend is asked when the typing pauses. What it has found for another text is gone at once. */
  type(text: string): void {
    if (text.trim() === this.condition) return
    this.condition = text.trim()
    clearTimeout(this.#timer)
    this.searchResult.clear()
    if (!this.condition) return
    this.searchResult.expect()
    this.#timer = setTimeout(this.searchFullTextDestn, 300)
  }

  searchFullTextDestn(): Promise<void> {
    clearTimeout(this.#timer)
    const keyword = this.condition
    return this.searchResult.ask(() => this.#find(keyword))
  }

  async #find(Keyword: string): Promise<Reply<KeywordRow[]>> {
    const ask = () =>
      this.#use.searchKeyword({
        CityCode: this.#city?.cityCode,
        Keyword,
        Labels: [1, 3, 6, 7, 8],
        PageIndex: 1,
        PageSize: 10,
        SearchInternational: true,
        ShowRecommendOtherCityHotel: -1,
      })
    const first = await ask()
    // Now and then the first answer comes without its `Result`: then it is asked once more.
    return mapReply(first.ok && !first.value.Result ? await ask() : first, ({ Result }) => [
      { type: 'Keyword', row1: Keyword },
      ...destinationsOf(Result ?? {}),
      ...readRows(
        Result?.Brand?.Datas,
        ({ Name, BrandID }): KeywordRow => ({ type: 'Brand', row1: Name, BrandName: Name, BrandID }),
      ),
    ])
  }

  /**
   * What the search gets when a row is chosen. A found place brings its own city; a brand or a typed word is looked for
   * in the form's city.
   */
  choiceOf(row: KeywordRow): KeywordChoice {
    const { cityCode, cityName, type } = row
    const city = cityCode && cityName ? { cityCode, cityName } : this.#city
    return { ...convertSearchReq(row), city: city ?? (type === 'Keyword' ? standardCity : undefined) }
  }

  /** What the keyboard's enter key means: the first landmark of that name, else the text itself. */
  async confirm(): Promise<KeywordChoice | undefined> {
    const keyWords = this.condition
    if (!keyWords) return undefined
    if (this.searchResult.state !== 'ready') {
      showLoading()
      await this.searchFullTextDestn()
      hideLoading()
    }
    if (keyWords !== this.condition) return undefined
    const landmark = this.searchResult.rows.find(({ type }) => type === 'Location')
    const city = this.#city
    return landmark ? this.choiceOf(landmark) : { keyWords, filter: { Keyword: keyWords, city }, city }
  }

  saveHistory(choice: KeywordChoice): void {
    this.historyList = [
      choice,
      ...this.historyList.filter((other) => getKeywordName(other) !== getKeywordName(choice)),
    ].slice(0, 10)
    storage.keep(HISTORY, this.historyList)
  }

  async clearHistory(): Promise<void> {
    if (!(await this.#use.showModal({ content: '是否清除历史记录？' }))) return
    storage.remove(HISTORY)
    runInAction(() => {
      this.historyList = []
    })
  }
}
