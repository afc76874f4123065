import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { AskedRows } from '~/services/core/async/AskedRows'
import type { Reply } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { type DestinationType, hotCities } from '~/services/places/hotCities'
import { searchFullTextDestn } from '~/services/places/searchFullTextDestn'
import { suggestCities } from '~/services/places/suggestions'

/**
 * The destinations that a picker offers: hot ones, those chosen last, the user's position, and what was searched for.
 */
export class DestinationSearchStore {
  readonly type: DestinationType
  readonly domestic = new AskedRows<DestinationCity>()
  readonly intl = new AskedRows<DestinationCity>()
  readonly position = new CurrentPosition()
  /** Newest first. */
  history: readonly DestinationCity[]
  readonly #use

  constructor(type: DestinationType, use = { hotCities, showModal, logAdd: Log.logAdd }) {
    this.type = type
    this.history = storage.getList<DestinationCity>(type, { cityCode: '', cityName: '' })
    this.#use = use
    makeAutoObservable(this, { type: false, position: false, history: observableRef }, { autoBind: true })
  }

  /**
   * Whether hot cities abroad are offered, too. They are not for hotels, though the search finds hotels everywhere, nor
   * for trains.
   */
  get hasIntl(): boolean {
    return this.type === 'flight' || this.type === 'travelProduct'
  }

  load(): void {
    void this.domestic.ask(() => this.#use.hotCities(this.type, true))
    if (this.hasIntl) void this.intl.ask(() => this.#use.hotCities(this.type, false))
    if (this.type === 'hotel') void this.position.getCurrentPosition()
  }

  search(keyword: string): Promise<Reply<DestinationCity[]>> {
    return this.type === 'hotel' ? searchFullTextDestn(keyword) : suggestCities(this.type, keyword)
  }

  /** A destination was chosen. One that is known already keeps its place. */
  saveHistory(city: DestinationCity): void {
    const product = this.type === 'hotel' ? '酒店' : '机票'
    this.#use.logAdd(`选择${product}目的地`, '查询', settings.destinationUrl, city)
    if (this.history.some(({ cityCode, cityName }) => cityCode === city.cityCode && cityName === city.cityName)) return
    this.history = [city, ...this.history].slice(0, 10)
    storage.keep(this.type, this.history)
  }

  async clearHistory(): Promise<void> {
    if (!(await this.#use.showModal({ content: '是否清除历史记录？' }))) return
    storage.remove(this.type)
    runInAction(() => {
      this.history = []
    })
  }
}
